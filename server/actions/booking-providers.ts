import type { ProvidedService, ProviderDetails, ProviderSearch, ServiceCriteria } from '../../src/records/booking.ts';
import { encipherJson } from '../cipher.ts';
import { streetAddress } from '../data/city.ts';
import { bookableServices, type Provider } from '../data/services.ts';
import { providerRating, providerReviews } from '../market/booking/provider-reviews.ts';
import { findProviders, providerPicture } from '../market/booking/provider-search.ts';
import type { Market } from '../market/market.ts';
import { fromDollars } from '../market/money.ts';
import { Refusal } from '../refusal.ts';
import { done, type Actions, type Context } from './action.ts';

const unknownProvider = [
  'We couldn’t find that professional.',
  'No encontramos a ese profesional.',
  'لم نجد هذا المحترف.',
] as const;

function known(provider: Provider | undefined): Provider {
  if (!provider) throw new Refusal(unknownProvider);
  return provider;
}

const search = ({ a }: { a: ProviderSearch }, { market, site }: Context) => ({
  r: encipherJson(findProviders(market, a, site)),
});

function details(market: Market, provider: Provider, site: string): ProviderDetails {
  const [Latitude, Longitude] = provider.position;
  return {
    ResponseStatus: true,
    ErrorMessage: '',
    PartnerName: provider.name,
    ProfilePictureUrl: providerPicture(provider, site),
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

/** Those who offer services: how they are found, and what they show of themselves. */
export const bookingProviders: Actions = {
  'GET ServiceBooking/GetServiceBookingSettings': (_request, { market }) => ({
    ...done,
    r: encipherJson(market.settings.booking),
  }),

  'POST ServiceBooking/GetVendor': search,
  'POST ServiceBookingHome/GetServiceBookingNearByVendor': search,

  'POST ServiceBooking/GetVendorViewDetails': ({ a }: { a: string }, { market, site }) => ({
    r: encipherJson(details(market, known(market.providers.find(a)), site)),
  }),

  'POST VendorCatalogService/AdditionalServicesOfVendor': (
    { a }: { a: ServiceCriteria },
    { currency, market, site },
  ) => ({
    l: encipherJson({
      Services: known(market.providers.find(a.PartnerId)).services.map(({ from, price, service }): ProvidedService => {
        const { name, short } = bookableServices.find(({ id }) => id === service)!;
        return {
          ServiceId: service,
          ServiceName: name,
          ServiceDescription: short,
          ServiceImageUrl: `${site}pictures/service/${service}.webp`,
          IsFixedPrice: !from,
          ServicePrice: fromDollars(price, currency),
        };
      }),
    }),
  }),

  'POST ServiceBooking/GetVendorServiceReviwsDetails': ({ a }: { a: ServiceCriteria }, { market }) => ({
    l: encipherJson(providerReviews(market, known(market.providers.byAccount(a.PartnerId)))),
  }),
};
