/*
 * Loads coupons when the page starts and shows those that match the search text. `fetch` supplies
 * the raw records, `offer` adds to each whether it is usable for the order, and `couponList` holds
 * the result. `foundCoupons` filters that list again when the list or the search term changes,
 * without a new request.
 */
import { Component, computed, inject, input, signal, type OnInit } from '@angular/core';
import { addIcons } from 'ionicons';
import { pricetag } from 'ionicons/icons';
import { DeliveryMethod } from '../../../common/enums.ts';
import type { CouponcodeDetails, OfferedCoupon, OrderTotals } from '../../../records/food-order.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { byResponseStatus } from '../../../utility/asking/replies.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';
import { contains, offeredCoupons } from './coupon-rules.ts';

addIcons({ pricetag });

/** Lists the coupons. As a modal (`isApply`) it returns the one chosen for an order, and the caller has to apply it. */
@Component({
  selector: 'app-coupons-list',
  templateUrl: './coupons-list.page.html',
  styleUrl: './coupons-list.page.css',
  imports: [IONIC, SHARED],
})
export class CouponsListPage implements OnInit {
  /** True in a modal that returns a coupon for an order; false on the page that only lists the coupons. */
  readonly isApply = input(false);
  readonly deliveryMethodId = input<number | string>();
  readonly vendorId = input<number>();
  readonly orderTotal = input<OrderTotals>();
  readonly cashBackUsedAmount = input<number>();
  /** These coupons are shown instead of those from the server, unless the list is empty. */
  readonly availableDiscounts = input<CouponcodeDetails[]>();

  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  protected readonly close = pageCloser<{ selectedCoupon: OfferedCoupon | null }>();

  /**
   * The placeholder is cut out together with the space before it: "Earn {1} today" would become
   * "Earn today".
   */
  protected readonly cashbackEarningNotePart2 = this.common
    .getLanguageResoureString('Cashback.Note.Part2')
    .replace(' {1}', '');
  /**
   * Without a given method, the modal uses 0, which leaves only coupons for any method, while the
   * plain page assumes home delivery. The conversion matters because the coupon rules compare with
   * `===`: the text "2" would never equal the number 2.
   */
  private readonly deliveryMethod = computed(() =>
    Number(this.deliveryMethodId() ?? (this.isApply() ? 0 : DeliveryMethod.HomeDelivery)),
  );
  protected readonly couponList = new PagedList(() => this.fetch(), { read: (coupons) => this.offer(coupons) });
  protected readonly filterTerm = signal('');
  /**
   * The search looks at all fields of a coupon, not just its visible texts, so "500" also finds
   * one whose minimum is 500.
   */
  protected readonly foundCoupons = computed(() =>
    this.couponList.items().filter((coupon) => contains(coupon, this.filterTerm())),
  );

  ngOnInit(): void {
    void this.couponList.next();
  }

  private async fetch(): Promise<CouponcodeDetails[]> {
    const availableDiscounts = this.availableDiscounts();
    if (availableDiscounts?.length) return availableDiscounts;
    const request = this.appApiService.AvailableDiscounts(this.vendorId() ?? 0, this.deliveryMethod(), 0);
    const { a } = await this.common.askByStatus(request, byResponseStatus);
    // A reply without a list counts as an empty one, so `offer` needs no check for undefined.
    return this.common.readField(a)?.CouponcodeDetailsList ?? [];
  }

  private offer(coupons: CouponcodeDetails[]): OfferedCoupon[] {
    // Without an order total, no minimum is checked and the coupons stay usable. With a subtotal
    // of 350, a coupon that needs a subtotal of 500 is disabled, and its note names the missing
    // 150.00.
    const [orderTotal, cashBackUsedAmount] = [this.orderTotal(), this.cashBackUsedAmount()];
    const note = this.common.getLanguageResoureString('CouponList.Discount.Note');
    return offeredCoupons(coupons, { deliveryMethodId: this.deliveryMethod(), orderTotal, cashBackUsedAmount }, note);
  }

  protected search(event: Event): void {
    // The search bar's value can be null or undefined; the empty text then brings back the whole
    // list.
    this.filterTerm.set((event.target as HTMLIonSearchbarElement).value ?? '');
  }
}
