import type { FetchServiceProviderOptionModel } from '../../records/storefront.ts';
import { BookingType, LookingForType } from '../../utility/enums.ts';

export interface SearchPlace {
  Latitude: number | string;
  Longitude: number | string;
}

/** A search for food vendors around a place. What it leaves open counts for bookings only. */
export function vendorSearch(
  place: SearchPlace,
  wishes: Partial<FetchServiceProviderOptionModel> = {},
): FetchServiceProviderOptionModel {
  return {
    DeliveryMethodId: 0,
    IsPureVeg: false,
    IsRating: false,
    IsFavourite: false,
    IsPreviousOrder: false,
    IsPopular: false,
    IsNearBy: true,
    CityName: '',
    Latitude: Number(place.Latitude),
    Longitude: Number(place.Longitude),
    SortingOptions: 0,
    Weekdays: [1, 1],
    BookingType: BookingType.Single,
    ServiceType: 0,
    LookingFor: LookingForType.OutCall,
    startIndex: 0,
    RecordCount: 10,
    PageNo: 0,
    Filter: { ServiceType: 0, Gender: 0, ServiceId: 19, FromPrice: 0, ToPrice: 0, CustomerRatings: [], Distance: 0 },
    CustomerId: 0,
    AddressId: 0,
    ...wishes,
  };
}
