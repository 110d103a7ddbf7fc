import { Component, computed, inject, input, output, signal, type OnInit } from '@angular/core';
import { addIcons } from 'ionicons';
import { arrowBack, informationCircle, locate, locationOutline } from 'ionicons/icons';
import { from } from 'rxjs';
import { isOnDevice } from '../../../platform/device.ts';
import type { MapMarker } from '../../../platform/map.ts';
import type { PlaceEntry } from '../../../platform/place-search.ts';
import type { Coordinates } from '../../../platform/position.ts';
import type { UserLocation } from '../../../records/location.ts';
import { CustomerPosition } from '../../../services/place/customer-position.service.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { placeFromSearch } from '../../../services/place/geocoded-place.ts';
import { isNoAddressFailure } from '../../../services/place/location.service.ts';
import { choosePlaceSearch, type PlaceFinder } from '../../../services/place/place-finder.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { LatestRequest } from '../../../utility/lists/latest-request.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';
import { MapComponent } from '../../widgets/map/map.component.ts';
import { PlaceResultsComponent } from '../../widgets/place-results/place-results.component.ts';

addIcons({ arrowBack, informationCircle, locate, locationOutline });

/**
 * Lets the customer pick a place by searching or by dragging the marker. On phones, a button finds the current
 * position.
 */
@Component({
  selector: 'app-address-map',
  templateUrl: './address-map.component.html',
  styleUrl: './address-map.component.css',
  imports: [IONIC, MapComponent, PlaceResultsComponent, SHARED],
})
export class AddressMapComponent implements OnInit {
  /** The position of the address; undefined if it has none yet. */
  readonly addressPosition = input<Coordinates>();
  readonly finder = input.required<PlaceFinder>();
  readonly buttonText = input('');
  /** The place under the marker. `FullAddress` is empty if no address was found there. */
  readonly selectedLocation = input<UserLocation>();
  readonly located = output<UserLocation | undefined>();
  readonly completeAddress = output();
  readonly goBack = output();

  private readonly common = inject(CommonUtility);
  private readonly place = inject(DeliveryPlace);
  private readonly position = inject(CustomerPosition);
  private readonly values = inject(AppVariables);
  protected readonly isOnDevice = isOnDevice();

  /** The position that the map was last moved to. The marker is somewhere else if the customer has dragged it. */
  protected readonly centre = signal<Coordinates | undefined>(undefined);
  private readonly markerPosition = signal<Coordinates | undefined>(undefined);
  protected readonly markers = computed<MapMarker[]>(() => {
    const position = this.markerPosition();
    const name = this.common.getLanguageResoureString('Address.Fields.Address2');
    return position ? [{ id: 'address', position, name, picture: 'assets/icons/marker.png', isDraggable: true }] : [];
  });
  protected readonly isLocatingPlace = signal(true);
  /** The label that says why the map shows the operator's city and not the place where the customer is. */
  protected readonly reasonForOperatorsCity = signal<'map.elsewhere' | 'map.unknown' | undefined>(undefined);
  protected readonly findingPosition = new Busy();
  private readonly latestRequest = new LatestRequest();

  async ngOnInit(): Promise<void> {
    const addressPosition = this.addressPosition();
    const knownPosition = addressPosition ?? (await this.position.currentOrLastPosition());
    const startPosition = knownPosition ?? (await this.position.cityCentre());
    if (this.centre()) return; // the customer has already chosen a place
    this.centre.set(startPosition);
    await this.findAddress(startPosition, !addressPosition);
    if (!knownPosition && this.markerPosition() === startPosition) this.reasonForOperatorsCity.set('map.unknown');
  }

  private async moveTo(position: Coordinates): Promise<void> {
    this.centre.set(position);
    await this.findAddress(position);
  }

  /** Returns false if the marker was already there. */
  private async moveToOperatorsCity(startPosition: Coordinates): Promise<boolean> {
    const position = await this.position.cityCentre();
    if (this.markerPosition() !== startPosition) return true; // the customer has already chosen another place
    if (position.latitude === startPosition.latitude && position.longitude === startPosition.longitude) return false;
    await this.moveTo(position);
    if (this.markerPosition() === position) this.reasonForOperatorsCity.set('map.elsewhere');
    return true;
  }

  /**
   * Moves the marker to a position and finds the address there. With `isStart`, the map moves on to the operator's city
   * if there is no address.
   */
  protected async findAddress(position: Coordinates, isStart = false): Promise<void> {
    this.markerPosition.set(position);
    this.reasonForOperatorsCity.set(undefined);
    this.isLocatingPlace.set(true);
    try {
      const place = await this.latestRequest.ask(from(this.position.placeAt(position)));
      if (this.isOnDevice) this.place.addRecentPlace(place);
      this.emitPlace(place);
    } catch (failure) {
      if (isStart && isNoAddressFailure(failure) && (await this.moveToOperatorsCity(position))) return;
      this.emitPlace(this.isAddressPosition(position) ? undefined : placeFromSearch('', position));
    }
  }

  private isAddressPosition({ latitude, longitude }: Coordinates): boolean {
    const addressPosition = this.addressPosition();
    return addressPosition?.latitude === latitude && addressPosition.longitude === longitude;
  }

  private emitPlace(place: UserLocation | undefined): void {
    this.isLocatingPlace.set(false);
    const hasPosition = place && (place.Latitude || place.Longitude); // 0, 0 means that there is no position
    this.located.emit(hasPosition ? place : undefined);
  }

  protected async selectPlaceFromSearchResult(entry: PlaceEntry): Promise<void> {
    this.finder().clear();
    const position = await choosePlaceSearch(this.values.IsGoogleMapEnabled).locate(entry);
    if (!position) return;
    if (entry.place_id) return this.moveTo(position);
    this.latestRequest.cancel();
    this.centre.set(position);
    this.markerPosition.set(position);
    this.reasonForOperatorsCity.set(undefined);
    this.emitPlace(placeFromSearch(entry.description, position));
  }

  protected getCurrentLocation(): Promise<void> {
    return this.findingPosition.run(async () => {
      const position = await this.position.findPosition();
      if (position) await this.moveTo(position);
    });
  }
}
