import { Injectable, computed, inject, linkedSignal, signal } from '@angular/core';
import type {
  AppliedDiscount,
  CheckoutModel,
  DiscountBox,
  OrderTotals,
  PaymentMethodModel,
} from '../../../records/food-order.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { type DiscountType } from '../../../utility/enums.ts';
import { money } from '../../../utility/money.ts';
import { isWallet, missingForWallet, offeredMethods, payment } from '../../../utility/order-payment.ts';
import { firstFree, marked, stillFree, type DeliveryTime } from './delivery-days.ts';

/** The order on the checkout page: what the server has sent, what the customer has decided, and what follows from both. */
@Injectable()
export class Checkout {
  private readonly values = inject(AppVariables);
  readonly shoppingCartModel = signal<CheckoutModel | undefined>(undefined);
  readonly orderTotal = signal<OrderTotals | undefined>(undefined);
  readonly discountBox = signal<DiscountBox | undefined>(undefined);
  readonly DiscountTypeId = signal<DiscountType | 0>(0);
  readonly couponApplied = computed(() => !!this.discountBox()?.CurrentCode);

  // ---- when, and with what

  readonly deliveryTime = signal<DeliveryTime | undefined>(undefined);
  readonly availableDeliverySlots = computed(() =>
    marked(this.shoppingCartModel()?.DayOfWeekList ?? [], this.deliveryTime()),
  );
  readonly isSlotAvailable = computed(() => !!firstFree(this.availableDeliverySlots()));
  readonly AdditionalNotes = signal('');
  readonly CheckoutFileUrl = signal('');
  /** How often the order was to be placed without the document that the shop asks for. */
  readonly fileUploadRequiredError = signal(0);

  // ---- how it is paid

  /** Missing until it has arrived, and when the server gives none: then there is no way to pay. */
  readonly paymentMethodModel = signal<PaymentMethodModel | undefined>(undefined);
  readonly useEwalletOption = signal(false);
  private readonly methods = computed(() => this.paymentMethodModel()?.PaymentMethods ?? []);
  readonly EwalletEnabled = computed(() => this.methods().some(isWallet));

  readonly payment = computed(() => {
    const model = this.shoppingCartModel();
    const totals = this.orderTotal();
    if (!model || !totals) return undefined;
    const { CashbackWalletSettings: rules, OrderCashbacksCount: count, OrderCashbacksTotal: total } = model;
    return payment({
      totals,
      discountType: this.DiscountTypeId(),
      cashback: { rules, count, total },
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
  private readonly method = computed(() => this.offer(this.PaymentMethodSystemName())?.method);

  private offer(chosen: string | undefined) {
    const amounts = this.payment();
    return amounts && offeredMethods(this.methods(), chosen, amounts);
  }

  /** What the order lacks before the wallet may pay. */
  readonly missingForWallet = computed(() => {
    const [totals, model] = [this.orderTotal(), this.paymentMethodModel()];
    return totals && model ? missingForWallet(totals, model) : 0;
  });
  readonly canUseWallet = computed(() => !!this.payment()?.walletOffer && !this.missingForWallet());

  /** "$ 380.00", in the currency of the server's own amounts. */
  readonly price = (amount: number | undefined) =>
    money(amount ?? 0, this.orderTotal()?.SubTotal || this.values.currencySymbol);

  // ---- changes

  /** The server's order takes the place of what shows. What the customer has decided stays, as far as it can. */
  take(model: CheckoutModel): void {
    const { CheckoutFileUrl, DayOfWeekList: days } = model;
    this.shoppingCartModel.set(model);
    this.discountBox.set(model.DiscountBox ?? undefined);
    this.takeTotals(model.OrderTotals, model.DiscountBox?.AppliedDiscountsWithCodes[0]);
    this.deliveryTime.update((chosen) => stillFree(days, chosen) ?? firstFree(days));
    this.CheckoutFileUrl.update((own) => CheckoutFileUrl || own);
  }

  /** New totals with their coupon, if there is one. */
  takeTotals(totals: OrderTotals, coupon?: AppliedDiscount): void {
    this.orderTotal.set(totals);
    this.DiscountTypeId.set(coupon?.DiscountTypeId ?? 0);
    this.discountBox.update((box) => box && { ...box, CurrentCode: coupon?.CouponCode ?? null, Id: coupon?.Id });
  }

  /** The short name counts for this method only, whichever is chosen by then. */
  takeShortName(systemName: string, ShortName: string): void {
    this.paymentMethodModel.update(
      (model) =>
        model && {
          ...model,
          PaymentMethods: model.PaymentMethods.map((method) =>
            method.PaymentMethodSystemName === systemName ? { ...method, ShortName } : method,
          ),
        },
    );
  }

  /** The whole record as it goes back to the server. */
  order(deliveryMethodText: string): CheckoutModel {
    const model = this.shoppingCartModel()!;
    const { cashbackUsed, toPay, walletLeft, walletPart } = this.payment()!;
    const time = this.deliveryTime();
    const order: CheckoutModel = {
      ...model,
      CustomerId: this.values.customerId,
      OrderTotals: this.orderTotal()!,
      DiscountBox: this.discountBox() ?? null,
      DiscountTypeId: this.DiscountTypeId(),
      CouponCodeName: this.discountBox()?.CurrentCode ?? null,
      OrderReviewData: { BillingAddress: null, ...model.OrderReviewData, DeliveryMethodText: deliveryMethodText },
      DayOfWeekList: this.availableDeliverySlots(),
      PreparationTimeInString: model.TotalPreparationTimeString,
      AdditionalNotes: this.AdditionalNotes(),
      CheckoutFileUrl: this.CheckoutFileUrl(),
      PaymentMethodSystemName: this.PaymentMethodSystemName(),
      ShortName: this.method()?.ShortName ?? '',
      AmountToPay: toPay,
      EwalletAmount: walletPart,
      EwalletBalance: walletLeft,
      OrderCashbackUsedAmount: cashbackUsed,
    };
    if (time) {
      order.ScheduledDeliveryDate = time.day.Date;
      order.ScheduledTimeSlot = `${time.slot.FromTime}-${time.slot.ToTime}`;
      order.TimeSlot = time.slot.TimeSlot;
    }
    // A cheque never pays for food; the server must not find its details here.
    for (const name of ['BankName', 'BranchName', 'ChequeDDNo', 'HChequeDDDate'] as const) delete order[name];
    return order;
  }
}
