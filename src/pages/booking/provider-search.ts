import { BookingType, LookingForType } from '../../common/enums.ts';
import type { BookingDataModel, ProviderSearch, ServiceProvider } from '../../records/booking.ts';
import type { AppVariables } from '../../utility/app-variables.ts';
import { uncachedPictureUrl } from '../../utility/uncached-picture.ts';
import type { ServicePlace } from './service-place.ts';

export type ProviderPaging = Pick<ProviderSearch, 'startIndex' | 'RecordCount' | 'PageNo' | 'SortingOptions'>;

/** A filter that lets every provider through. The server ignores the `ServiceId` in it. */
const emptyFilter = { ServiceType: 0, Gender: 0, ServiceId: 19, FromPrice: 0, ToPrice: 0, CustomerRatings: [] };

/** Formats a date as "2027-03-5". The server expects a leading zero for the month, but not for the day. */
const dayText = (date: Date) => {
  const month = String(date.getUTCMonth() + 1).padStart(2, '0');
  return `${date.getUTCFullYear()}-${month}-${date.getUTCDate()}`;
};

/** The search for providers who offer the chosen service on the chosen days. */
export const bookingSearch = (
  { BookingTypeEnum, Dates, LookingForEnum, ServiceId, WeekDayIds }: BookingDataModel,
  { AddressId, Latitude, Longitude }: ServicePlace,
  { PageNo, RecordCount, SortingOptions, startIndex }: ProviderPaging,
): ProviderSearch => ({
  IsPopular: false,
  IsNearBy: true,
  CityName: '',
  Latitude,
  Longitude,
  ServiceId,
  SortingOptions,
  selectedDates: Dates,
  Weekdays: WeekDayIds,
  BookingType: BookingTypeEnum,
  ServiceType: 0,
  startIndex,
  Filter: { ...emptyFilter, Distance: 0 },
  RecordCount,
  PageNo,
  LookingFor: LookingForEnum,
  selectedDatesString: Dates.map(dayText),
  AddressId,
});

/** The search for providers near a place, whatever service they offer. It finds only those who visit customers. */
export const nearbySearch = (
  { Latitude, Longitude }: ServicePlace,
  { PageNo, RecordCount, SortingOptions, startIndex }: ProviderPaging,
): ProviderSearch => ({
  IsPopular: false,
  IsNearBy: true,
  CityName: '',
  Latitude,
  Longitude,
  SortingOptions,
  Weekdays: [1, 1],
  BookingType: BookingType.Single,
  ServiceType: 0,
  startIndex,
  Filter: emptyFilter,
  RecordCount,
  PageNo,
  LookingFor: LookingForType.OutCall,
});

/** The search for the providers that the home page for services shows. `Distance` is in kilometres. */
export const homeSearch = (place: ServicePlace, RecordCount: number): ProviderSearch => ({
  ...nearbySearch(place, { startIndex: 0, RecordCount, PageNo: 0, SortingOptions: 0 }),
  Filter: { ...emptyFilter, Distance: 30 },
});

/** The search for a word in the names and services of providers near the centre of the operator's city. */
export const keywordSearch = (
  { defaultLatitude, defaultLongitude, recordPerPageCount }: AppVariables,
  SearchKeyword: string,
): ProviderSearch => ({
  IsPopular: false,
  IsNearBy: true,
  CityName: '',
  Latitude: defaultLatitude,
  Longitude: defaultLongitude,
  ServiceId: 0,
  SortingOptions: 0,
  selectedDates: [],
  Weekdays: [1, 1],
  BookingType: 0,
  ServiceType: 0,
  startIndex: 0,
  Filter: { ...emptyFilter, Distance: 15 },
  RecordCount: recordPerPageCount,
  PageNo: 0,
  SearchKeyword,
});

export const withFreshPicture = (provider: ServiceProvider): ServiceProvider => ({
  ...provider,
  ProfilePictureUrl: uncachedPictureUrl(provider.ProfilePictureUrl),
});
