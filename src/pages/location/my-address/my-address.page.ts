/*
 * Lists the customer's saved addresses and opens popups to add or edit one. The list object is
 * created with the page, but it is filled only when a signed-in customer enters.
 */
import { Component, inject } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { newAddressOpener } from '../../../components/popups/add-address/new-address.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import { SignInPromptComponent } from '../../../components/widgets/sign-in-prompt/sign-in-prompt.component.ts';
import type { CustomerAddress } from '../../../records/location.ts';
import { createSavedAddressList } from '../../../services/place/saved-addresses.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';

@Component({
  selector: 'app-my-address',
  templateUrl: './my-address.page.html',
  imports: [IONIC, SHARED, SignInPromptComponent],
})
export class MyAddressPage {
  private readonly common = inject(CommonUtility);
  protected readonly addAddress = newAddressOpener();
  private readonly popups = inject(Popups);
  protected readonly values = inject(AppVariables);

  protected readonly myAddresses = createSavedAddressList();

  /**
   * Ionic calls this at each visit, also on the way back to a page that it kept in the stack, so
   * the addresses are loaded again then.
   */
  ionViewWillEnter(): void {
    this.common.getDirectionToChangeClass();
    // Without a signed-in customer, no addresses are requested.
    if (this.values.isLoggedIn) void this.myAddresses.refresh();
  }

  protected editAddress(address: Partial<CustomerAddress>): void {
    void this.popups.editAddress(address);
  }
}
