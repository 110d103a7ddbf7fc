/*
 * Gathers the coupons for one order and narrows them down by a search term. On start the inputs
 * are read once, the coupons come from the caller or else from the server, and `offeredCoupons`
 * marks those that the order doesn't reach yet. The result lands in one signal, from which `found`
 * follows whenever the term changes. Inputs that change later don't rebuild the list.
 */
import { Component, computed, inject, input, signal, type OnInit } from '@angular/core';
import { addIcons } from 'ionicons';
import { pricetag } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import type { CouponcodeDetails, OfferedCoupon, OrderTotals } from '../../records/food-order.ts';
import { AppApiService } from '../../services/app-api.service.ts';
import { closer } from '../../utility/closer.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { DeliveryMethod } from '../../utility/enums.ts';
import { KIT } from '../kit.ts';
import { SHARED } from '../shared.ts';
import { contains, offeredCoupons } from './coupon-rules.ts';

addIcons({ pricetag });

/** Offers the coupons for an order. It applies none: the page that opened it does that with the one handed back. */
@Component({
  selector: 'app-coupons-list',
  templateUrl: './coupons-list.page.html',
  styleUrl: './coupons-list.page.css',
  imports: [KIT, SHARED],
})
export class CouponsListPage implements OnInit {
  /** Opened for an order, whose figures the other inputs give. */
  readonly isApply = input(false);
  readonly deliveryMethodId = input<number | string>();
  readonly vendorId = input<number>();
  readonly orderTotal = input<OrderTotals>();
  readonly cashBackUsedAmount = input<number>();
  /** Shown in place of what the server offers, unless it is empty. */
  readonly availableDiscounts = input<CouponcodeDetails[]>();

  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  protected readonly close = closer<{ selectedCoupon: OfferedCoupon | null }>();

  /**
   * Read once, when the page is created. The second placeholder is cut out together with the space
   * before it, so no gap stays behind.
   */
  protected readonly cashbackEarningNotePart2 = this.common
    .getLanguageResoureString('Cashback.Note.Part2')
    .replace(' {1}', '');
  private readonly couponList = signal<OfferedCoupon[]>([]);
  protected readonly isDataLoaded = signal(false);
  protected readonly filterTerm = signal('');
  /**
   * An empty term keeps every coupon, since any text contains the empty one.
   */
  protected readonly found = computed(() => this.couponList().filter((coupon) => contains(coupon, this.filterTerm())));

  async ngOnInit(): Promise<void> {
    // The input may be text, while the filter compares with `===`, hence `Number`. Without a
    // method, an order gets 0, which leaves only coupons that are bound to no method; outside an
    // order home delivery is assumed.
    const deliveryMethodId = Number(this.deliveryMethodId() ?? (this.isApply() ? 0 : DeliveryMethod.HomeDelivery));
    const order = { deliveryMethodId, orderTotal: this.orderTotal(), cashBackUsedAmount: this.cashBackUsedAmount() };
    const given = this.availableDiscounts();
    const coupons = given?.length ? given : await this.fetch(deliveryMethodId);
    const note = this.common.getLanguageResoureString('CouponList.Discount.Note');
    this.couponList.set(offeredCoupons(coupons, order, note));
    // Reached after a failed request too, because `fetch` answers with an empty list instead of
    // throwing.
    this.isDataLoaded.set(true);
  }

  /** What can't be fetched is as good as no coupon. */
  private async fetch(deliveryMethodId: number): Promise<CouponcodeDetails[]> {
    try {
      const reply = await firstValueFrom(
        this.appApiService.AvailableDiscounts(this.vendorId() ?? 0, deliveryMethodId, 0),
      );
      // A refused reply, one that opens to nothing and one without a list all end as an empty
      // list.
      return (reply.ResponseStatus && this.common.open(reply.a)?.CouponcodeDetailsList) || [];
    } catch {
      return [];
    }
  }

  protected search(event: Event): void {
    this.filterTerm.set((event.target as HTMLIonSearchbarElement).value ?? '');
  }
}
