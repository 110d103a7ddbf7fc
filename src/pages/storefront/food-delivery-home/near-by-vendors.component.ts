import { Component, computed, inject } from '@angular/core';
import { DeliveryMethod } from '../../../common/enums.ts';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import { IconComponent } from '../../../components/widgets/icon/icon.component.ts';
import { ShelfHeadComponent } from '../../../components/widgets/shelf-head/shelf-head.component.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { VendorCardsComponent } from '../vendor-cards.component.ts';
import { Chip } from './filter-chips.ts';
import { NearByVendors } from './near-by-vendors.ts';

@Component({
  selector: 'app-near-by-vendors',
  templateUrl: './near-by-vendors.component.html',
  styleUrl: './near-by-vendors.component.css',
  imports: [IconComponent, LabelnamePipe, ShelfHeadComponent, VendorCardsComponent],
})
export class NearByVendorsComponent {
  protected readonly vendors = inject(NearByVendors);
  protected readonly values = inject(AppVariables);
  protected readonly list = this.vendors.nearByVendorList;
  protected readonly isShown = computed(() => this.vendors.showNearbyVendorsOnHomepage() || this.list.hasFailed());
  protected readonly Chip = Chip;
  protected readonly PageName = 'food-delivery-home';
  protected readonly deliveryMethods = [
    { id: DeliveryMethod.HomeDelivery, name: 'admin.vendors.fields.homedelivery' },
    { id: DeliveryMethod.TakeAway, name: 'admin.vendors.fields.takeaway' },
  ];
}
