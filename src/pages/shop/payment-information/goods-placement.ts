import { Injectable, inject, signal } from '@angular/core';
import { openPaymentWindow } from '../../../platform/payment-window.ts';
import type { CheckoutCompletedModel, GoodsCheckoutModel } from '../../../records/food-order.ts';
import { Carts } from '../../../services/cart/carts.ts';
import { PurchaseSender } from '../../../services/purchases/purchase-sender.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { hasReason, isHandled } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { resultOpener } from '../../../utility/pages/result-opener.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { GoodsDraft } from '../goods-draft.ts';
import { GoodsOrder } from './goods-order.ts';

const purchasePages = ['/shopping-cart', '/shipping-address', '/payment', '/payment-information'];
/** With this payment method, the customer pays on the operator's web site, which also places the order. */
const webSitePaymentMethod = 'Payments.Paytm';

type PlacedOrder = Pick<CheckoutCompletedModel, 'CustomOrderNumber' | 'OrderId'>;

/** Places the customer's order in the general shop. */
@Injectable()
export class GoodsOrderPlacement {
  private readonly cart = inject(Carts).goods;
  private readonly common = inject(CommonUtility);
  private readonly draft = inject(GoodsDraft);
  private readonly isInFront = inFront();
  private readonly openResult = resultOpener(purchasePages);
  private readonly order = inject(GoodsOrder);
  private readonly orderService = inject(OrderService);
  private readonly stack = inject(Stack);
  private readonly sender = inject(PurchaseSender);
  private readonly values = inject(AppVariables);

  private readonly sending = new Busy();
  readonly confirmOrderReq = this.sending.isRunning;
  /** Also true once the operator's payment page has opened, because the order is placed there. */
  readonly isPlaced = signal(false);

  constructor() {
    this.sender.prepare('goods');
  }

  /** Loads the order. If the server refuses that, because the cart can't be ordered as it is, the cart opens. */
  async load(): Promise<void> {
    try {
      this.order.show(await this.loadCart());
    } catch (failure) {
      if (hasReason(failure) && this.isInFront()) await this.goBackTo('/shopping-cart', failure);
      throw failure;
    }
  }

  /** Loads the cart; undefined if it is empty. */
  private async loadCart(): Promise<GoodsCheckoutModel | undefined> {
    const reply = await this.common.ask(this.orderService.getCheckoutData(this.values.customerId));
    const [model] = reply.shoppingCartModel;
    return model?.Items.length ? model : undefined;
  }

  /** Places the order. If that fails, shows the order as it is now, or the page on which the customer can go on. */
  place(model: GoodsCheckoutModel): void {
    const isStillShown = this.order.agreement.accept();
    if (!isStillShown()) return;
    if (model.paymentMethodSystemName === webSitePaymentMethod) return this.openPaymentPage(model);
    void this.sending.run(async () => {
      let placedOrder: PlacedOrder | undefined;
      try {
        await this.sender.send({
          describe: () => this.order.describe(),
          isWanted: () => this.isInFront() && isStillShown(),
          buy: async () => {
            const request = this.orderService.chekoutMyOrder(model);
            const reply = await this.cart.change(() => this.common.require(request, 'r'));
            placedOrder = reply.checkoutCompletedModels[0];
            if (!placedOrder) throw undefined;
            return Number(placedOrder.OrderId);
          },
          show: (OrderId) => this.showThanks(placedOrder ?? { OrderId }, model),
        });
      } catch (failure) {
        if (!isHandled(failure)) await this.handleRefusal(failure);
      }
    });
  }

  private openPaymentPage({ PaymentInfo }: GoodsCheckoutModel): void {
    const url = `${this.values.getBaseUrl()}Checkout/ProceedToPay?PaymentInfo=${encodeURIComponent(PaymentInfo ?? '')}`;
    const newWindow = openPaymentWindow(url, { onLoaded: () => undefined, onClosed: () => void this.cart.refresh() });
    this.isPlaced.set(!!newWindow);
  }

  private async showThanks({ CustomOrderNumber, OrderId }: PlacedOrder, { OrderTotals }: GoodsCheckoutModel) {
    this.isPlaced.set(true);
    this.draft.clear();
    const state = {
      OrderId: JSON.stringify(OrderId),
      CustomOrderNumber: JSON.stringify(CustomOrderNumber),
      OrderTotal: JSON.stringify(OrderTotals.OrderTotal),
    };
    await this.openResult('/order-success', state);
  }

  /** Shows the order as it is now, or the page on which the customer can change what the server has refused. */
  private async handleRefusal(failure: unknown): Promise<void> {
    let cart: GoodsCheckoutModel | undefined;
    try {
      cart = await this.loadCart();
    } catch (reason) {
      return hasReason(reason) ? this.goBackTo('/shopping-cart', reason) : this.common.showFailure(failure);
    }
    if (!cart) return this.goBackTo('/shopping-cart', failure);
    const hasChanged = this.order.show(cart);
    if (this.order.hasLostAddress()) return this.goBackTo('/shipping-address', failure);
    // What is refused although the order is still the same was entered on the page before, such as a password.
    if (!hasChanged) return this.goBackTo('/payment', failure);
    this.common.showFailure(failure);
  }

  /** Goes back to the page on which the customer can change what the server has refused. */
  private async goBackTo(path: string, refusal: unknown): Promise<void> {
    this.common.showFailure(refusal);
    const steps = purchasePages.length - 1 - purchasePages.indexOf(path);
    if (this.isInFront()) await this.stack.goBackTo(path, steps);
  }
}
