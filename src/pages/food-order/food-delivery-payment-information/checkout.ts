import { Injectable, computed, effect, inject, signal, untracked } from '@angular/core';
import { addressLine } from '../../../common/address-line.ts';
import { DeliveryMethod } from '../../../common/enums.ts';
import { DayPipe } from '../../../components/pipes/day.pipe.ts';
import { Agreement, type Terms } from '../../../components/widgets/agreement/agreement.ts';
import { productTerms } from '../../../components/widgets/agreement/product-terms.ts';
import {
  amountBelowWalletMinimum,
  isWallet,
  orderCost,
  type CollectedCashback,
} from '../../../components/widgets/payment/order-payment.ts';
import {
  PaymentChoices,
  amountLabels,
  couponLabel,
  paymentMethodLabel,
} from '../../../components/widgets/payment/payment-choices.ts';
import type { AppliedDiscount, CheckoutModel, OrderTotals, PaymentMethodModel } from '../../../records/food-order.ts';
import type { SelectListItem } from '../../../records/envelope.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { byResponseStatus } from '../../../utility/asking/replies.ts';
import type { Purchase } from '../../../services/purchases/sent-purchases.ts';
import { OrderDraft } from '../order-draft.ts';
import { firstFreeTime, withSelection, findChosenTimeIfFree } from './delivery-days.ts';

/** How the customer gets the order. `deliveryMethodId` is the number of a `DeliveryMethod`, such as "1". */
export interface Delivery {
  deliveryMethodId: string;
  deliveryMethodText: string;
  vendorId: number;
}

const termsChangedByCoupon: Terms = Object.fromEntries(amountLabels.map((label) => [label, '']));

/** Servers send the number of a delivery method as a text or as a number. */
export const isChosenMethod = ({ Value }: SelectListItem, deliveryMethodId: string): boolean =>
  Number(Value) === Number(deliveryMethodId);

/** The state of the checkout page: the server's data, the customer's choices, and the amounts computed from both. */
@Injectable()
export class Checkout extends PaymentChoices {
  private readonly orderService = inject(OrderService);
  readonly shoppingCartModel = signal<CheckoutModel | undefined>(undefined);

  // ---- delivery, time, note and document

  private readonly day = inject(DayPipe);
  private readonly draft = inject(OrderDraft);
  override readonly useEwalletOption = this.draft.usesWallet;
  override readonly walletPassword = this.draft.walletPassword;
  readonly delivery = signal<Delivery | undefined>(undefined);
  /** The address to which the order is brought; undefined if the customer picks it up. */
  readonly deliveryAddress = computed(() =>
    Number(this.delivery()?.deliveryMethodId) === DeliveryMethod.HomeDelivery
      ? (this.shoppingCartModel()?.OrderReviewData?.BillingAddress ?? undefined)
      : undefined,
  );
  readonly deliveryAddressLine = computed(() => {
    const address = this.deliveryAddress();
    if (!address) return '';
    return addressLine({
      Address1: address.StreetAddressEnabled ? address.Address1 : null,
      Address2: address.StreetAddress2Enabled ? address.Address2 : null,
      City: address.CityEnabled ? address.City : null,
      ZipPostalCode: address.ZipPostalCodeEnabled ? address.ZipPostalCode : null,
      StateProvinceName: address.StateProvinceEnabled ? address.StateProvinceName : null,
      CountryName: address.CountryEnabled ? address.CountryName : null,
    });
  });
  readonly deliveryTime = this.draft.deliveryTime;
  readonly isTimeChosen = this.draft.isTimeChosen;
  readonly availableDeliverySlots = computed(() =>
    withSelection(this.shoppingCartModel()?.DayOfWeekList ?? [], this.deliveryTime()),
  );
  readonly isSlotAvailable = computed(() => !!firstFreeTime(this.availableDeliverySlots()));
  readonly AdditionalNotes = this.draft.note;
  readonly CheckoutFileUrl = this.draft.documentUrl;
  readonly fileUploadRequiredError = computed(() => this.missing()?.entry === 'document');

  // ---- payment

  override readonly amountBelowWalletMinimum = computed(() =>
    amountBelowWalletMinimum(this.orderTotal(), this.paymentMethodModel()),
  );

  protected override cost(totals: OrderTotals): number {
    return orderCost(totals, this.DiscountTypeId());
  }

  protected override collectedCashback(): CollectedCashback | undefined {
    const model = this.shoppingCartModel();
    if (!model) return undefined;
    const { CashbackWalletSettings: rules, OrderCashbacksCount: count, OrderCashbacksTotal: total } = model;
    return { rules, ordersSinceCashbackUse: count, cashbackAmount: total };
  }

  /**
   * Changes the way to pay and sends it to the server. If that fails, a message is shown and the choice stays: the
   * server checks it again when the order is placed.
   */
  override changePaymentMethod(systemName: string): void {
    super.changePaymentMethod(systemName);
    void this.sendPaymentMethod(systemName);
  }

  private async sendPaymentMethod(systemName: string): Promise<void> {
    const { common, orderService } = this;
    const usesPoints = !!this.paymentMethodModel()?.UseRewardPoints;
    try {
      const request = orderService.SelectPaymentMethod(systemName, usesPoints);
      const { r } = await common.askByStatus(request, byResponseStatus);
      const paymentMethod = common.readField(r);
      if (paymentMethod) this.setMethodShortName(systemName, paymentMethod.ShortName);
    } catch (failure) {
      common.showFailure(failure);
    }
  }

  private setMethodShortName(systemName: string, ShortName: string): void {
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

  // ---- what the customer agrees to

  /** Everything that the page shows about the order. */
  private readonly terms = computed((): Terms => {
    const [delivery, time] = [this.delivery(), this.deliveryTime()];
    const address = this.deliveryAddress();
    return {
      'Order.Products': productTerms(this.shoppingCartModel()?.Items ?? []),
      'admin.orders.fields.deliverymethodid': delivery && {
        id: delivery.deliveryMethodId,
        text: delivery.deliveryMethodText,
      },
      'Member.checkout.deliveryTimeSlot': time && {
        id: `${time.day.Date} ${time.slot.FromTime}-${time.slot.ToTime}`,
        text: `${this.day.transform(time.day.Date)}, ${time.slot.TimeSlot}`,
      },
      'Order.deliveryAddress': [this.deliveryAddressLine(), address?.PhoneNumber, address?.Email].map((text) => ({
        text: String(text ?? ''),
      })),
      ...this.paymentTerms(),
    };
  });
  readonly agreement = new Agreement(this.terms);

  constructor() {
    super();
    effect(() => {
      const method = this.method();
      if (method && !isWallet(method)) this.draft.paymentMethod.set(method);
    });
  }

  protected override rememberedMethodName(): string | undefined {
    return untracked(this.draft.paymentMethod)?.PaymentMethodSystemName;
  }

  /** Shows a reply, and names what it changes. At the first reply, that is what an earlier visit to the page has shown. */
  showReply(model: CheckoutModel, methods: PaymentMethodModel | undefined, hasChangedCoupon: boolean): void {
    const { coupon, paymentMethod, usesWallet } = this.draft;
    const [method, code] = [paymentMethod(), coupon()?.Couponcode.toUpperCase()];
    const isFirst = !this.shoppingCartModel();
    const earlierTerms: Terms = {
      [couponLabel]: code,
      [paymentMethodLabel]: method && !usesWallet() ? this.toTerm(method) : undefined,
    };
    const shown = { ...this.terms(), ...(isFirst && earlierTerms), ...(hasChangedCoupon && termsChangedByCoupon) };
    this.agreement.update(() => {
      this.applyModel(model);
      if (methods) this.paymentMethodModel.set(methods);
    }, shown);
  }

  /** What is remembered of the order until the customer has seen its result. */
  describe(): Purchase {
    const name = this.shoppingCartModel()!.vendorName;
    return { kind: 'food', name, price: this.price(this.payment()?.toPay), terms: this.agreement.fingerprint() };
  }

  /** Removes the address from the page, because the customer has to choose another one. */
  removeAddress(): void {
    this.shoppingCartModel.update(
      (model) => model && { ...model, OrderReviewData: { ...model.OrderReviewData!, BillingAddress: null } },
    );
  }

  // ---- loading and sending

  /**
   * Shows a newly loaded order. The customer's earlier choices are kept if they are still possible. If the chosen time
   * isn't free any more, the customer has to choose another one. But the first free time is replaced by the next one if
   * the customer hasn't touched it.
   */
  private applyModel(model: CheckoutModel): void {
    const { CheckoutFileUrl, DayOfWeekList: days } = model;
    this.shoppingCartModel.set(model);
    this.discountBox.set(model.DiscountBox ?? undefined);
    this.applyTotals(model.OrderTotals, model.DiscountBox?.AppliedDiscountsWithCodes[0]);
    this.deliveryTime.update(
      (oldTime) => findChosenTimeIfFree(days, oldTime) ?? (this.isTimeChosen() ? undefined : firstFreeTime(days)),
    );
    this.CheckoutFileUrl.update((oldUrl) => CheckoutFileUrl || oldUrl);
  }

  override applyTotals(totals: OrderTotals, coupon?: AppliedDiscount): void {
    super.applyTotals(totals, coupon);
    this.draft.coupon.set(coupon && { Couponcode: coupon.CouponCode, DiscountTypeId: coupon.DiscountTypeId });
  }

  /** Returns the record that is sent to place the order. */
  createOrderRecord(): CheckoutModel {
    const model = this.shoppingCartModel()!;
    const { deliveryMethodId, deliveryMethodText } = this.delivery()!;
    const { cashbackUsed, toPay, walletLeft, walletPart } = this.payment()!;
    const time = this.deliveryTime();
    const order: CheckoutModel = {
      ...model,
      CustomerId: this.values.customerId,
      OrderTotals: this.orderTotal()!,
      DiscountBox: this.discountBox() ?? null,
      DiscountTypeId: this.DiscountTypeId(),
      CouponCodeName: this.discountBox()?.CurrentCode ?? null,
      DeliveryMethods: model.DeliveryMethods.map((method) => ({
        ...method,
        Selected: isChosenMethod(method, deliveryMethodId),
      })),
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
    // The loaded record can contain fields for a payment by cheque. They are not sent, as this page doesn't offer it.
    for (const name of ['BankName', 'BranchName', 'ChequeDDNo', 'HChequeDDDate'] as const) delete order[name];
    return order;
  }
}
