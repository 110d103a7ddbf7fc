import { Service, inject, signal } from '@angular/core';
import type { Terms } from '../../components/widgets/agreement/agreement.ts';
import type { AppliedDiscount, PaymentMethodOption } from '../../records/food-order.ts';
import { LatePurchases } from '../../services/purchases/late-purchases.ts';

/** What the review page has shown, and for which choices of the customer. */
export interface ShownReview {
  choices: string;
  terms: Terms;
}

/**
 * How the customer wants to pay for a new subscription, and what the review page has shown. It is kept while the
 * customer goes back to change the subscription, and forgotten when another one is begun.
 */
@Service()
export class PlanDraft {
  coupon?: AppliedDiscount;
  /** The payment method that was chosen last, apart from the wallet. */
  paymentMethod?: PaymentMethodOption;
  readonly usesWallet = signal(false);
  readonly walletPassword = signal('');
  shownReview?: ShownReview;

  constructor() {
    inject(LatePurchases).made.subscribe((kind) => kind === 'plan' && this.clear());
  }

  clear(): void {
    this.coupon = this.paymentMethod = this.shownReview = undefined;
    this.usesWallet.set(false);
    this.walletPassword.set('');
  }
}
