import { Component, inject } from '@angular/core';
import { LabelnamePipe } from '../../../../components/pipes/labelname.pipe.ts';
import { IconComponent } from '../../../../components/widgets/icon/icon.component.ts';
import { isOnDevice } from '../../../../platform/device.ts';
import { FoodDeliveryHomePage } from '../../food-delivery-home/food-delivery-home.page.ts';

/** Opens the side menu. The button is shown only in the phone application, not in a browser. */
@Component({
  selector: 'app-layout-menu-button',
  template: `
    @if (isOnDevice) {
      <button class="tool" [attr.aria-label]="'name.menu' | labelname" (click)="home.openmenu()">
        <svg icon="menu"></svg>
      </button>
    }
  `,
  imports: [IconComponent, LabelnamePipe],
})
export class MenuButtonComponent {
  protected readonly isOnDevice = isOnDevice();
  protected readonly home = inject(FoodDeliveryHomePage);
}
