import type { Injector } from '@angular/core';
import { onAndroid, onDevice } from '../../platform/device.ts';
import type { UserLocation } from '../../records/location.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { EventsService } from '../events.service.ts';
import { LocationService, noPosition } from './location.service.ts';
import { operatorsPlace } from './operators-place.ts';
import { chosenPlace, storedPlace, type PlaceLine } from './place-line.ts';

const notFound: PlaceLine = { name: 'Location Not Found', address: '' };

/** A position without a name still serves to look for vendors. */
const unnamedPlace: UserLocation = {
  DisplayAddress: notFound.name,
  Latitude: 0,
  Longitude: 0,
  Id: 0,
  Country: '',
  City: '',
  CountryCode: '',
  PostalCode: '',
  State: '',
  SubAdministrativeArea: '',
  SubLocality: '',
  SubThoroughfare: '',
  Thoroughfare: '',
  FullAddress: '',
  Name: '',
  Tag: '',
};

export interface Detection {
  /** Missing when no position can be had. */
  place?: UserLocation;
  line: PlaceLine;
  /** The phone may not tell where it is. */
  isRefused?: true;
}

const phonePosition = (service: LocationService) =>
  onAndroid() ? service.getUserCurrentLocation() : service.getIOSUserCurrentLocation();

/** Finds out where the customer is, and what to call the place. */
export async function detectPlace(injector: Injector, askPhone = phonePosition): Promise<Detection> {
  try {
    const service = injector.get(LocationService);
    if (onDevice()) {
      const place = await devicePlace(service, askPhone).finally(() => {
        injector.get(EventsService).publishOnLocationEnabledObservable(true);
      });
      injector.get(AppVariables).userLocation = place;
      return { place, line: chosenPlace(place) };
    }
    const place = await service.getCommonBrowerLocation();
    return { place, line: storedPlace(place) };
  } catch (reason) {
    await operatorsPlace(injector); // in place of the customer's
    return { line: notFound, ...(onDevice() && reason !== noPosition && { isRefused: true }) };
  }
}

async function devicePlace(service: LocationService, ask: typeof phonePosition): Promise<UserLocation> {
  const { coords } = await ask(service);
  const { latitude: Latitude, longitude: Longitude } = coords;
  const place = await service.getAddressFromLatLon(Latitude, Longitude).catch(() => unnamedPlace);
  return { ...place, Latitude, Longitude };
}
