import { BookingType, LookingForType } from '../../common/enums.ts';
import type { BookingDataModel, ProviderSearch, ServiceProvider } from '../../records/booking.ts';
import type { AppVariables } from '../../utility/app-variables.ts';
import { freshPicture } from '../../utility/fresh-picture.ts';
import type { ServicePlace } from './service-place.ts';

/** Which page of the providers, and in which order. */
export type ProviderTurn = Pick<ProviderSearch, 'startIndex' | 'RecordCount' | 'PageNo' | 'SortingOptions'>;

/** Without wishes; the server does not read the service in here. */
const Filter = { ServiceType: 0, Gender: 0, ServiceId: 19, FromPrice: 0, ToPrice: 0, CustomerRatings: [] };

/** "2027-03-5": only the month has two digits. */
const dayText = (date: Date) => {
  const month = String(date.getUTCMonth() + 1).padStart(2, '0');
  return `${date.getUTCFullYear()}-${month}-${date.getUTCDate()}`;
};

/** Who can do what the customer wants to book. */
export const bookingSearch = (
  { BookingTypeEnum, Dates, LookingForEnum, ServiceId, WeekDayIds }: BookingDataModel,
  { AddressId, Latitude, Longitude }: ServicePlace,
  { PageNo, RecordCount, SortingOptions, startIndex }: ProviderTurn,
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
  Filter: { ...Filter, Distance: 0 },
  RecordCount,
  PageNo,
  LookingFor: LookingForEnum,
  selectedDatesString: Dates.map(dayText),
  AddressId,
});

/** Who works near by, whatever it is. */
export const nearbySearch = (
  { Latitude, Longitude }: ServicePlace,
  { PageNo, RecordCount, SortingOptions, startIndex }: ProviderTurn,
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
  Filter,
  RecordCount,
  PageNo,
  LookingFor: LookingForType.OutCall,
});

/** The first of those within a ride of the customer. */
export const homeSearch = (place: ServicePlace, RecordCount: number): ProviderSearch => ({
  ...nearbySearch(place, { startIndex: 0, RecordCount, PageNo: 0, SortingOptions: 0 }),
  Filter: { ...Filter, Distance: 30 },
});

/** Whose name or services hold a word, around the middle of the city. */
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
  Filter: { ...Filter, Distance: 15 },
  RecordCount: recordPerPageCount,
  PageNo: 0,
  SearchKeyword,
});

export const withFreshPicture = (provider: ServiceProvider): ServiceProvider => ({
  ...provider,
  ProfilePictureUrl: freshPicture(provider.ProfilePictureUrl),
});
