import { Service, inject } from '@angular/core';
import { isOnDevice } from '../../platform/device.ts';
import { addressesAt } from '../../platform/geocoder.ts';
import { nativeSettings } from '../../platform/native-settings.ts';
import {
  LocationAccess,
  currentPosition,
  canFindPosition,
  isLocationOff,
  hasPositionPermission,
  hasRefusedToSwitchOnLocation,
  checkLocationAccess,
  requestLocationAccess,
  type Coordinates,
  type Position,
} from '../../platform/position.ts';
import type { UserLocation } from '../../records/location.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import { placeFromAddress, nearbyPlace, roundTo } from './geocoded-place.ts';

/** Most methods of `LocationService` reject with this value if no position can be found. */
export const noPositionCode = '1';
const noAddress = new Error('There is no address at this position.');
export const isNoAddressFailure = (failure: unknown) =>
  failure === noAddress || (failure as Error | undefined)?.cause === noAddress;
const rejectWith = (reason?: unknown) => () => Promise.reject(reason);

/** Reads the position of the phone or the browser and finds its address. The callers have to store the result. */
@Service()
export class LocationService {
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly values = inject(AppVariables);

  readonly geoOptions = { timeout: 30_000, enableHighAccuracy: true };

  // ---- the phone's position

  /** The phone's position, after asking for permission if necessary. In a browser, the browser's position. */
  async getUserCurrentLocation(): Promise<Position> {
    if (!isOnDevice()) return currentPosition().catch(rejectWith(noPositionCode));
    const access = await this.askForAccess();
    switch (access) {
      case LocationAccess.Granted:
        return this.findPosition();
      case LocationAccess.Off:
        this.openLocationSettings();
        return new Promise((_, reject) => setTimeout(reject, 2500, noPositionCode));
      case LocationAccess.NotRequested:
        this.common.showErrorToast('Permission not requested');
        return Promise.reject();
      case LocationAccess.DeniedAlways:
        return Promise.reject(access);
      default:
        return Promise.reject();
    }
  }

  async getIOSUserCurrentLocation(): Promise<Position> {
    const access = await this.askForAccess();
    if (access === LocationAccess.Granted) return this.findPosition();
    if (access === LocationAccess.Off) this.openLocationSettings();
    if (access === LocationAccess.DeniedAlways) this.common.showErrorToast('Permission denied');
    return Promise.reject();
  }

  /** The phone's position. If location is switched off, Android asks the customer to switch it on. */
  async checkGpsPermission(): Promise<Position> {
    const access = await this.askForAccess();
    if (access !== LocationAccess.Granted && access !== LocationAccess.Off) return Promise.reject(access);
    return currentPosition(this.geoOptions).catch((failure: unknown) => {
      if (isLocationOff(failure)) return Promise.reject(LocationAccess.Off);
      return Promise.reject(hasRefusedToSwitchOnLocation(failure) ? failure : noPositionCode);
    });
  }

  private async askForAccess(): Promise<LocationAccess> {
    const access = await checkLocationAccess().catch(rejectWith());
    const needsNoRequest = access === LocationAccess.Granted || access === LocationAccess.Off;
    return needsNoRequest ? access : requestLocationAccess().catch(rejectWith());
  }

  private findPosition(): Promise<Position> {
    return currentPosition(this.geoOptions).catch(rejectWith(noPositionCode));
  }

  private openLocationSettings(): void {
    nativeSettings.open('location').catch(() => undefined); // a failure doesn't matter: the callers reject anyway
  }

  // ---- addresses

  /** The place at a position. Its `DisplayAddress` is short, such as the name of the district or city. */
  async getAddressFromLatLon(latitude: number, longitude: number): Promise<UserLocation> {
    const position = { latitude, longitude };
    const place = nearbyPlace(await addressesAt(position, this.values.googleMapApiKey), position);
    return place ?? Promise.reject(noAddress);
  }

  /** The place at a position. Its `DisplayAddress` is the whole address. */
  async getAddressFromLatLngForBrowser(latitude: number, longitude: number): Promise<UserLocation> {
    const position = { latitude, longitude };
    try {
      const [nearest] = await addressesAt(position, this.values.googleMapApiKey);
      if (!nearest) throw noAddress;
      return placeFromAddress(nearest, position);
    } catch (cause) {
      throw new Error('Reverse geocoding request failed', { cause });
    }
  }

  // ---- the browser's position

  async getCommonBrowerLocation(_unused?: boolean): Promise<UserLocation> {
    try {
      const { latitude, longitude } = await this.roundedPosition(4);
      return await this.getAddressFromLatLngForBrowser(latitude, longitude);
    } catch {
      return Promise.reject(noPositionCode);
    }
  }

  getLatLonForBrowser(): Promise<Coordinates> {
    return this.roundedPosition(8);
  }

  async checkLocationPermission(): Promise<boolean> {
    if (!canFindPosition()) throw new Error('Geolocation not available');
    return hasPositionPermission();
  }

  private async roundedPosition(decimals: number): Promise<Coordinates> {
    const { latitude, longitude } = (await currentPosition()).coords;
    return { latitude: roundTo(decimals, latitude), longitude: roundTo(decimals, longitude) };
  }
}
