import { Service, inject } from '@angular/core';
import type { CustomerAddress, DeliveryDestination, UserLocation } from '../../records/location.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { EventsService } from '../events.service.ts';

const maxRecentPlaces = 3;

@Service()
export class DeliveryPlace {
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);

  /** The delivery address: a saved address, or a place that was chosen without saving it. */
  address(): DeliveryDestination | undefined {
    return withNumericPosition(this.common.stored('currentSelectedAddress'));
  }

  /** The place that was detected or chosen last. */
  lastPlace(): DeliveryDestination | undefined {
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
    const current = this.address();
    const savedAddress = current?.Id && addresses.find(({ Id }) => Id === current.Id);
    if (!savedAddress) return;
    this.keepAddress(savedAddress);
    const hasMoved =
      Number(savedAddress.Latitude) !== current.Latitude || Number(savedAddress.Longitude) !== current.Longitude;
    if (hasMoved) this.events.publishlocationEventData(true);
  }

  /** The places that were found last, newest first. */
  recentPlaces(): UserLocation[] {
    return this.common.stored('recentSearchLocation') ?? [];
  }

  addRecentPlace(place: UserLocation): void {
    this.common.keep('recentSearchLocation', [place, ...this.recentPlaces()].slice(0, maxRecentPlaces));
  }
}

/** Converts latitude and longitude to numbers, as some stored places contain them as texts. */
const withNumericPosition = (place: CustomerAddress | UserLocation | undefined): DeliveryDestination | undefined =>
  place && { ...place, Latitude: Number(place.Latitude), Longitude: Number(place.Longitude) };
