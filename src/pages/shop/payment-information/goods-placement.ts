import { Injectable, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { retry, timeout } from 'rxjs';
import { openPaymentWindow } from '../../../platform/payment-window.ts';
import type { CheckoutCompletedModel, GoodsCheckoutModel } from '../../../records/food-order.ts';
import { CartCount } from '../../../services/cart-count.service.ts';
import { OrderService } from '../../../services/order.service.ts';
import { TakenOrder } from '../../../services/taken-order.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { isAnswered } from '../../../utility/failures.ts';
import { patience } from '../../../utility/patience.ts';
import { stepBack } from '../../../utility/refused-step.ts';
import { Stack } from '../../../utility/stack.ts';

/** This method has a page of the site, which takes money and order together. */
const paidOnTheSite = 'Payments.Paytm';

type Placed = Pick<CheckoutCompletedModel, 'CustomOrderNumber' | 'OrderId'>;

/** Turns the reviewed cart into an order: once, as the customer has seen it. */
@Injectable()
export class GoodsPlacement {
  private readonly cartCount = inject(CartCount);
  private readonly common = inject(CommonUtility);
  private readonly goBack = stepBack();
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  private readonly stack = inject(Stack);
  private readonly takenOrder = inject(TakenOrder);
  private readonly values = inject(AppVariables);

  private readonly sending = new Busy();
  readonly confirmOrderReq = this.sending.on;
  readonly isPlaced = signal(false);

  /** The cart as the server has it; undefined for an empty one. `tries`: the line may be down for a moment. */
  async read(tries = 0): Promise<GoodsCheckoutModel | undefined> {
    const request = this.orderService.getCheckoutData(this.values.customerId);
    const patient = request.pipe(retry({ count: tries, delay: 2000 }), timeout(patience));
    const [model] = (await this.common.ask(patient)).shoppingCartModel;
    return model?.Items.length ? model : undefined;
  }

  /** `changed` gets the cart that is there instead, when no order has come of this one. */
  place(model: GoodsCheckoutModel, changed: (now: GoodsCheckoutModel) => void): void {
    if (model.paymentMethodSystemName === paidOnTheSite) return this.openPaymentPage(model);
    void this.sending.run(async () => {
      const { common, orderService } = this;
      await this.takenOrder.begin();
      try {
        const request = orderService.chekoutMyOrder(model).pipe(timeout(patience));
        const [placed] = (await common.ask(request, 'r')).checkoutCompletedModels;
        if (!placed) throw undefined;
        this.show(placed, model);
      } catch (failure) {
        if (!isAnswered(failure)) await this.settle(failure, model, changed);
      }
      this.cartCount.refresh();
    });
  }

  private openPaymentPage({ PaymentInfo }: GoodsCheckoutModel): void {
    const page = `${this.values.getBaseUrl()}Checkout/ProceedToPay?PaymentInfo=${encodeURIComponent(PaymentInfo ?? '')}`;
    const opened = openPaymentWindow(page, { loaded: () => undefined, closed: () => this.cartCount.refresh() });
    this.isPlaced.set(!!opened);
  }

  private show({ CustomOrderNumber, OrderId }: Placed, { OrderTotals }: GoodsCheckoutModel): void {
    this.isPlaced.set(true);
    const state = {
      OrderId: JSON.stringify(OrderId),
      CustomOrderNumber: JSON.stringify(CustomOrderNumber ?? String(OrderId)),
      OrderTotal: JSON.stringify(OrderTotals.OrderTotal),
    };
    void this.navigation.navigateForward('/order-success', { state });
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
    if (isEmpty) await this.goBack();
    else if (cart) changed(cart);
  }

  /** False when no order was taken. When nobody can tell, all orders show. */
  private async showIfTaken(model: GoodsCheckoutModel): Promise<boolean> {
    const OrderId = await this.takenOrder.find();
    if (OrderId) this.show({ OrderId }, model);
    else if (OrderId === undefined) await this.stack.openFoodOrders(null);
    return OrderId !== 0;
  }
}
