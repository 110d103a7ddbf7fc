import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom, timeout, type Observable } from 'rxjs';
import type { PlacedOrders } from '../../../records/food-order.ts';
import type { UserLocation } from '../../../records/location.ts';
import { FoodCartService } from '../../../services/food-cart.service.ts';
import { OrderService } from '../../../services/order.service.ts';
import { PaymentWindowService } from '../../../services/payment-window.service.ts';
import * as AppConstant from '../../../utility/app-constant.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { ApiResultStatus } from '../../../utility/enums.ts';
import { isAnswered } from '../../../utility/failures.ts';
import { Stack } from '../../../utility/stack.ts';
import { CartQuestion } from '../cart-question.ts';
import { refusedStep, stepBack } from '../refused-step.ts';
import { Checkout } from './checkout.ts';

const { currentSelectedAddress } = AppConstant.localstorageKeys;
const onlineMethod = 'CC';
/** Whoever waits longer for an answer won't get one. */
const patience = 45_000;
const noticeAfter = 500;

/** Turns the checkout into an order: once, for the amounts that the customer sees. */
@Injectable()
export class Placement {
  private readonly checkout = inject(Checkout);
  private readonly common = inject(CommonUtility);
  private readonly foodCart = inject(FoodCartService);
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  private readonly paymentWindow = inject(PaymentWindowService);
  private readonly question = inject(CartQuestion);
  private readonly goBack = stepBack();
  private readonly refuse = refusedStep();
  private readonly stack = inject(Stack);
  private readonly values = inject(AppVariables);

  private readonly sending = new Busy();
  readonly isConfirmReqSent = this.sending.on;

  place(deliveryMethodText: string): void {
    void this.sending.run(async () => {
      const isReady = this.isComplete() && (await this.verifyAddress());
      if (isReady) await this.confirmMyOrder(deliveryMethodText);
    });
  }

  /** Shows the first thing that is missing. */
  private isComplete(): boolean {
    const { checkout, common } = this;
    const { ShopType: shopType } = checkout.shoppingCartModel()!;
    const needsDocument = shopType.CheckoutFileUploadEnabled && shopType.CheckoutFileUploadRequired;
    const isWalletChosen = checkout.PaymentMethodSystemName() === AppConstant.PaymentMethods.EWallet;
    const isMissing = needsDocument && !checkout.CheckoutFileUrl();
    checkout.fileUploadRequiredError.update((times) => (isMissing ? times + 1 : 0));
    if (isMissing) return false;
    const missing =
      (shopType.ScheduledDeliveryEnabled && !checkout.isSlotAvailable() && 'member.checkout.order.noSlotAvailable') ||
      (isWalletChosen && !checkout.useEwalletOption() && 'use.ewallet.to.continue') ||
      (isWalletChosen && checkout.payment()!.toPay > 0 && 'insufficient.wallet.balance.to.continue');
    if (missing) common.showErrorToast(common.getLanguageResoureString(missing));
    return !missing;
  }

  /** Whether the vendor brings the order to the stored place. */
  private async verifyAddress(): Promise<boolean> {
    const { common } = this;
    const place = common.stored<UserLocation>(currentSelectedAddress);
    try {
      const { e, Status } = await this.ask(
        this.orderService.VerifyAddress({
          CustomerLatitude: place?.Latitude ?? 0,
          CustomerLongitude: place?.Longitude ?? 0,
          SelectedAddressId: place?.Id ?? 0,
        }),
      );
      if (Status === ApiResultStatus.Success && !e) return true;
      if (Status === ApiResultStatus.VendorFarAway) await this.question.clearCartFromAddress(e ?? '', 'place');
      else await this.refuse(e);
    } catch (failure) {
      await this.refuse(failure);
    }
    return false;
  }

  private async confirmMyOrder(deliveryMethodText: string): Promise<void> {
    const { checkout, common } = this;
    const order = checkout.order(deliveryMethodText);
    try {
      const { e, r } = await this.ask(this.orderService.chekoutFoodDeliveryOrder(order));
      if (e) {
        common.showErrorToast(e);
        if (await this.isCartEmpty()) await this.goBack(); // emptied elsewhere: there is nothing to check out
        return;
      }
      const text = r ? common.StringDecryption(r) : '';
      const placed = placedOrder(text);
      if (placed) this.showOrder(placed.OrderId, true);
      else if (text && order.ShortName === onlineMethod) await this.initializeOnlinePayment(text);
      else common.showErrorToast(common.failureText(undefined));
    } catch (failure) {
      // The order may have been placed although its answer was lost.
      if (!isAnswered(failure) && !(await this.showOrdersIfTaken())) common.showFailure(failure);
    }
  }

  private async initializeOnlinePayment(gatewayText: string): Promise<void> {
    const { fields, word } = await this.paymentWindow.pay(gatewayText, 'order');
    if (word === 'success' || word === 'pending') this.showOrder(fields[2], false);
    else if (word === 'closed') await this.showOrdersIfTaken();
  }

  // ---- afterwards

  private showOrder(id: number | string, skipLocationChange: boolean): void {
    const state = { id, backButtonFromCheckout: true, backButtonFromOrderList: false };
    void this.navigation.navigateRoot('/food-delivery-order-details', { state, skipLocationChange });
    this.values.count = 0;
    this.foodCart.getCartListCount();
    setTimeout(() => this.placeOrderNotification(id), noticeAfter);
  }

  private placeOrderNotification(id: number | string): void {
    this.orderService.PlacedOrderNotifications(Number(id)).subscribe({ error: () => undefined });
  }

  /** An order empties the cart. So an empty one tells that an order was taken whose answer never came. */
  private async showOrdersIfTaken(): Promise<boolean> {
    if (!(await this.isCartEmpty())) return false;
    this.values.count = 0;
    await this.stack.openFoodOrders();
    return true;
  }

  private async isCartEmpty(): Promise<boolean> {
    const reply = await this.ask(this.orderService.getFoodDeliveryCartlist()).catch(() => undefined);
    return reply?.shoppingCartModel?.[0]?.Items.length === 0;
  }

  private ask<T>(request: Observable<T>): Promise<T> {
    return firstValueFrom(request.pipe(timeout(patience)));
  }
}

/** The order that a reply names; undefined for the text of a payment gateway. */
function placedOrder(text: string) {
  try {
    return (JSON.parse(text) as Partial<PlacedOrders>).checkoutCompletedModels?.[0];
  } catch {
    return undefined;
  }
}
