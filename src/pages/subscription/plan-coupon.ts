import { Service } from '@angular/core';
import type { AppliedDiscount } from '../../records/food-order.ts';

/**
 * Stores the coupon of a new subscription, so that it is still applied when the customer has gone back to change
 * something.
 */
@Service()
export class PlanCoupon {
  applied?: AppliedDiscount;
}
