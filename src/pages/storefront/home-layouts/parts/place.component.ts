/*
 * Shows the name of the customer's place as a button, followed by a dash and the address if there
 * is one. Both texts come from the `initialData` of the injected layout, and a click hands over to
 * the layout's `locatePlace`. The component keeps no state and needs a surrounding element that
 * provides `HomeLayout`.
 */
import { Component, inject } from '@angular/core';
import { LabelnamePipe } from '../../../../components/pipes/labelname.pipe.ts';
import { IconComponent } from '../../../../components/widgets/icon/icon.component.ts';
import { HomeLayout } from '../home-layout.ts';

@Component({
  selector: 'app-layout-place',
  template: `
    <button class="place" (click)="layout.locatePlace()">
      <svg icon="location"></svg>
      <span>
        <b dir="auto">{{ layout.initialData.userCurrentLocationName | labelname }}</b>
        @if (layout.initialData.userAddressName; as address) {
          -
          <bdi>{{ address }}</bdi>
        }
      </span>
    </button>
  `,
  styleUrl: '../../food-delivery-home/food-delivery-home.page.css',
  imports: [IconComponent, LabelnamePipe],
  host: { class: 'row' },
})
export class PlaceComponent {
  protected readonly layout = inject(HomeLayout);
}
