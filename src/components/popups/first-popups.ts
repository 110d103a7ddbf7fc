import { Service, inject } from '@angular/core';
import type { ModalOptions } from '@ionic/core/components';
import type { CustomerAddress, UserLocation } from '../../records/location.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import { loadNow } from '../../utility/pages/load-code.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

/** How the address modal opens; it says what each does. */
interface AddressOpening {
  PageName?: 'LocationPage' | 'SignUp' | 'myAddress';
  Flag?: boolean;
  isSkippBtn?: boolean;
}

/** What the first pages open. Every start carries it, so only that belongs here. Each is loaded when it is first needed. */
@Service()
export class FirstPopups {
  protected readonly dialogs = inject(Dialogs);
  private readonly labels = inject(AppLanguageValues);
  private readonly values = inject(AppVariables);

  async showPhoto(address: string): Promise<void> {
    const part = loadNow(async () => (await import('./photo-viewer/photo-viewer.component.ts')).PhotoViewerComponent);
    const name = this.labels.find('name.picture') ?? '';
    await this.dialogs.open(part, { address }, { htmlAttributes: { 'aria-label': name } });
  }

  /** Where to deliver to, stored as such: customers choose among their addresses or add one, guests pick a place. */
  async chooseAddress(
    PageName: 'FoodDeliveryVendorDetails' | 'Home' | 'payment-info' | 'signin' = 'Home',
    options: Partial<ModalOptions> = {},
  ): Promise<CustomerAddress | UserLocation | undefined> {
    if (!this.values.isLoggedIn) {
      const place = await this.addAddress({ PageName: 'myAddress', Flag: true, isSkippBtn: true });
      return place === true ? undefined : place;
    }
    const part = loadNow(
      async () =>
        (await import('./locate-place-without-map/locate-place-without-map.page.ts')).LocatePlaceWithoutMapPage,
    );
    return this.dialogs.open(part, { PageName }, options);
  }

  /** The new address, the place that a guest picked, or true when there is no more to say than that it was saved. */
  async addAddress(
    opening: AddressOpening,
    options: Partial<ModalOptions> = {},
  ): Promise<CustomerAddress | UserLocation | true | undefined> {
    const part = loadNow(async () => (await import('./add-address/add-address.page.ts')).AddAddressPage);
    return this.dialogs.open(part, { ...opening }, options);
  }

  /** True when the customer has chosen another shop type, which is then stored. */
  async chooseShopType(PageName: 'home-page' | 'payment-info' = 'home-page'): Promise<true | undefined> {
    const part = loadNow(
      async () => (await import('./select-top-category/select-top-category.page.ts')).SelectTopCategoryPage,
    );
    const look = { cssClass: 'select-top-category', backdropDismiss: PageName !== 'home-page' };
    return this.dialogs.open(part, { PageName }, look);
  }
}
