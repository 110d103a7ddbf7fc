import { Component, inject, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { locateOutline, searchCircleOutline } from 'ionicons/icons';
import { KIT } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import type { CustomerAddress } from '../../../records/location.ts';
import { AppApiService } from '../../../services/app-api.service.ts';
import { DeliveryPlace } from '../../../services/delivery-place.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/dialogs.ts';
import { Newest } from '../../../utility/newest.ts';

addIcons({ locateOutline, searchCircleOutline });

/** The address book: the customer's saved addresses, to add to and to edit. */
@Component({
  selector: 'app-my-address',
  templateUrl: './my-address.page.html',
  imports: [KIT, SHARED],
})
export class MyAddressPage {
  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly place = inject(DeliveryPlace);
  private readonly popups = inject(Popups);
  private readonly newest = new Newest();

  protected readonly myAddresses = signal<CustomerAddress[]>([]);
  protected readonly isDataLoaded = signal(false);

  ionViewWillEnter(): void {
    this.common.getDirectionToChangeClass();
    this.isDataLoaded.set(false);
    void this.getAddress();
  }

  private async getAddress(): Promise<void> {
    const { common } = this;
    try {
      const { e, r } = await this.newest.ask(this.appApiService.getAddressApi());
      if (e) common.populateAlert('Error', e);
      const addresses = e ? [] : (common.open(r)?.Addresses ?? []);
      this.myAddresses.set(addresses);
      this.place.follow(addresses);
    } catch (failure) {
      common.showFailure(failure);
    }
    this.isDataLoaded.set(true);
  }

  protected async addAddress(): Promise<void> {
    const label = (key: string) => this.common.getLanguageResoureString(key);
    const start = await this.dialogs.choose(
      [
        { text: label('FoodDelivery.Use.Current.Location'), icon: 'locate-outline', data: 'position' },
        { text: label('FoodDelivery.Select.Location.Manually'), icon: 'search-circle-outline', data: 'map' },
      ],
      { cssClass: 'location-select-custome-class' },
    );
    if (!start) return;
    await this.popups.addAddress({ PageName: 'myAddress', Flag: start === 'map' });
    await this.getAddress();
  }

  protected async editAddress(address: Partial<CustomerAddress>): Promise<void> {
    await this.popups.editAddress(address);
    await this.getAddress();
  }
}
