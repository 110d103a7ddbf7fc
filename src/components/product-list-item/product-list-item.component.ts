import {
  Component,
  ElementRef,
  Injector,
  afterNextRender,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  runInInjectionContext,
} from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { ProductOverview } from '../../records/storefront.ts';
import { DeliveryPlace } from '../../services/delivery-place.service.ts';
import { FavouritesService } from '../../services/favourites.service.ts';
import { FoodCartService } from '../../services/food-cart.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { DisplayLayout, ProductLayout, ProductSubType } from '../../utility/enums.ts';
import { inFront } from '../../utility/in-front.ts';
import { Attempt } from '../../utility/messages.ts';
import { ButtonSpinnerComponent } from '../button-spinner/button-spinner.component.ts';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';
import { SafeHtmlPipe } from '../pipes/safe-html.pipe.ts';
import { TitleCasePipe } from '../pipes/title-case.pipe.ts';
import { Popups } from '../popups.ts';
import { cardProduct, type CardProduct } from './card-product.ts';
import { isSecondTap } from './double-tap.ts';
import { obstacleTo } from './obstacles.ts';

const shortText = 70;

/**
 * A product in a list, with its way into the cart. It changes the record that it is handed, which stays the page's own.
 * Menus hold a thousand of these, so its template has plain elements only.
 */
@Component({
  selector: 'app-product-list-item',
  templateUrl: './product-list-item.component.html',
  styleUrl: './product-list-item.component.css',
  imports: [ButtonSpinnerComponent, LabelnamePipe, SafeHtmlPipe, TitleCasePipe],
})
export class ProductListItemComponent {
  readonly productItem = input.required({ transform: cardProduct });
  readonly productLayout = input<ProductLayout>();
  readonly displayLayout = input<DisplayLayout>();
  readonly vendorClosedMessage = input('');
  readonly showProductAsCard = input(false);
  /** A tap opens the page of the product, not its options. */
  readonly opensProductDetails = input(false);

  /** The customer lets the cart be cleared for this product. */
  readonly clearCartEvent = output<ProductOverview>();

  private readonly attempt = new Attempt();
  private readonly cart = inject(FoodCartService);
  private readonly common = inject(CommonUtility);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly favourites = inject(FavouritesService);
  private readonly injector = inject(Injector);
  private readonly navigation = inject(NavController);
  private readonly place = inject(DeliveryPlace);
  private readonly popups = inject(Popups);
  private readonly values = inject(AppVariables);

  /** Known from the first tap on: of a thousand cards few are tapped. */
  private isInFront!: () => boolean;
  private turnedAt = -Infinity;

  protected readonly canOrder = this.common.placeOrderFromWebEnabled();
  protected readonly isGrid = computed(() => this.productLayout() === ProductLayout.Grid);
  protected readonly isList = computed(
    () => this.productLayout() === ProductLayout.List && this.displayLayout() === DisplayLayout.Vertical,
  );
  protected readonly isMeat = computed(() => this.productItem().ProductSubTypeId === ProductSubType.Non_Veg);
  /** What the mark beside the name says. */
  protected readonly mark = computed(() =>
    this.isMeat() ? 'name.nonveg' : this.productItem().ProductSubTypeId === ProductSubType.Veg ? 'name.veg' : '',
  );
  protected readonly picture = computed(() => {
    const picture = this.productItem().DefaultPictureModel;
    return picture?.ImageUrl || picture?.FullSizeImageUrl;
  });
  protected readonly isLong = computed(() => (this.productItem().ShortDescription ?? '').length > shortText);
  /** The description is cut to two lines. */
  protected readonly show = linkedSignal(() => this.isLong());

  /** The add button: the first unit. */
  protected addToCart(event: Event): void {
    void this.change(event, async (product) => {
      const hasAddress = !!this.place.address();
      const obstacle = obstacleTo(product, { isSignedIn: this.values.isLogin, hasAddress });
      if (obstacle === 'guest') return this.signIn();
      if (obstacle === 'no address') {
        const place = await this.popups.chooseAddress('FoodDeliveryVendorDetails');
        if (!place || !this.isInFront()) return;
      }
      await this.addUnit(product);
    });
  }

  protected addQuantityFromItem(event: Event): void {
    void this.change(event, (product) => this.addUnit(product));
  }

  protected removeQuantityFromItem(event: Event): void {
    void this.change(event, async (product) => {
      await (product.CartQuantity === 1 ? this.cart.remove(product) : this.cart.takeAway(product));
    });
  }

  /** Lets one change of a product run at a time, whichever card it comes from. */
  private async change(event: Event, run: (product: CardProduct) => Promise<void>): Promise<void> {
    event.stopPropagation();
    const product = this.productItem();
    if (product.addTocartSpinner || isSecondTap(event as PointerEvent, this.turnedAt)) return;
    const wasInCart = product.CartQuantity > 0;
    this.isInFront = runInInjectionContext(this.injector, inFront);
    product.addTocartSpinner = true;
    try {
      await this.attempt.run(() => run(product));
    } finally {
      product.addTocartSpinner = false;
      if (wasInCart !== product.CartQuantity > 0) this.turn(event as PointerEvent);
    }
  }

  /** Other controls take the place of the tapped one. By keyboard the customer goes on there. */
  private turn({ detail }: PointerEvent): void {
    this.turnedAt = performance.now();
    const focus = () => this.element.querySelector<HTMLElement>('.add, .more')?.focus();
    if (!detail && this.isInFront()) afterNextRender(focus, { injector: this.injector });
  }

  private async addUnit(product: CardProduct): Promise<void> {
    const obstacle = obstacleTo(product);
    if (obstacle === 'closed') this.cart.refuseWhileClosed(product, this.vendorClosedMessage());
    if (obstacle) return;
    if (product.ProductAttributes.length) return this.popups.showProduct(product, this.vendorClosedMessage());
    const { question } = await this.cart.add(product);
    if (!question || !this.isInFront()) return;
    if (await this.cart.mayClear(question, 'Admin.Common.No')) await this.ClearCart(product);
  }

  /** Empties the cart for this product. It runs on when the customer has left: an empty cart alone is no use. */
  private async ClearCart(product: CardProduct): Promise<void> {
    const clearing = this.cart.clear(product);
    if (this.isInFront()) this.clearCartEvent.emit(product);
    if (await clearing) await this.cart.addToCleared(product, () => this.cart.add(product, true));
  }

  protected viewProduct(): void {
    const product = this.productItem();
    if (product.IsOutOfStock || product.addTocartSpinner) return;
    if (this.opensProductDetails()) {
      void this.navigation.navigateForward('product-details', { state: { productId: JSON.stringify(product.Id) } });
    } else {
      void this.popups.showProduct(product, this.vendorClosedMessage());
    }
  }

  protected showText(event: Event): void {
    event.stopPropagation();
    this.show.update((isCut) => !isCut);
  }

  protected previewImage(event: Event, address: string): void {
    event.stopPropagation();
    void this.popups.showPhoto(address);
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
      this.signIn();
    }
  }

  private signIn(): void {
    void this.navigation.navigateForward('sign-in', { state: { pageName: 'food-delivery-vendor-details' } });
  }
}
