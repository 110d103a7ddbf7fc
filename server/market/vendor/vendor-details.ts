/*
 * Builds what the app shows about one vendor: the details of the shop and its menu, page by page.
 * findVendor turns an id into the vendor that the other functions take, and refuses an unknown id.
 * Prices are converted to the viewer's currency, and picture addresses start with the viewer's
 * site. Dishes, sections and favourites come from the market, while offers and shop types come
 * from the data modules.
 */
import { VendorSubType } from '../../../src/common/enums.ts';
import type { VendorDiscount, VendorProductMenuCategory, VendorViewDetails } from '../../../src/records/vendor.ts';
import { streetAddress } from '../../data/city.ts';
import { shopTypes } from '../../data/shop-types.ts';
import { home, type Vendor } from '../../data/vendors.ts';
import { Refusal } from '../../refusal.ts';
import type { Market } from '../market.ts';
import { fromDollars, convertPrices } from '../money.ts';
import type { Viewer } from '../options.ts';

const unknownVendorText = ['We couldn’t find that shop.', 'No encontramos esa tienda.', 'لم نجد هذا المتجر.'] as const;
const maxDishesPerPage = 200;

/**
 * Throws instead of returning undefined, so callers can use the result without a check.
 */
export function findVendor({ catalogue }: Market, id: number): Vendor {
  const vendor = catalogue.vendor(id);
  if (!vendor) throw new Refusal(unknownVendorText);
  return vendor;
}

/**
 * Apart from the shared default image, the address is built from the vendor's id; the value of
 * picture then only tells that there is one.
 */
export function vendorPictureUrl({ id, picture }: Vendor, site: string): string {
  if (!picture) return '';
  return `${site}pictures/vendor/${picture === 'default-image' ? 'default-image.png' : `${id}.webp`}`;
}

/**
 * Keeps the order of the vendor's offers. A code without a matching coupon adds nothing, and a
 * coupon without an offer text shows its name instead.
 */
export const vendorOffers = ({ offers }: Vendor, currency: number): VendorDiscount[] =>
  offers
    .flatMap((offeredCode) => home.coupons.filter(({ code }) => code === offeredCode))
    .map(({ code, name, offer }) => ({ CouponCode: code, Name: convertPrices(offer ?? name, currency) }));

/** The details of a vendor. A hidden address is sent as an empty text, a hidden position as 0, 0. */
export function vendorDetails(market: Market, vendor: Vendor, { currency, customer, site }: Viewer): VendorViewDetails {
  const { closed, hidesAddress, hidesMap, preparation } = vendor;
  // If no shop type matches, preparation time counts as disabled below. It is also disabled when
  // the vendor's own preparation is null, even if the shop type allows it.
  const shopType = shopTypes(1).find(({ Id }) => Id === vendor.shopType);
  const [latitude, longitude] = hidesMap ? [0, 0] : vendor.position;
  // Opening hours and slots get ":00" appended as seconds, so 09:30 goes out as 09:30:00. A vendor
  // without slots gets null there, not an empty list.
  return {
    PartnerId: vendor.id,
    PartnerName: vendor.name,
    PartnerAddress: hidesAddress ? '' : streetAddress(vendor.position),
    VendorSettings: { AllowCustomersToViewAddress: !hidesAddress, AllowCustomersToViewLocationInMap: !hidesMap },
    Latitude: latitude,
    Longitude: longitude,
    IsVerified: vendor.verified,
    ShopType: { OrderPreparationTimeEnabled: !!shopType?.OrderPreparationTimeEnabled && preparation !== null },
    PreparationTimeString: String(preparation ?? ''),
    IsFavourite: market.favourites.has(customer?.id, 'vendors', vendor.id),
    VendorSubTypeId: VendorSubType[vendor.diet],
    ProfilePictureUrl: vendorPictureUrl(vendor, site),
    Discounts: vendorOffers(vendor, currency),
    VendorSchedule: vendor.hours.map(([from, to]) => ({ OpenTimeUtc: `${from}:00`, CloseTimeUtc: `${to}:00` })),
    VendorSchedulesSlots:
      vendor.slots?.map(([from, to]) => ({ StartTimeUtcString: `${from}:00`, EndTimeUtcString: `${to}:00` })) ?? null,
    VendorClosedMessage: closed ?? null,
    MinimumOrderValue: fromDollars(vendor.minimum, currency),
    Description: vendor.description,
  };
}

/** One page of a vendor's menu. The first page is 0. A page after the last one has no dishes. */
export function menuPage(
  market: Market,
  vendor: Vendor,
  page: number,
  dishesPerPage: number,
  viewer: Viewer,
): VendorProductMenuCategory {
  const { catalogue } = market;
  // The full list is kept because the sections below count their dishes over the whole menu, not
  // just over this page.
  const dishes = catalogue.dishesOf(vendor.id);
  // Forces the size to a whole number from 1 to 200: 20.7 becomes 20, 0 and NaN become 1, -5
  // becomes 1 and 500 becomes 200.
  const pageSize = Math.min(Math.max(Math.trunc(dishesPerPage) || 1, 1), maxDishesPerPage);
  // With a page size of 20, page 2 covers the dishes at index 40 to 59. Past the end, slice
  // returns an empty array, while the sections are still sent.
  const dishesOnPage = dishes.slice(page * pageSize, (page + 1) * pageSize);
  return {
    SecondaryCategories: catalogue.sections(vendor.id).map(({ id, name }) => ({
      Id: id,
      Name: name,
      AssociatedProductsCount: dishes.filter((dish) => dish.sectionId === id).length,
    })),
    NumberOfRecords: pageSize,
    productOverviewVM: dishesOnPage.map((dish) => ({
      ...catalogue.overview(dish, viewer),
      SecondaryCategoryId: dish.sectionId,
    })),
  };
}
