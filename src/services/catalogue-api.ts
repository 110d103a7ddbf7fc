/*
 * Builds the server requests that read carts, home page content, products, search results and
 * services, and those that change favourites. A method picks the controller, the action and the
 * parameters and hands them to the inherited `get` or `post`; where the reply contains lists,
 * `holding()` describes them. Customer, language, shop type and place are read from shared state
 * at the moment of the call, so callers pass only what is specific to their request. A request
 * kept for later would still carry the old values, which is why `Cart` takes a function and builds
 * a new request for each load.
 */
import { Service } from '@angular/core';
import type { CatalogueService, Promotion, ServiceCategory, ServiceWishlistToggle } from '../records/booking.ts';
import type { ReplyWith } from '../records/envelope.ts';
import { cartParts, type CartReply } from '../records/food-order.ts';
import type { ShopType } from '../records/shell.ts';
import {
  listedParts,
  type BannerAdvertisement,
  type FoundProduct,
  type ListedProduct,
  type Manufacturer,
  type ProductDetailsModel,
  type ProductPaging,
  type ProductReviews,
} from '../records/shop.ts';
import {
  categoryParts,
  productParts,
  type BookmarkRequest,
  type FoundVendor,
  type HomepageBanner,
  type HomepageBrand,
  type ProductCategory,
  type ProductOverview,
} from '../records/storefront.ts';
import { ApiService } from './api-service.ts';

/** A list with the number of all its records. */
type Counted<T> = ReplyWith<T[]> & ReplyWith<number, 'l'>;

/**
 * The reply to the vendor search: brands in `r`, vendors in `h`, products in `l` and categories in
 * `g`. Note that `l` is a list here, but a number in `Counted`.
 */
type Found = ReplyWith<HomepageBrand[]> &
  ReplyWith<FoundVendor[], 'h'> &
  ReplyWith<ProductOverview[], 'l'> &
  ReplyWith<ProductCategory[], 'g'>;

/** Carts as they are, home pages, catalogue, search and favourites. */
@Service()
export class CatalogueApi extends ApiService {
  /**
   * Returns the stored id as it is, without a fallback. `Cart` checks for a missing id itself
   * before it requests a cart.
   */
  override getCustomerId(): number {
    return this.values.customerId;
  }

  // ---- carts

  getFoodDeliveryCartlist() {
    // `Cart` uses the first element of `shoppingCartModel` as its content. If the list is empty,
    // the content becomes undefined and the cart shows no lines.
    return this.get<CartReply>('FoodDeliveryShoppingCart', 'FoodeDeliveryCart', {
      customerId: this.getCustomerId(),
      l: this.languageId,
      shopTypeId: this.shopTypeId,
    }).holding({ shoppingCartModel: [cartParts] });
  }

  /**
   * Unlike the food cart, this one is requested without language and shop type.
   */
  getCartlist() {
    return this.get<CartReply>('ShoppingCart', 'Cart', { customerId: this.getCustomerId() }).holding({
      shoppingCartModel: [cartParts],
    });
  }

  // ---- home pages

  getHomePageBanner() {
    // The address takes precedence over the location, whether or not the customer is signed in.
    // With neither of them, 0 is sent for both coordinates.
    const place = this.place.address() ?? this.place.location();
    return this.post<ReplyWith<HomepageBanner[]>>('FoodDeliveryHome', 'GetHomepageBanners', {
      d: this.text(this.shopTypeId),
      a: this.text(this.getSelectedAddressId()),
      c: this.text(this.values.customerId),
      b: this.text(place?.Latitude ?? 0),
      f: this.text(place?.Longitude ?? 0),
    }).holding({ r: [] });
  }

  getHomePageBannerAd() {
    return this.get<ReplyWith<BannerAdvertisement[]>>('Home', 'GetBannerAdvertisements').holding({ r: [] });
  }

  /** The general shop is none of the shop types, and names none. */
  getHomePageCategory({ inGeneralShop = false } = {}) {
    // The order matters: `d: undefined` has to follow the spread to replace the shop type. By
    // default `inGeneralShop` is false, and spreading false adds nothing, so a shop type of 3
    // stays 3.
    const body = { ...this.ofShopType(), ...(inGeneralShop && { d: undefined }) };
    return this.post<Counted<ProductCategory>>('Catalog', 'GetHomepageCategories', body).holding({
      r: [categoryParts],
    });
  }

  getHomepageProductCategories() {
    return this.post<Counted<ProductCategory>>('Catalog', 'HomepageProductCategories', this.ofShopType()).holding({
      r: [categoryParts],
    });
  }

  /**
   * Sends the same four values as `ofShopType()`, but the customer id under `s` instead of `cid`,
   * so that helper doesn't fit here.
   */
  getPrepareHomepageCategoryForProductListing() {
    return this.post<Counted<ProductCategory>>('Catalog', 'GetHomepageCategoriesWithProducts', {
      a: '',
      s: this.getCustomerId(),
      l: this.languageId,
      d: this.shopTypeId,
    }).holding({ r: [categoryParts] });
  }

  private ofShopType() {
    return { a: '', cid: this.getCustomerId(), l: this.languageId, d: this.shopTypeId };
  }

  /**
   * The page index is passed on without being turned into a row offset: index 2 with size 10 sends
   * 2 and 10, not 20.
   */
  getHomepageProductlist(pageIndex: number, pageSize: number) {
    return this.post<Counted<ProductOverview>>('Catalog', 'GetHomepageProducts', {
      s: this.text(this.values.customerId),
      d: this.text(this.shopTypeId),
      a: this.text(pageIndex),
      b: this.text(pageSize),
      l: this.text(this.languageId),
    }).holding({ r: [productParts] });
  }

  /** The selection for the home page, or all of them. */
  getHomePageBrands(isHomePage: boolean) {
    return this.post<Counted<HomepageBrand>>('Catalog', 'GetHomepageBrands', {
      h: isHomePage,
      cid: this.getCustomerId(),
      l: this.languageId,
      d: this.shopTypeId,
    }).holding({ r: [] });
  }

  getAllShopType() {
    return this.post<ReplyWith<ShopType[]>>('Common', 'GetAllShopTypes', {
      l: this.text(this.languageId),
    }).holding({ r: [] });
  }

  // ---- products and manufacturers

  getAllManufactures() {
    return this.post<ReplyWith<Manufacturer[]>>('Catalog', 'ManufacturerAll', []).holding({ r: [] });
  }

  getHomePageManufactures() {
    return this.post<ReplyWith<Manufacturer[]>>('Catalog', 'HomePageManufacturers', []).holding({ r: [] });
  }

  getProductsByManufacturerId(paging: ProductPaging, manufacturerId: number) {
    return this.productPage('ProductByManufacturer', paging, manufacturerId);
  }

  getProductsByVendorId(paging: ProductPaging, vendorId: number) {
    return this.productPage('ProductByVendors', paging, vendorId);
  }

  /**
   * `ownerId` is the id of a manufacturer or of a vendor, depending on the action. The products
   * lie one level deeper than in the other product lists, in `r.Products`, so the description for
   * `holding()` is nested in the same way.
   */
  private productPage(action: 'ProductByManufacturer' | 'ProductByVendors', paging: ProductPaging, ownerId: number) {
    return this.post<ReplyWith<{ Products: ProductOverview[] }>>('Catalog', action, {
      s: this.json(paging),
      r: this.text(ownerId),
    }).holding({ r: { Products: [productParts] } });
  }

  /**
   * The action has the same name as in `getHomepageProductlist()`, but belongs to 'Product'
   * instead of 'Catalog'. It takes a currency and knows no paging.
   */
  getFutureProductList(currencyId: number) {
    return this.post<ReplyWith<ProductOverview[]>>('Product', 'GetHomepageProducts', {
      s: this.text(currencyId),
    }).holding({ r: [productParts] });
  }

  getBestsellerProducts() {
    return this.post<ReplyWith<ProductOverview[]>>('Product', 'GetHomepageBestSellers', []).holding({
      r: [productParts],
    });
  }

  getProductbyId(productId: number) {
    // The nested description reaches down to the values inside a product attribute, not only to
    // the lists directly under `r`.
    return this.post<ReplyWith<ProductDetailsModel>>('Product', 'ProductDetails', this.ofProduct(productId)).holding({
      r: { PictureModels: [], ProductAttributes: [{ Values: [] }] },
    });
  }

  getRelatedProducts(productId: number) {
    return this.post<ReplyWith<ListedProduct[]>>('Product', 'RelatedProducts', this.ofProduct(productId)).holding({
      r: [listedParts],
    });
  }

  getAlsoBoughtProducts(productId: number) {
    const body = this.ofProduct(productId);
    return this.post<ReplyWith<ListedProduct[]>>('Product', 'ProductsAlsoPurchased', body).holding({
      r: [listedParts],
    });
  }

  /**
   * Shared by the product details and the two lists of products that go with them. The reviews
   * build their own body, because they send no `c`.
   */
  private ofProduct(productId: number) {
    return { r: this.text(productId), cid: this.getCustomerId(), c: this.text(0) };
  }

  getReviewbyId(productId: number) {
    return this.post<ReplyWith<ProductReviews>>('Product', 'ProductReviews', {
      r: this.text(productId),
      cid: this.getCustomerId(),
    }).holding({ r: { Items: [] } });
  }

  // ---- search

  getCategoriesSearchResult(keyword: string) {
    // This is the same action as in `getCategoriesVendorSearchResult()`, but only the keyword is
    // sent, and `r` is read as products. There, `r` contains brands.
    return this.post<ReplyWith<FoundProduct[]>>('Catalog', 'SearchCategoryProductsVendor', {
      r: this.text(keyword),
    }).holding({ r: [] });
  }

  getCategoriesVendorSearchResult(keyword: string) {
    // A signed-in customer's search uses the address, anyone else's the location, and neither
    // replaces the other. If the chosen one is missing, the default coordinates are sent. Because
    // of `??`, a real coordinate of 0 is kept.
    const place = this.values.isLogin ? this.place.address() : this.place.location();
    const { customerId, defaultLatitude, defaultLongitude } = this.values;
    return this.post<Found>('Catalog', 'SearchCategoryProductsVendor', {
      r: this.text(keyword),
      a: this.text(place?.Latitude ?? defaultLatitude),
      c: this.text(place?.Longitude ?? defaultLongitude),
      l: this.text(this.languageId),
      d: this.text(this.shopTypeId),
      b: this.text(this.getSelectedAddressId()),
      o: this.text(customerId),
    }).holding({ r: [], h: [], l: [productParts], g: [categoryParts] });
  }

  // ---- favourites

  foodDeliveryVendorAddBookmark(request: BookmarkRequest) {
    // Adding and removing go through the same action. The whole request travels as JSON text in
    // the single field `r`, as in the two methods below.
    return this.done(this.post('FoodDeliveryHome', 'AddDeleteVendorBookmark', { r: this.json(request) }));
  }

  foodDeliveryProductAddFavourite(request: BookmarkRequest) {
    return this.done(this.post('FoodDeliveryHome', 'AddDeleteProductBookmark', { r: this.json(request) }));
  }

  homeserviceAddToWishlist(toggle: ServiceWishlistToggle) {
    return this.done(this.post('ServiceBookingHome', 'AddDeleteHomeServiceWishlist', { r: this.json(toggle) }));
  }

  // ---- home page of the services

  getSercviceHomePromotionalAdvertisement() {
    return this.get<ReplyWith<Promotion[]>>('ServiceBookingHome', 'GetPromotionalAdvertisements').holding({ r: [] });
  }

  getSercviceHomeCategory() {
    return this.get<ReplyWith<ServiceCategory[]>>('ServiceBookingHome', 'GetHomeServiceCategories').holding({ r: [] });
  }

  getSercviceHomeServices(categoryId: number, pageIndex: number, pageSize: number) {
    return this.get<ReplyWith<CatalogueService[]>>('ServiceBookingHome', 'GetServiceHomeServices', {
      categoryId,
      StartIndex: pageIndex,
      Length: pageSize,
    }).holding({ r: [] });
  }

  getServiceCartListCount() {
    // The reply is typed as a bare number without an envelope, so there is no list to describe
    // with `holding()`.
    return this.get<number>('ServiceBookingHome', 'ServiceCartlistCount', {
      customerId: this.getCustomerId(),
    });
  }
}
