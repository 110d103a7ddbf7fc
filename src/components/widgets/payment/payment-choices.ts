import { computed, inject, linkedSignal, signal, type Signal } from '@angular/core';
import type { DiscountType } from '../../../common/enums.ts';
import { money } from '../../../common/money.ts';
import type { AppliedDiscount, DiscountBox, OrderTotals, PaymentMethodModel } from '../../../records/food-order.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isWallet, offeredMethods, payment, type CollectedCashback } from './order-payment.ts';

/** What something costs, how the customer pays for it, and what follows from both: for the last page before it is bought. */
export abstract class PaymentChoices {
  protected readonly values = inject(AppVariables);
  readonly orderTotal = signal<OrderTotals | undefined>(undefined);
  readonly discountBox = signal<DiscountBox | undefined>(undefined);
  readonly DiscountTypeId = signal<DiscountType | 0>(0);
  readonly couponApplied = computed(() => !!this.discountBox()?.CurrentCode);

  /** Missing until it has arrived, and when the server gives none: then there is no way to pay. */
  readonly paymentMethodModel = signal<PaymentMethodModel | undefined>(undefined);
  /** Why there is none. */
  readonly methodsFailure = signal<{ reason: unknown } | undefined>(undefined);
  readonly useEwalletOption = signal(false);
  private readonly methods = computed(() => this.paymentMethodModel()?.PaymentMethods ?? []);
  readonly EwalletEnabled = computed(() => this.methods().some(isWallet));

  readonly payment = computed(() => {
    const totals = this.orderTotal();
    if (!totals) return undefined;
    return payment({
      cost: this.cost(totals),
      cashback: this.collectedCashback(),
      wallet: this.EwalletEnabled() ? this.paymentMethodModel() : undefined,
      isWalletUsed: this.useEwalletOption() && !this.missingForWallet(),
    });
  });

  /** Follows the amounts: the wallet is the method exactly while it pays everything. */
  readonly PaymentMethodSystemName = linkedSignal<unknown, string>({
    source: () => [this.methods(), this.payment()],
    computation: (_, previous) => {
      const selected = this.methods().find((method) => method.Selected && !isWallet(method));
      const chosen = previous?.value || selected?.PaymentMethodSystemName;
      return this.offer(chosen)?.method?.PaymentMethodSystemName ?? '';
    },
  });
  readonly paymentMethodsForCustomer = computed(() => this.offer(this.PaymentMethodSystemName())?.offered ?? []);
  protected readonly method = computed(() => this.offer(this.PaymentMethodSystemName())?.method);

  private offer(chosen: string | undefined) {
    const amounts = this.payment();
    return amounts && offeredMethods(this.methods(), chosen, amounts, this.isGift());
  }

  readonly canUseWallet = computed(() => !!this.payment()?.walletOffer && !this.missingForWallet());

  /** "$ 380.00", in the currency of the server's own amounts. */
  readonly price = (amount: number | undefined) =>
    money(amount ?? 0, this.orderTotal()?.SubTotal || this.values.currencySymbol);

  // ---- what differs from one checkout to the other

  /** What is bought, after its coupon. */
  protected abstract cost(totals: OrderTotals): number;

  /** What it lacks before the wallet may pay. */
  readonly missingForWallet: Signal<number> = signal(0);

  /** What it costs without a coupon, where that is known: the reply that takes one off may bring nothing. */
  readonly originalTotals: Signal<OrderTotals | undefined> = signal(undefined);

  protected collectedCashback(): CollectedCashback | undefined {
    return undefined;
  }

  /** It has no price: the wallet stands for having nothing to pay. */
  protected isGift(): boolean {
    return false;
  }

  changePaymentMethod(systemName: string): void {
    this.PaymentMethodSystemName.set(systemName);
  }

  /** The customer pays from the wallet. Its password, if it has one, is right. */
  openWallet(_password: string): void {
    this.useEwalletOption.set(true);
  }

  /** New totals with their coupon, if there is one. */
  takeTotals(totals: OrderTotals, coupon?: AppliedDiscount): void {
    this.orderTotal.set(totals);
    this.DiscountTypeId.set(coupon?.DiscountTypeId ?? 0);
    this.discountBox.update((box) => box && { ...box, CurrentCode: coupon?.CouponCode ?? null, Id: coupon?.Id });
  }
}
