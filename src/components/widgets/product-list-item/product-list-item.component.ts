import {
  Component,
  ElementRef,
  Injector,
  afterNextRender,
  computed,
  inject,
  input,
  linkedSignal,
  runInInjectionContext,
} from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { DisplayLayout, ProductLayout, ProductSubType } from '../../../common/enums.ts';
import type { ProductOverview } from '../../../records/storefront.ts';
import { FoodCartService } from '../../../services/cart/food-cart.service.ts';
import { GoodsCartService } from '../../../services/cart/goods-cart.service.ts';
import { FavouritesService } from '../../../services/hearts/favourites.service.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';
import { SafeHtmlPipe } from '../../pipes/safe-html.pipe.ts';
import { TitleCasePipe } from '../../pipes/title-case.pipe.ts';
import { Popups } from '../../popups/popups.ts';
import { ButtonSpinnerComponent } from '../button-spinner/button-spinner.component.ts';
import { isSecondTap } from './double-tap.ts';
import { findObstacle } from './obstacles.ts';
import { shareHeart } from './shared-heart.ts';

const maxLettersInTwoLines = 70;

/**
 * A product in a list, with buttons to put it into the cart: the shop's cart if `opensProductDetails` is set, the food
 * cart otherwise. The template has no Ionic components, because they would be slow in a menu with a thousand products.
 */
@Component({
  selector: 'app-product-list-item',
  templateUrl: './product-list-item.component.html',
  styleUrl: './product-list-item.component.css',
  imports: [ButtonSpinnerComponent, LabelnamePipe, SafeHtmlPipe, TitleCasePipe],
})
export class ProductListItemComponent {
  readonly productItem = input.required({ transform: shareHeart });
  readonly productLayout = input<ProductLayout>();
  readonly displayLayout = input<DisplayLayout>();
  readonly vendorClosedMessage = input('');
  /** If true, a tap opens the product's page in the shop. If false, it opens a modal with the product's options. */
  readonly opensProductDetails = input(false);

  private readonly common = inject(CommonUtility);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly favourites = inject(FavouritesService);
  private readonly foodCart = inject(FoodCartService);
  private readonly goodsCart = inject(GoodsCartService);
  private readonly injector = inject(Injector);
  private readonly navigation = inject(NavController);
  private readonly place = inject(DeliveryPlace);
  private readonly popups = inject(Popups);
  private readonly values = inject(AppVariables);

  /** Set only on a tap, because creating this function for every product of a long list would be slow. */
  private isInFront!: () => boolean;
  private buttonsReplacedAtMs = -Infinity;
  protected readonly changingCart = new Busy();
  private readonly cart = computed(() => (this.opensProductDetails() ? this.goodsCart : this.foodCart));
  protected readonly unitsInCart = computed(() => this.cart().quantityOf(this.productItem().Id));

  protected readonly canOrder = this.common.placeOrderFromWebEnabled();
  protected readonly isGrid = computed(() => this.productLayout() === ProductLayout.Grid);
  protected readonly isList = computed(
    () => this.productLayout() === ProductLayout.List && this.displayLayout() === DisplayLayout.Vertical,
  );
  protected readonly isMeat = computed(() => this.productItem().ProductSubTypeId === ProductSubType.Non_Veg);
  /** The label key for the mark beside the name, which says whether the product is vegetarian. Empty if it has none. */
  protected readonly markLabel = computed(() =>
    this.isMeat() ? 'name.nonveg' : this.productItem().ProductSubTypeId === ProductSubType.Veg ? 'name.veg' : '',
  );
  protected readonly picture = computed(() => {
    const picture = this.productItem().DefaultPictureModel;
    return picture?.ImageUrl || picture?.FullSizeImageUrl;
  });
  protected readonly isLong = computed(() => (this.productItem().ShortDescription ?? '').length > maxLettersInTwoLines);
  protected readonly show = linkedSignal(() => this.isLong()); // true while the description is cut to two lines

  protected addToCart(event: Event): void {
    void this.changeCart(event, async () => {
      const hasAddress = this.opensProductDetails() || !!this.place.address(); // the shop asks for the address later
      const obstacle = findObstacle(this.productItem(), { isSignedIn: this.values.isLogin, hasAddress });
      if (obstacle === 'guest') return this.openSignInPage();
      if (obstacle === 'no address') {
        const place = await this.popups.chooseAddress('FoodDeliveryVendorDetails');
        if (!place || !this.isInFront()) return;
      }
      await this.addUnit();
    });
  }

  protected addQuantityFromItem(event: Event): void {
    void this.changeCart(event, () => this.addUnit());
  }

  protected removeQuantityFromItem(event: Event): void {
    void this.changeCart(event, async () => {
      const { common } = this;
      const removal = this.cart().removeOne(this.productItem().Id);
      await removal.catch((failure: unknown) => common.showWarningToast(common.failureText(failure)));
    });
  }

  private async changeCart(event: Event, run: () => Promise<void>): Promise<void> {
    event.stopPropagation();
    if (this.changingCart.isRunning() || isSecondTap(event as PointerEvent, this.buttonsReplacedAtMs)) return;
    const wasInCart = this.unitsInCart() > 0;
    this.isInFront = runInInjectionContext(this.injector, inFront);
    await this.changingCart.run(run);
    if (wasInCart !== this.unitsInCart() > 0) this.onButtonsReplaced(event as PointerEvent);
  }

  /**
   * Called when other buttons have replaced the pressed one. For keyboard users, the focus moves to the new buttons.
   */
  private onButtonsReplaced({ detail }: PointerEvent): void {
    this.buttonsReplacedAtMs = performance.now();
    const focus = () => this.element.querySelector<HTMLElement>('.add, .more')?.focus();
    if (!detail && this.isInFront()) afterNextRender(focus, { injector: this.injector });
  }

  private async addUnit(): Promise<void> {
    const { foodCart, goodsCart } = this;
    const product = this.productItem();
    const obstacle = findObstacle(product);
    if (obstacle === 'closed') foodCart.showVendorClosed(product, this.vendorClosedMessage());
    if (obstacle) return;
    if (product.ProductAttributes.length) return this.open(product);
    if (this.opensProductDetails()) return void (await goodsCart.add(product.Id));
    const { question } = await foodCart.add(product.Id);
    if (!question) return;
    if (!this.isInFront()) return foodCart.showNotAdded();
    if (await foodCart.confirmClearing(question, 'Admin.Common.No')) {
      await foodCart.clearAndAdd(() => foodCart.add(product.Id, true));
    }
  }

  protected viewProduct(): void {
    const product = this.productItem();
    if (!product.IsOutOfStock && !this.changingCart.isRunning()) void this.open(product);
  }

  private async open(product: ProductOverview): Promise<void> {
    if (this.opensProductDetails()) {
      await this.navigation.navigateForward('product-details', { state: { productId: JSON.stringify(product.Id) } });
    } else {
      await this.popups.showProduct(product, this.vendorClosedMessage());
    }
  }

  protected showText(event: Event): void {
    event.stopPropagation();
    this.show.update((isCut) => !isCut);
  }

  protected previewImage(event: Event, url: string): void {
    event.stopPropagation();
    void this.popups.showPhoto(url);
  }

  protected addFavourite(event: Event): void {
    event.stopPropagation();
    void this.favourites.toggle(this.productItem());
  }

  protected subscribeProduct(event: Event): void {
    event.stopPropagation();
    const { Id, IsOutOfStock, IsSubscriptionEnabled, Published } = this.productItem();
    if (IsOutOfStock || !Published || !IsSubscriptionEnabled) return;
    if (this.values.isLogin) {
      void this.navigation.navigateForward('subscription-page', { state: { productId: Id, showBack: true } });
    } else {
      this.openSignInPage();
    }
  }

  private openSignInPage(): void {
    void this.navigation.navigateForward('sign-in', { state: { pageName: 'food-delivery-vendor-details' } });
  }
}
