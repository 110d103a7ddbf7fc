import { inject } from '@angular/core';
import { BookingType, LookingForType } from '../../common/enums.ts';
import type { FetchServiceProviderOptionModel } from '../../records/storefront.ts';
import { DeliveryPlace } from '../../services/place/delivery-place.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';

type VendorSearch = FetchServiceProviderOptionModel;

const serviceFilter = { ServiceType: 0, Gender: 0, ServiceId: 19, FromPrice: 0, ToPrice: 0, CustomerRatings: [] };

/** The fields that searches for favourites have instead of the usual ones: they are found at any distance. */
export const favouritesOnly: Partial<VendorSearch> = { IsFavourite: true, Filter: serviceFilter };

/**
 * Returns a function that creates a search around the customer's place, or around the operator's city centre if the
 * place is unknown. `startIndex` is the number of vendors already loaded. The fields with constant values matter only
 * in searches for services, which use the same record type.
 */
export function vendorSearchCreator(): (startIndex: number, filters: Partial<VendorSearch>) => VendorSearch {
  const place = inject(DeliveryPlace);
  const values = inject(AppVariables);
  return (startIndex, filters) => {
    const address = place.address();
    const { Latitude, Longitude } = address ??
      place.lastPlace() ?? { Latitude: values.defaultLatitude, Longitude: values.defaultLongitude };
    return {
      IsPopular: false,
      IsNearBy: true,
      CityName: '',
      Latitude,
      Longitude,
      SortingOptions: 0,
      Weekdays: [1, 1],
      BookingType: BookingType.Single,
      ServiceType: 0,
      LookingFor: LookingForType.OutCall,
      startIndex,
      RecordCount: values.recordPerPageCount,
      PageNo: 0,
      Filter: { ...serviceFilter, Distance: 0 },
      CustomerId: values.customerId,
      AddressId: address?.Id ?? 0,
      ...filters,
    };
  };
}
