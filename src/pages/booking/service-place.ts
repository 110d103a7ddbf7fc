import { inject } from '@angular/core';
import { DeliveryPlace } from '../../services/place/delivery-place.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';

/** Where a service is wanted. */
export interface ServicePlace {
  Latitude: number;
  Longitude: number;
  /** 0 for a place that is no saved address; absent where only the city's centre is known. */
  AddressId?: number;
}

/** Looks up the place that the customer is served at, as it is at each call. */
export function servicePlace(): () => ServicePlace {
  const place = inject(DeliveryPlace);
  const values = inject(AppVariables);
  return () => {
    const served = place.address() ?? place.location();
    if (!served) return { Latitude: values.defaultLatitude, Longitude: values.defaultLongitude };
    return { Latitude: served.Latitude, Longitude: served.Longitude, AddressId: place.address()?.Id ?? 0 };
  };
}
