import { Component, computed, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { arrowForward } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { newAddressOpener } from '../../../components/popups/add-address/new-address.ts';
import { SHARED } from '../../../components/shared.ts';
import type { CheckoutRawData } from '../../../records/food-order.ts';
import type { AddressChoice, CustomerAddress } from '../../../records/location.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { LatestRequest } from '../../../utility/lists/latest-request.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { failureHandler } from '../../../utility/pages/failure-handler.ts';
import { CheckoutStepsComponent } from '../checkout-steps.component.ts';
import { AddressChoiceComponent } from './address-choice.component.ts';

addIcons({ arrowForward });

/** Returns the id of the chosen address if it still exists. If there is only one address, returns its id. */
const keepChoice = (addresses: readonly CustomerAddress[], chosenId: number | undefined) =>
  (addresses.length === 1 ? addresses[0] : addresses.find(({ Id }) => Id === chosenId))?.Id;

/** The first step of the general shop's checkout: the addresses for the invoice and the delivery. */
@Component({
  selector: 'app-shipping-address',
  templateUrl: './shipping-address.page.html',
  imports: [AddressChoiceComponent, CheckoutStepsComponent, IONIC, SHARED],
})
export class ShippingAddressPage {
  private readonly openNewAddress = newAddressOpener();
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly latestRequest = new LatestRequest();
  private readonly orderService = inject(OrderService);
  private readonly handleFailure = failureHandler();
  private readonly values = inject(AppVariables);

  private readonly state = navigationState<{ orderTotal?: string }>();
  protected readonly orderTotal = computed(() => this.state()?.orderTotal || '0');
  protected readonly loading = new Loading();

  private readonly billing = signal<AddressChoice | undefined>(undefined);
  protected readonly existingBillingAddress = computed(() => this.billing()?.ExistingAddresses ?? []);
  protected readonly existingShippingAddress = signal<readonly CustomerAddress[]>([]);
  protected readonly sameAsDelivertyAddress = signal(true);
  protected readonly billingAddressId = signal<number | undefined>(undefined);
  protected readonly shippingAddressId = signal<number | undefined>(undefined);
  protected readonly proceeding = new Busy();

  ionViewWillEnter(): void {
    void this.getCheckoutData();
  }

  protected async getCheckoutData(): Promise<void> {
    await this.loading.refresh(async () => {
      const request = this.common.ask(this.orderService.getBillingAddress(this.values.customerId), 'r', 'i');
      this.handelGetCheckoutData(...(await this.latestRequest.ask(request)));
    });
    const failure = this.loading.failure();
    if (failure) await this.handleFailure(failure.reason);
  }

  private handelGetCheckoutData(billing?: AddressChoice, shipping = billing): void {
    if (!this.billing()) this.sameAsDelivertyAddress.set(billing?.ShipToSameAddress ?? true);
    this.billing.set(billing);
    this.existingShippingAddress.set(shipping?.ExistingAddresses ?? []);
    this.billingAddressId.update((id) => keepChoice(this.existingBillingAddress(), id));
    this.shippingAddressId.update((id) => keepChoice(this.existingShippingAddress(), id));
  }

  protected async addAddress(): Promise<void> {
    if (await this.openNewAddress()) await this.getCheckoutData();
  }

  protected proceedForPayment(): void {
    void this.proceeding.run(async () => {
      const { common } = this;
      const billingAddressId = this.billingAddressId();
      const isSame = this.sameAsDelivertyAddress();
      const shippingAddressId = isSame ? billingAddressId : this.shippingAddressId();
      if (!billingAddressId || !shippingAddressId) {
        const missingAddress = billingAddressId ? 'shipping' : 'billing';
        return common.showErrorToast(common.getLanguageResoureString(`Please select ${missingAddress} address!!!`));
      }
      const total = this.state()?.orderTotal;
      const request = this.orderService.saveCheckouAddress(billingAddressId, shippingAddressId, isSame, total);
      try {
        const { s } = await common.ask(request);
        if (!s) throw undefined;
        if (this.isInFront()) await this.openPayment(billingAddressId, shippingAddressId);
      } catch (failure) {
        if (this.isInFront()) common.showFailure(failure);
      }
    });
  }

  private async openPayment(selectedBillingAddressId: number, selectedShippingAddressId: number): Promise<void> {
    const checkoutRawData: CheckoutRawData = {
      ...this.billing(),
      selectedBillingAddressId,
      selectedShippingAddressId,
      txtAccHolder: '',
      customerId: this.values.customerId,
    };
    const state = { checkoutRawData, orderTotal: this.orderTotal() };
    await this.navigation.navigateForward('/payment', { state });
  }
}
