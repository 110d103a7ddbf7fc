import { Service } from '@angular/core';

/** The coupon of the plan that is being made: whoever looks at their choices again finds it on the way back. */
@Service()
export class PlanCoupon {
  code?: string;
}
