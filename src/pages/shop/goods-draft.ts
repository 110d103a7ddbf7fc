import { Service, inject, linkedSignal } from '@angular/core';
import type { Terms } from '../../components/widgets/agreement/agreement.ts';
import type { CustomerAddress } from '../../records/location.ts';
import { EventsService } from '../../services/events.service.ts';
import { LatePurchases } from '../../services/purchases/late-purchases.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { termLabels } from './goods-terms.ts';
import type { ChequeEntries } from './payment/payment-form.ts';

/** A chosen address. It has only its id if its texts can't be compared any more with what the customer has read. */
export type ChosenAddress = Partial<CustomerAddress> & Pick<CustomerAddress, 'Id'>;

/** What the customer has chosen, typed and read on the pages of the shop's checkout. */
export interface CheckoutEntries {
  /** What the cart's page has shown. */
  cart?: Terms;
  billingAddress?: ChosenAddress;
  shippingAddress?: ChosenAddress;
  /** True if the order is delivered to the billing address. */
  isSameAddress?: boolean;
  /**
   * The choices on the payment page, as requests name them, and what the page has shown about them. In another language
   * the method of shipping has another name, so only "___" and its system name are left.
   */
  shippingChoice?: string;
  paymentChoice?: string;
  usesRewardPoints?: boolean;
  payment?: Terms;
  cheque?: ChequeEntries;
}

export const withoutTexts = (address: ChosenAddress | undefined): ChosenAddress | undefined =>
  address && { Id: address.Id };

/** Returns what can be compared after the language has changed. The customer's choices are all kept. */
const withoutTranslations = (entries: CheckoutEntries): CheckoutEntries => ({
  ...entries,
  cart: { ...entries.cart, [termLabels.products]: '' },
  billingAddress: withoutTexts(entries.billingAddress),
  shippingAddress: withoutTexts(entries.shippingAddress),
  shippingChoice: entries.shippingChoice?.replace(/^.*(?=___)/, ''),
  payment: { ...entries.payment, [termLabels.shippingMethod]: '' },
});

/**
 * Keeps the entries of the shop's checkout until the order is placed. So they are still there if the customer has to go
 * back to the cart, and each page can name what has changed since the earlier ones.
 */
@Service()
export class GoodsDraft {
  private readonly values = inject(AppVariables);
  private readonly lastEntries = linkedSignal<{ customerId: number; languageId: number }, CheckoutEntries>({
    source: () => ({ customerId: this.values.customerId, languageId: this.values.selectedLanguageId }),
    computation: ({ customerId, languageId }, previous) => {
      if (customerId !== previous?.source.customerId) return {}; // another customer has signed in
      return languageId === previous.source.languageId ? previous.value : withoutTranslations(previous.value);
    },
  });
  readonly entries = this.lastEntries.asReadonly();

  constructor() {
    inject(LatePurchases).made.subscribe((kind) => kind === 'goods' && this.clear());
    // The customer has changed an address, and knows that.
    const savedAddresses = inject(EventsService).isAddressAvailableObservable();
    savedAddresses.subscribe(() => {
      const { billingAddress, shippingAddress } = this.entries();
      this.keep({ billingAddress: withoutTexts(billingAddress), shippingAddress: withoutTexts(shippingAddress) });
    });
  }

  keep(entries: CheckoutEntries): void {
    this.lastEntries.update((old) => ({ ...old, ...entries }));
  }

  clear(): void {
    this.lastEntries.set({});
  }
}
