/*
 * Hands the order and its review form to the template. The form comes in as an input, so its
 * entries and its submission belong to whoever creates it.
 */
import { Component, computed, input } from '@angular/core';
import type { FieldTree } from '@angular/forms/signals';
import { SHARED } from '../../../components/shared.ts';
import type { CustomerOrderDetail, FoodDeliveryOrderDetail } from '../../../records/orders.ts';
import { getDeliveryKind, type OrderReview } from './order-review-form.ts';

/** The review of a delivered order and its delivery, or the form to write it. */
@Component({
  selector: 'app-order-review',
  templateUrl: './order-review.component.html',
  styleUrl: './order-review.component.css',
  imports: [SHARED],
  host: { class: 'stack' },
})
export class OrderReviewComponent {
  readonly order = input.required<CustomerOrderDetail | FoodDeliveryOrderDetail>();
  readonly form = input.required<FieldTree<OrderReview>>();

  /**
   * Undefined for a food order that was picked up. The kind follows the order input, and
   * `orderReviewForm` hides its delivery fields by the same function.
   */
  protected readonly deliveryKind = computed(() => getDeliveryKind(this.order()));
}
