import { Service } from '@angular/core';
import type { AppliedDiscount } from '../../records/food-order.ts';

/** The coupon of the plan that is being made: whoever looks at their choices again finds it on the way back. */
@Service()
export class PlanCoupon {
  applied?: AppliedDiscount;
}
