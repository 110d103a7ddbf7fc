/*
 * Draws an order's map from its two addresses, and adds the agent from `tracking` while the order
 * is in transit. The first showing starts a timer, which creates the map and then asks for the
 * road route. Markers and end points are computed from the inputs, so they follow later changes,
 * whereas the route is requested once.
 */
import { Component, computed, effect, inject, input, signal } from '@angular/core';
import { hasHostedMaps } from '../../platform/hosted-maps.ts';
import type { MapMarker } from '../../platform/map.ts';
import type { Coordinates } from '../../platform/position.ts';
import { roadRoute } from '../../platform/road-route.ts';
import type { DeliveryAgentTracking, FoodDeliveryOrderDetail } from '../../records/orders.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { OrderStatus } from '../../utility/enums.ts';
import { MapComponent } from '../map/map.component.ts';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';

/**
 * Milliseconds for which the map has to stay shown before it is created.
 */
const delay = 2000;

const place = ({ Latitude, Longitude }: { Latitude: number; Longitude: number }): Coordinates => ({
  latitude: Latitude,
  longitude: Longitude,
});

/** Vendor, customer, the way between them, and the agent who is on it. Drawn once, and from then on only hidden. */
@Component({
  selector: 'app-order-map',
  template: `
    @if (isMapInitialized()) {
      <app-map [points]="ends()" [markers]="markers()" [route]="route()" />
    } @else {
      <p>{{ 'Common.Loading' | labelname }}</p>
    }
  `,
  styleUrl: './order-map.component.css',
  imports: [LabelnamePipe, MapComponent],
  host: { '[class.show-element]': 'showMap()', '[class.hide-element]': '!showMap()' },
})
export class OrderMapComponent {
  readonly order = input.required<FoodDeliveryOrderDetail>();
  readonly tracking = input<DeliveryAgentTracking>();
  readonly showMap = input(false);

  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);

  protected readonly isMapInitialized = signal(false);
  protected readonly route = signal<readonly Coordinates[]>([]);
  /**
   * With `isSame`, a reloaded order with unchanged coordinates keeps the old object, so `ends`
   * doesn't change and the map gets no new `points`.
   */
  protected readonly vendor = computed(() => place(this.order().VendorAddress), { equal: isSame });
  protected readonly customer = computed(() => place(this.order().BillingAddress), { equal: isSame });
  protected readonly ends = computed(() => [this.vendor(), this.customer()]);
  protected readonly markers = computed(() => this.vendorAndCustomer().concat(this.agent()));

  constructor() {
    // Runs again when `showMap` or `isMapInitialized` changes. The cleanup stops the timer if the
    // map is hidden before the delay is over, or if the component is destroyed.
    effect((done) => {
      if (!this.showMap() || this.isMapInitialized()) return;
      const timer = setTimeout(() => this.initializeMap(), delay);
      done(() => clearTimeout(timer));
    });
  }

  private initializeMap(): void {
    // Set before the route is requested, so the map appears with its markers at once and the line
    // follows when it arrives. It is never reset, which keeps the effect from starting a second
    // timer. If the request fails, `route` stays empty.
    this.isMapInitialized.set(true);
    const isHosted = this.values.IsGoogleMapEnabled && hasHostedMaps();
    roadRoute(this.vendor(), this.customer(), isHosted).then(
      (line) => this.route.set(line),
      () => undefined, // the markers tell enough
    );
  }

  private vendorAndCustomer(): MapMarker[] {
    const home = this.common.getLanguageResoureString('Order.deliveryAddress');
    return [
      { id: 'vendor', at: this.vendor(), picture: 'assets/icons/restaurant-icon.png', name: this.order().VendorName },
      { id: 'customer', at: this.customer(), picture: 'assets/home.png', name: home },
    ];
  }

  private agent(): MapMarker[] {
    const tracking = this.tracking();
    // Without tracking, in any other status, or with a missing or zero latitude, there is no agent
    // marker.
    if (tracking?.OrderStatusId !== OrderStatus.InTransit || !tracking.Latitude) return [];
    const name = tracking.DeliveryAgentName ?? '';
    return [{ id: 'agent', at: place(tracking), picture: 'assets/user-location.png', name, isInFront: true }];
  }
}

/**
 * Compares by value, as `place` builds a new object at each call and the default comparison of
 * signals would see a change each time.
 */
function isSame(one: Coordinates, other: Coordinates): boolean {
  return one.latitude === other.latitude && one.longitude === other.longitude;
}
