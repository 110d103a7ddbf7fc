import { Component, computed, effect, inject, input, signal } from '@angular/core';
import { OrderStatus } from '../../../common/enums.ts';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import { MapComponent } from '../../../components/widgets/map/map.component.ts';
import { hasGoogleMaps } from '../../../platform/hosted-maps.ts';
import type { MapMarker } from '../../../platform/map.ts';
import type { Coordinates } from '../../../platform/position.ts';
import { roadRoute } from '../../../platform/road-route.ts';
import type { DeliveryAgentTracking, FoodDeliveryOrderDetail } from '../../../records/orders.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';

const mapInitializationDelayMs = 2000;

const toCoordinates = (place: { Latitude: number; Longitude: number } | null): Coordinates | undefined =>
  place ? { latitude: place.Latitude, longitude: place.Longitude } : undefined;

/**
 * Shows a map with the vendor, the customer, the road between them and, during the delivery, the agent. The map is
 * created when it is first shown. Afterwards it is only hidden and shown again.
 */
@Component({
  selector: 'app-order-map',
  template: `
    @if (isMapInitialized()) {
      <app-map [hasControls]="true" [points]="routeEnds()" [markers]="markers()" [route]="route()" />
    } @else {
      <p>{{ 'Common.Loading' | labelname }}</p>
    }
  `,
  styleUrl: './order-map.component.css',
  imports: [LabelnamePipe, MapComponent],
  host: { '[class.show-element]': 'isShown()', '[class.hide-element]': '!isShown()' },
})
export class OrderMapComponent {
  readonly order = input.required<FoodDeliveryOrderDetail>();
  readonly tracking = input<DeliveryAgentTracking>();
  readonly showMap = input(false);

  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);

  protected readonly isMapInitialized = signal(false);
  protected readonly route = signal<readonly Coordinates[]>([]);
  protected readonly vendor = computed(() => toCoordinates(this.order().VendorAddress), { equal: isSamePosition });
  protected readonly customer = computed(() => toCoordinates(this.order().BillingAddress), { equal: isSamePosition });
  protected readonly routeEnds = computed(() => [this.vendor(), this.customer()].filter((end) => !!end));
  protected readonly isShown = computed(() => this.showMap() && this.routeEnds().length > 0);
  protected readonly markers = computed(() => this.createVendorAndCustomerMarkers().concat(this.createAgentMarker()));

  constructor() {
    effect((onCleanup) => {
      if (!this.isShown() || this.isMapInitialized()) return;
      const timer = setTimeout(() => this.initializeMap(), mapInitializationDelayMs);
      onCleanup(() => clearTimeout(timer));
    });
  }

  private initializeMap(): void {
    this.isMapInitialized.set(true);
    const [from, to] = this.routeEnds();
    if (!to) return;
    roadRoute(from, to, this.values.IsGoogleMapEnabled && hasGoogleMaps()).then(
      (line) => this.route.set(line),
      () => undefined, // the map is still useful without the road
    );
  }

  private createVendorAndCustomerMarkers(): MapMarker[] {
    const addressLabel = this.common.getLanguageResoureString('Order.deliveryAddress');
    return [
      createMarker(this.vendor(), {
        id: 'vendor',
        picture: 'assets/icons/restaurant-icon.png',
        name: this.order().VendorName,
      }),
      createMarker(this.customer(), { id: 'customer', picture: 'assets/home.png', name: addressLabel }),
    ].flat();
  }

  private createAgentMarker(): MapMarker[] {
    const tracking = this.tracking();
    if (tracking?.OrderStatusId !== OrderStatus.InTransit || !tracking.Latitude) return [];
    const name = tracking.DeliveryAgentName ?? '';
    return createMarker(toCoordinates(tracking), {
      id: 'agent',
      picture: 'assets/user-location.png',
      name,
      isAboveOtherMarkers: true,
    });
  }
}

/** Returns a list with one marker, or an empty list if the position is unknown. */
const createMarker = (position: Coordinates | undefined, marker: Omit<MapMarker, 'position'>): MapMarker[] =>
  position ? [{ ...marker, position }] : [];

function isSamePosition(first: Coordinates | undefined, second: Coordinates | undefined): boolean {
  return first?.latitude === second?.latitude && first?.longitude === second?.longitude;
}
