import { Component, computed, inject, linkedSignal, untracked } from '@angular/core';
import { addIcons } from 'ionicons';
import { arrowForward, informationCircle } from 'ionicons/icons';
import { OrderType } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ChangedTerm } from '../../../components/widgets/agreement/agreement.ts';
import { ChangedTermsComponent } from '../../../components/widgets/agreement/changed-terms.component.ts';
import { EmptyCartComponent } from '../../../components/widgets/empty-cart/empty-cart.component.ts';
import { OrderLineComponent } from '../../../components/widgets/order-line/order-line.component.ts';
import type { ShoppingCartModel } from '../../../records/food-order.ts';
import type { SelectListItem } from '../../../records/envelope.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { isRefusal } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { CartAddress } from '../cart-address.ts';
import { CartConflicts } from '../cart-conflicts.ts';
import { OrderDraft } from '../order-draft.ts';
import { CartChanges } from './cart-changes.ts';

addIcons({ arrowForward, informationCircle });

@Component({
  selector: 'app-food-delivery-shopping-cart',
  templateUrl: './food-delivery-shopping-cart.page.html',
  styleUrl: './food-delivery-shopping-cart.page.css',
  imports: [ChangedTermsComponent, EmptyCartComponent, IONIC, OrderLineComponent, SHARED],
  providers: [CartAddress, CartConflicts],
})
export class FoodDeliveryShoppingCartPage extends CartChanges {
  private readonly isInFront = inFront();
  private readonly place = inject(DeliveryPlace);
  protected readonly conflicts = inject(CartConflicts);
  private readonly cartAddress = inject(CartAddress);
  private readonly stack = inject(Stack);
  private readonly draft = inject(OrderDraft);

  protected readonly loading = new Loading();
  protected readonly cartItems = computed(() => this.cart()?.Items ?? []);
  protected readonly vendorName = computed(() => this.cart()?.vendorName || 'PageTitle.ShoppingCart');

  /**
   * How the customer gets the order: at first the way that the server has selected, then the one that the customer
   * chooses. If the vendor stops offering it, it becomes `lost`, and the customer has to choose another one.
   */
  private readonly delivery = linkedSignal<
    readonly SelectListItem[],
    { method?: SelectListItem; lost?: SelectListItem }
  >({
    source: () => this.cart()?.DeliveryMethods ?? [],
    computation: (methods, previous) => {
      const { lost, method: shown = this.rememberedMethod() } = previous?.value ?? {};
      const sameMethod = methods.find(({ Value }) => Value === shown?.Value);
      if (sameMethod || !methods.length) return { method: sameMethod ?? shown, lost };
      if (!shown && !lost) return { method: methods.findLast(({ Selected }) => Selected) };
      return { method: methods.length === 1 ? methods[0] : undefined, lost: shown ?? lost };
    },
  });
  protected readonly deliveryMethod = computed(() => this.delivery().method);
  protected readonly changes = computed((): ChangedTerm[] => {
    const { lost, method } = this.delivery();
    return lost ? [{ label: 'admin.orders.fields.deliverymethodid', before: lost.Text, now: method?.Text ?? '' }] : [];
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
      if (!cart?.Items.length) this.draft.clear();
      if (cart?.ShowMinimumOrderNotAcceptMessage && this.isInFront())
        this.common.showErrorToast(cart.MinimumOrderNotAcceptMessage);
    });
  }

  private rememberedMethod(): SelectListItem | undefined {
    return untracked(() => (this.draft.isFor(this.cart()?.VendorId ?? 0) ? this.draft.deliveryMethod() : undefined));
  }

  private rememberMethod(method: SelectListItem | undefined): void {
    this.draft.beginFor(this.cart()?.VendorId ?? 0);
    this.draft.deliveryMethod.set(method);
  }

  protected changeDeliveryMethod(value: string): void {
    const method = this.cart()?.DeliveryMethods.find(({ Value }) => Value === value);
    if (value === this.deliveryMethod()?.Value) return;
    this.delivery.set({ method });
    this.rememberMethod(method);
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
      if (!this.place.address()) return this.conflicts.locatePlace('place');
      await this.couponRemoval; // otherwise it could remove the coupon that the checkout applies again
      if (!(await this.cartAddress.select(cart.OrderTotals.OrderTotal)) || !this.isInFront()) return;
      this.delivery.set({ method });
      this.rememberMethod(method);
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
}
