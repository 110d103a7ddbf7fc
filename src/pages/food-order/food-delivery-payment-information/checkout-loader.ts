import { Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { OrderType } from '../../../common/enums.ts';
import type { CheckoutReply, ShoppingCartModel } from '../../../records/food-order.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isRefusal } from '../../../utility/asking/failures.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { failureHandler, backNavigator } from '../../../utility/pages/failure-handler.ts';
import { Today } from '../../../utility/texts/today.ts';
import { CartConflicts } from '../cart-conflicts.ts';
import { Checkout } from './checkout.ts';

/** How the customer gets the order. `deliveryMethodId` is the number of a `DeliveryMethod`, such as "1". */
export interface Delivery {
  deliveryMethodId: string;
  deliveryMethodText: string;
  vendorId: number;
}

@Injectable()
export class CheckoutLoader {
  private readonly checkout = inject(Checkout);
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly orderService = inject(OrderService);
  private readonly conflicts = inject(CartConflicts);
  private readonly handleFailure = failureHandler();
  private readonly goBack = backNavigator();
  private readonly values = inject(AppVariables);

  readonly isDataLoaded = signal(false);
  readonly delivery = signal<Delivery | undefined>(undefined);

  constructor() {
    // The first delivery day is called "Today", so the days are loaded again at midnight.
    const dayChanges = inject(Today).changes.pipe(takeUntilDestroyed());
    dayChanges.subscribe(() => void this.refresh());
  }

  /**
   * Loads the checkout. `isReloadExplained` means that a message already says why it is loaded again. If the server
   * then refuses, the page closes without a second message.
   */
  async load(delivery: Delivery, isReloadExplained = false): Promise<void> {
    const { common, orderService, values } = this;
    this.delivery.set(delivery);
    const { deliveryMethodId, vendorId } = delivery;
    try {
      const request = orderService.getFoodDeliveryCheckoutData(values.customerId, deliveryMethodId, vendorId);
      await this.showReply(await common.ask(request));
    } catch (failure) {
      if (isReloadExplained && isRefusal(failure)) return this.goBack();
      // The page closes if it has nothing to show, or if the server refuses: then the order can't be placed.
      await this.handleFailure(failure, !this.isDataLoaded() || isRefusal(failure));
    }
  }

  /** Loads the checkout for the cart's delivery method. The customer may have changed it on another device. */
  async loadFromCart(
    { DeliveryMethods, VendorId: vendorId }: ShoppingCartModel,
    isReloadExplained: boolean,
  ): Promise<void> {
    const method = DeliveryMethods.find(({ Selected }) => Selected);
    if (!method) return this.refresh(isReloadExplained);
    await this.load({ deliveryMethodId: method.Value, deliveryMethodText: method.Text, vendorId }, isReloadExplained);
  }

  /** Loads the checkout again. Does nothing if it has not been loaded yet. */
  async refresh(isReloadExplained = false): Promise<void> {
    const delivery = this.delivery();
    if (delivery && this.isDataLoaded()) await this.load(delivery, isReloadExplained);
  }

  private async showReply({ ClearCartErrorMessage, shoppingCartModel }: CheckoutReply): Promise<void> {
    const { conflicts } = this;
    const [model] = shoppingCartModel;
    const vendorId = model?.VendorId || this.delivery()!.vendorId;
    if (ClearCartErrorMessage) return conflicts.clearCartOrOpenMenu(ClearCartErrorMessage, vendorId);
    if (!model?.Items.length) return this.goBack(); // the cart page shows that the cart is empty
    if (model.VendorFarAway) return conflicts.clearCartFromAddress(model.VendorFarAway, 'place', true);
    if (model.DifferentShopType) return conflicts.clearCartFromAddress(model.DifferentShopType, 'shop type', true);
    this.checkout.applyModel(model);
    await this.getPaymentMethods();
    this.isDataLoaded.set(true);
  }

  /** Loads the ways to pay. Without them the order is shown but can't be placed. */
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
