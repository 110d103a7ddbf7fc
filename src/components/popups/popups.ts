import { Service } from '@angular/core';
import type { ModalOptions } from '@ionic/core/components';
import type { CalendarDay } from '../../common/calendar-day.ts';
import type { ModalPopupTypeEnum } from '../../common/enums.ts';
import type { OfferedCoupon, OrderTotals } from '../../records/food-order.ts';
import type { CustomerAddress, UserLocation } from '../../records/location.ts';
import type { ProductOverview } from '../../records/storefront.ts';
import type { ProductDaywiseDescription } from '../../records/subscription.ts';
import { Busy } from '../../utility/busy.ts';
import { loadNow } from '../../utility/pages/load-code.ts';
import { FirstPopups } from './first-popups.ts';

type Outcome = typeof ModalPopupTypeEnum.Success | typeof ModalPopupTypeEnum.Failure;

/** What a page knows about the order for which a coupon is chosen. */
export interface CouponOrderDetails {
  deliveryMethodId?: number | string;
  vendorId?: number;
  orderTotal?: OrderTotals;
  cashBackUsedAmount?: number;
}

/** The modals that several pages open, including those of `FirstPopups`. Each is loaded when it is first needed. */
@Service()
export class Popups extends FirstPopups {
  private readonly openingProduct = new Busy();

  /**
   * Shows a product with its options in a modal, where the customer can put it into the cart. While the modal is open,
   * further calls are ignored.
   */
  async showProduct(product: ProductOverview, vendorClosedMessage: string): Promise<void> {
    await this.openingProduct.run(async () => {
      const component = loadNow(
        async () =>
          (await import('./food-delivery-product-attribute/food-delivery-product-attribute.component.ts'))
            .FoodDeliveryProductAttributeComponent,
      );
      await this.dialogs.open(component, { product, vendorClosedMessage }, { cssClass: 'sheet' });
    });
  }

  /** Lets the customer search for any place, to fill a field of a form. */
  async choosePlace(): Promise<UserLocation | undefined> {
    const component = loadNow(
      async () =>
        (await import('./locate-place-without-map/locate-place-without-map.page.ts')).LocatePlaceWithoutMapPage,
    );
    return this.dialogs.open(component, { PageName: 'Address' });
  }

  /** Opens the form for a saved address. Returns true if the customer has saved the changes. */
  async editAddress(address: Partial<CustomerAddress>): Promise<true | undefined> {
    const component = loadNow(async () => (await import('./add-address/add-address.page.ts')).AddAddressPage);
    return this.dialogs.open(component, { formEditAddress: true, addressData: JSON.stringify(address) });
  }

  /** Asks for a coupon, which the caller then applies. Returns undefined if the customer chooses none. */
  async chooseCoupon(
    order: CouponOrderDetails = {},
    options: Partial<ModalOptions> = {},
  ): Promise<OfferedCoupon | undefined> {
    const component = loadNow(async () => (await import('./coupons-list/coupons-list.page.ts')).CouponsListPage);
    const answer = await this.dialogs.open<{ selectedCoupon: OfferedCoupon | null }>(
      component,
      { ...order, isApply: true },
      { cssClass: 'sheet', ...options },
    );
    return answer?.selectedCoupon ?? undefined;
  }

  /** Asks for the wallet's password, which the caller then checks. Returns undefined if the customer types none. */
  async askWalletPassword(): Promise<string | undefined> {
    const component = loadNow(
      async () => (await import('./verify-ewallet-password/verify-ewallet-password.page.ts')).VerifyEwalletPasswordPage,
    );
    const answer = await this.dialogs.open<false | { password: string }>(component, {}, walletSheetOptions);
    return (answer && answer.password) || undefined;
  }

  async chooseDay(
    value: CalendarDay,
    min: CalendarDay,
    max: CalendarDay,
    isOffered: (day: CalendarDay) => boolean = () => true,
  ): Promise<CalendarDay | undefined> {
    const component = loadNow(async () => (await import('./day-picker/day-picker.component.ts')).DayPickerComponent);
    const days = { value: `${value}`, min: `${min}`, max: `${max}`, isOffered };
    return this.dialogs.open(component, days, { cssClass: ['sheet', 'fit'] });
  }

  /** Shows whether something has succeeded or failed. Resolves when the customer has closed the message. */
  async showResult(ModalPopupType: Outcome, Title: string, options: Partial<ModalOptions> = {}): Promise<void> {
    const component = loadNow(
      async () => (await import('./success-failure/success-failure.page.ts')).SuccessFailurePage,
    );
    const modalOptions = { cssClass: 'custom-modal-success', htmlAttributes: { 'aria-label': Title } };
    await this.dialogs.open(component, { ModalPopupType, Title }, { ...modalOptions, ...options });
  }

  /** Resolves when the customer has closed the message. */
  async showMessage(Title: string): Promise<void> {
    const component = loadNow(
      async () => (await import('./subscription-modal/subscription-modal.page.ts')).SubscriptionModalPage,
    );
    await this.dialogs.open(component, { Title }, { cssClass: 'custom-modal-success' });
  }

  async showMealPlan(mealPlanList: readonly ProductDaywiseDescription[]): Promise<void> {
    const component = loadNow(
      async () =>
        (await import('../widgets/product-subscription-meal-plan/product-subscription-meal-plan.component.ts'))
          .ProductSubscriptionMealPlanComponent,
    );
    await this.dialogs.open(component, { mealPlanList }, { cssClass: 'sheet' });
  }

  async showCouponResult(ModalPopupType: Outcome, Title: string): Promise<void> {
    const component = loadNow(
      async () => (await import('./coupon-applied-success/coupon-applied-success.page.ts')).CouponAppliedSuccessPage,
    );
    const modalOptions = { cssClass: 'coupon-applied-modal-success', htmlAttributes: { 'aria-label': Title } };
    await this.dialogs.open(component, { ModalPopupType, Title }, modalOptions);
  }

  /**
   * Asks for the reason to cancel an order. Returns undefined if the customer decides not to cancel. `reason` is the
   * text that the field contains at first.
   */
  async askCancelReason(reason = ''): Promise<string | undefined> {
    const component = loadNow(
      async () => (await import('./order-cancel/order-cancel.component.ts')).OrderCancelComponent,
    );
    const modalOptions = { cssClass: ['custom-modal-comment', 'sheet', 'fit'] };
    return (await this.dialogs.open<{ cancelComent?: string }>(component, { reason }, modalOptions))?.cancelComent;
  }
}

const walletSheetOptions: Partial<ModalOptions> = {
  mode: 'ios',
  cssClass: 'verify-ewallet-password',
  breakpoints: [0, 0.15, 0.25, 0.3, 0.4, 0.5, 0.75],
  initialBreakpoint: 0.4,
  handle: false,
  backdropDismiss: false,
};
