import { Component, input } from '@angular/core';
import type { FieldTree } from '@angular/forms/signals';
import type { FoodDeliveryOrderDetail } from '../../records/orders.ts';
import { DeliveryMethod } from '../../utility/enums.ts';
import { SHARED } from '../shared.ts';
import type { OrderReview } from './order-review-form.ts';

/** The review of a delivered order and of its delivery: the forms, or what was said. */
@Component({
  selector: 'app-order-review',
  templateUrl: './order-review.component.html',
  styleUrl: './order-review.component.css',
  imports: [SHARED],
  host: { class: 'stack' },
})
export class OrderReviewComponent {
  readonly order = input.required<FoodDeliveryOrderDetail>();
  readonly form = input.required<FieldTree<OrderReview>>();

  protected readonly HomeDelivery = DeliveryMethod.HomeDelivery;
}
