import { Service, inject } from '@angular/core';
import type { CustomerAddress, ServedPlace, UserLocation } from '../../records/location.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { EventsService } from '../events.service.ts';

const recentPlacesKept = 3;

@Service()
export class DeliveryPlace {
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);

  /** The delivery address: a saved address, or a place that was chosen without saving it. */
  address(): ServedPlace | undefined {
    return withNumericPosition(this.common.stored('currentSelectedAddress'));
  }

  /** The place that was detected or chosen last. */
  location(): ServedPlace | undefined {
    return withNumericPosition(this.common.stored('currentSelectedLocation'));
  }

  keepAddress(address: CustomerAddress | UserLocation): void {
    this.common.keep('currentSelectedAddress', address);
  }

  forgetAddress(): void {
    this.common.forget('currentSelectedAddress');
  }

  keepLocation(place: UserLocation): void {
    this.common.keep('currentSelectedLocation', place);
  }

  forgetLocation(): void {
    this.common.forget('currentSelectedLocation');
  }

  /** Replaces the stored delivery address by the saved address with the same id, in case the customer has edited it. */
  updateFromSaved(addresses: readonly CustomerAddress[]): void {
    const last = this.address();
    const saved = last?.Id && addresses.find(({ Id }) => Id === last.Id);
    if (!saved) return;
    this.keepAddress(saved);
    const hasMoved = Number(saved.Latitude) !== last.Latitude || Number(saved.Longitude) !== last.Longitude;
    if (hasMoved) this.events.publishlocationEventData(true);
  }

  /** The places that were searched last, newest first. */
  recent(): UserLocation[] {
    return this.common.stored('recentSearchLocation') ?? [];
  }

  remember(place: UserLocation): void {
    this.common.keep('recentSearchLocation', [place, ...this.recent()].slice(0, recentPlacesKept));
  }
}

/** Converts latitude and longitude to numbers, as some stored places contain them as texts. */
const withNumericPosition = (place: CustomerAddress | UserLocation | undefined): ServedPlace | undefined =>
  place && { ...place, Latitude: Number(place.Latitude), Longitude: Number(place.Longitude) };
