import { Injectable, inject, signal } from '@angular/core';
import { retry, throwError, timer } from 'rxjs';
import { openPaymentWindow } from '../../../platform/payment-window.ts';
import type { CheckoutCompletedModel, GoodsCheckoutModel } from '../../../records/food-order.ts';
import { Carts } from '../../../services/cart/carts.ts';
import { OrderRecovery } from '../../../services/cart/order-recovery.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { hasReason, isHandled } from '../../../utility/asking/failures.ts';
import { isUnanswered } from '../../../utility/asking/retry-until-answered.ts';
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

/** Places the customer's order in the general shop, and makes sure that it is placed only once. */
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
  private readonly recovery = inject(OrderRecovery);
  private readonly values = inject(AppVariables);

  private readonly sending = new Busy();
  readonly confirmOrderReq = this.sending.isRunning;
  /** Also true once the operator's payment page has opened, because the order is placed there. */
  readonly isPlaced = signal(false);

  /** Loads the order. If the server refuses that, because the cart can't be ordered as it is, the cart opens. */
  async load(): Promise<void> {
    try {
      this.order.show(await this.loadCart());
    } catch (failure) {
      if (hasReason(failure) && this.isInFront()) await this.goBackTo('/shopping-cart', failure);
      throw failure;
    }
  }

  /** Loads the cart; undefined if it is empty. `retries` says how often to try again if the server doesn't answer. */
  private async loadCart(retries = 0): Promise<GoodsCheckoutModel | undefined> {
    const request = this.orderService.getCheckoutData(this.values.customerId);
    const delay = (failure: unknown) => (isUnanswered(failure) ? timer(2000) : throwError(() => failure));
    const reply = await this.common.ask(request.pipe(retry({ count: retries, delay })));
    const [model] = reply.shoppingCartModel;
    return model?.Items.length ? model : undefined;
  }

  /** Places the order. If that fails, shows the order as it is now, or the page on which the customer can go on. */
  place(model: GoodsCheckoutModel): void {
    const isStillShown = this.order.agreement.accept();
    if (!isStillShown()) return;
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
        if (!isHandled(failure)) await this.handleUnconfirmedOrder(failure, model);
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
    this.draft.clear();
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
  private async handleUnconfirmedOrder(failure: unknown, model: GoodsCheckoutModel): Promise<void> {
    const [reply] = await Promise.allSettled([this.loadCart(3)]);
    const cart = reply.status === 'fulfilled' ? reply.value : undefined;
    const isUnknown = reply.status === 'rejected' && !hasReason(reply.reason);
    if (!cart && !isUnknown && (await this.showIfPlaced(model))) return;
    if (isUnknown) return this.common.showFailure(failure);
    this.recovery.forget();
    if (!cart) return this.goBackTo('/shopping-cart', reply.status === 'rejected' ? reply.reason : failure);
    const hasChanged = this.order.show(cart);
    if (this.order.hasLostAddress()) return this.goBackTo('/shipping-address', failure);
    // What is refused although the order is still the same was entered on the page before, such as a password.
    if (hasReason(failure) && !hasChanged) return this.goBackTo('/payment', failure);
    this.common.showFailure(failure);
  }

  /** Goes back to the page on which the customer can change what the server has refused. */
  private async goBackTo(path: string, refusal: unknown): Promise<void> {
    this.common.showFailure(refusal);
    const steps = purchasePages.length - 1 - purchasePages.indexOf(path);
    if (this.isInFront()) await this.stack.goBackTo(path, steps);
  }

  /**
   * Opens the thank-you page if the order was placed, or the list of orders if that isn't known. Returns false if no
   * order was placed.
   */
  private async showIfPlaced(model: GoodsCheckoutModel): Promise<boolean> {
    const OrderId = await this.recovery.findNewPurchaseId();
    if (OrderId) this.showThanks({ OrderId }, model);
    else if (OrderId === undefined) {
      this.draft.clear();
      await this.openResult(this.stack.foodOrdersPath, { day: null });
    }
    return OrderId !== 0;
  }
}
