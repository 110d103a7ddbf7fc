/*
 * Answers the storefront's questions about what a visitor can find: nearby vendors, text search,
 * favourites, categories, brands and popular dishes. Vendor lists run through one path: a method
 * selects vendors from the catalogue, then `vendorList` measures distances, sorts and cuts out the
 * requested page. Dish lists leave out dishes whose `published` is false. The class changes no
 * data of its own; it reads the catalogue, reviews, orders, favourites and settings at each call,
 * so results follow their current state.
 */
import { DeliveryMethod, VendorSubType, type ShopTypeEnum } from '../../../src/common/enums.ts';
import { searchMatcher } from '../../../src/common/search-matcher.ts';
import type { NearByVendorSetting, Partner, PartnerList } from '../../../src/records/storefront.ts';
import { demoTexts } from '../../data/translations.ts';
import { home, type Category, type Vendor } from '../../data/vendors.ts';
import type { FoodOrders } from '../food-order/food-orders.ts';
import { distance, type Position } from '../location/distance.ts';
import type { Market } from '../market.ts';
import type { Viewer } from '../options.ts';
import type { Settings } from '../settings.ts';
import type { Catalogue, DishInfo } from '../vendor/catalogue.ts';
import type { Reviews } from '../vendor/reviews.ts';
import { vendorOffers, vendorPictureUrl } from '../vendor/vendor-details.ts';
import type { Favourites } from './favourites.ts';

/** A search for vendors. Missing filters are not applied. */
export interface VendorSearch {
  /**
   * Coordinates may arrive as text; the methods convert them with `Number` before measuring
   * distances.
   */
  Latitude: number | string;
  Longitude: number | string;
  /**
   * Zero-based position in the sorted result, not a page number.
   */
  startIndex: number;
  RecordCount: number;
  /**
   * A wish rather than a strict filter: `findNearby` falls back to another method if this one is
   * not offered.
   */
  DeliveryMethodId?: number;
  IsPureVeg?: boolean;
  IsRating?: boolean;
  IsFavourite?: boolean;
  IsPreviousOrder?: boolean;
  /**
   * Both null and 0 mean that no category was chosen.
   */
  CategoryId?: number | null;
  SecondaryCategoryId?: number | null;
  BrandId?: number | null;
}

/**
 * The lowest average that passes the `IsRating` filter; exactly 4 is enough.
 */
const goodRating = 4;

/** Sorts dishes so that the vendors take turns: first comes one dish of each vendor, then a second one of each. */
function alternateVendors(dishes: DishInfo[]): DishInfo[] {
  const countByVendor = new Map<number, number>();
  // Gives each dish the number of dishes of the same vendor before it. For the dishes a1, a2, a3,
  // b1 of vendors a and b the counts are 0, 1, 2, 0.
  const earlierDishCounts = dishes.map(({ vendor }) => {
    const count = countByVendor.get(vendor.id) ?? 0;
    countByVendor.set(vendor.id, count + 1);
    return count;
  });
  // Sorting is stable, so dishes with equal counts keep their incoming order: a1, a2, a3, b1
  // becomes a1, b1, a2, a3. The counts are attached before sorting, because the indexes no longer
  // fit afterwards.
  return dishes
    .map((dish, index) => ({ dish, earlierDishCount: earlierDishCounts[index] }))
    .sort((one, other) => one.earlierDishCount - other.earlierDishCount)
    .map(({ dish }) => dish);
}

export class StorefrontSearch {
  private readonly catalogue: Catalogue;
  private readonly favourites: Favourites;
  private readonly orders: FoodOrders;
  private readonly reviews: Reviews;
  private readonly settings: Settings;

  /**
   * The references are taken once, so these parts of the market must exist before this object is
   * constructed.
   */
  constructor({ catalogue, favourites, foodOrders, reviews, settings }: Market) {
    this.catalogue = catalogue;
    this.favourites = favourites;
    this.orders = foodOrders;
    this.reviews = reviews;
    this.settings = settings;
  }

  /**
   * The vendors that deliver to the given position, nearest first. Other vendors are left out, even if the customer
   * wants to pick the order up.
   */
  findNearby(search: VendorSearch, shopType: number, viewer: Viewer): NearByVendorSetting {
    const { HomeDeliveryEnabled, PickupInStoreEnabled, ShowDeliveryMethodsOnHomepage } = this.settings.storefront;
    // The order matters: the first entry is the default, so home delivery is preferred when both
    // methods are enabled.
    const offeredMethods = [
      ...(HomeDeliveryEnabled ? [DeliveryMethod.HomeDelivery] : []),
      ...(PickupInStoreEnabled ? [DeliveryMethod.TakeAway] : []),
    ];
    // A missing or disabled method is replaced by the first offered one. The result returns the
    // method that was really used, so that the page can show it. If neither is enabled, the method
    // is undefined and the vendor list stays empty.
    const method = offeredMethods.find((one) => one === search.DeliveryMethodId) ?? offeredMethods[0];
    const position: Position = [Number(search.Latitude), Number(search.Longitude)];
    const found = this.catalogue.vendors.filter(
      (vendor) =>
        vendor.shopType === shopType &&
        distance(position, vendor.position) <= vendor.deliveryRadiusKm &&
        vendor.delivery.some((name) => DeliveryMethod[name] === method) &&
        this.matchesFilters(vendor, search, viewer),
    );
    return {
      ...this.vendorList(found, search, viewer),
      DeliveryMethodId: method,
      HomeDeliveryEnabled,
      PickupInStoreEnabled,
      ShowDeliveryMethodsOnHomepage,
    };
  }

  /**
   * Finds vendors, brands, categories and dishes by their names. Vendors that don't deliver to the position are left
   * out, and so are their dishes.
   */
  search(text: string, shopType: number, position: Position) {
    const matches = searchMatcher(text);
    const matchesName = ({ name }: { name: string }) => matches(name);
    // `filter` returns a new array, so sorting it in place leaves the catalogue's order alone.
    const vendors = this.catalogue.vendors
      .filter(
        (vendor) => vendor.shopType === shopType && distance(position, vendor.position) <= vendor.deliveryRadiusKm,
      )
      .sort((one, other) => distance(position, one.position) - distance(position, other.position));
    // Dishes come from all vendors in range, not just from those whose own name matches, and they
    // keep the order of the vendors, nearest first. Brands and categories don't depend on the
    // position. A category is found if any of its texts matches.
    return {
      vendors: vendors.filter(matchesName),
      brands: this.brands(shopType, false).filter(matchesName),
      categories: this.catalogue.categories.filter(
        (one) => one.shopType === shopType && demoTexts(one.name).some(matches),
      ),
      dishes: vendors.flatMap(({ id }) => this.publishedDishes(id)).filter(matchesName),
    };
  }

  /** The customer's favourite vendors, even if they don't deliver to the given position. */
  favouriteVendors(search: VendorSearch, viewer: Viewer): PartnerList {
    // Only the coordinates and the page are used from `search`; its filters have no effect here.
    const { customer } = viewer;
    const found = this.catalogue.vendors.filter(({ id }) => this.favourites.has(customer?.id, 'vendors', id));
    return this.vendorList(found, search, viewer);
  }

  private matchesFilters(vendor: Vendor, search: VendorSearch, { customer }: Viewer): boolean {
    // The subcategory is narrower, so it wins over the category. With `||` a 0 falls through:
    // secondary 0 and category 5 give 5.
    const category = search.SecondaryCategoryId || search.CategoryId;
    // Each condition is true when its filter is missing, so the filters that are set must all be
    // met.
    return (
      (!search.IsPureVeg || vendor.diet === 'Veg') &&
      (!search.IsRating || this.reviews.averageQuality(vendor.id) >= goodRating) &&
      (!search.IsFavourite || this.favourites.has(customer?.id, 'vendors', vendor.id)) &&
      (!search.IsPreviousOrder || this.hasOrderedFrom(vendor.id, customer?.id)) &&
      (!category || this.sellsFromCategories(vendor, this.catalogue.categoryAndSubcategoryIds(category))) &&
      (!search.BrandId || this.publishedDishes(vendor.id).some(({ brand }) => brand === search.BrandId))
    );
  }

  private hasOrderedFrom(vendorId: number, customerId = 0): boolean {
    return this.orders.ofCustomer(customerId).some((order) => order.vendorId === vendorId);
  }

  /**
   * One published dish in one of the categories is enough.
   */
  private sellsFromCategories(vendor: Vendor, categories: number[]): boolean {
    return this.publishedDishes(vendor.id).some(({ categoryId }) => categories.includes(categoryId));
  }

  private publishedDishes(vendorId: number): DishInfo[] {
    // Dishes without the `published` mark count as published; only an explicit false hides them.
    return this.catalogue.dishesOf(vendorId).filter(({ published }) => published !== false);
  }

  private vendorList(found: readonly Vendor[], { startIndex, RecordCount, ...search }: VendorSearch, viewer: Viewer) {
    const position: Position = [Number(search.Latitude), Number(search.Longitude)];
    // Sorts by whole metres, then by id. Vendors at 1.2341 km and 1.2344 km both have 1234 m, and
    // the id keeps their order the same from page to page.
    const partners = found
      .map((vendor) => this.vendorSummary(vendor, distance(position, vendor.position), viewer))
      .sort((one, other) => one.DistanceMeter - other.DistanceMeter || one.Id - other.Id);
    // The count covers the whole result, not the page: with 25 vendors, start 20 and page size 10,
    // the page has 5 partners and the count is 25.
    return { PartnerCount: found.length, Partners: partners.slice(startIndex, startIndex + RecordCount) };
  }

  /**
   * The distance is given twice: 1.26 km becomes 1.3 for display and 1260 metres for sorting.
   */
  private vendorSummary(vendor: Vendor, kilometres: number, { currency, customer, site }: Viewer): Partner {
    return {
      Id: vendor.id,
      CompanyName: vendor.name,
      ProfilePictureUrl: vendorPictureUrl(vendor, site),
      VendorSubTypeId: VendorSubType[vendor.diet],
      VendorClosedMessage: vendor.closed ?? '',
      Discounts: vendorOffers(vendor, currency),
      DistanceInKM: Math.round(kilometres * 10) / 10,
      DistanceMeter: Math.round(kilometres * 1000),
      PreparationTime: vendor.preparation,
      PreparationTimeString: String(vendor.preparation ?? ''),
      AverageRating: this.reviews.averageQuality(vendor.id),
      ShopTypeId: vendor.shopType as ShopTypeEnum,
      IsFavourite: this.favourites.has(customer?.id, 'vendors', vendor.id),
      IsVerified: vendor.verified,
      Address: '',
      customerServicesCount: 0,
    };
  }

  /** The customer's favourite dishes. The dish that was added last comes first. */
  favouriteDishes(customerId: number | undefined): DishInfo[] {
    // Ids without a dish in the catalogue are dropped. `reverse` works on the array made by
    // `filter`, so the stored favourites keep their order.
    return this.favourites
      .list(customerId, 'dishes')
      .flatMap((id) => this.catalogue.dish(id) ?? [])
      .filter(({ published }) => published !== false)
      .reverse();
  }

  mainCategories(shopType: number): Category[] {
    return this.catalogue.categories.filter((category) => category.shopType === shopType && !category.parent);
  }

  /**
   * Finds direct children only; deeper levels need another call.
   */
  subCategories(parentId: number): Category[] {
    return this.catalogue.categories.filter((category) => category.parent === parentId);
  }

  categories(shopType: number, mark: 'featured' | 'listed' | 'shelf'): Category[] {
    return this.catalogue.categories.filter((category) => category.shopType === shopType && category[mark]);
  }

  /**
   * The recommended dishes of a shop type, or all dishes of a category. Dishes of different vendors alternate, and
   * those of closed vendors come last.
   */
  popularDishes(shopType: number, categoryId?: number): DishInfo[] {
    // Only a missing id selects the recommended dishes, so the comparison is with undefined.
    const categories = categoryId === undefined ? undefined : this.catalogue.categoryAndSubcategoryIds(categoryId);
    // Recommended dishes go first, so that each vendor's turn starts with them. This must happen
    // before the vendors are alternated, which keeps the order within a vendor.
    const dishes = this.catalogue
      .allDishes()
      .filter(
        (dish) =>
          dish.vendor.shopType === shopType &&
          dish.published !== false &&
          (categories ? categories.includes(dish.categoryId) : dish.isRecommended),
      )
      .sort((one, other) => Number(!!other.isRecommended) - Number(!!one.isRecommended));
    const closedLast = (one: DishInfo, other: DishInfo) => Number(!!one.vendor.closed) - Number(!!other.vendor.closed);
    // Closed vendors are moved last as the final step. The stable sort keeps the alternation
    // within both groups: if vendor a is closed, a1, b1, a2 becomes b1, a1, a2.
    return alternateVendors(dishes).sort(closedLast);
  }

  brands(shopType: number, isHomePage: boolean): typeof home.brands {
    // Collects the brands that have a dish at a vendor of this shop type, so that brands without
    // one are not offered.
    const brandIds = new Set(
      this.catalogue.allDishes().flatMap(({ brand, vendor }) => (vendor.shopType === shopType && brand ? [brand] : [])),
    );
    return home.brands.filter((brand) => brandIds.has(brand.id) && (!isHomePage || brand.home));
  }
}
