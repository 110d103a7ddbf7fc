import { Service } from '@angular/core';
import type { ReplyWith } from '../../records/envelope.ts';
import { cartParts, type CartReply } from '../../records/food-order.ts';
import {
  categoryParts,
  productParts,
  type BookmarkRequest,
  type HomepageBanner,
  type HomepageBrand,
  type ProductCategory,
  type ProductOverview,
} from '../../records/storefront.ts';
import { ApiService } from './api-service.ts';

/** A list with the number of all its records. */
type Counted<T> = ReplyWith<T[]> & ReplyWith<number, 'l'>;

/** Carts as they are, the home page and favourites. Every start carries it, so only that belongs here. */
@Service()
export class CatalogueApi extends ApiService {
  override getCustomerId(): number {
    return this.values.customerId;
  }

  // ---- carts

  getFoodDeliveryCartlist() {
    return this.get<CartReply>('FoodDeliveryShoppingCart', 'FoodeDeliveryCart', {
      customerId: this.getCustomerId(),
      l: this.languageId,
      shopTypeId: this.shopTypeId,
    }).holding({ shoppingCartModel: [cartParts] });
  }

  getCartlist() {
    return this.get<CartReply>('ShoppingCart', 'Cart', { customerId: this.getCustomerId() }).holding({
      shoppingCartModel: [cartParts],
    });
  }

  // ---- home pages

  getHomePageBanner() {
    const place = this.place.address() ?? this.place.location();
    return this.post<ReplyWith<HomepageBanner[]>>('FoodDeliveryHome', 'GetHomepageBanners', {
      d: this.text(this.shopTypeId),
      a: this.text(this.getSelectedAddressId()),
      c: this.text(this.values.customerId),
      b: this.text(place?.Latitude ?? 0),
      f: this.text(place?.Longitude ?? 0),
    }).holding({ r: [] });
  }

  /** The general shop is none of the shop types, and names none. */
  getHomePageCategory({ inGeneralShop = false } = {}) {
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

  // ---- favourites

  foodDeliveryVendorAddBookmark(request: BookmarkRequest) {
    return this.post('FoodDeliveryHome', 'AddDeleteVendorBookmark', { r: this.json(request) });
  }

  foodDeliveryProductAddFavourite(request: BookmarkRequest) {
    return this.post('FoodDeliveryHome', 'AddDeleteProductBookmark', { r: this.json(request) });
  }
}
