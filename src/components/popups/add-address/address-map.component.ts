import { Component, computed, inject, input, output, signal, type OnInit } from '@angular/core';
import { addIcons } from 'ionicons';
import { arrowBack, locate, locationOutline } from 'ionicons/icons';
import { from } from 'rxjs';
import { onDevice } from '../../../platform/device.ts';
import type { MapMarker } from '../../../platform/map.ts';
import type { PlaceEntry } from '../../../platform/place-search.ts';
import type { Coordinates } from '../../../platform/position.ts';
import type { UserLocation } from '../../../records/location.ts';
import { CustomerPosition } from '../../../services/place/customer-position.service.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { placeOfEntry } from '../../../services/place/geocoded-place.ts';
import { placeSearch, type PlaceFinder } from '../../../services/place/place-finder.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Newest } from '../../../utility/lists/newest.ts';
import { KIT } from '../../kit.ts';
import { SHARED } from '../../shared.ts';
import { MapComponent } from '../../widgets/map/map.component.ts';
import { PlaceResultsComponent } from '../../widgets/place-results/place-results.component.ts';

addIcons({ arrowBack, locate, locationOutline });

/** A place picked on the map: by search, by dragging the marker, or where the customer is. */
@Component({
  selector: 'app-address-map',
  templateUrl: './address-map.component.html',
  styleUrl: './address-map.component.css',
  imports: [KIT, MapComponent, PlaceResultsComponent, SHARED],
})
export class AddressMapComponent implements OnInit {
  /** Where the address lies already. */
  readonly known = input<Coordinates>();
  readonly finder = input.required<PlaceFinder>();
  readonly buttonText = input('');
  /** The place under the marker. It may have no words. */
  readonly selectedLocation = input<UserLocation>();
  readonly located = output<UserLocation | undefined>();
  readonly completeAddress = output();
  readonly goBack = output();

  private readonly common = inject(CommonUtility);
  private readonly place = inject(DeliveryPlace);
  private readonly position = inject(CustomerPosition);
  private readonly values = inject(AppVariables);
  protected readonly device = onDevice();

  /** Where the map looks; the marker may have been dragged away from there. */
  protected readonly centre = signal<Coordinates | undefined>(undefined);
  private readonly point = signal<Coordinates | undefined>(undefined);
  protected readonly markers = computed<MapMarker[]>(() => {
    const at = this.point();
    const name = this.common.getLanguageResoureString('Address.Fields.Address2');
    return at ? [{ id: 'address', at, name, picture: 'assets/icons/marker.png', isDraggable: true }] : [];
  });
  protected readonly isLocatingPlace = signal(true);
  protected readonly positioning = new Busy();
  private readonly newest = new Newest();

  async ngOnInit(): Promise<void> {
    const start = this.known() ?? (await this.position.startOfMap());
    if (!this.centre()) await this.moveTo(start); // else the customer was quicker
  }

  private async moveTo(at: Coordinates): Promise<void> {
    this.centre.set(at);
    await this.name(at);
  }

  /** Finds out which address lies under the marker. */
  protected async name(at: Coordinates): Promise<void> {
    this.point.set(at);
    this.isLocatingPlace.set(true);
    try {
      const found = await this.newest.ask(from(this.position.placeAt(at)));
      if (this.device) this.place.remember(found);
      this.take(found);
    } catch {
      this.take(this.isKnown(at) ? undefined : placeOfEntry('', at));
    }
  }

  private isKnown({ latitude, longitude }: Coordinates): boolean {
    const known = this.known();
    return known?.latitude === latitude && known.longitude === longitude;
  }

  private take(place: UserLocation | undefined): void {
    this.isLocatingPlace.set(false);
    const isSomewhere = place && (place.Latitude || place.Longitude); // 0, 0 lies in the sea
    this.located.emit(isSomewhere ? place : undefined);
  }

  protected async selectPlaceFromSearchResult(entry: PlaceEntry): Promise<void> {
    this.finder().clear();
    const at = await placeSearch(this.values.IsGoogleMapEnabled).locate(entry);
    if (!at) return;
    if (entry.place_id) return this.moveTo(at);
    this.newest.drop();
    this.centre.set(at);
    this.point.set(at);
    this.take(placeOfEntry(entry.description, at));
  }

  protected getCurrentLocation(): Promise<void> {
    return this.positioning.run(async () => {
      const at = await this.position.find();
      if (at) await this.moveTo(at);
    });
  }
}
