import { Injectable, computed, inject, signal } from '@angular/core';
import {
  amountBelowWalletMinimum,
  orderCost,
  type CollectedCashback,
} from '../../../components/widgets/payment/order-payment.ts';
import { PaymentChoices } from '../../../components/widgets/payment/payment-choices.ts';
import type { AppliedDiscount, CheckoutModel, OrderTotals } from '../../../records/food-order.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { byResponseStatus } from '../../../utility/asking/replies.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { OrderDraft } from '../order-draft.ts';
import { firstFreeTime, withSelection, findChosenTimeIfFree } from './delivery-days.ts';

/** The state of the checkout page: the server's data, the customer's choices, and the amounts computed from both. */
@Injectable()
export class Checkout extends PaymentChoices {
  private readonly common = inject(CommonUtility);
  private readonly orderService = inject(OrderService);
  readonly shoppingCartModel = signal<CheckoutModel | undefined>(undefined);

  // ---- delivery time, note and document

  private readonly draft = inject(OrderDraft);
  readonly deliveryTime = this.draft.deliveryTime;
  readonly availableDeliverySlots = computed(() =>
    withSelection(this.shoppingCartModel()?.DayOfWeekList ?? [], this.deliveryTime()),
  );
  readonly isSlotAvailable = computed(() => !!firstFreeTime(this.availableDeliverySlots()));
  readonly AdditionalNotes = this.draft.note;
  readonly CheckoutFileUrl = this.draft.documentUrl;
  /**
   * How often the customer has tried to place the order without the required document. After each try, the page scrolls
   * to the upload.
   */
  readonly fileUploadRequiredError = signal(0);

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

  // ---- loading and sending

  /** Shows a newly loaded order. The customer's earlier choices are kept if they are still possible. */
  applyModel(model: CheckoutModel): void {
    const { CheckoutFileUrl, DayOfWeekList: days } = model;
    this.draft.resetIfOtherCart(model.Items);
    this.shoppingCartModel.set(model);
    this.discountBox.set(model.DiscountBox ?? undefined);
    this.applyTotals(model.OrderTotals, model.DiscountBox?.AppliedDiscountsWithCodes[0]);
    this.deliveryTime.update((oldTime) => findChosenTimeIfFree(days, oldTime) ?? firstFreeTime(days));
    this.CheckoutFileUrl.update((oldUrl) => CheckoutFileUrl || oldUrl);
  }

  override applyTotals(totals: OrderTotals, coupon?: AppliedDiscount): void {
    super.applyTotals(totals, coupon);
    this.draft.coupon.set(coupon && { Couponcode: coupon.CouponCode, DiscountTypeId: coupon.DiscountTypeId });
  }

  /** Returns the record that is sent to place the order. */
  createOrderRecord(deliveryMethodText: string): CheckoutModel {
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
    // The loaded record can contain fields for a payment by cheque. They are not sent, as this page doesn't offer it.
    for (const name of ['BankName', 'BranchName', 'ChequeDDNo', 'HChequeDDDate'] as const) delete order[name];
    return order;
  }
}
