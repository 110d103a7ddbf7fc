import type { Observable } from 'rxjs';
import type { ReplyWith } from '../../../records/envelope.ts';
import type { CouponReply, OfferedCoupon, OrderTotals } from '../../../records/food-order.ts';
import type { CouponOrderDetails } from '../../popups/popups.ts';

type TotalsReply = ReplyWith<OrderTotals, 'l'>;

/** The requests that apply or remove a coupon. The checkouts for food and for subscriptions use different ones. */
export abstract class CouponRequests {
  abstract getOrderDetails(): CouponOrderDetails;
  abstract apply(
    coupon: Pick<OfferedCoupon, 'Couponcode' | 'DiscountTypeId'>,
  ): Observable<ReplyWith<CouponReply> & TotalsReply>;
  abstract remove(): Observable<ReplyWith<unknown> & TotalsReply>;
  /** Loads all amounts again, for example after the currency has changed. */
  abstract reloadAmounts(): Promise<void>;
}
