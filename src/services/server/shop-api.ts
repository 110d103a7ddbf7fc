import type { ServiceOverview, Promotion, ServiceCategory, ServiceWishlistToggle } from '../../records/booking.ts';
import type { ReplyWith } from '../../records/envelope.ts';
import type { ShopType } from '../../records/shell.ts';
import {
  suggestedFieldsToFill,
  type BannerAdvertisement,
  type FoundProduct,
  type SuggestedProduct,
  type Manufacturer,
  type ProductDetailsModel,
  type ProductPaging,
  type ProductReviews,
} from '../../records/shop.ts';
import {
  categoryFieldsToFill,
  productFieldsToFill,
  type FoundVendor,
  type HomepageBrand,
  type ProductCategory,
  type ProductOverview,
} from '../../records/storefront.ts';
import { CatalogueApi } from './catalogue-api.ts';

type SearchReply = ReplyWith<HomepageBrand[]> &
  ReplyWith<FoundVendor[], 'h'> &
  ReplyWith<ProductOverview[], 'l'> &
  ReplyWith<ProductCategory[], 'g'>;

export abstract class ShopApi extends CatalogueApi {
  getAllShopType() {
    return this.post<ReplyWith<ShopType[]>>('Common', 'GetAllShopTypes', {
      l: this.encryptText(this.languageId),
    }).fillMissing({ r: [] });
  }

  getHomePageBannerAd() {
    return this.get<ReplyWith<BannerAdvertisement[]>>('Home', 'GetBannerAdvertisements').fillMissing({ r: [] });
  }

  // ---- products and manufacturers

  getAllManufactures() {
    return this.post<ReplyWith<Manufacturer[]>>('Catalog', 'ManufacturerAll', []).fillMissing({ r: [] });
  }

  getHomePageManufactures() {
    return this.post<ReplyWith<Manufacturer[]>>('Catalog', 'HomePageManufacturers', []).fillMissing({ r: [] });
  }

  getProductsByManufacturerId(paging: ProductPaging, manufacturerId: number) {
    return this.getProductsOf('ProductByManufacturer', paging, manufacturerId);
  }

  getProductsByVendorId(paging: ProductPaging, vendorId: number) {
    return this.getProductsOf('ProductByVendors', paging, vendorId);
  }

  private getProductsOf(
    action: 'ProductByManufacturer' | 'ProductByVendors',
    paging: ProductPaging,
    manufacturerOrVendorId: number,
  ) {
    return this.post<ReplyWith<{ Products: ProductOverview[] }>>('Catalog', action, {
      s: this.encryptJson(paging),
      r: this.encryptText(manufacturerOrVendorId),
    }).fillMissing({ r: { Products: [productFieldsToFill] } });
  }

  getFutureProductList(currencyId: number) {
    return this.post<ReplyWith<ProductOverview[]>>('Product', 'GetHomepageProducts', {
      s: this.encryptText(currencyId),
    }).fillMissing({ r: [productFieldsToFill] });
  }

  getBestsellerProducts() {
    return this.post<ReplyWith<ProductOverview[]>>('Product', 'GetHomepageBestSellers', []).fillMissing({
      r: [productFieldsToFill],
    });
  }

  getProductbyId(productId: number) {
    return this.post<ReplyWith<ProductDetailsModel>>(
      'Product',
      'ProductDetails',
      this.productFields(productId),
    ).fillMissing({
      r: { PictureModels: [], ProductAttributes: [{ Values: [] }] },
    });
  }

  getRelatedProducts(productId: number) {
    return this.post<ReplyWith<SuggestedProduct[]>>(
      'Product',
      'RelatedProducts',
      this.productFields(productId),
    ).fillMissing({
      r: [suggestedFieldsToFill],
    });
  }

  getAlsoBoughtProducts(productId: number) {
    const body = this.productFields(productId);
    return this.post<ReplyWith<SuggestedProduct[]>>('Product', 'ProductsAlsoPurchased', body).fillMissing({
      r: [suggestedFieldsToFill],
    });
  }

  private productFields(productId: number) {
    return { r: this.encryptText(productId), cid: this.getCustomerId(), c: this.encryptText(0) };
  }

  getReviewbyId(productId: number) {
    return this.post<ReplyWith<ProductReviews>>('Product', 'ProductReviews', {
      r: this.encryptText(productId),
      cid: this.getCustomerId(),
    }).fillMissing({ r: { Items: [] } });
  }

  // ---- search

  getCategoriesSearchResult(keyword: string) {
    return this.post<ReplyWith<FoundProduct[]>>('Catalog', 'SearchCategoryProductsVendor', {
      r: this.encryptText(keyword),
    }).fillMissing({ r: [] });
  }

  getCategoriesVendorSearchResult(keyword: string) {
    const place = this.values.isLogin ? this.place.address() : this.place.lastPlace();
    const { customerId, defaultLatitude, defaultLongitude } = this.values;
    return this.post<SearchReply>('Catalog', 'SearchCategoryProductsVendor', {
      r: this.encryptText(keyword),
      a: this.encryptText(place?.Latitude ?? defaultLatitude),
      c: this.encryptText(place?.Longitude ?? defaultLongitude),
      l: this.encryptText(this.languageId),
      d: this.encryptText(this.shopTypeId),
      b: this.encryptText(this.getSelectedAddressId()),
      o: this.encryptText(customerId),
    }).fillMissing({ r: [], h: [], l: [productFieldsToFill], g: [categoryFieldsToFill] });
  }

  // ---- services that customers can book

  homeserviceAddToWishlist(toggle: ServiceWishlistToggle) {
    return this.post('ServiceBookingHome', 'AddDeleteHomeServiceWishlist', { r: this.encryptJson(toggle) });
  }

  getSercviceHomePromotionalAdvertisement() {
    return this.get<ReplyWith<Promotion[]>>('ServiceBookingHome', 'GetPromotionalAdvertisements').fillMissing({
      r: [],
    });
  }

  getSercviceHomeCategory() {
    return this.get<ReplyWith<ServiceCategory[]>>('ServiceBookingHome', 'GetHomeServiceCategories').fillMissing({
      r: [],
    });
  }

  getSercviceHomeServices(categoryId: number, pageIndex: number, pageSize: number) {
    return this.get<ReplyWith<ServiceOverview[]>>('ServiceBookingHome', 'GetServiceHomeServices', {
      categoryId,
      StartIndex: pageIndex,
      Length: pageSize,
    }).fillMissing({ r: [] });
  }

  getServiceCartListCount() {
    return this.get<number>('ServiceBookingHome', 'ServiceCartlistCount', {
      customerId: this.getCustomerId(),
    });
  }
}
