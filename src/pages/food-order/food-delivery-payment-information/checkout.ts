import { Injectable, computed, inject, signal } from '@angular/core';
import {
  missingForWallet,
  orderCost,
  type CollectedCashback,
} from '../../../components/widgets/payment/order-payment.ts';
import { PaymentChoices } from '../../../components/widgets/payment/payment-choices.ts';
import type { AppliedDiscount, CheckoutModel, OrderTotals } from '../../../records/food-order.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { byResponseStatus } from '../../../utility/asking/replies.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { OrderWishes } from '../order-wishes.ts';
import { firstFree, marked, stillFree } from './delivery-days.ts';

/** The order on the checkout page: what the server has sent, what the customer has decided, and what follows from both. */
@Injectable()
export class Checkout extends PaymentChoices {
  private readonly common = inject(CommonUtility);
  private readonly orderService = inject(OrderService);
  readonly shoppingCartModel = signal<CheckoutModel | undefined>(undefined);

  // ---- when, and with what

  private readonly wishes = inject(OrderWishes);
  readonly deliveryTime = this.wishes.deliveryTime;
  readonly availableDeliverySlots = computed(() =>
    marked(this.shoppingCartModel()?.DayOfWeekList ?? [], this.deliveryTime()),
  );
  readonly isSlotAvailable = computed(() => !!firstFree(this.availableDeliverySlots()));
  readonly AdditionalNotes = this.wishes.note;
  readonly CheckoutFileUrl = this.wishes.document;
  /** How often the order was to be placed without the document that the shop asks for. */
  readonly fileUploadRequiredError = signal(0);

  // ---- how it is paid

  override readonly missingForWallet = computed(() => missingForWallet(this.orderTotal(), this.paymentMethodModel()));

  protected override cost(totals: OrderTotals): number {
    return orderCost(totals, this.DiscountTypeId());
  }

  protected override collectedCashback(): CollectedCashback | undefined {
    const model = this.shoppingCartModel();
    if (!model) return undefined;
    const { CashbackWalletSettings: rules, OrderCashbacksCount: count, OrderCashbacksTotal: total } = model;
    return { rules, count, total };
  }

  /** The server is told of every choice. A refusal shows, and the choice stays: placing the order decides. */
  override changePaymentMethod(systemName: string): void {
    super.changePaymentMethod(systemName);
    void this.tell(systemName);
  }

  private async tell(systemName: string): Promise<void> {
    const { common, orderService } = this;
    const usesPoints = !!this.paymentMethodModel()?.UseRewardPoints;
    try {
      const telling = orderService.SelectPaymentMethod(systemName, usesPoints);
      const { r } = await common.askByStatus(telling, byResponseStatus);
      const method = common.readField(r);
      if (method) this.takeShortName(systemName, method.ShortName);
    } catch (failure) {
      common.showFailure(failure);
    }
  }

  /** The short name counts for this method only, whichever is chosen by then. */
  private takeShortName(systemName: string, ShortName: string): void {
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

  // ---- changes

  /** The server's order takes the place of what shows. What the customer has decided stays, as far as it can. */
  take(model: CheckoutModel): void {
    const { CheckoutFileUrl, DayOfWeekList: days } = model;
    this.wishes.follow(model.Items);
    this.shoppingCartModel.set(model);
    this.discountBox.set(model.DiscountBox ?? undefined);
    this.takeTotals(model.OrderTotals, model.DiscountBox?.AppliedDiscountsWithCodes[0]);
    this.deliveryTime.update((chosen) => stillFree(days, chosen) ?? firstFree(days));
    this.CheckoutFileUrl.update((own) => CheckoutFileUrl || own);
  }

  override takeTotals(totals: OrderTotals, coupon?: AppliedDiscount): void {
    super.takeTotals(totals, coupon);
    this.wishes.coupon.set(coupon && { Couponcode: coupon.CouponCode, DiscountTypeId: coupon.DiscountTypeId });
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
