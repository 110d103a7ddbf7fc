import { Injectable, computed, effect, inject, signal } from '@angular/core';
import { SubscriptionScheduleType } from '../../../common/enums.ts';
import { DayPipe } from '../../../components/pipes/day.pipe.ts';
import type { Purchase } from '../../../services/purchases/sent-purchases.ts';
import { Agreement, type Terms } from '../../../components/widgets/agreement/agreement.ts';
import { isWallet } from '../../../components/widgets/payment/order-payment.ts';
import {
  PaymentChoices,
  couponLabel,
  paymentMethodLabel,
} from '../../../components/widgets/payment/payment-choices.ts';
import type { AppliedDiscount, DiscountBox, OrderTotals, PaymentMethodModel } from '../../../records/food-order.ts';
import type {
  ChosenSubscription,
  ReviewedSubscription,
  SubscriptionReviewModel,
} from '../../../records/subscription.ts';
import { PlanDraft } from '../plan-draft.ts';

const totalsChangedByCoupon = [
  'SubTotalDiscountAmount',
  'SubTotalDiscount',
  'OrderGrandTotalAmount',
  'OrderGrandTotal',
  'OrderTotalDiscountAmount',
  'OrderTotalDiscount',
  'OrderTotalAmount',
  'OrderTotal',
  'Tax',
  'Taxes',
  'TaxAmount',
] as const satisfies (keyof OrderTotals)[];

const walletLabel = 'paid.via.EWallet';
const noCoupon: DiscountBox = { Display: true, IsApplied: false, AppliedDiscountsWithCodes: [], Messages: [] };

/** What the customer has chosen, to see whether it has changed. */
const choicesAsText = (chosen: ChosenSubscription) =>
  [
    chosen.StartDate,
    chosen.SubscriptionTypeId,
    chosen.SubscriptionTenureId,
    chosen.SubscriptionScheduleTypeId,
    chosen.SubscriptionScheduleTypeId === SubscriptionScheduleType.Weekly && chosen.SelectedDays,
    chosen.MonthSelectedDates.map(({ date }) => date),
    chosen.Quantity,
    chosen.AddressId,
  ].join('|');

/** The totals after a coupon was applied. */
export interface Discount {
  totals: OrderTotals;
  coupon: AppliedDiscount;
}

/** The state of the review page: the customer's choices, the server's price, and the payment. */
@Injectable()
export class PlanPayment extends PaymentChoices {
  readonly subscriptionInputModel = signal<ChosenSubscription | undefined>(undefined);
  readonly subscriptionReviewModel = signal<SubscriptionReviewModel | undefined>(undefined);
  /** The amount to pay before a coupon is applied. */
  readonly originalAmountToPay = computed(() => this.subscriptionReviewModel()?.AmountToPay ?? 0);
  override readonly originalTotals = computed(() => this.subscriptionReviewModel()?.OrderTotals);
  readonly isPaidOnline = computed(() => !!this.payment()?.toPay && this.method()?.ShortName === 'CC');
  private readonly day = inject(DayPipe);
  private readonly draft = inject(PlanDraft);
  override readonly useEwalletOption = this.draft.usesWallet;
  override readonly walletPassword = this.draft.walletPassword;

  /** The day of the first delivery. */
  readonly startDate = computed(
    () => this.subscriptionReviewModel()?.SelectedDates[0] ?? this.subscriptionInputModel()?.StartDate,
  );

  /** Everything that the page shows about the subscription, and that can change without the customer. */
  private readonly terms = computed((): Terms => {
    const [chosen, review] = [this.subscriptionInputModel(), this.subscriptionReviewModel()];
    if (!chosen || !review) return {};
    const toTerm = (date = '') => ({ id: date, text: this.day.transform(date) });
    return {
      'account.customerorders.recurringorders.startdate': toTerm(this.startDate()),
      'admin.configuration.shipping.deliverydates': review.SelectedDates.map(toTerm),
      'subscription.tenure': chosen.SubscriptionTenure.Name,
      'common.slot': chosen.SubscriptionSlot.Name,
      'order.deliveryaddress': review.CustomerAddress?.Address2,
      ...this.paymentTerms(),
    };
  });
  readonly agreement = new Agreement(this.terms);

  /** What is remembered of the subscription until the customer has seen its result. */
  describe(): Purchase {
    const { Name: name } = this.subscriptionInputModel()!.Product;
    return { kind: 'plan', name, price: this.price(this.payment()?.toPay), terms: this.agreement.fingerprint() };
  }

  constructor() {
    super();
    const { draft } = this;
    effect(() => {
      const method = this.method();
      if (method && !isWallet(method)) draft.paymentMethod = method;
      const [chosen, terms] = [this.subscriptionInputModel(), this.terms()];
      if (chosen && this.subscriptionReviewModel()) draft.shownReview = { choices: choicesAsText(chosen), terms };
    });
  }

  protected override rememberedMethodName(): string | undefined {
    return this.draft.paymentMethod?.PaymentMethodSystemName;
  }

  protected override cost({ OrderTotalAmount, OrderTotalDiscountAmount = 0 }: OrderTotals): number {
    return OrderTotalAmount - OrderTotalDiscountAmount;
  }

  protected override isFreeTrial(): boolean {
    return !!this.subscriptionInputModel()?.FreeTrialsEnabled && !this.orderTotal()?.SubTotalAmount;
  }

  /** Shows a reply, and names what it changes. */
  showReply(
    chosen: ChosenSubscription,
    review: SubscriptionReviewModel,
    methods: PaymentMethodModel,
    discount?: Discount,
  ): void {
    const isFirstReply = !this.subscriptionReviewModel();
    const apply = () => {
      this.subscriptionInputModel.set(chosen);
      this.subscriptionReviewModel.set(review);
      this.discountBox.set(review.DiscountBox ?? noCoupon);
      this.applyTotals(discount?.totals ?? review.OrderTotals, discount?.coupon);
      this.paymentMethodModel.set(methods);
    };
    if (!isFirstReply) return void this.agreement.update(apply);
    apply();
    this.agreement.update(() => undefined, this.findTermsOfLastVisit(chosen));
  }

  /**
   * What the page has shown on the customer's last visit. If the customer has changed the subscription since then, the
   * price and the days are different anyway, so only the customer's coupon and way to pay count. Whether the wallet pays
   * all or only a part depends on the price, so that counts only if the wallet can't pay anything any more.
   */
  private findTermsOfLastVisit(chosen: ChosenSubscription): Terms {
    const { paymentMethod, shownReview } = this.draft;
    const { choices, terms = {} } = shownReview ?? {};
    if (choices === choicesAsText(chosen)) return terms;
    const { toPay, walletPart } = this.payment()!;
    return {
      [couponLabel]: terms[couponLabel],
      [walletLabel]: toPay && !walletPart ? terms[walletLabel] : undefined,
      [paymentMethodLabel]: toPay && paymentMethod ? this.toTerm(paymentMethod) : undefined,
    };
  }

  override applyTotals(totals: OrderTotals, coupon?: AppliedDiscount): void {
    const receivedFields = totalsChangedByCoupon.filter((name) => totals[name] !== undefined);
    const changedTotals = Object.fromEntries(receivedFields.map((name) => [name, totals[name]]));
    this.draft.coupon = coupon;
    super.applyTotals({ ...this.subscriptionReviewModel()!.OrderTotals, ...changedTotals }, coupon);
  }

  toRequest(): ReviewedSubscription {
    const { toPay, walletLeft, walletPart } = this.payment()!;
    const box = this.discountBox()!;
    return {
      ...this.subscriptionReviewModel()!,
      OrderTotals: this.orderTotal()!,
      DiscountBox: box,
      DiscountTypeId: this.DiscountTypeId(),
      DiscountCouponCode: box.CurrentCode ?? null,
      SelectedDays: this.subscriptionInputModel()!.SelectedDays,
      EwalletPassword: this.walletPassword(),
      EwalletAmount: walletPart,
      EwalletBalance: walletLeft,
      AmountToPay: toPay,
      PaymentMethods: this.paymentMethodsForCustomer(),
      PaymentMethodSystemName: this.PaymentMethodSystemName(),
      PaymentMethod_ShortName: this.method()?.ShortName ?? '',
    };
  }
}
