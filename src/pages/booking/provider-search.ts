import type { BookingDataModel, ProviderSearch } from '../../records/booking.ts';
import { BookingType, LookingForType } from '../../utility/enums.ts';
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
