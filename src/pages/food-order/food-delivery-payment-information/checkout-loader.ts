import { Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { OrderType } from '../../../common/enums.ts';
import type { CheckoutReply, PaymentMethodModel } from '../../../records/food-order.ts';
import { Carts } from '../../../services/cart/carts.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { hasReason, isRefusal, joinSentences } from '../../../utility/asking/failures.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { LatestRequest } from '../../../utility/lists/latest-request.ts';
import { failureHandler } from '../../../utility/pages/failure-handler.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { nextPaint } from '../../../utility/pages/next-paint.ts';
import { Today } from '../../../utility/texts/today.ts';
import { applyCoupon } from '../apply-coupon.ts';
import { CartConflicts } from '../cart-conflicts.ts';
import { OrderDraft } from '../order-draft.ts';
import { Checkout, isChosenMethod } from './checkout.ts';

@Injectable()
export class CheckoutLoader {
  private readonly checkout = inject(Checkout);
  private readonly common = inject(CommonUtility);
  private readonly cart = inject(Carts).food;
  private readonly draft = inject(OrderDraft);
  private readonly latestRequest = new LatestRequest();
  private readonly orderService = inject(OrderService);
  private readonly conflicts = inject(CartConflicts);
  private readonly handleFailure = failureHandler();
  private readonly goBack = pageCloser();
  private readonly isInFront = inFront();
  private readonly values = inject(AppVariables);

  readonly isDataLoaded = signal(false);

  constructor() {
    // The first delivery day is called "Today", so the days are loaded again at midnight.
    const dayChanges = inject(Today).changes.pipe(takeUntilDestroyed());
    dayChanges.subscribe(() => void this.refresh());
  }

  /**
   * Loads the checkout, or loads it again. Pass the `reason` if it is loaded again after a failure: the customer reads
   * it then, either in a short message or in the question that opens. With `hasChangedCoupon`, the amounts are expected
   * to change.
   */
  async load(reason?: { failure: unknown }, hasChangedCoupon = false): Promise<void> {
    const { common, orderService, values } = this;
    const { deliveryMethodId, vendorId } = this.checkout.delivery()!;
    let isAsked = false;
    try {
      const request = orderService.getFoodDeliveryCheckoutData(values.customerId, deliveryMethodId, vendorId);
      const reasonText = reason && hasReason(reason.failure) ? common.failureText(reason.failure) : '';
      const load = () => this.latestRequest.ask(common.ask(request));
      const reply = await load();
      isAsked = await this.showReply(
        (await this.restoreCoupon(reply)) ? await load() : reply,
        reasonText,
        hasChangedCoupon,
      );
    } catch (failure) {
      // The page closes if it has nothing to show, or if the server refuses: then the order can't be placed.
      const isStuck = !this.isDataLoaded() || isRefusal(failure);
      if (!reason) await this.handleFailure(failure, isStuck);
      else if (isStuck) await this.goBack();
    }
    if (reason && !isAsked) common.showFailure(reason.failure);
  }

  /** Loads the checkout again. Does nothing if it has not been loaded yet. */
  async refresh(reason?: { failure: unknown }): Promise<void> {
    if (this.isDataLoaded()) await this.load(reason);
  }

  /**
   * Every visit to the cart removes the coupon from it, also a visit in another tab. If the customer has chosen one here,
   * this applies it again. Returns true if that has changed the amounts.
   */
  private async restoreCoupon({ shoppingCartModel: [model] }: CheckoutReply): Promise<boolean> {
    const { common, draft } = this;
    const coupon = draft.coupon();
    if (!coupon || !model?.Items.length || model.DiscountBox?.AppliedDiscountsWithCodes.length) return false;
    try {
      const request = applyCoupon(this.orderService, coupon, model.OrderTotals, model.DeliveryCharges);
      const { DiscountBox: box } = await common.require(request, 'r');
      if (!box.IsApplied) throw box.Messages[0];
      return true;
    } catch (failure) {
      common.showRefusal(failure);
      return false;
    }
  }

  /**
   * Shows the reply. Returns true if a question has opened instead, because the cart can't be ordered. The question
   * contains the `reason` why the order has failed, if there is one.
   */
  private async showReply(
    { ClearCartErrorMessage, shoppingCartModel }: CheckoutReply,
    reason: string,
    hasChangedCoupon: boolean,
  ): Promise<boolean> {
    const { checkout, conflicts } = this;
    const [model] = shoppingCartModel;
    const { deliveryMethodId, vendorId } = checkout.delivery()!;
    const obstacle = ClearCartErrorMessage || model?.VendorFarAway || model?.DifferentShopType;
    const canAsk = this.isInFront();
    // The reason often says the same as the question.
    const question =
      obstacle && reason.includes(obstacle) ? reason : joinSentences([reason, obstacle ?? ''].filter(Boolean));
    if (ClearCartErrorMessage) await conflicts.clearCartOrOpenMenu(question, model?.VendorId || vendorId);
    else if (!model?.Items.length)
      await this.goBack(); // the cart page shows that the cart is empty
    else if (model.VendorFarAway) await conflicts.clearCartFromAddress(question, 'place', true);
    else if (model.DifferentShopType) await conflicts.clearCartFromAddress(question, 'shop type', true);
    if (obstacle || !model?.Items.length) return !!obstacle && canAsk;
    const offered = model.DeliveryMethods;
    const isMethodGone = offered.length && !offered.some((method) => isChosenMethod(method, deliveryMethodId));
    if (isMethodGone || model.HideShowMinimumOrderValue) {
      await this.goBack(); // the cart page says so, and lets the customer choose another method or more dishes
      await this.cart.refresh();
      await nextPaint(); // otherwise a message about the failure would cover what the cart page says
      return false;
    }
    checkout.showReply(model, await this.loadPaymentMethods(), hasChangedCoupon);
    this.isDataLoaded.set(true);
    return false;
  }

  /** Loads the ways to pay. Without them the order is shown but can't be placed. */
  async getPaymentMethods(): Promise<void> {
    const methods = await this.loadPaymentMethods();
    if (methods) this.checkout.paymentMethodModel.set(methods);
  }

  private async loadPaymentMethods(): Promise<PaymentMethodModel | undefined> {
    const { checkout, common } = this;
    checkout.methodsFailure.set(undefined);
    try {
      const methods = await common.require(this.orderService.getPaymentMethods(OrderType.Individual), 'r');
      if (!methods.PaymentMethods.length) throw undefined;
      return methods;
    } catch (reason) {
      checkout.methodsFailure.set({ reason });
      return undefined;
    }
  }
}
