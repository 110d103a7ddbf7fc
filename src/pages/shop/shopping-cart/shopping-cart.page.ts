/*
 * Shows the cart that GoodsCartService holds and lets the customer change quantities, remove
 * products, use a coupon and go on to the addresses. Changes to lines and coupons end with a
 * reload of the cart, because prices, totals and even the coupon can differ afterwards. Lines are
 * locked one by one while they change, whereas coupon changes share a single lock. A coupon that
 * disappears without the customer's doing is remembered and named as a changed term until the
 * checkout goes on. The checkout stores the cart's terms in the draft and passes the total to the
 * address page.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { add, arrowForward, pricetag, remove, trashOutline } from 'ionicons/icons';
import { ModalPopupTypeEnum } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { resultReporter } from '../../../components/popups/result-reporter.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ChangedTerm } from '../../../components/widgets/agreement/agreement.ts';
import { ChangedTermsComponent } from '../../../components/widgets/agreement/changed-terms.component.ts';
import { EmptyCartComponent } from '../../../components/widgets/empty-cart/empty-cart.component.ts';
import { OrderSummaryComponent } from '../../../components/widgets/order-summary/order-summary.component.ts';
import type { ShoppingCartItem } from '../../../records/food-order.ts';
import { GoodsCartService } from '../../../services/cart/goods-cart.service.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { Attempt } from '../../../utility/messages/messages.ts';
import { removalConfirmer } from '../../../utility/messages/removal-question.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { GoodsDraft } from '../goods-draft.ts';
import { cartSummary } from '../goods-summary.ts';
import { cartTerms, termLabels } from '../goods-terms.ts';

addIcons({ add, arrowForward, pricetag, remove, trashOutline });

type ChangeKind = 'isQtyModified' | 'isRemoveFromCart';

const removalFailedLabel = 'Not able to remove this product from cart...Please try after sometime.';

/** The general shop's cart, with products of several sellers, a coupon and the costs. */
@Component({
  selector: 'app-shopping-cart',
  templateUrl: './shopping-cart.page.html',
  imports: [ChangedTermsComponent, EmptyCartComponent, IONIC, OrderSummaryComponent, SHARED],
})
export class ShoppingCartPage {
  private readonly changeAttempt = new Attempt();
  private readonly common = inject(CommonUtility);
  private readonly draft = inject(GoodsDraft);
  private readonly goodsCart = inject(GoodsCartService);
  private readonly isInFront = inFront();
  private readonly confirmRemoval = removalConfirmer();
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  private readonly popups = inject(Popups);
  private readonly showResult = resultReporter();
  private readonly stack = inject(Stack);
  private readonly values = inject(AppVariables);

  /**
   * This is the service's own content and not a copy, so the values computed below follow each
   * load of the cart.
   */
  protected readonly shoppingCartModelRawData = this.goodsCart.cart.content;
  protected readonly loading = new Loading();
  protected readonly cartItems = computed(() => this.shoppingCartModelRawData()?.Items ?? []);
  protected readonly orderTotal = computed(() => this.shoppingCartModelRawData()?.OrderTotals);
  /**
   * Only the first applied discount is treated as the coupon. An empty list gives undefined, and
   * changeCoupon() then offers a choice instead of a removal.
   */
  protected readonly coupon = computed(
    () => this.shoppingCartModelRawData()?.DiscountBox?.AppliedDiscountsWithCodes[0],
  );
  /** The code of a coupon that the cart has lost without the customer, for example because the coupon has ended. */
  private readonly lostCouponCode = linkedSignal<string | undefined, string | undefined>({
    // When the code goes from 'A' to undefined, the previous source 'A' becomes the value, which
    // reports the loss. A new code resets it to undefined. If there was no code before either, the
    // value stays as it was.
    source: () => this.coupon()?.CouponCode,
    computation: (code, previous) => (code ? undefined : (previous?.source ?? previous?.value)),
  });
  protected readonly changedTerms = computed((): ChangedTerm[] => {
    const code = this.lostCouponCode();
    // Hidden while the customer changes the coupon: during a removal the code is already gone, but
    // the lost code is cleared only after the reload.
    return code && !this.changingCoupon.isRunning() ? [{ label: termLabels.coupon, before: code, now: '' }] : [];
  });
  /**
   * Needs loaded totals. A computed value runs only when it is read, so the template must not read
   * this one before orderTotal() has a value.
   */
  protected readonly summary = computed(() =>
    cartSummary(this.orderTotal()!, (key) => this.common.getLanguageResoureString(key)),
  );

  /** The changes that are in progress, by the id of the cart line. */
  private readonly changes = signal<ReadonlyMap<number, ChangeKind>>(new Map());
  protected readonly changingCoupon = new Busy();

  ionViewWillEnter(): void {
    // Checked on each entry and not just once, since the customer can have signed out while the
    // page lay in the stack.
    if (this.values.isLogin) void this.getMyCartList();
    else void this.stack.replacePage('/sign-in');
  }

  protected getMyCartList(): Promise<void> {
    return this.loading.refresh(async () => {
      await this.goodsCart.cart.load();
      // A draft belongs to a cart with products, so an empty cart discards the addresses and terms
      // kept for the checkout.
      if (!this.cartItems().length) this.draft.clear();
    });
  }

  /**
   * Without a kind, any running change of the line counts. With a kind, only that one does, so a
   * line whose quantity is changing isn't shown as being removed.
   */
  protected isBusy({ Id }: ShoppingCartItem, change?: ChangeKind): boolean {
    const runningChange = this.changes().get(Id);
    return change ? runningChange === change : !!runningChange;
  }

  protected addQuantityFromItem(line: ShoppingCartItem): Promise<void> {
    return this.changeQuantity(line, 1);
  }

  /** Removes one unit. For the last unit the customer is asked whether to remove the product. */
  protected removeQuantityFromItem(line: ShoppingCartItem): Promise<void> {
    return line.Quantity > 1 ? this.changeQuantity(line, -1) : this.delete(line);
  }

  private changeQuantity(line: ShoppingCartItem, units: 1 | -1): Promise<void> {
    // The failure is handled inside the callback, so change() still goes on to reload the cart and
    // unlock the line.
    return this.change(line, 'isQtyModified', () =>
      this.goodsCart.change(line, units).catch((failure: unknown) => this.common.showFailure(failure)),
    );
  }

  protected async delete(line: ShoppingCartItem): Promise<void> {
    // The first check avoids a pointless question. change() checks again, because another change
    // of the line can start while the question is open.
    if (!this.isBusy(line) && (await this.confirmRemoval())) await this.deleteItem(line);
  }

  private deleteItem(line: ShoppingCartItem): Promise<void> {
    const { common } = this;
    return this.change(line, 'isRemoveFromCart', async () => {
      try {
        await this.goodsCart.remove(line);
        common.showSuccessToast(common.getLanguageResoureString('app.ecommerce.removeitemfromcart'));
      } catch {
        common.showErrorToast(common.getLanguageResoureString(removalFailedLabel));
      }
    });
  }

  /**
   * Changes a cart line, and then loads the cart with its new prices. Does nothing while the same line is already being
   * changed.
   */
  private async change({ Id }: ShoppingCartItem, change: ChangeKind, run: () => Promise<void>): Promise<void> {
    if (this.changes().has(Id)) return;
    // A signal compares by identity, so the map is copied; adding to the existing one would notify
    // nobody.
    this.changes.update((running) => new Map(running).set(Id, change));
    await this.changeAttempt.run(run);
    // The line stays locked until the reload is done, so the next change starts from the current
    // quantity.
    await this.getMyCartList();
    // Filters the map as it is now and not as it was at the start, which keeps the entries of
    // other lines that began to change meanwhile.
    this.changes.update((running) => new Map([...running].filter(([id]) => id !== Id)));
  }

  /** Removes the cart's coupon, or lets the customer choose one. */
  protected changeCoupon(): void {
    const coupon = this.coupon();
    if (coupon) this.removeDiscountCoupon(coupon.Id);
    else this.selectCoupons();
  }

  private selectCoupons(): void {
    void this.changingCoupon.run(async () => {
      const { common } = this;
      const coupon = await this.popups.chooseCoupon(
        {},
        { enterAnimation: common.enterAnimatiFilterModal(), leaveAnimation: common.leaveanimationFilterModal() },
      );
      // The popup gives no coupon if it is closed without a choice. The page can also have been
      // left while it was open.
      if (coupon && this.isInFront()) await this.submitDiscountCoupon(coupon.Couponcode);
    });
  }

  private async submitDiscountCoupon(code: string): Promise<void> {
    const { Failure, Success } = ModalPopupTypeEnum;
    try {
      const request = this.orderService.applyDiscountCoupon(code);
      const { DiscountBox } = await this.goodsCart.cart.change(() => this.common.require(request, 'r'));
      // Not awaited, so the cart is reloaded while the result is still on the screen.
      void this.showResult(DiscountBox.IsApplied ? Success : Failure, DiscountBox.Messages[0] ?? '');
    } catch (failure) {
      this.common.showFailure(failure);
    }
    // Runs after a failure as well, so the page shows what the server really has.
    await this.getMyCartList();
  }

  private removeDiscountCoupon(id: number): void {
    void this.changingCoupon.run(async () => {
      try {
        const request = this.orderService.RemoveDiscountCoupon(id);
        const { r } = await this.goodsCart.cart.change(() => this.common.ask(request));
        if (!r) this.common.showErrorToast(this.common.getLanguageResoureString('Discount not removed'));
      } catch (failure) {
        this.common.showFailure(failure);
      }
      await this.getMyCartList();
      // The customer removed the coupon, so its loss isn't news. This has to follow the reload:
      // cleared earlier, the lost code could be set again when the code disappears.
      if (!this.coupon()) this.lostCouponCode.set(undefined);
    });
  }

  protected async ProceedToCheckout(): Promise<void> {
    if (!this.values.isLoggedIn) return void this.navigation.navigateForward('/sign-in');
    if (this.changes().size) await this.getMyCartList(); // the next pages show the cart's total, so it must be current
    // The reload above can take a while and can bring back an empty cart, so both conditions are
    // checked after it.
    if (!this.isInFront() || !this.cartItems().length) return;
    this.lostCouponCode.set(undefined); // the customer has read it by now
    // Recorded after the reload, so the terms in the draft belong to the same cart as the total
    // passed on below.
    this.draft.keep({ cart: cartTerms(this.shoppingCartModelRawData()!) });
    const state = { showBack: true, fromShoppingCart: true, orderTotal: this.orderTotal()?.OrderTotal };
    void this.navigation.navigateForward('/shipping-address', { state });
  }
}
