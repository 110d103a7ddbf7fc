import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { onAndroid, onDevice } from '../platform/device.ts';
import { LocationAccess, hasPosition, type Coordinates } from '../platform/position.ts';
import type { CustomerAddress, UserLocation } from '../records/location.ts';
import * as AppConstant from '../utility/app-constant.ts';
import { AppVariables } from '../utility/app-variables.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { EventsService } from './events.service.ts';
import { LocationService } from './location.service.ts';

const keys = AppConstant.localstorageKeys;
const mostRecent = 3;

/** Where the customer wants to be served: finding the place, keeping it, and going on from there. */
@Service()
export class DeliveryPlace {
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly location = inject(LocationService);
  private readonly navigation = inject(NavController);
  private readonly values = inject(AppVariables);

  // ---- what is stored

  /** A place found or picked, without a saved address. */
  keepLocation(place: UserLocation): void {
    this.common.setLocalstorage(keys.currentSelectedLocation, JSON.stringify(place));
  }

  keepAddress(address: CustomerAddress | UserLocation): void {
    this.common.setLocalstorage(keys.currentSelectedAddress, JSON.stringify(address));
  }

  /** Keeps the stored copy of a saved address like the server's, which may have been edited since. */
  follow(addresses: readonly CustomerAddress[]): void {
    const stored = this.common.stored<CustomerAddress>(keys.currentSelectedAddress);
    const current = stored?.Id && addresses.find(({ Id }) => Id === stored.Id);
    if (!current) return;
    this.keepAddress(current);
    const hasMoved = current.Latitude !== stored.Latitude || current.Longitude !== stored.Longitude;
    if (hasMoved) this.events.publishlocationEventData(true);
  }

  forgetLocation(): void {
    this.common.removeLocalstorageItem(keys.currentSelectedLocation);
  }

  /** The places found last, newest first. */
  recent(): UserLocation[] {
    return this.common.stored<UserLocation[]>(keys.recentSearchLocation) ?? [];
  }

  remember(place: UserLocation): void {
    const recent = [place, ...this.recent()].slice(0, mostRecent);
    this.common.setLocalstorage(keys.recentSearchLocation, JSON.stringify(recent));
  }

  /** Where maps open when nothing better is known. */
  private defaultCentre(): Coordinates {
    const { defaultLatitude = 0, defaultLongitude = 0 } =
      this.common.stored<{ defaultLatitude: number; defaultLongitude: number }>(keys.defaultLatLong) ?? {};
    return { latitude: defaultLatitude, longitude: defaultLongitude };
  }

  // ---- finding

  private async findPosition(): Promise<Coordinates> {
    const { location } = this;
    if (!onDevice()) return location.getLatLonForBrowser();
    return (await (onAndroid() ? location.checkGpsPermission() : location.getIOSUserCurrentLocation())).coords;
  }

  /** Where the customer is. Without a position, the customer has been told how to change that. */
  async position(): Promise<Coordinates | undefined> {
    const { common } = this;
    try {
      return await this.findPosition();
    } catch (reason) {
      if (!hasPosition()) {
        common.populateAlert('', 'Geolocation is not supported by this browser.', '', undefined, '');
      } else if (!onDevice() || reason === LocationAccess.DeniedAlways) {
        common.showErrorToast(common.getLanguageResoureString('common.location.PermissionInfo'));
        if (onDevice()) void this.location.openNativeSettings.open('location');
      }
      return undefined;
    }
  }

  /** Where a map opens: where the customer is, if that can be had without a question of the browser's. */
  async startOfMap(): Promise<Coordinates> {
    try {
      if (onDevice() || (await this.location.checkLocationPermission())) return await this.findPosition();
    } catch {
      // the last known place serves as well
    }
    const { userLocation } = this.values;
    if (userLocation) return { latitude: userLocation.Latitude, longitude: userLocation.Longitude };
    return this.defaultCentre();
  }

  /** The place at a position; rejects where there is no address. */
  placeAt({ latitude, longitude }: Coordinates): Promise<UserLocation> {
    return onDevice()
      ? this.location.getAddressFromLatLon(latitude, longitude)
      : this.location.getAddressFromLatLngForBrowser(latitude, longitude);
  }

  /** The place where the customer is; undefined after telling why there is none. */
  async currentPlace(): Promise<UserLocation | undefined> {
    const position = await this.position();
    if (!position) return undefined;
    return this.placeAt(position).catch(() => {
      this.common.showErrorToast(this.common.getLanguageResoureString('location.not.found'));
      return undefined;
    });
  }

  // ---- going on

  /** The page that follows a newly set place. */
  async goOn(): Promise<void> {
    const shopTypes = this.common.stored<number>(keys.shopTypeListLength) ?? 0;
    if (shopTypes > 1) await this.navigation.navigateRoot('/select-top-category', { state: { backButton: false } });
    else this.common.redirectToInitialScreen();
  }
}
