import type { Observable } from 'rxjs';
import type { ReplyWith } from '../../../records/envelope.ts';
import type { CouponReply, OfferedCoupon, OrderTotals } from '../../../records/food-order.ts';
import type { CouponPurpose } from '../../popups/popups.ts';

type Totals = ReplyWith<OrderTotals, 'l'>;

/** How a checkout speaks with the server about its coupon. */
export abstract class CouponDesk {
  abstract purpose(): CouponPurpose;
  abstract apply(
    coupon: Pick<OfferedCoupon, 'Couponcode' | 'DiscountTypeId'>,
  ): Observable<ReplyWith<CouponReply> & Totals>;
  abstract remove(): Observable<ReplyWith<unknown> & Totals>;
  /** Reads every amount anew, as after another device has changed the currency. */
  abstract refresh(): Promise<void>;
}
