import type { Injector } from '@angular/core';
import { onAndroid, onDevice } from '../../platform/device.ts';
import type { UserLocation } from '../../records/location.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { EventsService } from '../events.service.ts';
import { LocationService, noPosition } from './location.service.ts';
import { operatorCityCentre } from './operators-place.ts';
import { chosenPlaceLine, storedPlaceLine, type PlaceLine } from './place-line.ts';

const notFound: PlaceLine = { name: 'Location Not Found', address: '' };

/** Used when a position has no address: the position alone is enough to search for vendors. */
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

export interface DetectedPlace {
  /** Missing when no position was found. */
  place?: UserLocation;
  line: PlaceLine;
  /** True if the phone doesn't allow the application to read its position. */
  isRefused?: true;
}

const phonePosition = (service: LocationService) =>
  onAndroid() ? service.getUserCurrentLocation() : service.getIOSUserCurrentLocation();

export async function detectPlace(injector: Injector, askPhone = phonePosition): Promise<DetectedPlace> {
  try {
    const service = injector.get(LocationService);
    if (onDevice()) {
      const place = await devicePlace(service, askPhone).finally(() => {
        injector.get(EventsService).publishOnLocationEnabledObservable(true);
      });
      injector.get(AppVariables).userLocation = place;
      return { place, line: chosenPlaceLine(place) };
    }
    const place = await service.getCommonBrowerLocation();
    return { place, line: storedPlaceLine(place) };
  } catch (reason) {
    await operatorCityCentre(injector); // the caller uses the city centre instead, so its position has to be loaded
    return { line: notFound, ...(onDevice() && reason !== noPosition && { isRefused: true }) };
  }
}

async function devicePlace(service: LocationService, ask: typeof phonePosition): Promise<UserLocation> {
  const { coords } = await ask(service);
  const { latitude: Latitude, longitude: Longitude } = coords;
  const place = await service.getAddressFromLatLon(Latitude, Longitude).catch(() => unnamedPlace);
  return { ...place, Latitude, Longitude };
}
