import { Component, computed, input } from '@angular/core';
import type { FieldTree } from '@angular/forms/signals';
import { SHARED } from '../../../components/shared.ts';
import type { CustomerOrderDetail, FoodDeliveryOrderDetail } from '../../../records/orders.ts';
import { cameBy, type OrderReview } from './order-review-form.ts';

/** The review of a delivered order and of its delivery: the forms, or what was said. */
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

  protected readonly way = computed(() => cameBy(this.order()));
}
