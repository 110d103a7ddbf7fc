import type { CatalogueService, Promotion, ServiceCategory, ServiceWishlistToggle } from '../records/booking.ts';
import type { ReplyWith } from '../records/envelope.ts';
import type { ShopType } from '../records/shell.ts';
import type {
  BannerAdvertisement,
  Manufacturer,
  ProductDetailsModel,
  ProductPaging,
  ProductReviews,
} from '../records/shop.ts';
import type {
  BookmarkRequest,
  FoundVendor,
  HomepageBanner,
  HomepageBrand,
  ProductCategory,
  ProductOverview,
} from '../records/storefront.ts';
import { CartApi } from './cart-api.ts';

/** A list with the number of all its records. */
type Counted<T> = ReplyWith<T[]> & ReplyWith<number, 'l'>;

type Found = ReplyWith<HomepageBrand[]> &
  ReplyWith<FoundVendor[], 'h'> &
  ReplyWith<ProductOverview[], 'l'> &
  ReplyWith<ProductCategory[], 'g'>;

/** Home pages, catalogue, search and favourites. */
export abstract class CatalogueApi extends CartApi {
  // ---- home pages

  getHomePageBanner() {
    const place = this.place.address() ?? this.place.location();
    return this.post<ReplyWith<HomepageBanner[]>>('FoodDeliveryHome', 'GetHomepageBanners', {
      d: this.text(this.shopTypeId),
      a: this.text(this.getSelectedAddressId()),
      c: this.text(this.values.customerId),
      b: this.text(place?.Latitude ?? 0),
      f: this.text(place?.Longitude ?? 0),
    });
  }

  getHomePageBannerAd() {
    return this.get<ReplyWith<BannerAdvertisement[]>>('Home', 'GetBannerAdvertisements');
  }

  getHomePageCategory() {
    return this.post<Counted<ProductCategory>>('Catalog', 'GetHomepageCategories', this.ofShopType());
  }

  getHomepageProductCategories() {
    return this.post<Counted<ProductCategory>>('Catalog', 'HomepageProductCategories', this.ofShopType());
  }

  getPrepareHomepageCategoryForProductListing() {
    return this.post<Counted<ProductCategory>>('Catalog', 'GetHomepageCategoriesWithProducts', {
      a: '',
      s: this.getCustomerId(),
      l: this.languageId,
      d: this.shopTypeId,
    });
  }

  private ofShopType() {
    return { a: '', cid: this.getCustomerId(), l: this.languageId, d: this.shopTypeId };
  }

  getHomepageProductlist(pageIndex: number, pageSize: number) {
    return this.post<Counted<ProductOverview>>('Catalog', 'GetHomepageProducts', {
      s: this.text(this.values.customerId),
      d: this.text(this.shopTypeId),
      a: this.text(pageIndex),
      b: this.text(pageSize),
      l: this.text(this.languageId),
    });
  }

  /** The selection for the home page, or all of them. */
  getHomePageBrands(isHomePage: boolean) {
    return this.post<Counted<HomepageBrand>>('Catalog', 'GetHomepageBrands', {
      h: isHomePage,
      cid: this.getCustomerId(),
      l: this.languageId,
      d: this.shopTypeId,
    });
  }

  getAllShopType() {
    return this.post<ReplyWith<ShopType[]>>('Common', 'GetAllShopTypes', {
      l: this.text(this.languageId),
    });
  }

  // ---- products and manufacturers

  getAllManufactures() {
    return this.post<ReplyWith<Manufacturer[]>>('Catalog', 'ManufacturerAll', []);
  }

  getHomePageManufactures() {
    return this.post<ReplyWith<Manufacturer[]>>('Catalog', 'HomePageManufacturers', []);
  }

  getProductsByManufacturerId(paging: ProductPaging, manufacturerId: number) {
    return this.productPage('ProductByManufacturer', paging, manufacturerId);
  }

  getProductsByVendorId(paging: ProductPaging, vendorId: number) {
    return this.productPage('ProductByVendors', paging, vendorId);
  }

  private productPage(action: 'ProductByManufacturer' | 'ProductByVendors', paging: ProductPaging, ownerId: number) {
    return this.post<ReplyWith<{ Products: ProductOverview[] }>>('Catalog', action, {
      s: this.json(paging),
      r: this.text(ownerId),
    });
  }

  getFutureProductList(currencyId: number) {
    return this.post<ReplyWith<ProductOverview[]>>('Product', 'GetHomepageProducts', {
      s: this.text(currencyId),
    });
  }

  getBestsellerProducts() {
    return this.post<ReplyWith<ProductOverview[]>>('Product', 'GetHomepageBestSellers', []);
  }

  getProductbyId(productId: number) {
    return this.post<ReplyWith<ProductDetailsModel>>('Product', 'ProductDetails', this.ofProduct(productId));
  }

  getRelatedProducts(productId: number) {
    return this.post<ReplyWith<ProductOverview[]>>('Product', 'RelatedProducts', this.ofProduct(productId));
  }

  getAlsoBoughtProducts(productId: number) {
    const body = this.ofProduct(productId);
    return this.post<ReplyWith<ProductOverview[]>>('Product', 'ProductsAlsoPurchased', body);
  }

  private ofProduct(productId: number) {
    return { r: this.text(productId), cid: this.getCustomerId(), c: this.text(0) };
  }

  getReviewbyId(productId: number) {
    return this.post<ReplyWith<ProductReviews>>('Product', 'ProductReviews', {
      r: this.text(productId),
      cid: this.getCustomerId(),
    });
  }

  // ---- search

  getCategoriesSearchResult(keyword: string) {
    return this.post<ReplyWith<ProductOverview[]>>('Catalog', 'SearchCategoryProductsVendor', {
      r: this.text(keyword),
    });
  }

  getCategoriesVendorSearchResult(keyword: string) {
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
    });
  }

  // ---- favourites

  foodDeliveryVendorAddBookmark(request: BookmarkRequest) {
    return this.post('FoodDeliveryHome', 'AddDeleteVendorBookmark', { r: this.json(request) });
  }

  foodDeliveryProductAddFavourite(request: BookmarkRequest) {
    return this.post('FoodDeliveryHome', 'AddDeleteProductBookmark', { r: this.json(request) });
  }

  homeserviceAddToWishlist(toggle: ServiceWishlistToggle) {
    return this.post('ServiceBookingHome', 'AddDeleteHomeServiceWishlist', { r: this.json(toggle) });
  }

  // ---- home page of the services

  getSercviceHomePromotionalAdvertisement() {
    return this.get<ReplyWith<Promotion[]>>('ServiceBookingHome', 'GetPromotionalAdvertisements');
  }

  getSercviceHomeCategory() {
    return this.get<ReplyWith<ServiceCategory[]>>('ServiceBookingHome', 'GetHomeServiceCategories');
  }

  getSercviceHomeServices(categoryId: number, pageIndex: number, pageSize: number) {
    return this.get<ReplyWith<CatalogueService[]>>('ServiceBookingHome', 'GetServiceHomeServices', {
      categoryId,
      StartIndex: pageIndex,
      Length: pageSize,
    });
  }

  getServiceCartListCount() {
    return this.get<number>('ServiceBookingHome', 'ServiceCartlistCount', {
      customerId: this.getCustomerId(),
    });
  }
}
