import { computed, inject, linkedSignal, signal, type Signal } from '@angular/core';
import type { DiscountType } from '../../../common/enums.ts';
import { money } from '../../../common/money.ts';
import type {
  AppliedDiscount,
  DiscountBox,
  OrderTotals,
  PaymentMethodModel,
  PaymentMethodOption,
} from '../../../records/food-order.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import type { Term, Terms } from '../agreement/agreement.ts';
import { isWallet, offeredMethods, splitPayment, type CollectedCashback } from './order-payment.ts';

/** The terms whose amounts depend on a coupon. */
export const amountLabels = [
  'checkout.cashback.used',
  'paid.via.EWallet',
  'ShoppingCart.Totals.NetPayableOrderTotal',
] as const;
export const couponLabel = 'ShoppingCart.Coupon';
export const paymentMethodLabel = 'Order.Payment.Method';

/** Something that the customer has to enter or choose before an order can be placed. */
export type Entry = 'document' | 'method' | 'time';

/** The state of a checkout: the amounts, the coupon, the wallet and the payment method. */
export abstract class PaymentChoices {
  protected readonly common = inject(CommonUtility);
  protected readonly values = inject(AppVariables);
  readonly orderTotal = signal<OrderTotals | undefined>(undefined);
  readonly discountBox = signal<DiscountBox | undefined>(undefined);
  readonly DiscountTypeId = signal<DiscountType | 0>(0);
  readonly couponApplied = computed(() => !!this.discountBox()?.CurrentCode);

  /** The payment methods; undefined until they are loaded. */
  readonly paymentMethodModel = signal<PaymentMethodModel | undefined>(undefined);
  /** The reason why the payment methods could not be loaded. */
  readonly methodsFailure = signal<{ reason: unknown } | undefined>(undefined);
  /** False while the page can't show how to pay. */
  readonly canPay = computed(() => !!this.paymentMethodModel() && !this.methodsFailure());
  readonly useEwalletOption = signal(false);
  /** The wallet's password, which the server has accepted. Empty if the wallet has none, or isn't used. */
  readonly walletPassword = signal('');
  /**
   * The customer's own changes that the server has to confirm, such as a coupon. Nothing can be ordered while one is on
   * its way.
   */
  private readonly pendingChanges = signal<readonly Busy[]>([]);
  readonly isChanging = computed(() => this.pendingChanges().some(({ isRunning }) => isRunning()));
  /**
   * The entry that was missing when the customer last tried to order. It is a new record after each try, so that the
   * page scrolls to the entry each time.
   */
  readonly missing = signal<{ entry: Entry } | undefined>(undefined);
  private readonly methods = computed(() => this.paymentMethodModel()?.PaymentMethods ?? []);
  readonly EwalletEnabled = computed(() => this.methods().some(isWallet));

  readonly payment = computed(() => {
    const totals = this.orderTotal();
    if (!totals) return undefined;
    return splitPayment({
      priceAfterCoupon: this.cost(totals),
      cashback: this.collectedCashback(),
      wallet: this.EwalletEnabled() ? this.paymentMethodModel() : undefined,
      isWalletUsed: this.useEwalletOption() && !this.amountBelowWalletMinimum(),
    });
  });

  /**
   * The selected payment method. It changes with the amounts: once the wallet pays everything, the wallet is selected.
   * Empty if the operator has removed the selected method and the customer has to choose another one.
   */
  readonly PaymentMethodSystemName = linkedSignal<readonly PaymentMethodOption[], string>({
    source: () => {
      this.payment();
      return [...this.methods()]; // a new list each time, so that the computation runs when the amounts change
    },
    computation: (methods, previous) => {
      const preselectedMethod = methods.find((method) => method.Selected && !isWallet(method));
      const chosenMethodName = previous?.source.length
        ? previous.value
        : (this.rememberedMethodName() ?? preselectedMethod?.PaymentMethodSystemName);
      return this.findMethods(chosenMethodName)?.method?.PaymentMethodSystemName ?? '';
    },
  });
  readonly paymentMethodsForCustomer = computed(() => this.findMethods(this.PaymentMethodSystemName())?.offered ?? []);
  protected readonly method = computed(() => this.findMethods(this.PaymentMethodSystemName())?.method);
  /** What the page shows about the payment. */
  readonly paymentTerms = computed((): Terms => {
    const { cashbackUsed = 0, toPay, walletPart = 0 } = this.payment() ?? {};
    const method = this.method();
    const amount = (value: number) => (value > 0 ? this.price(value) : '');
    return {
      [couponLabel]: this.discountBox()?.CurrentCode?.toUpperCase(),
      'checkout.cashback.used': amount(cashbackUsed),
      'paid.via.EWallet': amount(walletPart),
      [paymentMethodLabel]: method && this.toTerm(method),
      'ShoppingCart.Totals.NetPayableOrderTotal': toPay === undefined ? '' : this.price(toPay),
    };
  });

  protected toTerm({ Name, PaymentMethodSystemName }: PaymentMethodOption): Term {
    return { id: PaymentMethodSystemName, text: this.common.getLanguageResoureString(Name) || Name };
  }

  /** The payment methods to offer, and the selected one. */
  private findMethods(chosenMethodName: string | undefined) {
    const payment = this.payment();
    return payment && offeredMethods(this.methods(), chosenMethodName, payment, this.isFreeTrial());
  }

  readonly canUseWallet = computed(() => !!this.payment()?.walletOffer && !this.amountBelowWalletMinimum());

  /** Writes an amount as "$ 380.00", in the currency of the order's totals. */
  readonly price = (amount: number | undefined) =>
    money(amount ?? 0, this.orderTotal()?.SubTotal || this.values.currencySymbol);

  // ---- each checkout overrides some of these members

  /** The price after the coupon's discount. */
  protected abstract cost(totals: OrderTotals): number;

  /** How much the sub-total is below the minimum for using the wallet; 0 if the minimum is reached. */
  readonly amountBelowWalletMinimum: Signal<number> = signal(0);

  /**
   * The totals without a coupon; undefined if they are unknown. They are shown when a coupon was removed and the reply
   * contains no totals.
   */
  readonly originalTotals: Signal<OrderTotals | undefined> = signal(undefined);

  /** The payment method that the customer has chosen on an earlier visit to the page; undefined if there is none. */
  protected rememberedMethodName(): string | undefined {
    return undefined;
  }

  protected collectedCashback(): CollectedCashback | undefined {
    return undefined;
  }

  /** True for a free trial. It is sent with the wallet as its payment method. */
  protected isFreeTrial(): boolean {
    return false;
  }

  /** Creates the guard for a control whose change the server has to confirm. */
  guardChange(): Busy {
    const change = new Busy();
    this.pendingChanges.update((changes) => [...changes, change]);
    return change;
  }

  changePaymentMethod(systemName: string): void {
    this.PaymentMethodSystemName.set(systemName);
  }

  /** Uses the wallet for the payment. The password is already checked, and empty if the wallet has none. */
  payFromWallet(password: string): void {
    this.walletPassword.set(password);
    this.useEwalletOption.set(true);
  }

  /** Shows new totals, and the coupon that they include. */
  applyTotals(totals: OrderTotals, coupon?: AppliedDiscount): void {
    this.orderTotal.set(totals);
    this.DiscountTypeId.set(coupon?.DiscountTypeId ?? 0);
    this.discountBox.update((box) => box && { ...box, CurrentCode: coupon?.CouponCode ?? null, Id: coupon?.Id });
  }
}
