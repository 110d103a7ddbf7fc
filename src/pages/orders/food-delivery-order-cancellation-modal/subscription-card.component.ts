/*
 * Displays a subscription that the surrounding page passes in, and changes nothing in it.
 */
import { Component, inject, input } from '@angular/core';
import { SHARED } from '../../../components/shared.ts';
import type { MealSubscription } from '../../../records/subscription.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { SubscriptionType } from '../../../utility/enums.ts';

/** The subscription that is about to end. */
@Component({
  selector: 'app-subscription-card',
  templateUrl: './subscription-card.component.html',
  styles: `
    .picture {
      margin-block: var(--s3);
      aspect-ratio: 2;
    }
  `,
  imports: [SHARED],
  host: { class: 'panel' },
})
export class SubscriptionCardComponent {
  /**
   * Required, so the template can read it without a check for undefined.
   */
  readonly subscription = input.required<MealSubscription>();

  /**
   * Makes the enum's value available to the template, which can't reach imports.
   */
  protected readonly FreeTrial = SubscriptionType.FreeTrial;
  private readonly common = inject(CommonUtility);
  /**
   * Keeps the choice of CSS class for a status in CommonUtility.
   */
  protected statusClass = (status: number) => this.common.setOrderStatusClass(status);
}
