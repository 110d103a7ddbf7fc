/*
 * Lets the customer choose where the invoice and the goods go, saves that on the server and opens
 * the payment page. Each time the page is entered the addresses are loaded again, and the earlier
 * choice is matched against them by Id. The choice starts from the draft and is written back to it
 * when the customer proceeds. An address added from this page is recognised by comparing the Ids
 * before and after the reload. The agreement watches the texts of the chosen addresses, and has to
 * be accepted before anything is saved.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { arrowForward } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { newAddressOpener } from '../../../components/popups/add-address/new-address.ts';
import { SHARED } from '../../../components/shared.ts';
import { Agreement, type Terms } from '../../../components/widgets/agreement/agreement.ts';
import { ChangedTermsComponent } from '../../../components/widgets/agreement/changed-terms.component.ts';
import type { CheckoutRawData } from '../../../records/food-order.ts';
import type { AddressChoice, CustomerAddress } from '../../../records/location.ts';
import { EventsService } from '../../../services/events.service.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { hasReason } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { LatestRequest } from '../../../utility/lists/latest-request.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { failureHandler } from '../../../utility/pages/failure-handler.ts';
import { CheckoutStepsComponent } from '../checkout-steps.component.ts';
import { GoodsDraft, withoutTexts, type ChosenAddress } from '../goods-draft.ts';
import { addressTerm, termLabels } from '../goods-terms.ts';
import { AddressChoiceComponent } from './address-choice.component.ts';

addIcons({ arrowForward });

/** Returns the chosen address if it still exists. If there is only one address, returns that. */
const keepChoice = (addresses: readonly CustomerAddress[], chosen: ChosenAddress | undefined) =>
  addresses.length === 1 ? addresses[0] : addresses.find(({ Id }) => Id === chosen?.Id);

/** The first step of the general shop's checkout: the addresses for the invoice and the delivery. */
@Component({
  selector: 'app-shipping-address',
  templateUrl: './shipping-address.page.html',
  imports: [AddressChoiceComponent, ChangedTermsComponent, CheckoutStepsComponent, IONIC, SHARED],
})
export class ShippingAddressPage {
  protected readonly addAddress = newAddressOpener();
  private readonly common = inject(CommonUtility);
  private readonly draft = inject(GoodsDraft);
  /**
   * Field initialisers run from top to bottom, so this has to stay above the signals that take
   * their first values from it.
   */
  private readonly chosenEarlier = this.draft.entries();
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly latestRequest = new LatestRequest();
  private readonly orderService = inject(OrderService);
  private readonly handleFailure = failureHandler();
  private readonly values = inject(AppVariables);

  private readonly state = navigationState<{ orderTotal?: string }>();
  /**
   * The fallback is for display and for the payment page's state. Saving the addresses reads the
   * raw total instead.
   */
  protected readonly orderTotal = computed(() => this.state()?.orderTotal || '0');
  protected readonly loading = new Loading();

  private readonly billing = signal<AddressChoice | undefined>(undefined);
  protected readonly existingBillingAddress = computed(() => this.billing()?.ExistingAddresses ?? []);
  protected readonly existingShippingAddress = signal<readonly CustomerAddress[]>([]);
  protected readonly sameAsDelivertyAddress = signal(this.chosenEarlier.isSameAddress ?? true);
  protected readonly billingAddress = signal(this.chosenEarlier.billingAddress);
  /**
   * With one address for both, the draft holds the invoice address here too. It isn't restored, so
   * that unticking the option doesn't present it as a separate choice.
   */
  protected readonly shippingAddress = signal(
    this.chosenEarlier.isSameAddress ? undefined : this.chosenEarlier.shippingAddress,
  );
  /** The addresses before the customer has added one. The new one is chosen as soon as the addresses are loaded. */
  private idsBeforeAdding?: ReadonlySet<number>;
  protected readonly proceeding = new Busy();

  /**
   * The delivery term is empty while both go to the same address, so one address isn't listed
   * under two labels.
   */
  private readonly terms = computed((): Terms => {
    const toTerm = (address: ChosenAddress | undefined) =>
      addressTerm(address, (key) => this.common.getLanguageResoureString(key));
    return {
      [termLabels.billingAddress]: toTerm(this.billingAddress()),
      [termLabels.shippingAddress]: this.sameAsDelivertyAddress() ? '' : toTerm(this.shippingAddress()),
    };
  });
  protected readonly agreement = new Agreement(this.terms);

  constructor() {
    // takeUntilDestroyed() without an argument works only in an injection context, which is why
    // the subscription is made in the constructor.
    const savedAddresses = inject(EventsService).isAddressAvailableObservable().pipe(takeUntilDestroyed());
    savedAddresses.subscribe(() => {
      if (!this.isInFront()) return this.forgetAddressTexts(); // the address was saved on another page
      // As long as no addresses are loaded, nobody can tell which one is new.
      if (this.billing()) this.idsBeforeAdding = new Set(this.existingShippingAddress().map(({ Id }) => Id));
      void this.getCheckoutData();
    });
  }

  /** What customers change themselves isn't named. */
  private forgetAddressTexts(): void {
    this.billingAddress.update(withoutTexts);
    this.shippingAddress.update(withoutTexts);
  }

  /**
   * Ionic keeps a page alive while others lie on top of it, so the constructor doesn't run again
   * on the way back. This hook does, and fetches addresses that were changed meanwhile.
   */
  ionViewWillEnter(): void {
    void this.getCheckoutData();
  }

  /** Loads the addresses. The server refuses that if the cart can't be ordered as it is: then the cart opens again. */
  protected async getCheckoutData(): Promise<void> {
    await this.loading.refresh(async () => {
      try {
        // The reply is a pair: 'r' becomes the billing argument and 'i' the shipping argument of
        // the handler below.
        const request = this.common.ask(this.orderService.getBillingAddress(this.values.customerId), 'r', 'i');
        const reply = await this.latestRequest.ask(request);
        this.agreement.update(() => this.handelGetCheckoutData(...reply));
        // Has to follow the update, which fills the list of delivery addresses that is searched
        // for the new one.
        this.chooseNewAddress();
      } catch (failure) {
        if (hasReason(failure)) await this.handleFailure(failure, true);
        // Thrown again in both cases, so that the loading state learns of the failure too.
        throw failure;
      }
    });
  }

  /**
   * If the second part of the reply is undefined, the invoice addresses also serve for the
   * delivery. The default doesn't apply to null, which gives an empty delivery list.
   */
  private handelGetCheckoutData(billing?: AddressChoice, shipping = billing): void {
    // The server's suggestion counts only until a first answer is stored, and only if the draft
    // has no decision yet. Later reloads leave the customer's setting alone. The check must come
    // before billing is set, because it relies on that signal still being empty.
    if (!this.billing() && this.chosenEarlier.isSameAddress === undefined)
      this.sameAsDelivertyAddress.set(billing?.ShipToSameAddress ?? true);
    this.billing.set(billing);
    this.existingShippingAddress.set(shipping?.ExistingAddresses ?? []);
    // Needs the new billing value from above, since the existing addresses are computed from it.
    // With the addresses 4 and 7, a chosen 9 becomes undefined; with only address 4, the result is
    // 4 whatever was chosen.
    this.billingAddress.update((chosen) => keepChoice(this.existingBillingAddress(), chosen));
    this.shippingAddress.update((chosen) => keepChoice(this.existingShippingAddress(), chosen));
  }

  /**
   * Chooses an address that was just added for the delivery. If both go to the same address, it is also chosen for the
   * invoice.
   */
  private chooseNewAddress(): void {
    // With the earlier Ids 3 and 5 and the loaded Ids 3, 5 and 8, this finds 8. If nothing was
    // remembered, the optional call gives undefined and not false, so no address counts as new.
    const newAddress = this.existingShippingAddress().find(({ Id }) => this.idsBeforeAdding?.has(Id) === false);
    // Cleared even if nothing was found, so that a later reload doesn't override the customer's
    // choice.
    this.idsBeforeAdding = undefined;
    if (!newAddress) return;
    this.shippingAddress.set(newAddress);
    if (this.sameAsDelivertyAddress()) this.billingAddress.set(newAddress);
  }

  protected proceedForPayment(): void {
    void this.proceeding.run(async () => {
      const { common } = this;
      const billingAddress = this.billingAddress();
      const isSameAddress = this.sameAsDelivertyAddress();
      const shippingAddress = isSameAddress ? billingAddress : this.shippingAddress();
      if (!billingAddress || !shippingAddress) {
        // With one address for both, a missing address is reported as 'billing'. 'shipping' is
        // reported only if the invoice address is chosen and a separate delivery address isn't.
        const missingAddress = billingAddress ? 'shipping' : 'billing';
        return common.showErrorToast(common.getLanguageResoureString(`Please select ${missingAddress} address!!!`));
      }
      const isStillShown = this.agreement.accept();
      if (!isStillShown()) return;
      // Kept before the server is asked, so the draft has the choice even if saving fails.
      this.draft.keep({ billingAddress, isSameAddress, shippingAddress });
      const total = this.state()?.orderTotal;
      const [billingId, shippingId] = [billingAddress.Id, shippingAddress.Id];
      const request = this.orderService.saveCheckouAddress(billingId, shippingId, isSameAddress, total);
      try {
        const { s } = await common.ask(request);
        // A reply without success takes the same way through the catch block as a failed request.
        if (!s) throw undefined;
        if (!this.isInFront()) return;
        await this.openPayment(billingId, shippingId);
      } catch (failure) {
        // An address can have been deleted on another device, so the page shows which ones are left.
        if (hasReason(failure)) await this.getCheckoutData();
        // Checked again, because the customer can have left the page during the request or the
        // reload.
        if (this.isInFront()) common.showFailure(failure);
      }
    });
  }

  private async openPayment(selectedBillingAddressId: number, selectedShippingAddressId: number): Promise<void> {
    // The selected Ids come after the spread, so they win over fields of the same name in the
    // server's reply.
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
