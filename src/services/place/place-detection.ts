import type { Injector } from '@angular/core';
import { onAndroid, isOnDevice } from '../../platform/device.ts';
import type { UserLocation } from '../../records/location.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { EventsService } from '../events.service.ts';
import { LocationService, noPosition } from './location.service.ts';
import { operatorCityCentre } from './operators-place.ts';
import { chosenPlaceLine, storedPlaceLine, type PlaceLine } from './place-line.ts';

const notFound: PlaceLine = { name: 'Location Not Found', address: '' };

/**
 * The place for a position whose address can't be found. Latitude and longitude are filled in later: they are enough to
 * search for vendors.
 */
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

const findPhonePosition = (service: LocationService) =>
  onAndroid() ? service.getUserCurrentLocation() : service.getIOSUserCurrentLocation();

export async function detectPlace(injector: Injector, askPhone = findPhonePosition): Promise<DetectedPlace> {
  try {
    const service = injector.get(LocationService);
    if (isOnDevice()) {
      const place = await findPhonePlace(service, askPhone).finally(() => {
        injector.get(EventsService).publishOnLocationEnabledObservable(true);
      });
      injector.get(AppVariables).userLocation = place;
      return { place, line: chosenPlaceLine(place) };
    }
    const place = await service.getCommonBrowerLocation();
    return { place, line: storedPlaceLine(place) };
  } catch (reason) {
    await operatorCityCentre(injector); // the caller then uses the city centre, which has to be loaded before
    return { line: notFound, ...(isOnDevice() && reason !== noPosition && { isRefused: true }) };
  }
}

async function findPhonePlace(service: LocationService, askPhone: typeof findPhonePosition): Promise<UserLocation> {
  const { coords } = await askPhone(service);
  const { latitude: Latitude, longitude: Longitude } = coords;
  const place = await service.getAddressFromLatLon(Latitude, Longitude).catch(() => unnamedPlace);
  return { ...place, Latitude, Longitude };
}
