import { Service, inject } from '@angular/core';
import type { CustomerAddress, DeliveryDestination, UserLocation } from '../../records/location.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { EventsService } from '../events.service.ts';
import { storedPlaceTexts } from './place-line.ts';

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

  /** The place that pages show and search around. Undefined if the customer has no address and no last place. */
  current(): DeliveryDestination | undefined {
    return this.address() ?? this.lastPlace();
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

  /** Stores the customer's first saved address. Without any, the next start would ask for the place again. */
  keepFirstSaved(address: CustomerAddress): void {
    if (!this.common.stored('addressList')?.length) this.common.keep('addressList', [address]);
  }

  /** Updates the delivery address, in case the customer has edited it in the list of saved addresses. */
  updateFromSaved(addresses: readonly CustomerAddress[]): void {
    const address = this.address();
    const savedAddress = address?.Id && addresses.find(({ Id }) => Id === address.Id);
    if (!savedAddress) return;
    this.keepAddress(savedAddress);
    if (toKey(savedAddress) !== toKey(address)) this.events.publishlocationEventData(true);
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

/** A text that differs if another place is chosen, or if the address of the same place is corrected. */
const toKey = (place: CustomerAddress | UserLocation | DeliveryDestination | undefined) =>
  place && JSON.stringify([place.Id, Number(place.Latitude), Number(place.Longitude), storedPlaceTexts(place)]);

/**
 * Returns a function for a page that shows what there is near the customer. It returns true if the place has changed
 * since the last call, on whatever page. Call it when the page comes to the front, and when it loads its content.
 */
export function newPlaceDetector(): () => boolean {
  const place = inject(DeliveryPlace);
  let lastKey = toKey(place.current());
  return () => {
    const key = toKey(place.current());
    const isNew = key !== lastKey;
    lastKey = key;
    return isNew;
  };
}
