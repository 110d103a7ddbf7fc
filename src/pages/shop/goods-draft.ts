import { Service, inject, linkedSignal } from '@angular/core';
import type { Terms } from '../../components/widgets/agreement/agreement.ts';
import type { CustomerAddress } from '../../records/location.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import type { ChequeEntries } from './payment/payment-form.ts';

/** What the customer has chosen, typed and read on the pages of the shop's checkout. */
export interface CheckoutEntries {
  /** What the cart's page has shown. */
  cart?: Terms;
  billingAddress?: CustomerAddress;
  shippingAddress?: CustomerAddress;
  /** True if the order is delivered to the billing address. */
  isSameAddress?: boolean;
  /** The choices on the payment page, as requests name them, and what the page has shown about them. */
  shippingChoice?: string;
  paymentChoice?: string;
  usesRewardPoints?: boolean;
  payment?: Terms;
  cheque?: ChequeEntries;
}

/**
 * Keeps the entries of the shop's checkout until the order is placed. So they are still there if the customer has to go
 * back to the cart, and each page can name what has changed since the earlier ones.
 */
@Service()
export class GoodsDraft {
  private readonly values = inject(AppVariables);
  private readonly lastEntries = linkedSignal<number, CheckoutEntries>({
    source: () => this.values.customerId,
    computation: () => ({}), // another customer has signed in
  });
  readonly entries = this.lastEntries.asReadonly();

  keep(entries: CheckoutEntries): void {
    this.lastEntries.update((old) => ({ ...old, ...entries }));
  }

  clear(): void {
    this.lastEntries.set({});
  }
}
