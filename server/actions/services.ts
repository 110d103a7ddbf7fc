/*
 * Lets customers browse, search and save the services that can be booked. Handlers first select
 * entries from the fixed lists in the data folder, then usually cut out a page, and finally build
 * the models with translated names and picture URLs before encrypting them. Saved services are
 * kept as ids in `market.favourites`, and `wishlist()` looks them up again, dropping ids that
 * match no service.
 */
import type { ServiceOverview, Promotion, ServiceCategory, ServiceWishlistToggle } from '../../src/records/booking.ts';
import { encryptJson } from '../cipher.ts';
import { bookableServices, promotions, serviceCategories, type BookableService } from '../data/services.ts';
import { bannerPath, demoText } from '../data/translations.ts';
import { searchServices } from '../market/booking/service-search.ts';
import { Refusal } from '../refusal.ts';
import { success, type Actions, type Context } from './action.ts';
import { getPage } from './paging.ts';

const unknownServiceText = [
  'We couldn’t find that service.',
  'No encontramos ese servicio.',
  'لم نجد هذه الخدمة.',
] as const;

/**
 * Both values come as text from the query. In spite of its name, `StartIndex` is the number of a
 * page, not of a row. With `getOneBasedPage()`, '2' and a `Length` of '10' become page 1 counted
 * from 0, which starts at row 10. A missing or zero `StartIndex` ends up at the first page, and a
 * `Length` above 100 is cut to 100.
 */
interface Paging {
  StartIndex: string;
  Length: string;
}

/** Returns one page of a list. The first page has the number 1, unlike in `getPage()`, where it has the number 0. */
const getOneBasedPage = <Row>(rows: readonly Row[], { Length, StartIndex }: Paging) =>
  getPage(rows, Number(StartIndex) - 1, Length);

/**
 * Takes `customer` rather than `member`, so the list can also be built for a visitor who isn't
 * signed in.
 */
const serviceModels = (
  list: readonly BookableService[],
  { customer, language, market, site }: Context,
): ServiceOverview[] =>
  list.map(({ home, id, name, short, studio, text }) => ({
    Id: id,
    Name: demoText(name, language),
    ShortDescription: short,
    Description: text,
    PictureThumbnailUrl: `${site}pictures/service/${id}.webp`,
    isWishlisted: market.favourites.has(customer?.id, 'services', id),
    IsInCall: studio,
    IsOutCall: home,
  }));

/**
 * Returns direct children only. Top-level categories have no parent, so `undefined` selects them.
 */
const categoriesBelow = (parentId: number | undefined, { language, site }: Context): ServiceCategory[] =>
  serviceCategories
    .filter((category) => category.parent === parentId)
    .map(({ id, name, text }) => ({
      Id: id,
      Name: demoText(name, language),
      Description: text,
      PictureThumbnailUrl: `${site}pictures/service-category/${id}.webp`,
    }));

/** Lists the services of a category, or all services if the category's id is 0. */
const servicesInCategory = ({ categoryId, ...paging }: Paging & { categoryId: string }, context: Context) => {
  // An id that isn't a number becomes NaN, which is falsy like 0 and therefore lists all services
  // too.
  const id = Number(categoryId);
  const found = bookableServices.filter(({ category }) => !id || category === id);
  // Paging comes before the models are built, so the wishlist is checked just for the services on
  // the page.
  return { r: encryptJson(serviceModels(getOneBasedPage(found, paging), context)) };
};

/** The services that the customer has saved, newest first. */
const wishlist = (context: Context) =>
  context.market.favourites
    .list(context.customer?.id, 'services')
    .flatMap((id) => bookableServices.find((service) => service.id === id) ?? [])
    .toReversed();

/**
 * The keyword search calls `getPage()` directly, so its first page is '0', while the other paged
 * lists here start at '1'. Keep this difference, or callers would skip or repeat a page.
 */
export const services: Actions = {
  'GET ServiceBookingHome/GetPromotionalAdvertisements': (_request, { language, site }) => ({
    r: encryptJson(promotions.map(({ id }): Promotion => ({ PictureUrl: site + bannerPath(id, language) }))),
  }),
  'GET ServiceBookingHome/GetHomeServiceCategories': (_request, context) => ({
    r: encryptJson(categoriesBelow(undefined, context)),
  }),
  'GET ServiceBookingHome/GetServiceHomeServices': servicesInCategory,

  'GET CustomerCatalogServices/GetServiceCategories': (paging: Paging, context) => ({
    r: encryptJson(getOneBasedPage(categoriesBelow(undefined, context), paging)),
  }),
  'GET CustomerCatalogServices/GetChildServiceCategoryFromServiceCategoryId': (
    { categoryId, ...paging }: Paging & { categoryId: string },
    context,
  ) => ({ r: encryptJson(getOneBasedPage(categoriesBelow(Number(categoryId), context), paging)) }),
  'GET CustomerCatalogServices/GetCustomerServicesFromServiceCategoryId': servicesInCategory,

  'GET CustomerCatalogServices/GetServiceBySearchKeyword': (
    { searchkeyword, ...paging }: Paging & { searchkeyword: string },
    context,
  ) => ({
    ...success,
    r: encryptJson(serviceModels(getPage(searchServices(searchkeyword), paging.StartIndex, paging.Length), context)),
  }),

  'GET CustomerCatalogServices/GetCustomerServiceWishlist': (paging: Paging, context) => ({
    r: encryptJson(serviceModels(getOneBasedPage(wishlist(context), paging), context)),
  }),
  'GET CustomerCatalogServices/DeleteCustomerServiceWishlistItem': ({ serviceId }: { serviceId: string }, context) => {
    // Sets the state instead of toggling it, so deleting the same service twice does no harm. The
    // reply holds the whole remaining wishlist, not a page.
    context.market.favourites.set(context.member.id, 'services', Number(serviceId), false);
    return { r: encryptJson(serviceModels(wishlist(context), context)) };
  },
  'POST ServiceBookingHome/AddDeleteHomeServiceWishlist': (
    { r: { ServiceId } }: { r: ServiceWishlistToggle },
    { market: { favourites }, member },
  ) => {
    // Keeps unknown ids out of the favourites. The comparison is strict, so an id sent as text is
    // refused as well.
    if (!bookableServices.some(({ id }) => id === ServiceId)) throw new Refusal(unknownServiceText);
    // Toggles: a saved service is removed and any other is added. Sending the request twice
    // restores the first state.
    favourites.set(member.id, 'services', ServiceId, !favourites.has(member.id, 'services', ServiceId));
    return success;
  },
};
