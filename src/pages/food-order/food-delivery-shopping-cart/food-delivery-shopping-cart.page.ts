import { Component, computed, inject, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { arrowForward, informationCircle } from 'ionicons/icons';
import { OrderType } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { EmptyCartComponent } from '../../../components/widgets/empty-cart/empty-cart.component.ts';
import { OrderLineComponent } from '../../../components/widgets/order-line/order-line.component.ts';
import type { ShoppingCartModel } from '../../../records/food-order.ts';
import type { DeliveryDestination } from '../../../records/location.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { isRefusal } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { failureHandler } from '../../../utility/pages/failure-handler.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { CartConflicts } from '../cart-conflicts.ts';
import { OrderDraft } from '../order-draft.ts';
import { applyCoupon } from '../apply-coupon.ts';
import { CartChanges } from './cart-changes.ts';

addIcons({ arrowForward, informationCircle });

@Component({
  selector: 'app-food-delivery-shopping-cart',
  templateUrl: './food-delivery-shopping-cart.page.html',
  styleUrl: './food-delivery-shopping-cart.page.css',
  imports: [EmptyCartComponent, IONIC, OrderLineComponent, SHARED],
  providers: [CartConflicts],
})
export class FoodDeliveryShoppingCartPage extends CartChanges {
  private readonly isInFront = inFront();
  private readonly place = inject(DeliveryPlace);
  protected readonly conflicts = inject(CartConflicts);
  private readonly handleFailure = failureHandler();
  private readonly stack = inject(Stack);
  private readonly draft = inject(OrderDraft);

  protected readonly loading = new Loading();
  protected readonly cartItems = computed(() => this.cart()?.Items ?? []);
  protected readonly vendorName = computed(() => this.cart()?.vendorName || 'PageTitle.ShoppingCart');

  /** The id of the delivery method that the customer has chosen. It is kept when the cart is loaded again. */
  private readonly chosenMethodId = signal<string | undefined>(undefined);
  protected readonly deliveryMethod = computed(() => {
    const methods = this.cart()?.DeliveryMethods ?? [];
    return methods.find(({ Value }) => Value === this.chosenMethodId()) ?? methods.findLast(({ Selected }) => Selected);
  });

  protected readonly clearing = new Busy();
  private readonly proceeding = new Busy();
  private couponRemoval?: Promise<void>;
  protected readonly apiCallInProgress = this.proceeding.isRunning;

  ionViewWillEnter(): void {
    this.common.getDirectionToChangeClass();
    if (!this.values.isLogin) return void this.stack.replacePage('/sign-in');
    this.couponRemoval = this.removeDiscountCoupon();
    void this.getMyCartList();
  }

  /** Removes a coupon that was applied at the checkout, because it would change the amounts on this page. */
  private async removeDiscountCoupon(): Promise<void> {
    const request = this.orderService.RemoveAllFoodDeliveryDiscountCoupons(0, OrderType.Individual, 0);
    const isRefused = await this.common.ask(request).then(
      ({ r }) => !r,
      (failure: unknown) => isRefusal(failure), // if the connection is lost, `getMyCartList()` shows a message
    );
    if (isRefused) this.common.showErrorToast(this.common.getLanguageResoureString('Discount.not.removed'));
  }

  protected getMyCartList(): Promise<void> {
    return this.loading.refresh(async () => {
      await this.foodCart.cart.load();
      const cart = this.cart();
      if (cart?.ShowMinimumOrderNotAcceptMessage && this.isInFront())
        this.common.showErrorToast(cart.MinimumOrderNotAcceptMessage);
    });
  }

  protected changeDeliveryMethod(value: string): void {
    this.chosenMethodId.set(value);
  }

  protected async clearAppProductFromCart(): Promise<void> {
    const question = this.common.getLanguageResoureString('Common.Confirm.selectedDeliveryAgent');
    if (!(await this.foodCart.confirmClearing(question, 'admin.common.cancel')) || !this.isInFront()) return;
    await this.clearing.run(async () => {
      if (await this.conflicts.clearCartApi()) await this.getMyCartList();
    });
  }

  /** Selects the delivery address and opens the checkout if the vendor delivers there. */
  protected ProceedToCheckout(cart: ShoppingCartModel): void {
    void this.proceeding.run(async () => {
      const { common, navigation, values } = this;
      const method = this.deliveryMethod();
      if (!method) {
        const hint = 'admin.promotions.discounts.requirements.deliverymethodid.hint';
        return common.showErrorToast(common.getLanguageResoureString(hint));
      }
      if (!values.isLogin) {
        await navigation.navigateForward('sign-in', { state: { pageName: 'food-delivery-shopping-cart' } });
        return;
      }
      const place = this.place.address();
      if (!place) return this.conflicts.locatePlace('place');
      await this.couponRemoval; // otherwise it could remove the coupon that `restoreCoupon()` applies
      if (!(await this.selectAddressOrAsk(place, cart)) || !this.isInFront()) return;
      await this.restoreCoupon(cart);
      if (this.isInFront()) {
        const state = {
          deliveryMethodId: method.Value,
          deliveryMethodText: method.Text,
          vendorId: cart.VendorId,
        };
        await this.stack.openStep('/food-delivery-payment-information', 'checkout', state);
      }
    });
  }

  /** If the customer has already chosen a coupon at the checkout, applies it again. If that fails, shows why. */
  private async restoreCoupon({ Items, OrderTotals }: ShoppingCartModel): Promise<void> {
    const { common, orderService, draft } = this;
    draft.resetIfOtherCart(Items);
    const coupon = draft.coupon();
    if (!coupon) return;
    try {
      const request = applyCoupon(orderService, coupon, OrderTotals, OrderTotals.DeliveryChargesTotalAmount ?? 0);
      const { DiscountBox: box } = await common.require(request, 'r');
      if (!box.IsApplied) throw box.Messages[0];
    } catch (failure) {
      common.showFailure(failure);
    }
  }

  /**
   * Selects the address for the order. If that fails and the place isn't a saved address, the customer can choose or add
   * one. Returns whether the order can continue.
   */
  private async selectAddressOrAsk(place: DeliveryDestination, cart: ShoppingCartModel): Promise<boolean> {
    if (await this.selectAddress(place, cart)) return true;
    if (place.Id || !this.values.isLogin || !this.isInFront() || !(await this.popups.chooseAddress())) return false;
    return this.selectAddress(this.place.address()!, cart);
  }

  private async selectAddress(place: DeliveryDestination, { OrderTotals }: ShoppingCartModel): Promise<boolean> {
    const { common, orderService } = this;
    const { Id } = place;
    try {
      const total = OrderTotals.OrderTotal ?? undefined;
      const reply = await common.ask(orderService.saveFoodDeliveryCheckoutAddress(Id, Id, true, total));
      if (!reply.ResponseStatus) {
        if (this.isInFront()) await this.navigation.navigateForward('/sign-in');
        return false;
      }
      await common.ask(orderService.getFooDeliveryBillingAddress(this.values.customerId));
      return await this.conflicts.canDeliver();
    } catch (failure) {
      await this.handleFailure(failure);
      return false;
    }
  }
}
