import { Component, computed, effect, inject, input, signal } from '@angular/core';
import { OrderStatus } from '../../../common/enums.ts';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import { MapComponent } from '../../../components/widgets/map/map.component.ts';
import { hasHostedMaps } from '../../../platform/hosted-maps.ts';
import type { MapMarker } from '../../../platform/map.ts';
import type { Coordinates } from '../../../platform/position.ts';
import { roadRoute } from '../../../platform/road-route.ts';
import type { DeliveryAgentTracking, FoodDeliveryOrderDetail } from '../../../records/orders.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';

const retryAfterMs = 2000;

const place = (at: { Latitude: number; Longitude: number } | null): Coordinates | undefined =>
  at ? { latitude: at.Latitude, longitude: at.Longitude } : undefined;

/** Vendor, customer, the way between them, and the agent who is on it. Drawn once, and from then on only hidden. */
@Component({
  selector: 'app-order-map',
  template: `
    @if (isMapInitialized()) {
      <app-map [hasControls]="true" [points]="ends()" [markers]="markers()" [route]="route()" />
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
  protected readonly vendor = computed(() => place(this.order().VendorAddress), { equal: isSame });
  protected readonly customer = computed(() => place(this.order().BillingAddress), { equal: isSame });
  protected readonly ends = computed(() => [this.vendor(), this.customer()].filter((end) => !!end));
  protected readonly isShown = computed(() => this.showMap() && this.ends().length > 0);
  protected readonly markers = computed(() => this.vendorAndCustomer().concat(this.agent()));

  constructor() {
    effect((done) => {
      if (!this.isShown() || this.isMapInitialized()) return;
      const timer = setTimeout(() => this.initializeMap(), retryAfterMs);
      done(() => clearTimeout(timer));
    });
  }

  private initializeMap(): void {
    this.isMapInitialized.set(true);
    const [from, to] = this.ends();
    if (!to) return;
    roadRoute(from, to, this.values.IsGoogleMapEnabled && hasHostedMaps()).then(
      (line) => this.route.set(line),
      () => undefined, // the markers tell enough
    );
  }

  private vendorAndCustomer(): MapMarker[] {
    const home = this.common.getLanguageResoureString('Order.deliveryAddress');
    return [
      marker(this.vendor(), {
        id: 'vendor',
        picture: 'assets/icons/restaurant-icon.png',
        name: this.order().VendorName,
      }),
      marker(this.customer(), { id: 'customer', picture: 'assets/home.png', name: home }),
    ].flat();
  }

  private agent(): MapMarker[] {
    const tracking = this.tracking();
    if (tracking?.OrderStatusId !== OrderStatus.InTransit || !tracking.Latitude) return [];
    const name = tracking.DeliveryAgentName ?? '';
    return marker(place(tracking), { id: 'agent', picture: 'assets/user-location.png', name, isInFront: true });
  }
}

/** None for a place that nobody knows. */
const marker = (at: Coordinates | undefined, look: Omit<MapMarker, 'at'>): MapMarker[] => (at ? [{ ...look, at }] : []);

function isSame(one: Coordinates | undefined, other: Coordinates | undefined): boolean {
  return one?.latitude === other?.latitude && one?.longitude === other?.longitude;
}
