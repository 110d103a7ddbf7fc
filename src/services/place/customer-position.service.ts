import { Injectable, Injector, inject } from '@angular/core';
import { onDevice } from '../../platform/device.ts';
import {
  LocationAccess,
  hasPosition,
  isPositionRefused,
  isSwitchOnRefused,
  type Coordinates,
} from '../../platform/position.ts';
import type { UserLocation } from '../../records/location.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { inFront } from '../../utility/pages/in-front.ts';
import { Permits } from '../permits.ts';
import { LocationService, isNowhere } from './location.service.ts';
import { operatorsPlace } from './operators-place.ts';

/**
 * Finds out where the customer is, and tells what keeps it from doing so. That can take long: whoever has left the page
 * meanwhile hears nothing more of it.
 */
@Injectable()
export class CustomerPosition {
  private readonly common = inject(CommonUtility);
  private readonly injector = inject(Injector);
  private readonly isInFront = inFront();
  private readonly location = inject(LocationService);
  private readonly permits = inject(Permits);
  private readonly values = inject(AppVariables);

  private async coordinates(): Promise<Coordinates> {
    const { location } = this;
    return onDevice() ? (await location.checkGpsPermission()).coords : location.getLatLonForBrowser();
  }

  /** Where the customer is. Without a position, the customer has been told how to change that. */
  async find(): Promise<Coordinates | undefined> {
    const { common } = this;
    try {
      const found = await this.coordinates();
      return this.isInFront() ? found : undefined;
    } catch (reason) {
      if (!this.isInFront() || isSwitchOnRefused(reason)) return undefined;
      const isRefused = isPositionRefused(reason) || Object.values(LocationAccess).includes(reason as LocationAccess);
      if (!hasPosition()) {
        common.populateAlert('', 'Geolocation is not supported by this browser.', '', undefined, '');
      } else if (isRefused) {
        void this.permits.explain(reason === LocationAccess.Off ? 'positions' : 'position');
      } else {
        common.showErrorToast(common.getLanguageResoureString('position.unknown'));
      }
      return undefined;
    }
  }

  /** Where a map opens: where the customer is, if that can be had without a question of the browser's. */
  async startOfMap(): Promise<Coordinates> {
    try {
      if (onDevice() || (await this.location.checkLocationPermission())) return await this.coordinates();
    } catch {
      // the last known place serves as well
    }
    const { userLocation } = this.values;
    if (userLocation) return { latitude: userLocation.Latitude, longitude: userLocation.Longitude };
    return this.operatorsPlace();
  }

  /** Where the operator delivers for certain. */
  async operatorsPlace(): Promise<Coordinates> {
    const { defaultLatitude: latitude, defaultLongitude: longitude } =
      this.common.stored('defaultLatLong') ?? (await operatorsPlace(this.injector));
    return { latitude, longitude };
  }

  /** The place at a position; rejects where there is no address. */
  placeAt({ latitude, longitude }: Coordinates): Promise<UserLocation> {
    return onDevice()
      ? this.location.getAddressFromLatLon(latitude, longitude)
      : this.location.getAddressFromLatLngForBrowser(latitude, longitude);
  }

  /**
   * The place where the customer is; undefined after telling why there is none. `nowhere` is the label for whoever is
   * where the map has nothing.
   */
  async currentPlace(nowhere?: string): Promise<UserLocation | undefined> {
    const position = await this.find();
    return position && this.name(position, nowhere);
  }

  /** The place at a position; undefined after telling that there is no address. */
  async name(position: Coordinates, nowhere = 'location.not.found'): Promise<UserLocation | undefined> {
    try {
      const place = await this.placeAt(position);
      return this.isInFront() ? place : undefined;
    } catch (failure) {
      const text = isNowhere(failure) ? nowhere : 'location.not.found';
      if (this.isInFront()) this.common.showErrorToast(this.common.getLanguageResoureString(text));
      return undefined;
    }
  }
}
