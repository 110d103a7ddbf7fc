/*
 * Answers the requests for finding a provider and looking at one: the search, the details, the
 * services with their prices, and the reviews. The provider is looked up in `market.providers`,
 * and an unknown one ends the request with a translated refusal. The functions at the top turn the
 * market's data into the records that the app expects, with full URLs built from `site`. Nothing
 * is changed here, so the requests may come in any order.
 */
import type { ServiceOffer, ProviderDetails, ProviderSearch, ServiceCriteria } from '../../src/records/booking.ts';
import { encryptJson } from '../cipher.ts';
import { streetAddress } from '../data/city.ts';
import { bookableServices, type Provider } from '../data/services.ts';
import { demoText } from '../data/translations.ts';
import { providerRating, providerReviews } from '../market/booking/provider-reviews.ts';
import { findProviders, providerPictureUrl } from '../market/booking/provider-search.ts';
import type { Market } from '../market/market.ts';
import { fromDollars } from '../market/money.ts';
import { Refusal } from '../refusal.ts';
import { success, type Actions, type Context } from './action.ts';

const unknownProviderText = [
  'We couldn’t find that professional.',
  'No encontramos a ese profesional.',
  'لم نجد هذا المحترف.',
] as const;

/**
 * Wraps each lookup of a single provider, so that the code after it can count on having one. The
 * thrown refusal ends the action before a reply is built.
 */
function requireProvider(provider: Provider | undefined): Provider {
  if (!provider) throw new Refusal(unknownProviderText);
  return provider;
}

/**
 * Serves two actions, the general search and the one for providers nearby. They differ in the name
 * only, so a change here affects both.
 */
const searchProviders = ({ a }: { a: ProviderSearch }, { market, site }: Context) => ({
  r: encryptJson(findProviders(market, a, site)),
});

function providerDetails(market: Market, provider: Provider, site: string): ProviderDetails {
  // The position is a pair with the latitude first; swapping the two would move the provider on
  // the map.
  const [Latitude, Longitude] = provider.position;
  return {
    ResponseStatus: true,
    ErrorMessage: '',
    PartnerName: provider.name,
    ProfilePictureUrl: providerPictureUrl(provider, site),
    AverageRating: providerRating(market, provider),
    IsVerified: provider.verified,
    ServiceCount: provider.services.length,
    PartnerAddress: streetAddress(provider.position),
    Description: provider.text || '-',
    Latitude,
    Longitude,
    customerVendorId: provider.account,
  };
}

/**
 * Providers have two ids. Details and services are looked up with `find`, reviews with
 * `byAccount`, although the request calls both `PartnerId`. The account is what the details return
 * as `customerVendorId`.
 */
export const bookingProviders: Actions = {
  'GET ServiceBooking/GetServiceBookingSettings': (_request, { market }) => ({
    ...success,
    r: encryptJson(market.settings.booking),
  }),

  'POST ServiceBooking/GetVendor': searchProviders,
  'POST ServiceBookingHome/GetServiceBookingNearByVendor': searchProviders,

  'POST ServiceBooking/GetVendorViewDetails': ({ a }: { a: string }, { market, site }) => ({
    r: encryptJson(providerDetails(market, requireProvider(market.providers.find(a)), site)),
  }),

  'POST VendorCatalogService/AdditionalServicesOfVendor': (
    { a }: { a: ServiceCriteria },
    { currency, language, market, site },
  ) => ({
    l: encryptJson({
      Services: requireProvider(market.providers.find(a.PartnerId)).services.map(
        ({ from, price, service }): ServiceOffer => {
          // The exclamation mark relies on the data: a provider may offer only services that
          // `bookableServices` lists, or the whole request fails here. Prices are kept in dollars
          // and converted for the currency of the request; a service with `from` has a starting
          // price, not a fixed one.
          const { name, short } = bookableServices.find(({ id }) => id === service)!;
          return {
            ServiceId: service,
            ServiceName: demoText(name, language),
            ServiceDescription: short,
            ServiceImageUrl: `${site}pictures/service/${service}.webp`,
            IsFixedPrice: !from,
            ServicePrice: fromDollars(price, currency),
          };
        },
      ),
    }),
  }),

  'POST ServiceBooking/GetVendorServiceReviwsDetails': ({ a }: { a: ServiceCriteria }, { market }) => ({
    l: encryptJson(providerReviews(market, requireProvider(market.providers.byAccount(a.PartnerId)))),
  }),
};
