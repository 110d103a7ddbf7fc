import { Injectable, inject, signal } from '@angular/core';
import { retry } from 'rxjs';
import { openPaymentWindow } from '../../../platform/payment-window.ts';
import type { CheckoutCompletedModel, GoodsCheckoutModel } from '../../../records/food-order.ts';
import { Carts } from '../../../services/cart/carts.ts';
import { OrderRecovery } from '../../../services/cart/order-recovery.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isHandled } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { resultOpener } from '../../../utility/pages/result-opener.ts';
import { Stack } from '../../../utility/pages/stack.ts';

const checkoutPages = ['/shipping-address', '/payment', '/payment-information'];
/** With this payment method, the customer pays on the operator's web site, which also places the order. */
const webSitePaymentMethod = 'Payments.Paytm';

type PlacedOrder = Pick<CheckoutCompletedModel, 'CustomOrderNumber' | 'OrderId'>;

/** Places the customer's order in the general shop, and makes sure that it is placed only once. */
@Injectable()
export class GoodsOrderPlacement {
  private readonly cart = inject(Carts).goods;
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly openResult = resultOpener(['/shopping-cart', ...checkoutPages]);
  private readonly orderService = inject(OrderService);
  private readonly stack = inject(Stack);
  private readonly recovery = inject(OrderRecovery);
  private readonly values = inject(AppVariables);

  private readonly sending = new Busy();
  readonly confirmOrderReq = this.sending.isRunning;
  /** Also true once the operator's payment page has opened, because the order is placed there. */
  readonly isPlaced = signal(false);

  /**
   * Loads the cart from the server; undefined if it is empty. `retries` says how often to try again after a failure.
   */
  async loadCart(retries = 0): Promise<GoodsCheckoutModel | undefined> {
    const request = this.orderService.getCheckoutData(this.values.customerId);
    const reply = await this.common.ask(request.pipe(retry({ count: retries, delay: 2000 })));
    const [model] = reply.shoppingCartModel;
    return model?.Items.length ? model : undefined;
  }

  /** Places the order. If that fails, loads the cart again, and passes it to `onCartChanged` unless it is empty. */
  place(model: GoodsCheckoutModel, onCartChanged: (cart: GoodsCheckoutModel) => void): void {
    if (model.paymentMethodSystemName === webSitePaymentMethod) return this.openPaymentPage(model);
    void this.sending.run(async () => {
      const { common, orderService } = this;
      await this.recovery.rememberNewestPurchaseIds();
      if (!this.isInFront()) return this.recovery.forget(); // the customer has left the page, so no order is sent
      try {
        const placing = this.cart.change(() => common.require(orderService.chekoutMyOrder(model), 'r'));
        const [placed] = (await placing).checkoutCompletedModels;
        if (!placed) throw undefined;
        this.showThanks(placed, model);
      } catch (failure) {
        if (!isHandled(failure)) await this.handleUnconfirmedOrder(failure, model, onCartChanged);
      }
    });
  }

  private openPaymentPage({ PaymentInfo }: GoodsCheckoutModel): void {
    const url = `${this.values.getBaseUrl()}Checkout/ProceedToPay?PaymentInfo=${encodeURIComponent(PaymentInfo ?? '')}`;
    const newWindow = openPaymentWindow(url, { onLoaded: () => undefined, onClosed: () => void this.cart.refresh() });
    this.isPlaced.set(!!newWindow);
  }

  private showThanks({ CustomOrderNumber, OrderId }: PlacedOrder, { OrderTotals }: GoodsCheckoutModel): void {
    this.recovery.forget();
    this.isPlaced.set(true);
    const state = {
      OrderId: JSON.stringify(OrderId),
      CustomOrderNumber: JSON.stringify(CustomOrderNumber),
      OrderTotal: JSON.stringify(OrderTotals.OrderTotal),
    };
    void this.openResult('/order-success', state);
  }

  /**
   * If the server hasn't confirmed the order, finds out whether it was placed. Placing an order empties the cart, so a
   * cart that isn't empty means that no order was placed.
   */
  private async handleUnconfirmedOrder(
    failure: unknown,
    model: GoodsCheckoutModel,
    onCartChanged: (cart: GoodsCheckoutModel) => void,
  ): Promise<void> {
    const cart = await this.loadCart(3).catch(() => null);
    const isEmpty = cart === undefined;
    if (isEmpty && (await this.showIfPlaced(model))) return;
    this.common.showFailure(failure);
    if (cart !== null) this.recovery.forget();
    if (cart) onCartChanged(cart);
    else if (isEmpty && this.isInFront()) await this.stack.goBackTo('/shopping-cart', checkoutPages.length);
  }

  /**
   * Opens the thank-you page if the order was placed, or the list of orders if that isn't known. Returns false if no
   * order was placed.
   */
  private async showIfPlaced(model: GoodsCheckoutModel): Promise<boolean> {
    const OrderId = await this.recovery.findNewPurchaseId();
    if (OrderId) this.showThanks({ OrderId }, model);
    else if (OrderId === undefined) await this.openResult(this.stack.foodOrdersPath, { day: null });
    return OrderId !== 0;
  }
}
