import { Injectable, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { retry, timeout } from 'rxjs';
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

  /** The cart as the server has it; undefined for an empty one. */
  async read(): Promise<GoodsCheckoutModel | undefined> {
    const { shoppingCartModel } = await this.common.ask(this.orderService.getCheckoutData(this.values.customerId));
    const [model] = shoppingCartModel;
    return model?.Items.length ? model : undefined;
  }

  /** `changed` gets the cart that is there instead, when no order has come of this one. */
  place(model: GoodsCheckoutModel, changed: (now: GoodsCheckoutModel) => void): void {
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
    const cart = await this.readPatiently();
    if (cart === 'empty') {
      const OrderId = await this.takenOrder.find();
      if (OrderId) return this.show({ OrderId }, model);
      if (OrderId === undefined) return this.stack.openFoodOrders(null); // nobody can tell: all orders show
    }
    this.common.showFailure(failure);
    if (cart === 'empty') await this.goBack();
    else if (cart) changed(cart);
  }

  /** The line may be down for a moment, just as it was for the answer. */
  private async readPatiently(): Promise<GoodsCheckoutModel | 'empty' | undefined> {
    const request = this.orderService.getCheckoutData(this.values.customerId);
    const reply = this.common.ask(request.pipe(retry({ count: 3, delay: 2000 }), timeout(patience)));
    const cart = await reply.catch(() => undefined);
    if (!cart) return undefined;
    return cart.shoppingCartModel[0]?.Items.length ? cart.shoppingCartModel[0] : 'empty';
  }
}
