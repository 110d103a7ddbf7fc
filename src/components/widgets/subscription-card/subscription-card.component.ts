import { Component, computed, input, output } from '@angular/core';
import { OrderStatus, SubscriptionType } from '../../../common/enums.ts';
import type { MealSubscription } from '../../../records/subscription.ts';
import { SHARED } from '../../shared.ts';

const statusClasses: Partial<Record<OrderStatus, string>> = {
  [OrderStatus.Complete]: 'good',
  [OrderStatus.Cancelled]: 'bad',
  [OrderStatus.Rejected]: 'bad',
};

/** The main facts of a subscription. The page must contain `<look-lists />` and `<look-orders />` for the styles. */
@Component({
  selector: 'app-subscription-card',
  templateUrl: './subscription-card.component.html',
  imports: [SHARED],
  host: { class: 'panel stack', '[class.pressable]': 'opens()' },
})
export class SubscriptionCardComponent {
  readonly subscription = input.required<MealSubscription>();
  readonly showsStatus = input(false);
  readonly opens = input(false); // whether a tap on the card emits `opened`
  readonly opened = output();

  protected readonly FreeTrial = SubscriptionType.FreeTrial;
  protected readonly statusClass = computed(() => statusClasses[this.subscription().StatusId]);
}
