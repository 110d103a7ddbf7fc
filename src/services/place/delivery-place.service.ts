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

  keepLastPlace(place: UserLocation): void {
    this.common.keep('currentSelectedLocation', place);
  }

  forgetLastPlace(): void {
    this.common.forget('currentSelectedLocation');
  }

  /** Updates the delivery address, in case the customer has edited it in the list of saved addresses. */
  updateFromSaved(addresses: readonly CustomerAddress[]): void {
    const address = this.address();
    const savedAddress = address?.Id && addresses.find(({ Id }) => Id === address.Id);
    if (!savedAddress) return;
    this.keepAddress(savedAddress);
    const hasMoved =
      Number(savedAddress.Latitude) !== address.Latitude || Number(savedAddress.Longitude) !== address.Longitude;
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
