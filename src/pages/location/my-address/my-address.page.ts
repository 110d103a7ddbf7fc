import { Component, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { locateOutline, searchCircleOutline } from 'ionicons/icons';
import { KIT } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import type { CustomerAddress } from '../../../records/location.ts';
import { savedAddresses } from '../../../services/saved-addresses.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/dialogs.ts';

addIcons({ locateOutline, searchCircleOutline });

/** The address book: the customer's saved addresses, to add to and to edit. */
@Component({
  selector: 'app-my-address',
  templateUrl: './my-address.page.html',
  imports: [KIT, SHARED],
})
export class MyAddressPage {
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly popups = inject(Popups);

  protected readonly myAddresses = savedAddresses();

  ionViewWillEnter(): void {
    this.common.getDirectionToChangeClass();
    void this.myAddresses.restart({ clear: true });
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
    await this.myAddresses.restart();
  }

  protected async editAddress(address: Partial<CustomerAddress>): Promise<void> {
    await this.popups.editAddress(address);
    await this.myAddresses.restart();
  }
}
