import { Service, inject } from '@angular/core';
import type { CustomerAddress, ServedPlace, UserLocation } from '../../records/location.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { EventsService } from '../events.service.ts';

const mostRecent = 3;

/** Where the customer wants to be served. */
@Service()
export class DeliveryPlace {
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);

  /** Where orders go: a saved address, or a place that was chosen without one. */
  address(): ServedPlace | undefined {
    return served(this.common.stored('currentSelectedAddress'));
  }

  /** Where the customer was found, or looked around last. */
  location(): ServedPlace | undefined {
    return served(this.common.stored('currentSelectedLocation'));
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

  /** Keeps the stored copy of a saved address like the server's, which may have been edited since. */
  follow(addresses: readonly CustomerAddress[]): void {
    const last = this.address();
    const saved = last?.Id && addresses.find(({ Id }) => Id === last.Id);
    if (!saved) return;
    this.keepAddress(saved);
    const hasMoved = Number(saved.Latitude) !== last.Latitude || Number(saved.Longitude) !== last.Longitude;
    if (hasMoved) this.events.publishlocationEventData(true);
  }

  /** The places found last, newest first. */
  recent(): UserLocation[] {
    return this.common.stored('recentSearchLocation') ?? [];
  }

  remember(place: UserLocation): void {
    this.common.keep('recentSearchLocation', [place, ...this.recent()].slice(0, mostRecent));
  }
}

/** The browser's position is stored as decimal text. */
const served = (place: CustomerAddress | UserLocation | undefined): ServedPlace | undefined =>
  place && { ...place, Latitude: Number(place.Latitude), Longitude: Number(place.Longitude) };
