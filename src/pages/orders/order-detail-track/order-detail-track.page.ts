/*
 * Takes the order from the navigation state, where it travels as JSON text, and puts its number
 * into the header. Nothing is loaded from the server here, so the page knows only what the
 * previous page has passed on.
 */
import { Component, computed } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { FoodDeliveryOrderDetail } from '../../../records/orders.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';

/** Shows only the number of an order. The map for tracking it is on `FoodDeliveryOrderDetailsPage`. */
@Component({
  selector: 'app-order-detail-track',
  template: `
    <app-app-header [titleText]="orderNumber() | numbered" [toShowTitle]="true" [backButton]="true" />
    <ion-content class="counter">
      <main class="page"><div class="panel"></div></main>
    </ion-content>
  `,
  styles: `
    main {
      height: 100%;
    }
    .panel {
      height: 100%;
    }
  `,
  imports: [IONIC, SHARED],
})
export class OrderDetailTrackPage {
  protected readonly state = navigationState<{ orderDetails?: string }>();
  protected readonly orderNumber = computed(() => {
    // Without a state, '{}' is parsed and the number becomes ''. If `orderDetails` is given, it
    // must be valid JSON, because `JSON.parse` throws otherwise.
    const order = JSON.parse(this.state()?.orderDetails ?? '{}') as Partial<FoodDeliveryOrderDetail>;
    return order.CustomOrderNumber ?? '';
  });
}
