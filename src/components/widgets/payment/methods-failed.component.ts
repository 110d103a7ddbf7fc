/*
 * Stands in for the list of payment methods after loading them has failed. It turns the thrown
 * value into text and offers a button, but loads nothing itself: the parent has to listen to retry
 * and start the request again.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';

@Component({
  selector: 'app-methods-failed',
  template: `
    <h2>{{ 'Checkout.SelectPaymentMethod' | labelname }}</h2>
    <div class="note bad" role="status">
      {{ failureText() }}
      <button type="button" class="link end" (click)="retry.emit()">{{ 'Connection.Retry' | labelname }}</button>
    </div>
  `,
  imports: [LabelnamePipe],
  host: { class: 'panel' },
  styles: ':host { display: block; }',
})
export class MethodsFailedComponent {
  /** The value that was thrown. The component finds the text for it. */
  readonly failure = input.required<unknown>();
  readonly retry = output();

  private readonly common = inject(CommonUtility);
  /**
   * Computed from the input, so a second failure with another reason replaces the text.
   */
  protected readonly failureText = computed(() => this.common.failureText(this.failure()));
}
