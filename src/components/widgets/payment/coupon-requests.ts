import type { Observable } from 'rxjs';
import type { ReplyWith } from '../../../records/envelope.ts';
import type { CouponReply, OfferedCoupon, OrderTotals } from '../../../records/food-order.ts';
import type { CouponOrderDetails } from '../../popups/popups.ts';

type Totals = ReplyWith<OrderTotals, 'l'>;

/** The requests that apply or remove a coupon. The checkouts for food and for subscriptions use different ones. */
export abstract class CouponRequests {
  abstract couponOrder(): CouponOrderDetails;
  abstract apply(
    coupon: Pick<OfferedCoupon, 'Couponcode' | 'DiscountTypeId'>,
  ): Observable<ReplyWith<CouponReply> & Totals>;
  abstract remove(): Observable<ReplyWith<unknown> & Totals>;
  /** Loads all amounts again, for example after the currency has changed. */
  abstract refresh(): Promise<void>;
}
