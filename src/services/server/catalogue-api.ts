/*
 * Each method here builds the body or query for one server action from the customer, language and
 * shop type ids, and sends it through the inherited `get` or `post`. `fillMissing` then receives
 * the defaults for the reply. Some actions take plain ids and others encrypted ones, and the short
 * keys change their meaning between actions, so a body can't be copied from one method to another.
 */
import { Service } from '@angular/core';
import type { ReplyWith } from '../../records/envelope.ts';
import { cartFieldsToFill, type CartReply } from '../../records/food-order.ts';
import {
  categoryFieldsToFill,
  productFieldsToFill,
  type BookmarkRequest,
  type HomepageBanner,
  type HomepageBrand,
  type ProductCategory,
  type ProductOverview,
} from '../../records/storefront.ts';
import { ApiService } from './api-service.ts';

/** A reply with one page of a list. `l` is the number of entries in the whole list. */
type CountedPage<T> = ReplyWith<T[]> & ReplyWith<number, 'l'>;

/**
 * Requests for the carts, the home page and favourites. Every visit loads this file, so put other requests into another
 * service.
 */
@Service()
export class CatalogueApi extends ApiService {
  /**
   * Methods that read `values.customerId` directly send the same number as those that call this.
   */
  override getCustomerId(): number {
    return this.values.customerId;
  }

  // ---- carts

  getFoodDeliveryCartlist() {
    return this.get<CartReply>('FoodDeliveryShoppingCart', 'FoodeDeliveryCart', {
      customerId: this.getCustomerId(),
      l: this.languageId,
      shopTypeId: this.shopTypeId,
    }).fillMissing({ shoppingCartModel: [cartFieldsToFill] });
  }

  /**
   * Unlike the food delivery cart, this query names neither a language nor a shop type.
   */
  getCartlist() {
    return this.get<CartReply>('ShoppingCart', 'Cart', { customerId: this.getCustomerId() }).fillMissing({
      shoppingCartModel: [cartFieldsToFill],
    });
  }

  // ---- home pages

  getHomePageBanner() {
    // The place is read once, so both coordinates belong together. Without a place, 0 and 0 are
    // sent.
    const place = this.place.current();
    return this.post<ReplyWith<HomepageBanner[]>>('FoodDeliveryHome', 'GetHomepageBanners', {
      d: this.encryptText(this.shopTypeId),
      a: this.encryptText(this.getSelectedAddressId()),
      c: this.encryptText(this.values.customerId),
      b: this.encryptText(place?.Latitude ?? 0),
      f: this.encryptText(place?.Longitude ?? 0),
    }).fillMissing({ r: [] });
  }

  /** The general shop passes `withoutShopType`, because it has no shop type. */
  getHomePageCategory({ withoutShopType = false } = {}) {
    // The spread has to come last to replace `d`. `JSON.stringify` leaves out undefined
    // properties, so `{ cid: 7, l: 1, d: 3 }` is sent without `d`. If the option is false,
    // spreading `false` adds nothing.
    const body = { ...this.categoryRequestFields(), ...(withoutShopType && { d: undefined }) };
    return this.post<CountedPage<ProductCategory>>('Catalog', 'GetHomepageCategories', body).fillMissing({
      r: [categoryFieldsToFill],
    });
  }

  /**
   * Sends the same body as `getHomePageCategory` without its option, so a change to
   * `categoryRequestFields` affects both.
   */
  getHomepageProductCategories() {
    return this.post<CountedPage<ProductCategory>>(
      'Catalog',
      'HomepageProductCategories',
      this.categoryRequestFields(),
    ).fillMissing({
      r: [categoryFieldsToFill],
    });
  }

  /**
   * This action expects the customer id as `s` instead of `cid`, so it can't use
   * `categoryRequestFields`.
   */
  getPrepareHomepageCategoryForProductListing() {
    return this.post<CountedPage<ProductCategory>>('Catalog', 'GetHomepageCategoriesWithProducts', {
      a: '',
      s: this.getCustomerId(),
      l: this.languageId,
      d: this.shopTypeId,
    }).fillMissing({ r: [categoryFieldsToFill] });
  }

  private categoryRequestFields() {
    return { a: '', cid: this.getCustomerId(), l: this.languageId, d: this.shopTypeId };
  }

  /**
   * `l` is the language in the request but the length of the whole list in the reply. The page
   * index is sent as given, so the caller has to count pages the way the server does.
   */
  getHomepageProductlist(pageIndex: number, pageSize: number) {
    return this.post<CountedPage<ProductOverview>>('Catalog', 'GetHomepageProducts', {
      s: this.encryptText(this.values.customerId),
      d: this.encryptText(this.shopTypeId),
      a: this.encryptText(pageIndex),
      b: this.encryptText(pageSize),
      l: this.encryptText(this.languageId),
    }).fillMissing({ r: [productFieldsToFill] });
  }

  /** If `isHomePage` is true, only the brands for the home page are loaded. */
  getHomePageBrands(isHomePage: boolean) {
    return this.post<CountedPage<HomepageBrand>>('Catalog', 'GetHomepageBrands', {
      h: isHomePage,
      cid: this.getCustomerId(),
      l: this.languageId,
      d: this.shopTypeId,
    }).fillMissing({ r: [] });
  }

  // ---- favourites

  foodDeliveryVendorAddBookmark(request: BookmarkRequest) {
    // The request is encrypted as a whole. One action both adds and deletes, and nothing is added
    // here, so `request` itself has to say which is meant.
    return this.post('FoodDeliveryHome', 'AddDeleteVendorBookmark', { r: this.encryptJson(request) });
  }

  foodDeliveryProductAddFavourite(request: BookmarkRequest) {
    return this.post('FoodDeliveryHome', 'AddDeleteProductBookmark', { r: this.encryptJson(request) });
  }
}
