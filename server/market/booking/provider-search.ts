/*
 * Answers a search for providers: it reads the days, filters the providers, adds distance, rating
 * and priority, sorts them and cuts out the requested page. Ratings and distances are worked out
 * before the cut, because the sort can need them for all matches.
 */
import { CalendarDay } from '../../../src/common/calendar-day.ts';
import { LookingForType, ProviderSorting } from '../../../src/common/enums.ts';
import { searchMatcher } from '../../../src/common/search-matcher.ts';
import type { FoundProviders, ProviderSearch, ServiceProvider } from '../../../src/records/booking.ts';
import { streetAddress } from '../../data/city.ts';
import type { Provider } from '../../data/services.ts';
import { BadRequest } from '../../refusal.ts';
import { distance, type Position } from '../location/distance.ts';
import type { Market } from '../market.ts';
import { providerRating } from './provider-reviews.ts';
import { searchServices } from './service-search.ts';

/**
 * The two extra fields serve the sort and are removed before the reply.
 */
type ListedProvider = ServiceProvider & { kilometres: number; hasPriority: boolean };

/**
 * A sorting option without an entry here falls back to `byPriority`.
 */
const comparisonBySorting: Partial<Record<number, (one: ListedProvider, other: ListedProvider) => number>> = {
  [ProviderSorting.BestRated]: (one, other) => other.AverageRating - one.AverageRating,
  [ProviderSorting.Farthest]: (one, other) => other.kilometres - one.kilometres,
  [ProviderSorting.NameAscending]: (one, other) => one.CompanyName.localeCompare(other.CompanyName),
  [ProviderSorting.NameDescending]: (one, other) => other.CompanyName.localeCompare(one.CompanyName),
};
/**
 * Also breaks ties in the other orders: of two providers rated 4.5, at 1 and 3 km, the nearer
 * comes first. At equal distances the lower id wins.
 */
const byDistance = (one: ListedProvider, other: ListedProvider) =>
  one.kilometres - other.kilometres || one.Id - other.Id;
/** Used if the customer hasn't chosen how to sort: providers with a priority package come first. */
const byPriority = (one: ListedProvider, other: ListedProvider) => Number(other.hasPriority) - Number(one.hasPriority);

export const providerPictureUrl = ({ id, picture }: Provider, site: string) =>
  picture ? `${site}pictures/provider/${id}.webp` : '';

/**
 * A single unreadable date refuses the whole search. Without dates the list is empty, which sets
 * no limit on the days.
 */
function parseDays(dates: readonly unknown[] = []): CalendarDay[] {
  return dates.map((date) => {
    const day = CalendarDay.parse(String(date));
    if (!day) throw new BadRequest(`"${date}" is no day.`);
    return day;
  });
}

export function findProviders(market: Market, search: ProviderSearch, site: string): FoundProviders {
  const { Filter, LookingFor, RecordCount = 10, ServiceId, SortingOptions = 0, startIndex = 0 } = search;
  const days = parseDays(search.selectedDates);
  const keyword = search.SearchKeyword ?? '';
  const matchesName = searchMatcher(keyword);
  // Lets a keyword find providers through their services as well as by name.
  const foundServiceIds = new Set(searchServices(keyword).map(({ id }) => id));
  const position: Position = [Number(search.Latitude), Number(search.Longitude)];
  // A missing or zero ServiceId or distance sets no limit. The days are tested last, so `isFree`,
  // which goes through the bookings, runs only for providers that pass the other tests.
  const listedProviders = market.providers.all
    .filter(
      (provider) =>
        (!ServiceId || provider.services.some(({ service }) => service === ServiceId)) &&
        (LookingFor !== LookingForType.InCall || provider.studio) &&
        (LookingFor !== LookingForType.OutCall || provider.home) &&
        (!Filter?.Distance || distance(position, provider.position) <= Filter.Distance) &&
        (matchesName(provider.name) || provider.services.some(({ service }) => foundServiceIds.has(service))) &&
        days.every((day) => market.bookings.isFree(provider, day)),
    )
    .map((provider) => toListedProvider(market, provider, position, site))
    .sort((one, other) => (comparisonBySorting[SortingOptions] ?? byPriority)(one, other) || byDistance(one, other));
  // With a startIndex of 10 and a RecordCount of 10, the page holds indexes 10 to 19. A start
  // beyond the end gives an empty list.
  return {
    Partners: listedProviders
      .slice(startIndex, startIndex + RecordCount)
      .map(({ hasPriority: _hasPriority, kilometres: _kilometres, ...partner }) => partner),
  };
}

function toListedProvider(market: Market, provider: Provider, position: Position, site: string): ListedProvider {
  // The sort uses this exact distance, the reply a rounded one: 2.31 and 2.34 both show as 2.3 but
  // still sort correctly.
  const kilometres = distance(position, provider.position);
  return {
    Id: provider.id,
    CompanyName: provider.name,
    ProfilePictureUrl: providerPictureUrl(provider, site),
    IsVerified: provider.verified,
    AverageRating: providerRating(market, provider),
    Address: streetAddress(provider.position),
    customerServicesCount: provider.services.length,
    DistanceInKM: Math.round(kilometres * 10) / 10,
    kilometres,
    hasPriority: market.priorityPackages.isActive(provider.account),
  };
}
