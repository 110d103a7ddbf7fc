import { Injectable, Injector, inject } from '@angular/core';
import { isOnDevice } from '../../platform/device.ts';
import {
  LocationAccess,
  canFindPosition,
  isPositionRefused,
  hasRefusedToSwitchOnLocation,
  type Coordinates,
} from '../../platform/position.ts';
import type { UserLocation } from '../../records/location.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { inFront } from '../../utility/pages/in-front.ts';
import { DevicePermissions } from '../device-permissions.ts';
import { LocationService, isNoAddressFailure } from './location.service.ts';
import { operatorCityCentre } from './operators-place.ts';

/**
 * Finds the customer's position and the address there. Each page has its own instance, which shows no messages after
 * the customer has left the page.
 */
@Injectable()
export class CustomerPosition {
  private readonly common = inject(CommonUtility);
  private readonly injector = inject(Injector);
  private readonly isInFront = inFront();
  private readonly location = inject(LocationService);
  private readonly permissions = inject(DevicePermissions);
  private readonly values = inject(AppVariables);

  private async readPosition(): Promise<Coordinates> {
    const { location } = this;
    return isOnDevice() ? (await location.checkGpsPermission()).coords : location.getLatLonForBrowser();
  }

  /**
   * Returns undefined if the position can't be found or the customer has left the page. A message explains a failure,
   * unless the customer has just refused to switch on location.
   */
  async findPosition(): Promise<Coordinates | undefined> {
    const { common } = this;
    try {
      const position = await this.readPosition();
      return this.isInFront() ? position : undefined;
    } catch (reason) {
      if (!this.isInFront() || hasRefusedToSwitchOnLocation(reason)) return undefined;
      const hasNoAccess = isPositionRefused(reason) || Object.values(LocationAccess).includes(reason as LocationAccess);
      if (!canFindPosition()) {
        common.populateAlert('', 'Geolocation is not supported by this browser.', '', undefined, '');
      } else if (hasNoAccess) {
        void this.permissions.explainRefusal(reason === LocationAccess.Off ? 'locationOff' : 'position');
      } else {
        common.showErrorToast(common.getLanguageResoureString('position.unknown'));
      }
      return undefined;
    }
  }

  /**
   * The customer's current position or, if that can't be found, the last known one. Undefined if both are unknown.
   * In a browser, this never asks for permission.
   */
  async currentOrLastPosition(): Promise<Coordinates | undefined> {
    try {
      if (isOnDevice() || (await this.location.checkLocationPermission())) return await this.readPosition();
    } catch {
      // use the last known position instead
    }
    const { userLocation } = this.values;
    return userLocation ? { latitude: userLocation.Latitude, longitude: userLocation.Longitude } : undefined;
  }

  async cityCentre(): Promise<Coordinates> {
    const { defaultLatitude: latitude, defaultLongitude: longitude } =
      this.common.stored('defaultLatLong') ?? (await operatorCityCentre(this.injector));
    return { latitude, longitude };
  }

  /** Rejects if the position has no address, or if the request fails. */
  placeAt({ latitude, longitude }: Coordinates): Promise<UserLocation> {
    return isOnDevice()
      ? this.location.getAddressFromLatLon(latitude, longitude)
      : this.location.getAddressFromLatLngForBrowser(latitude, longitude);
  }

  /**
   * Returns the place where the customer is, or undefined. `noAddressLabel` is the key of the message for a position
   * without an address.
   */
  async currentPlace(noAddressLabel?: string): Promise<UserLocation | undefined> {
    const position = await this.findPosition();
    return position && this.findPlace(position, noAddressLabel);
  }

  /** Returns the place at a position. If none is found, a message says so and the result is undefined. */
  async findPlace(position: Coordinates, noAddressLabel = 'location.not.found'): Promise<UserLocation | undefined> {
    try {
      const place = await this.placeAt(position);
      return this.isInFront() ? place : undefined;
    } catch (failure) {
      const label = isNoAddressFailure(failure) ? noAddressLabel : 'location.not.found';
      if (this.isInFront()) this.common.showErrorToast(this.common.getLanguageResoureString(label));
      return undefined;
    }
  }
}
