/*
 * Loads one product with its reviews and two lists of other products, and offers the cart,
 * wishlist, sharing and review actions. productId is the root of the state: it starts from the
 * navigation state, and the four resources, the chosen options and the wishlist mark follow it.
 * Setting it therefore swaps the whole content without a navigation. Facts, sections, stars and
 * price are derived from the loaded product by the functions in product-rules.ts. They assume that
 * the product exists, so they may be read only once product has a value.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, linkedSignal, resource, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { addIcons } from 'ionicons';
import {
  arrowBack,
  cartOutline,
  checkmarkCircle,
  chevronDown,
  chevronForward,
  downloadOutline,
  heart,
  heartOutline,
  shareSocialOutline,
  storefrontOutline,
} from 'ionicons/icons';
import { filter } from 'rxjs';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { GoodsOptionChoice, SuggestedProduct } from '../../../records/shop.ts';
import { GoodsCartService } from '../../../services/cart/goods-cart.service.ts';
import { EventsService } from '../../../services/events.service.ts';
import { WishlistService } from '../../../services/hearts/wishlist.service.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { listedTexts } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { GoodsReviewComponent } from '../goods-review.component.ts';
import { ShopPages } from '../shop-pages.ts';
import { DataSheet } from './data-sheet.ts';
import { ListedProductsComponent } from './listed-products.component.ts';
import { averageStars, sectionsOf, factsOf, priceWithSurcharges } from './product-rules.ts';
import { ProductSharing } from './product-sharing.ts';
import { VariantsComponent } from './variants.component.ts';

addIcons({
  arrowBack,
  cartOutline,
  checkmarkCircle,
  chevronDown,
  chevronForward,
  downloadOutline,
  heart,
  heartOutline,
  shareSocialOutline,
  storefrontOutline,
});

const shownReviewCount = 5;
/**
 * changeWishlist compares these texts exactly with the first text of a failure, so they must match
 * the server's wording.
 */
const wishlistDisabledMessages = ['Shopping cart is disabled', 'Wishlist is disabled'];

/** Shows a product of the general shop. A tap on a related product opens it on the same page. */
@Component({
  selector: 'app-product-details',
  templateUrl: './product-details.page.html',
  styleUrl: './product-details.page.css',
  imports: [GoodsReviewComponent, IONIC, ListedProductsComponent, NgTemplateOutlet, SHARED, VariantsComponent],
  providers: [DataSheet, ProductSharing],
})
export class ProductDetailsPage {
  private readonly cart = inject(GoodsCartService);
  private readonly common = inject(CommonUtility);
  protected readonly dataSheet = inject(DataSheet);
  private readonly isInFront = inFront();
  private readonly orderService = inject(OrderService);
  protected readonly pages = inject(ShopPages);
  protected readonly sharing = inject(ProductSharing);
  protected readonly values = inject(AppVariables);
  private readonly wishlist = inject(WishlistService);

  private readonly state = navigationState<{ productId?: string }>();
  /**
   * The ID arrives as a JSON text: '42' and '"42"' both give 42. A missing ID becomes '0', then 0,
   * then undefined, which counts as "no product". The signal is linked rather than computed so
   * that productDetails can set it, while a new navigation state still replaces it.
   */
  protected readonly productId = linkedSignal(() => Number(JSON.parse(this.state()?.productId ?? '0')) || undefined);

  // When another product is shown, `resource()` removes the old data and ignores late replies.

  protected readonly productResource = resource({
    // While the ID is undefined, the resource stays idle and the loader isn't called. The same
    // holds for the three resources below.
    params: () => this.productId(),
    loader: ({ params }) => this.common.require(this.orderService.getProductbyId(params), 'r'),
  });
  private readonly alsoBoughtProducts = resource({
    params: () => this.productId(),
    loader: ({ params }) => this.common.ask(this.orderService.getAlsoBoughtProducts(params), 'r'),
  });
  private readonly relatedProducts = resource({
    params: () => this.productId(),
    loader: ({ params }) => this.common.ask(this.orderService.getRelatedProducts(params), 'r'),
  });
  private readonly reviews = resource({
    params: () => this.productId(),
    loader: ({ params }) => this.common.ask(this.orderService.getReviewbyId(params), 'r'),
  });

  /**
   * In the error state, reading value() would throw, so hasValue() is checked first. A failed
   * product gives undefined.
   */
  protected readonly product = computed(() =>
    this.productResource.hasValue() ? this.productResource.value() : undefined,
  );
  /**
   * The first picture of the product, or the default picture if the list is empty. The result is
   * undefined if neither exists. Before the product has loaded, reading this throws, because
   * undefined can't be destructured.
   */
  protected readonly picture = computed(() => {
    const { DefaultPictureModel, PictureModels } = this.product()!;
    return (PictureModels[0] ?? DefaultPictureModel)?.ImageUrl;
  });
  protected readonly stars = computed(() => averageStars(this.product()!));
  protected readonly facts = computed(() => factsOf(this.product()!));
  protected readonly sections = computed(() => sectionsOf(this.product()!));
  /**
   * Every change of productId empties the choices, because they refer to the attributes of the
   * product shown before. VariantsComponent produces new ones through its two-way choices model.
   */
  protected readonly choices = linkedSignal<unknown, readonly GoodsOptionChoice[]>({
    source: this.productId,
    computation: () => [],
  });

  protected readonly price = computed(() => priceWithSurcharges(this.choices(), this.product()!));

  /**
   * During a reload the resource keeps its value, so the old reviews stay visible until the new
   * ones arrive. Before the first reply, or after a failure, the list is empty.
   */
  protected readonly reviewList = computed(() => (this.reviews.hasValue() ? this.reviews.value().Items : []));
  protected readonly firstReviews = computed(() => this.reviewList().slice(0, shownReviewCount));
  /**
   * A list that is still loading, has failed or is empty maps to [], which flatMap drops. The page
   * thus never gets a heading without products under it.
   */
  protected readonly productLists = computed(() =>
    [
      { title: 'products.alsopurchased', products: this.alsoBoughtProducts },
      { title: 'admin.catalog.products.relatedproducts', products: this.relatedProducts },
    ].flatMap(({ products, title }) =>
      products.hasValue() && products.value().length ? [{ title, products: products.value() }] : [],
    ),
  );
  /** True when the product has loaded, and each list of other products has loaded or failed. */
  protected readonly isPageComplete = computed(
    () => !!this.product() && !this.alsoBoughtProducts.isLoading() && !this.relatedProducts.isLoading(),
  );

  protected readonly isInWishlist = computed(() => this.wishlist.has(this.productId()!));
  private readonly content = viewChild.required(IonContent);
  protected readonly addingToCart = new Busy();

  constructor() {
    redirectIfMissing(this.productId, '/app');
    // A falsy event is filtered out and only a truthy one reloads the reviews.
    // takeUntilDestroyed() without an argument needs the injection context, so this must stay in
    // the constructor.
    inject(EventsService)
      .getReviewEventObservable()
      .pipe(filter(Boolean), takeUntilDestroyed())
      .subscribe(() => this.reviews.reload());
  }

  protected addtocart(): void {
    // The ID is kept from before the request, because the customer can open a related product
    // while it runs. The cart opens only if adding succeeded, this page is still in front and it
    // still shows the same product. Otherwise a late reply would pull the customer away from
    // something else.
    const id = this.productId()!;
    void this.addingToCart.run(async () => {
      const isAdded = await this.cart.add(id, this.choices());
      if (isAdded && this.isInFront() && this.productId() === id) this.pages.openCart();
    });
  }

  protected changeWishlist(): void {
    void this.wishlist.toggle(this.productId()!, (failure) => {
      // A failure that consists of just one of the two "disabled" messages leads to the sign-in
      // page, and only while this page is in front. Any other text, or a second text beside the
      // known one, is shown as a failure.
      const [reason, ...more] = listedTexts(failure, 'Product');
      if (!wishlistDisabledMessages.includes(reason) || more.length) this.common.showFailure(failure);
      else if (this.isInFront()) this.pages.open('/sign-in');
    });
  }

  protected goBack(): void {
    this.common.redirectToInitialScreen();
  }

  protected productDetails({ Id }: SuggestedProduct): void {
    // Changing the ID reloads the resources and clears the choices. The page itself stays, along
    // with its scroll position, so the content has to be scrolled to the top separately.
    this.productId.set(Id);
    void this.content().scrollToTop();
  }

  protected submitReview(): void {
    this.pages.open('add-rating-review', { productItemId: this.productId() });
  }

  protected reviewPage(): void {
    // Both values travel as JSON texts, so a product named Chair is passed as "Chair" with its
    // quotes. The list holds all loaded reviews, not just the first five that firstReviews gives.
    this.pages.open('review-list', {
      reviewList: JSON.stringify(this.reviewList()),
      productName: JSON.stringify(this.product()!.Name),
    });
  }

  protected goToEmailAFriend(): void {
    this.pages.open('email-to-friend', { productItemId: this.productId() });
  }
}
