import { Injectable, inject } from '@angular/core';
import { PaymentMethods } from '../../../common/app-constant.ts';
import { WalletLock } from '../../../components/widgets/payment/wallet-lock.ts';
import type { CheckoutModel, PlacedOrders } from '../../../records/food-order.ts';
import { Carts } from '../../../services/cart/carts.ts';
import { PaymentWindowService } from '../../../services/cart/payment-window.service.ts';
import { PurchaseSender, type PurchaseId } from '../../../services/purchases/purchase-sender.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { hasReason, isHandled } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { resultOpener } from '../../../utility/pages/result-opener.ts';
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

/** Checks the customer's entries and places the order. */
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
  private readonly cartAddress = inject(CartAddress);
  private readonly walletLock = inject(WalletLock);
  private readonly sender = inject(PurchaseSender);

  private readonly sending = new Busy();
  readonly isConfirmReqSent = this.sending.isRunning;

  constructor() {
    this.sender.prepare('food');
  }

  placeOrder(): void {
    void this.sending.run(async () => {
      const { checkout, loader } = this;
      if (!this.checkEntries()) return;
      const isStillShown = checkout.agreement.accept();
      if (!(await this.canDeliver()) || !(await this.walletLock.openAgain())) return;
      const order = checkout.createOrderRecord();
      try {
        await this.sender.send({
          describe: () => checkout.describe(),
          isWanted: () => this.isInFront() && isStillShown(),
          buy: () => this.confirmMyOrder(order),
          show: (id) => this.showOrder(id),
        });
      } catch (failure) {
        if (!isHandled(failure)) await loader.refresh({ failure });
      }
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
      return await this.conflicts.canDeliver(
        this.checkout.shoppingCartModel()?.OrderReviewData?.BillingAddress ?? undefined,
      );
    } catch (failure) {
      if (hasReason(failure)) this.checkout.removeAddress();
      // The customer has to read the order with its new address before it is placed.
      if (await this.cartAddress.replaceRefused(failure, this.checkout.orderTotal()?.OrderTotal))
        await this.loader.refresh();
      return false;
    }
  }

  private async confirmMyOrder(order: CheckoutModel): Promise<PurchaseId> {
    const { common } = this;
    const { r } = await this.cart.change(() => common.ask(this.orderService.chekoutFoodDeliveryOrder(order)));
    const text = r ? common.StringDecryption(r) : '';
    const newOrder = parsePlacedOrder(text);
    if (newOrder?.OrderId) return Number(newOrder.OrderId);
    if (text && !newOrder && order.ShortName === onlinePaymentMethod) return this.initializeOnlinePayment(text);
    throw undefined;
  }

  /** Lets the customer pay. The server makes the order after that. */
  private async initializeOnlinePayment(gatewayText: string): Promise<PurchaseId> {
    if (!this.isInFront()) return 0;
    const { failure, fields, state } = await this.paymentWindow.pay(gatewayText, 'order');
    if (state === 'failed') throw failure || this.common.getLanguageResoureString('server.is.busy');
    if (state === 'none') return 0;
    return state === 'closed' ? undefined : Number(fields[2]) || 'paid';
  }

  private async showOrder(id: number): Promise<void> {
    this.draft.clear();
    const state = { id, backButtonFromCheckout: true, backButtonFromOrderList: false };
    void this.cart.refresh();
    setTimeout(() => this.placeOrderNotification(id), notificationDelayMs);
    await this.openResult('/food-delivery-order-details', state);
  }

  private placeOrderNotification(id: number): void {
    this.orderService.PlacedOrderNotifications(id).subscribe({ error: () => undefined });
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
