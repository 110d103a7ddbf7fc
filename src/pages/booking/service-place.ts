import { inject } from '@angular/core';
import { DeliveryPlace } from '../../services/place/delivery-place.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';

export interface ServicePlace {
  Latitude: number;
  Longitude: number;
  /** 0 for a place that isn't a saved address; missing for the centre of the operator's city. */
  AddressId?: number;
}

/** Returns a function that reads the customer's place, or the centre of the operator's city if there is none. */
export function servicePlaceReader(): () => ServicePlace {
  const place = inject(DeliveryPlace);
  const values = inject(AppVariables);
  return () => {
    const currentPlace = place.current();
    if (!currentPlace) return { Latitude: values.defaultLatitude, Longitude: values.defaultLongitude };
    return { Latitude: currentPlace.Latitude, Longitude: currentPlace.Longitude, AddressId: place.address()?.Id ?? 0 };
  };
}
