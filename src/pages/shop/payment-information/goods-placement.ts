import { Injectable, inject, signal } from '@angular/core';
import { retry } from 'rxjs';
import { openPaymentWindow } from '../../../platform/payment-window.ts';
import type { CheckoutCompletedModel, GoodsCheckoutModel } from '../../../records/food-order.ts';
import { Carts } from '../../../services/cart/carts.ts';
import { OrderRecovery } from '../../../services/cart/order-recovery.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isAnswered } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { resultOpener } from '../../../utility/pages/result-opener.ts';
import { Stack } from '../../../utility/pages/stack.ts';

/** The pages that lead from the cart to an order. */
const checkout = ['/shipping-address', '/payment', '/payment-information'];
/** This method has a page of the site, which takes money and order together. */
const paidOnTheSite = 'Payments.Paytm';

type Placed = Pick<CheckoutCompletedModel, 'CustomOrderNumber' | 'OrderId'>;

/** Turns the reviewed cart into an order: once, as the customer has seen it. */
@Injectable()
export class GoodsPlacement {
  private readonly cart = inject(Carts).goods;
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly open = resultOpener(['/shopping-cart', ...checkout]);
  private readonly orderService = inject(OrderService);
  private readonly stack = inject(Stack);
  private readonly recovery = inject(OrderRecovery);
  private readonly values = inject(AppVariables);

  private readonly sending = new Busy();
  readonly confirmOrderReq = this.sending.on;
  readonly isPlaced = signal(false);

  /** The cart as the server has it; undefined for an empty one. `tries`: the line may be down for a moment. */
  async read(tries = 0): Promise<GoodsCheckoutModel | undefined> {
    const request = this.orderService.getCheckoutData(this.values.customerId);
    const reply = await this.common.ask(request.pipe(retry({ count: tries, delay: 2000 })));
    const [model] = reply.shoppingCartModel;
    return model?.Items.length ? model : undefined;
  }

  /** `changed` gets the cart that is there instead, when no order has come of this one. */
  place(model: GoodsCheckoutModel, changed: (now: GoodsCheckoutModel) => void): void {
    if (model.paymentMethodSystemName === paidOnTheSite) return this.openPaymentPage(model);
    void this.sending.run(async () => {
      const { common, orderService } = this;
      await this.recovery.rememberNewest();
      if (!this.isInFront()) return this.recovery.forget(); // going back calls it off
      try {
        const placing = this.cart.change(() => common.require(orderService.chekoutMyOrder(model), 'r'));
        const [placed] = (await placing).checkoutCompletedModels;
        if (!placed) throw undefined;
        this.show(placed, model);
      } catch (failure) {
        if (!isAnswered(failure)) await this.settle(failure, model, changed);
      }
    });
  }

  private openPaymentPage({ PaymentInfo }: GoodsCheckoutModel): void {
    const page = `${this.values.getBaseUrl()}Checkout/ProceedToPay?PaymentInfo=${encodeURIComponent(PaymentInfo ?? '')}`;
    const opened = openPaymentWindow(page, { loaded: () => undefined, closed: () => void this.cart.refresh() });
    this.isPlaced.set(!!opened);
  }

  private show({ CustomOrderNumber, OrderId }: Placed, { OrderTotals }: GoodsCheckoutModel): void {
    this.recovery.forget();
    this.isPlaced.set(true);
    const state = {
      OrderId: JSON.stringify(OrderId),
      CustomOrderNumber: JSON.stringify(CustomOrderNumber),
      OrderTotal: JSON.stringify(OrderTotals.OrderTotal),
    };
    void this.open('/order-success', state);
  }

  /** No answer names an order. One may have been taken all the same: that empties the cart. */
  private async settle(
    failure: unknown,
    model: GoodsCheckoutModel,
    changed: (now: GoodsCheckoutModel) => void,
  ): Promise<void> {
    const cart = await this.read(3).catch(() => null);
    const isEmpty = cart === undefined;
    if (isEmpty && (await this.showIfTaken(model))) return;
    this.common.showFailure(failure);
    if (cart !== null) this.recovery.forget();
    if (cart) changed(cart);
    else if (isEmpty && this.isInFront()) await this.stack.goBackTo('/shopping-cart', checkout.length);
  }

  /** False when no order was taken. When nobody can tell, all orders show. */
  private async showIfTaken(model: GoodsCheckoutModel): Promise<boolean> {
    const OrderId = await this.recovery.findCreated();
    if (OrderId) this.show({ OrderId }, model);
    else if (OrderId === undefined) await this.open(this.stack.foodOrders, { day: null });
    return OrderId !== 0;
  }
}
