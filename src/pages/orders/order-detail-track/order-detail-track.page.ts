import { Component, computed } from '@angular/core';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { FoodDeliveryOrderDetail } from '../../../records/orders.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';

/** The page for an order's map, which is still empty: the order's own page shows the map. */
@Component({
  selector: 'app-order-detail-track',
  template: `
    <app-app-header [titleText]="number() | numbered" [toShowTitle]="!!state()" [backButton]="true" />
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
  imports: [KIT, SHARED],
})
export class OrderDetailTrackPage {
  protected readonly state = navigationState<{ orderDetails?: string }>();
  protected readonly number = computed(() => {
    const order = JSON.parse(this.state()?.orderDetails ?? '{}') as Partial<FoodDeliveryOrderDetail>;
    return order.CustomOrderNumber ?? '';
  });
}
