import { Component, computed, inject, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { arrowForward, informationCircle } from 'ionicons/icons';
import { OrderType } from '../../../common/enums.ts';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { EmptyCartComponent } from '../../../components/widgets/empty-cart/empty-cart.component.ts';
import { OrderLineComponent } from '../../../components/widgets/order-line/order-line.component.ts';
import type { ShoppingCartModel } from '../../../records/food-order.ts';
import type { ServedPlace } from '../../../records/location.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { isRefusal } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { failureHandler } from '../../../utility/pages/failure-handler.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { CartQuestion } from '../cart-question.ts';
import { OrderWishes } from '../order-wishes.ts';
import { withCoupon } from '../with-coupon.ts';
import { CartChanges } from './cart-changes.ts';

addIcons({ arrowForward, informationCircle });

/** The cart: what is in it, how the customer gets it, and the way to the checkout. */
@Component({
  selector: 'app-food-delivery-shopping-cart',
  templateUrl: './food-delivery-shopping-cart.page.html',
  styleUrl: './food-delivery-shopping-cart.page.css',
  imports: [EmptyCartComponent, KIT, OrderLineComponent, SHARED],
  providers: [CartQuestion],
})
export class FoodDeliveryShoppingCartPage extends CartChanges {
  private readonly isInFront = inFront();
  private readonly place = inject(DeliveryPlace);
  protected readonly question = inject(CartQuestion);
  private readonly refuse = failureHandler();
  private readonly stack = inject(Stack);
  private readonly wishes = inject(OrderWishes);

  protected readonly loading = new Loading();
  protected readonly cartItems = computed(() => this.cart()?.Items ?? []);
  protected readonly vendorName = computed(() => this.cart()?.vendorName || 'PageTitle.ShoppingCart');

  /** What the customer has picked outlasts every reload, as long as the vendor offers it. */
  private readonly picked = signal<string | undefined>(undefined);
  protected readonly deliveryMethod = computed(() => {
    const methods = this.cart()?.DeliveryMethods ?? [];
    return methods.find(({ Value }) => Value === this.picked()) ?? methods.findLast(({ Selected }) => Selected);
  });

  protected readonly clearing = new Busy();
  private readonly proceeding = new Busy();
  private removal?: Promise<void>;
  protected readonly apiCallInProgress = this.proceeding.isRunning;

  ionViewWillEnter(): void {
    this.common.getDirectionToChangeClass();
    if (!this.values.isLogin) return void this.stack.replacePage('/sign-in');
    this.removal = this.removeDiscountCoupon();
    void this.getMyCartList();
  }

  /** Coupons belong to the checkout. One that is left over from there would change what this page shows. */
  private async removeDiscountCoupon(): Promise<void> {
    const request = this.orderService.RemoveAllFoodDeliveryDiscountCoupons(0, OrderType.Individual, 0);
    const isRemoved = await this.common.ask(request).then(
      ({ r }) => !!r,
      (failure: unknown) => !isRefusal(failure), // a lost connection is no news
    );
    if (!isRemoved) this.common.showErrorToast(this.common.getLanguageResoureString('Discount.not.removed'));
  }

  protected getMyCartList(): Promise<void> {
    return this.loading.refresh(async () => {
      await this.foodCart.cart.read();
      const cart = this.cart();
      if (cart?.ShowMinimumOrderNotAcceptMessage && this.isInFront())
        this.common.showErrorToast(cart.MinimumOrderNotAcceptMessage);
    });
  }

  protected changeDeliveryMethod(value: string): void {
    this.picked.set(value);
  }

  /** The header's button. */
  protected async clearAppProductFromCart(): Promise<void> {
    const question = this.common.getLanguageResoureString('Common.Confirm.selectedDeliveryAgent');
    if (!(await this.foodCart.confirmClearing(question, 'admin.common.cancel')) || !this.isInFront()) return;
    await this.clearing.run(async () => {
      if (await this.question.clearCartApi()) await this.getMyCartList();
    });
  }

  /** Chooses the address for the order, and goes on when the vendor delivers there. */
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
      if (!place) return this.question.locatePlace('place');
      await this.removal; // later it would take away the coupon that is chosen at the checkout
      if (!(await this.hasAddress(place, cart)) || !this.isInFront()) return;
      await this.returnCoupon(cart);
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

  /** Whoever has only looked at the cart again finds their coupon at the checkout, or hears why it no longer fits. */
  private async returnCoupon({ Items, OrderTotals }: ShoppingCartModel): Promise<void> {
    const { common, orderService, wishes } = this;
    wishes.follow(Items);
    const coupon = wishes.coupon();
    if (!coupon) return;
    try {
      const request = withCoupon(orderService, coupon, OrderTotals, OrderTotals.DeliveryChargesTotalAmount ?? 0);
      const { DiscountBox: box } = await common.require(request, 'r');
      if (!box.IsApplied) throw box.Messages[0];
    } catch (failure) {
      common.showFailure(failure);
    }
  }

  /** A place that was only found on the map is refused: the customer can choose or add an address at once. */
  private async hasAddress(place: ServedPlace, cart: ShoppingCartModel): Promise<boolean> {
    if (await this.selectAddress(place, cart)) return true;
    if (place.Id || !this.values.isLogin || !this.isInFront() || !(await this.popups.chooseAddress())) return false;
    return this.selectAddress(this.place.address()!, cart);
  }

  private async selectAddress(place: ServedPlace, { OrderTotals }: ShoppingCartModel): Promise<boolean> {
    const { common, orderService } = this;
    const { Id } = place;
    try {
      const total = OrderTotals.OrderTotal ?? undefined;
      const chosen = await common.ask(orderService.saveFoodDeliveryCheckoutAddress(Id, Id, true, total));
      if (!chosen.ResponseStatus) {
        if (this.isInFront()) await this.navigation.navigateForward('/sign-in');
        return false;
      }
      await common.ask(orderService.getFooDeliveryBillingAddress(this.values.customerId));
      return await this.question.isInReach();
    } catch (failure) {
      await this.refuse(failure);
      return false;
    }
  }
}
