import { Injectable, inject } from '@angular/core';
import { retry } from 'rxjs';
import { PaymentMethods } from '../../../common/app-constant.ts';
import type { PlacedOrders, ShoppingCartModel } from '../../../records/food-order.ts';
import { Carts } from '../../../services/cart/carts.ts';
import { PaymentWindowService } from '../../../services/cart/payment-window.service.ts';
import { OrderRecovery } from '../../../services/cart/order-recovery.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isHandled } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { resultOpener } from '../../../utility/pages/result-opener.ts';
import { failureHandler, goBackIfInFront } from '../../../utility/pages/failure-handler.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { CartQuestion } from '../cart-question.ts';
import { CheckoutLoader } from './checkout-loader.ts';
import { Checkout } from './checkout.ts';

const onlineMethod = 'CC';
const noticeAfterMs = 500;

/** Turns the checkout into an order: once, for the amounts that the customer sees. */
@Injectable()
export class Placement {
  private readonly cart = inject(Carts).food;
  private readonly checkout = inject(Checkout);
  private readonly common = inject(CommonUtility);
  private readonly loader = inject(CheckoutLoader);
  private readonly isInFront = inFront();
  private readonly open = resultOpener(['/food-delivery-shopping-cart', '/food-delivery-payment-information']);
  private readonly orderService = inject(OrderService);
  private readonly paymentWindow = inject(PaymentWindowService);
  private readonly question = inject(CartQuestion);
  private readonly goBack = goBackIfInFront();
  private readonly refuse = failureHandler();
  private readonly stack = inject(Stack);
  private readonly recovery = inject(OrderRecovery);
  private readonly values = inject(AppVariables);

  private readonly sending = new Busy();
  readonly isConfirmReqSent = this.sending.isRunning;

  place(deliveryMethodText: string): void {
    void this.sending.run(async () => {
      if (!this.isComplete()) return;
      const [isReady] = await Promise.all([this.isInReach(), this.recovery.rememberNewest()]);
      if (isReady && this.isInFront()) await this.confirmMyOrder(deliveryMethodText);
      else this.recovery.forget(); // going back calls it off
    });
  }

  /** Shows the first thing that is missing. */
  private isComplete(): boolean {
    const { checkout, common } = this;
    const { ShopType: shopType } = checkout.shoppingCartModel()!;
    const needsDocument = shopType?.CheckoutFileUploadEnabled && shopType.CheckoutFileUploadRequired;
    const isWalletChosen = checkout.PaymentMethodSystemName() === PaymentMethods.EWallet;
    const isMissing = needsDocument && !checkout.CheckoutFileUrl();
    checkout.fileUploadRequiredError.update((times) => (isMissing ? times + 1 : 0));
    if (isMissing) return false;
    const missing =
      (shopType?.ScheduledDeliveryEnabled && !checkout.isSlotAvailable() && 'member.checkout.order.noSlotAvailable') ||
      (isWalletChosen && !checkout.useEwalletOption() && 'use.ewallet.to.continue') ||
      (isWalletChosen && checkout.payment()!.toPay > 0 && 'insufficient.wallet.balance.to.continue');
    if (missing) common.showErrorToast(common.getLanguageResoureString(missing));
    return !missing;
  }

  private async isInReach(): Promise<boolean> {
    try {
      return await this.question.isInReach();
    } catch (failure) {
      await this.refuse(failure);
      return false;
    }
  }

  private async confirmMyOrder(deliveryMethodText: string): Promise<void> {
    const { checkout, common } = this;
    const order = checkout.order(deliveryMethodText);
    try {
      const { r } = await this.cart.change(() => common.ask(this.orderService.chekoutFoodDeliveryOrder(order)));
      const text = r ? common.StringDecryption(r) : '';
      const placed = placedOrder(text);
      if (placed?.OrderId) this.showOrder(placed.OrderId);
      else if (text && !placed && order.ShortName === onlineMethod) await this.initializeOnlinePayment(text);
      else throw undefined;
    } catch (failure) {
      if (!isHandled(failure)) await this.settle(() => common.showFailure(failure));
    }
  }

  private async initializeOnlinePayment(gatewayText: string): Promise<void> {
    if (!this.isInFront()) return this.recovery.forget(); // nothing is ordered before it is paid
    const { fields, state } = await this.paymentWindow.pay(gatewayText, 'order');
    const isPaid = state === 'success' || state === 'pending';
    if (isPaid && Number(fields[2])) return this.showOrder(fields[2]);
    if (isPaid && !(await this.showOrderIfTaken())) return this.showAllOrders();
    if (state === 'failed' || state === 'closed') await this.settle();
  }

  // ---- afterwards

  private showOrder(id: number | string): void {
    this.recovery.forget();
    const state = { id, backButtonFromCheckout: true, backButtonFromOrderList: false };
    void this.open('/food-delivery-order-details', state);
    void this.cart.refresh();
    setTimeout(() => this.placeOrderNotification(id), noticeAfterMs);
  }

  private placeOrderNotification(id: number | string): void {
    this.orderService.PlacedOrderNotifications(Number(id)).subscribe({ error: () => undefined });
  }

  /**
   * No answer names an order. It may have been taken all the same: an order empties the cart. Otherwise the page shows
   * what the order has become, as the server has it.
   */
  private async settle(explain?: () => void): Promise<void> {
    const carts = await this.readCart();
    const cart = carts?.[0];
    const isEmpty = !!carts && !cart?.Items.length;
    if (isEmpty && (await this.showOrderIfTaken())) return;
    explain?.();
    if (carts) this.recovery.forget();
    if (isEmpty)
      await this.goBack(); // emptied elsewhere: there is nothing to check out
    else if (cart) await this.loader.follow(cart, !!explain);
  }

  /** False when no order was taken. When nobody can tell, all orders show. */
  private async showOrderIfTaken(): Promise<boolean> {
    const id = await this.recovery.findCreated();
    if (id === 0) return false;
    if (id) this.showOrder(id);
    else {
      void this.cart.refresh();
      await this.showAllOrders();
    }
    return true;
  }

  private showAllOrders(): Promise<void> {
    this.recovery.forget();
    return this.open(this.stack.foodOrders, { day: null });
  }

  /** Undefined when nobody can tell. The line may be down for a moment, just as it was for the answer. */
  private async readCart(): Promise<ShoppingCartModel[] | undefined> {
    const request = this.orderService.getFoodDeliveryCartlist();
    const reply = this.common.ask(request.pipe(retry({ count: 3, delay: 2000 })));
    return (await reply.catch(() => undefined))?.shoppingCartModel;
  }
}

/** The order that a reply names; undefined for the text of a payment gateway. */
function placedOrder(text: string) {
  try {
    return (JSON.parse(text) as Partial<PlacedOrders>).checkoutCompletedModels?.[0];
  } catch {
    return undefined;
  }
}
