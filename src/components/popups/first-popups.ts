import { Service, inject } from '@angular/core';
import type { ModalOptions } from '@ionic/core/components';
import type { CustomerAddress, UserLocation } from '../../records/location.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import { loadNow } from '../../utility/pages/load-code.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

/** The inputs of `AddAddressPage`, which explains them. */
interface AddAddressInputs {
  PageName?: 'LocationPage' | 'SignUp' | 'myAddress';
  Flag?: boolean;
  isSkippBtn?: boolean;
}

/**
 * The modals that the home page and the sign-in page open. Every visit loads this file, so put other modals into
 * `Popups`.
 */
@Service()
export class FirstPopups {
  protected readonly dialogs = inject(Dialogs);
  private readonly labels = inject(AppLanguageValues);
  private readonly values = inject(AppVariables);

  async showPhoto(pictureUrl: string): Promise<void> {
    const component = loadNow(
      async () => (await import('./photo-viewer/photo-viewer.component.ts')).PhotoViewerComponent,
    );
    const name = this.labels.find('name.picture') ?? '';
    await this.dialogs.open(component, { pictureUrl }, { htmlAttributes: { 'aria-label': name } });
  }

  /**
   * Asks for the place of delivery and stores it. Signed-in customers choose or add an address; guests pick a place on
   * the map.
   */
  async chooseAddress(
    PageName: 'FoodDeliveryVendorDetails' | 'Home' | 'payment-info' | 'signin' = 'Home',
    options: Partial<ModalOptions> = {},
  ): Promise<CustomerAddress | UserLocation | undefined> {
    if (!this.values.isLoggedIn) {
      const place = await this.addAddress({ PageName: 'myAddress', Flag: true, isSkippBtn: true });
      return place === true ? undefined : place;
    }
    const component = loadNow(
      async () =>
        (await import('./locate-place-without-map/locate-place-without-map.page.ts')).LocatePlaceWithoutMapPage,
    );
    return this.dialogs.open(component, { PageName }, options);
  }

  /**
   * Opens the form for a new address. Returns the new address, the place that a guest has picked on the map, or
   * undefined if the customer closes the form. If the server saves the address without sending it back, the result is
   * true.
   */
  async addAddress(
    inputs: AddAddressInputs,
    options: Partial<ModalOptions> = {},
  ): Promise<CustomerAddress | UserLocation | true | undefined> {
    const component = loadNow(async () => (await import('./add-address/add-address.page.ts')).AddAddressPage);
    return this.dialogs.open(component, { ...inputs }, options);
  }

  /** Lets the customer choose a shop type, and stores it. Returns true if one was chosen. */
  async chooseShopType(PageName: 'home-page' | 'payment-info' = 'home-page'): Promise<true | undefined> {
    const component = loadNow(
      async () => (await import('./select-top-category/select-top-category.page.ts')).SelectTopCategoryPage,
    );
    const modalOptions = { cssClass: 'select-top-category', backdropDismiss: PageName !== 'home-page' };
    return this.dialogs.open(component, { PageName }, modalOptions);
  }
}
