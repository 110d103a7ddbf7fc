import { Injectable, inject } from '@angular/core';
import { retry } from 'rxjs';
import { PaymentMethods } from '../../../common/app-constant.ts';
import { WalletLock } from '../../../components/widgets/payment/wallet-lock.ts';
import type { PlacedOrders, ShoppingCartModel } from '../../../records/food-order.ts';
import { Carts } from '../../../services/cart/carts.ts';
import { PaymentWindowService } from '../../../services/cart/payment-window.service.ts';
import { OrderRecovery } from '../../../services/cart/order-recovery.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { hasReason, isHandled } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { resultOpener } from '../../../utility/pages/result-opener.ts';
import { backNavigator } from '../../../utility/pages/failure-handler.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { CartAddress } from '../cart-address.ts';
import { CartConflicts } from '../cart-conflicts.ts';
import { OrderDraft } from '../order-draft.ts';
import { CheckoutLoader } from './checkout-loader.ts';
import { Checkout } from './checkout.ts';

const onlinePaymentMethod = 'CC';
const notificationDelayMs = 500;
/** The document has its own message beside the field. */
const missingEntryLabels = {
  document: undefined,
  method: 'admin.purchaseorder.selectpaymentmethod',
  time: 'Member.checkout.selectDeliverySlot',
};

/** Places the order. If the server's answer is lost, finds out whether the order was created. */
@Injectable()
export class OrderPlacement {
  private readonly cart = inject(Carts).food;
  private readonly checkout = inject(Checkout);
  private readonly common = inject(CommonUtility);
  private readonly loader = inject(CheckoutLoader);
  private readonly isInFront = inFront();
  private readonly openResult = resultOpener(['/food-delivery-shopping-cart', '/food-delivery-payment-information']);
  private readonly orderService = inject(OrderService);
  private readonly draft = inject(OrderDraft);
  private readonly paymentWindow = inject(PaymentWindowService);
  private readonly conflicts = inject(CartConflicts);
  private readonly goBack = backNavigator();
  private readonly cartAddress = inject(CartAddress);
  private readonly walletLock = inject(WalletLock);
  private readonly stack = inject(Stack);
  private readonly recovery = inject(OrderRecovery);
  private readonly values = inject(AppVariables);

  private readonly sending = new Busy();
  readonly isConfirmReqSent = this.sending.isRunning;

  placeOrder(): void {
    void this.sending.run(async () => {
      if (!this.checkEntries()) return;
      const isStillShown = this.checkout.agreement.accept();
      const [isReady] = await Promise.all([this.canDeliver(), this.recovery.rememberNewestPurchaseIds()]);
      if (isReady && (await this.walletLock.openAgain()) && this.isInFront() && isStillShown())
        await this.confirmMyOrder();
      else this.recovery.forget(); // nothing is ordered, so there is no order to look for
    });
  }

  /** Checks the customer's entries. Shows the first problem and returns false, or returns true if there is none. */
  private checkEntries(): boolean {
    const { checkout, common } = this;
    const { ShopType: shopType } = checkout.shoppingCartModel()!;
    const needsDocument = shopType?.CheckoutFileUploadEnabled && shopType.CheckoutFileUploadRequired;
    const isWalletChosen = checkout.PaymentMethodSystemName() === PaymentMethods.EWallet;
    const needsTime = shopType?.ScheduledDeliveryEnabled;
    const missingEntry =
      (needsDocument && !checkout.CheckoutFileUrl() && 'document') ||
      (needsTime && checkout.isSlotAvailable() && !checkout.deliveryTime() && 'time') ||
      (!checkout.PaymentMethodSystemName() && 'method');
    checkout.missing.set(missingEntry ? { entry: missingEntry } : undefined);
    const errorLabel =
      (missingEntry && missingEntryLabels[missingEntry]) ||
      (needsTime && !checkout.isSlotAvailable() && 'member.checkout.order.noSlotAvailable') ||
      (isWalletChosen && !checkout.useEwalletOption() && 'use.ewallet.to.continue') ||
      (isWalletChosen && checkout.payment()!.toPay > 0 && 'insufficient.wallet.balance.to.continue');
    if (errorLabel) common.showErrorToast(common.getLanguageResoureString(errorLabel));
    return !errorLabel && !missingEntry;
  }

  private async canDeliver(): Promise<boolean> {
    try {
      return await this.conflicts.canDeliver();
    } catch (failure) {
      if (hasReason(failure)) this.checkout.removeAddress();
      // The customer has to read the order with its new address before it is placed.
      if (await this.cartAddress.replaceRefused(failure, this.checkout.orderTotal()?.OrderTotal))
        await this.loader.refresh();
      return false;
    }
  }

  private async confirmMyOrder(): Promise<void> {
    const { checkout, common } = this;
    const order = checkout.createOrderRecord();
    try {
      const { r } = await this.cart.change(() => common.ask(this.orderService.chekoutFoodDeliveryOrder(order)));
      const text = r ? common.StringDecryption(r) : '';
      const newOrder = parsePlacedOrder(text);
      if (newOrder?.OrderId) this.showOrder(newOrder.OrderId);
      else if (text && !newOrder && order.ShortName === onlinePaymentMethod) await this.initializeOnlinePayment(text);
      else throw undefined;
    } catch (failure) {
      if (!isHandled(failure)) await this.handleLostAnswer({ failure });
    }
  }

  private async initializeOnlinePayment(gatewayText: string): Promise<void> {
    if (!this.isInFront()) return this.recovery.forget(); // without a payment, the server creates no order
    const { failure, fields, state } = await this.paymentWindow.pay(gatewayText, 'order');
    const isPaidOrPending = state === 'success' || state === 'pending';
    if (isPaidOrPending && Number(fields[2])) return this.showOrder(fields[2]);
    if (isPaidOrPending && !(await this.showCreatedOrder())) return this.showAllOrders();
    if (state === 'closed') await this.handleLostAnswer();
    if (state !== 'failed') return;
    this.recovery.forget();
    await this.loader.refresh({ failure });
  }

  // ---- after sending the order

  private showOrder(id: number | string): void {
    this.recovery.forget();
    this.draft.clear();
    const state = { id, backButtonFromCheckout: true, backButtonFromOrderList: false };
    void this.openResult('/food-delivery-order-details', state);
    void this.cart.refresh();
    setTimeout(() => this.placeOrderNotification(id), notificationDelayMs);
  }

  private placeOrderNotification(id: number | string): void {
    this.orderService.PlacedOrderNotifications(Number(id)).subscribe({ error: () => undefined });
  }

  /**
   * Called when the order request or the online payment didn't succeed. If the cart is empty now, the order was
   * probably created. The new order is then opened; if there is none, the page closes. If the cart still has dishes,
   * the checkout is loaded again.
   */
  private async handleLostAnswer(reason?: { failure: unknown }): Promise<void> {
    const cartList = await this.loadCartList();
    const cart = cartList?.[0];
    const isEmpty = !!cartList && !cart?.Items.length;
    if (isEmpty && (await this.showCreatedOrder())) return;
    if (cartList) this.recovery.forget();
    if (cart && !isEmpty) return this.loader.refresh(reason);
    if (reason) this.common.showFailure(reason.failure);
    if (isEmpty) await this.goBack(); // the cart was emptied on another device
  }

  /**
   * Opens the order that was created, or the list of orders if its id can't be found out. Returns false if no order was
   * created.
   */
  private async showCreatedOrder(): Promise<boolean> {
    const orderId = await this.recovery.findNewPurchaseId();
    if (orderId === 0) return false;
    if (orderId) this.showOrder(orderId);
    else {
      void this.cart.refresh();
      await this.showAllOrders();
    }
    return true;
  }

  private showAllOrders(): Promise<void> {
    this.recovery.forget();
    return this.openResult(this.stack.foodOrdersPath, { day: null });
  }

  /** Loads the food cart, which the server sends in a list. Returns undefined if that fails. */
  private async loadCartList(): Promise<ShoppingCartModel[] | undefined> {
    const request = this.orderService.getFoodDeliveryCartlist();
    const reply = this.common.ask(request.pipe(retry({ count: 3, delay: 2000 })));
    return (await reply.catch(() => undefined))?.shoppingCartModel;
  }
}

/** Returns the order in a reply; undefined if the reply is the text for the payment page, which isn't JSON. */
function parsePlacedOrder(text: string) {
  try {
    return (JSON.parse(text) as Partial<PlacedOrders>).checkoutCompletedModels?.[0];
  } catch {
    return undefined;
  }
}
