import { Service } from '@angular/core';
import type { ModalOptions } from '@ionic/core/components';
import type { CalendarDay } from '../../common/calendar-day.ts';
import type { ModalPopupTypeEnum } from '../../common/enums.ts';
import type { ChosenTimeSlot, DayOfWeekSlot, OfferedCoupon, OrderTotals } from '../../records/food-order.ts';
import type { CustomerAddress, UserLocation } from '../../records/location.ts';
import type { ProductOverview } from '../../records/storefront.ts';
import type { ProductDaywiseDescription } from '../../records/subscription.ts';
import { Busy } from '../../utility/busy.ts';
import { loadNow } from '../../utility/pages/load-code.ts';
import { FirstPopups } from './first-popups.ts';

type Outcome = typeof ModalPopupTypeEnum.Success | typeof ModalPopupTypeEnum.Failure;

/** The order that a coupon is for, as far as the page knows it. */
export interface CouponPurpose {
  deliveryMethodId?: number | string;
  vendorId?: number;
  orderTotal?: OrderTotals;
  cashBackUsedAmount?: number;
}

/** The questions and messages that several pages open, with those of the first ones. Each is loaded when it is first needed. */
@Service()
export class Popups extends FirstPopups {
  private readonly product = new Busy();

  /** A product with its options, from which it can go into the cart. One at a time. */
  async showProduct(product: ProductOverview, vendorClosedMessage: string): Promise<void> {
    await this.product.run(async () => {
      const part = loadNow(
        async () =>
          (await import('./food-delivery-product-attribute/food-delivery-product-attribute.component.ts'))
            .FoodDeliveryProductAttributeComponent,
      );
      await this.dialogs.open(part, { product, vendorClosedMessage }, { cssClass: 'sheet' });
    });
  }

  /** Any place, which is not stored. */
  async choosePlace(): Promise<UserLocation | undefined> {
    const part = loadNow(
      async () =>
        (await import('./locate-place-without-map/locate-place-without-map.page.ts')).LocatePlaceWithoutMapPage,
    );
    return this.dialogs.open(part, { PageName: 'Address' });
  }

  /** True when the customer has saved the address with changes. */
  async editAddress(address: Partial<CustomerAddress>): Promise<true | undefined> {
    const part = loadNow(async () => (await import('./add-address/add-address.page.ts')).AddAddressPage);
    return this.dialogs.open(part, { formEditAddress: true, addressData: JSON.stringify(address) });
  }

  /** The tapped day and time; undefined when the customer leaves things as they are. */
  async chooseDeliverySlot(TimeSlots: DayOfWeekSlot[]): Promise<ChosenTimeSlot | undefined> {
    const part = loadNow(
      async () => (await import('./delivery-time-slot/delivery-time-slot.page.ts')).DeliveryTimeSlotPage,
    );
    const answer = await this.dialogs.open<{ selctedTimeSlot: ChosenTimeSlot }>(
      part,
      { TimeSlots },
      { cssClass: ['tree-view-member-detail', 'sheet'] },
    );
    return answer?.selctedTimeSlot;
  }

  /** The tapped coupon, which is yet to be applied; undefined when the customer takes none. */
  async chooseCoupon(
    purpose: CouponPurpose = {},
    options: Partial<ModalOptions> = {},
  ): Promise<OfferedCoupon | undefined> {
    const part = loadNow(async () => (await import('./coupons-list/coupons-list.page.ts')).CouponsListPage);
    const answer = await this.dialogs.open<{ selectedCoupon: OfferedCoupon | null }>(
      part,
      { ...purpose, isApply: true },
      { cssClass: 'sheet', ...options },
    );
    return answer?.selectedCoupon ?? undefined;
  }

  /** The typed password of the wallet, not yet checked; undefined when the customer gives none. */
  async askWalletPassword(): Promise<string | undefined> {
    const part = loadNow(
      async () => (await import('./verify-ewallet-password/verify-ewallet-password.page.ts')).VerifyEwalletPasswordPage,
    );
    const answer = await this.dialogs.open<false | { password: string }>(part, {}, walletSheet);
    return (answer && answer.password) || undefined;
  }

  /** The confirmed day; undefined when the customer leaves it as it is. Days that are not offered can't be chosen. */
  async chooseDay(
    value: CalendarDay,
    min: CalendarDay,
    max: CalendarDay,
    isOffered: (day: CalendarDay) => boolean = () => true,
  ): Promise<CalendarDay | undefined> {
    const part = loadNow(async () => (await import('./day-picker/day-picker.component.ts')).DayPickerComponent);
    const days = { value: `${value}`, min: `${min}`, max: `${max}`, isOffered };
    return this.dialogs.open(part, days, { cssClass: ['sheet', 'fit'] });
  }

  /** Says how something ended, and goes on when the customer has closed the message. */
  async showResult(ModalPopupType: Outcome, Title: string, options: Partial<ModalOptions> = {}): Promise<void> {
    const part = loadNow(async () => (await import('./success-failure/success-failure.page.ts')).SuccessFailurePage);
    const look = { cssClass: 'custom-modal-success', htmlAttributes: { 'aria-label': Title } };
    await this.dialogs.open(part, { ModalPopupType, Title }, { ...look, ...options });
  }

  /** Says something that the customer reads and closes. */
  async showMessage(Title: string): Promise<void> {
    const part = loadNow(
      async () => (await import('./subscription-modal/subscription-modal.page.ts')).SubscriptionModalPage,
    );
    await this.dialogs.open(part, { Title }, { cssClass: 'custom-modal-success' });
  }

  /** What a subscribed product's meals hold, day by day. */
  async showMealPlan(mealPlanList: readonly ProductDaywiseDescription[]): Promise<void> {
    const part = loadNow(
      async () =>
        (await import('../widgets/product-subscription-meal-plan/product-subscription-meal-plan.component.ts'))
          .ProductSubscriptionMealPlanComponent,
    );
    await this.dialogs.open(part, { mealPlanList }, { cssClass: 'sheet' });
  }

  /** Says whether a coupon was accepted. */
  async showCouponResult(ModalPopupType: Outcome, Title: string): Promise<void> {
    const part = loadNow(
      async () => (await import('./coupon-applied-success/coupon-applied-success.page.ts')).CouponAppliedSuccessPage,
    );
    const look = { cssClass: 'coupon-applied-modal-success', htmlAttributes: { 'aria-label': Title } };
    await this.dialogs.open(part, { ModalPopupType, Title }, look);
  }

  /** Why the customer cancels an order, as typed; undefined when it is to stay. `reason`: what was typed for the last try. */
  async askCancelReason(reason = ''): Promise<string | undefined> {
    const part = loadNow(async () => (await import('./order-cancel/order-cancel.component.ts')).OrderCancelComponent);
    const look = { cssClass: ['custom-modal-comment', 'sheet', 'fit'] };
    return (await this.dialogs.open<{ cancelComent?: string }>(part, { reason }, look))?.cancelComent;
  }
}

const walletSheet: Partial<ModalOptions> = {
  mode: 'ios',
  cssClass: 'verify-ewallet-password',
  breakpoints: [0, 0.15, 0.25, 0.3, 0.4, 0.5, 0.75],
  initialBreakpoint: 0.4,
  handle: false,
  backdropDismiss: false,
};
