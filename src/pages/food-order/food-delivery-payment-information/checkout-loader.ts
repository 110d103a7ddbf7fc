import { Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { OrderType } from '../../../common/enums.ts';
import type { CheckoutReply, ShoppingCartModel } from '../../../records/food-order.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isRefusal } from '../../../utility/asking/failures.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { failureHandler, goBackIfInFront } from '../../../utility/pages/failure-handler.ts';
import { Today } from '../../../utility/texts/today.ts';
import { CartQuestion } from '../cart-question.ts';
import { Checkout } from './checkout.ts';

/** How the customer gets the order. */
export interface Delivery {
  deliveryMethodId: string;
  deliveryMethodText: string;
  vendorId: number;
}

/** Brings the order from the server: when the page opens, and again when it has changed there meanwhile. */
@Injectable()
export class CheckoutLoader {
  private readonly checkout = inject(Checkout);
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly orderService = inject(OrderService);
  private readonly question = inject(CartQuestion);
  private readonly refuse = failureHandler();
  private readonly goBack = goBackIfInFront();
  private readonly values = inject(AppVariables);

  readonly isDataLoaded = signal(false);
  readonly delivery = signal<Delivery | undefined>(undefined);

  constructor() {
    // Each day is a card of its own, and the first one is called "Today".
    const newDay = inject(Today).begins.pipe(takeUntilDestroyed());
    newDay.subscribe(() => void this.refresh());
  }

  /** `isExplained`: the customer is just reading why the order is shown anew. Another reason would cover that one. */
  async load(delivery: Delivery, isExplained = false): Promise<void> {
    const { common, orderService, values } = this;
    this.delivery.set(delivery);
    const { deliveryMethodId, vendorId } = delivery;
    try {
      const request = orderService.getFoodDeliveryCheckoutData(values.customerId, deliveryMethodId, vendorId);
      await this.take(await common.ask(request));
    } catch (failure) {
      if (isExplained && isRefusal(failure)) return this.goBack();
      // What the server refuses to show can't be ordered from this page either.
      await this.refuse(failure, !this.isDataLoaded() || isRefusal(failure));
    }
  }

  /** Shows the order as it is now. Another device may have changed the cart, and how the customer gets it. */
  async follow({ DeliveryMethods, VendorId: vendorId }: ShoppingCartModel, isExplained: boolean): Promise<void> {
    const method = DeliveryMethods.find(({ Selected }) => Selected);
    if (!method) return this.refresh(isExplained);
    await this.load({ deliveryMethodId: method.Value, deliveryMethodText: method.Text, vendorId }, isExplained);
  }

  /** The same order afresh: a new day has begun, or amounts come in another currency. */
  async refresh(isExplained = false): Promise<void> {
    const delivery = this.delivery();
    if (delivery && this.isDataLoaded()) await this.load(delivery, isExplained);
  }

  private async take({ ClearCartErrorMessage, shoppingCartModel }: CheckoutReply): Promise<void> {
    const { question } = this;
    const [model] = shoppingCartModel;
    const vendorId = model?.VendorId || this.delivery()!.vendorId;
    if (ClearCartErrorMessage) return question.clearCartOrOpenMenu(ClearCartErrorMessage, vendorId);
    if (!model?.Items.length) return this.goBack(); // emptied elsewhere: the cart says so
    if (model.VendorFarAway) return question.clearCartFromAddress(model.VendorFarAway, 'place', true);
    if (model.DifferentShopType) return question.clearCartFromAddress(model.DifferentShopType, 'shop type', true);
    this.checkout.take(model);
    await this.getPaymentMethods();
    this.isDataLoaded.set(true);
  }

  /** Without methods the order shows all the same; it can't be placed. */
  async getPaymentMethods(): Promise<void> {
    const { checkout, common } = this;
    checkout.methodsFailure.set(undefined);
    try {
      const methods = await common.require(this.orderService.getPaymentMethods(OrderType.Individual), 'r');
      if (!methods.PaymentMethods.length) throw undefined;
      checkout.paymentMethodModel.set(methods);
    } catch (reason) {
      checkout.methodsFailure.set({ reason });
    }
  }
}
