/*
 * Draws the checkout's stations as an ordered list and marks the current one for assistive
 * technology.
 */
import { Component, input } from '@angular/core';
import { LabelnamePipe } from '../../components/pipes/labelname.pipe.ts';

@Component({
  selector: 'app-checkout-steps',
  template: `
    <ol class="stations">
      @for (step of steps; track step; let index = $index) {
        <li [attr.aria-current]="index === currentStep() ? 'step' : null">{{ step | labelname }}</li>
      }
    </ol>
  `,
  imports: [LabelnamePipe],
})
export class CheckoutStepsComponent {
  /**
   * Counts from zero: 1 marks 'order.payment'. A number outside 0 to 2 marks no step.
   */
  readonly currentStep = input.required<number>();
  protected readonly steps = ['Checkout.BillingAndShippingAddress', 'order.payment', 'Checkout'];
}
