import type { Injector } from '@angular/core';
import { isOnAndroid, isOnDevice } from '../../platform/device.ts';
import type { UserLocation } from '../../records/location.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { LocationService, noPositionCode } from './location.service.ts';
import { operatorCityCentre } from './operators-place.ts';
import { chosenPlaceTexts, storedPlaceTexts, type PlaceTexts } from './place-line.ts';

const notFoundTexts: PlaceTexts = { name: 'Location Not Found', address: '' };

/**
 * The place for a position whose address can't be found. Latitude and longitude are filled in later: they are enough to
 * search for vendors.
 */
const placeWithoutAddress: UserLocation = {
  DisplayAddress: notFoundTexts.name,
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
  /** Missing if no position was found. In a browser, it is also missing if the position has no address. */
  place?: UserLocation;
  texts: PlaceTexts;
  /** True if the phone doesn't let the application read its position; on an iPhone, also if location is off. */
  isRefused?: true;
}

const findPhonePosition = (service: LocationService) =>
  isOnAndroid() ? service.getUserCurrentLocation() : service.getIOSUserCurrentLocation();

export async function detectPlace(injector: Injector, findPosition = findPhonePosition): Promise<DetectedPlace> {
  try {
    const service = injector.get(LocationService);
    if (isOnDevice()) {
      const place = await findPhonePlace(service, findPosition);
      injector.get(AppVariables).userLocation = place;
      return { place, texts: chosenPlaceTexts(place) };
    }
    const place = await service.getCommonBrowerLocation();
    return { place, texts: storedPlaceTexts(place) };
  } catch (reason) {
    await operatorCityCentre(injector); // waits until this centre is loaded: the caller searches around it instead
    return { texts: notFoundTexts, ...(isOnDevice() && reason !== noPositionCode && { isRefused: true }) };
  }
}

async function findPhonePlace(service: LocationService, findPosition: typeof findPhonePosition): Promise<UserLocation> {
  const { coords } = await findPosition(service);
  const { latitude: Latitude, longitude: Longitude } = coords;
  const place = await service.getAddressFromLatLon(Latitude, Longitude).catch(() => placeWithoutAddress);
  return { ...place, Latitude, Longitude };
}
