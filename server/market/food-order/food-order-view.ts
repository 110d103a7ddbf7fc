/*
 * Builds what the app shows of a placed food order: the entry in the list, the details, the
 * tracking of the rider and the data for a cancellation. A view belongs to one order and one
 * language and works out its values on request, so they follow the order's present stage. The
 * status decides what is still to pay, which cashback is shown and whether the rider is visible.
 * Amounts are in the currency stored with the order. The only thing kept between requests is the
 * path of the delivery photo.
 */
import { OrderStatus, OrderType } from '../../../src/common/enums.ts';
import type { CustomerOrder, DeliveryAgentTracking, FoodDeliveryOrderDetail } from '../../../src/records/orders.ts';
import { streetAddress } from '../../data/city.ts';
import { shopTypes } from '../../data/shop-types.ts';
import { getPicture } from '../../hosted/pictures.ts';
import { escapeHtml, translate, type LanguageId } from '../../texts.ts';
import { localTime } from '../clock.ts';
import type { Market } from '../market.ts';
import type { Refund } from '../orders/refund.ts';
import { roundToCents, formatAmount } from '../money.ts';
import type { Cancellation, OrderView } from '../orders/order-book.ts';
import { isCancelledOrRejected, orderStatusText } from '../orders/order-status.ts';
import { choicesAsText, deliveryTexts } from './cart-model.ts';
import { priceToPay, type FoodOrder, type FoodOrders } from './food-orders.ts';
import { paymentMethodText } from './payment-methods.ts';
import { formatTimeSlot } from './slots.ts';
import { orderTotals } from './totals.ts';

const singleOrderText = ['Single order', 'Pedido único', 'طلب واحد'] as const;
const paidText = ['Paid', 'Pagado', 'مدفوع'] as const;
const pendingText = ['Pending', 'Pendiente', 'قيد الانتظار'] as const;
const refundedText = ['Refunded', 'Reembolsado', 'تم رد المبلغ'] as const;
const nothingToPayText = ['Nothing to pay', 'Nada que pagar', 'لا شيء للدفع'] as const;

/**
 * Takes only an existing review; `details` sends null for an order without one.
 */
const reviewRecord = (review: NonNullable<FoodOrder['review']>) => ({
  QualityRating: review.quality,
  PriceRating: review.price,
  ReviewText: review.text,
  DeliveryTimeFrameRating: review.punctuality,
  CommunicationRating: review.communication,
  DeliveryReviewText: review.deliveryText,
});

/**
 * Kept outside the class so that different views of an order share one photo. The key is the order
 * object itself, not its id, and the weak map doesn't keep an order in memory that is otherwise
 * gone.
 */
const deliveryPhotoPaths = new WeakMap<FoodOrder, string>();

/** Converts a food order to the records that the server sends. */
export class FoodOrderView implements OrderView {
  protected readonly market: Market;
  /**
   * The order book that `order` belongs to, which answers for its stage, payment and refund. It is
   * passed in separately instead of being taken from `market`.
   */
  private readonly orders: FoodOrders;
  protected readonly order: FoodOrder;
  protected readonly language: LanguageId;

  constructor(market: Market, orders: FoodOrders, order: FoodOrder, language: LanguageId) {
    this.market = market;
    this.orders = orders;
    this.order = order;
    this.language = language;
  }

  /**
   * Asks for the current stage on each use, so a view that is kept for a while doesn't show an old
   * status.
   */
  protected get status(): OrderStatus {
    return this.orders.currentStage(this.order).status;
  }

  /**
   * The status that the order's page gets. The page doesn't know every status of the general shop, so `GoodsOrderView`
   * overrides this.
   */
  protected get shownStatus(): OrderStatus {
    return this.status;
  }

  /**
   * Goes by the real status, not by `shownStatus`, so the wording stays exact even where a
   * subclass replaces the number.
   */
  protected get statusText(): string {
    return orderStatusText(this.status, this.language);
  }

  private get paymentMethod(): string {
    return paymentMethodText(this.order.payment.method, this.language);
  }

  /**
   * The ids are borrowed from `OrderStatus`, with 0 for nothing to pay. A cancelled order that was
   * paid reads "Refunded" but keeps the id of a completed payment; one that wasn't paid reads
   * "Nothing to pay" with the id 0.
   */
  private get paymentStatus(): { id: number; text: string } {
    const isCancelled = isCancelledOrRejected(this.status);
    const [texts, id] = this.orders.isPaid(this.order)
      ? ([isCancelled ? refundedText : paidText, OrderStatus.Complete] as const)
      : ([isCancelled ? nothingToPayText : pendingText, isCancelled ? 0 : OrderStatus.Pending] as const);
    return { id, text: translate(texts, this.language) };
  }

  /**
   * A price of 30 with 10 from the wallet gives 20. Paying the order doesn't lower this figure;
   * whether it is paid is told by `paymentStatus`. Rounding removes tiny remainders of the
   * subtraction.
   */
  private get amountToPay(): number {
    return isCancelledOrRejected(this.status)
      ? 0
      : roundToCents(priceToPay(this.order) - this.order.payment.fromWallet);
  }

  /**
   * The order's cashback: what it earned, what was used to pay for it, and what expired unused. Cancelled orders show
   * only the used cashback, because that was subtracted from their price.
   */
  private get cashback() {
    // The stored figures stay untouched; only the shown ones become 0 after a cancellation.
    const { earnedCashback: earned, fromCashback: used, lapsedCashback: lapsed } = this.order.payment;
    return isCancelledOrRejected(this.status) ? { earned: 0, used, lapsed: 0 } : { earned, used, lapsed };
  }

  listEntry(): CustomerOrder {
    // An order without a number of its own is shown under its id, here and in `details`.
    const { amounts, id, number = String(id), placedAt, slot, vendorId } = this.order;
    const { shopType } = this.market.catalogue.vendor(vendorId)!;
    // The vendor has to stay in the catalogue and its shop type in the list, even for old orders.
    // If either is missing, taking the fields out of `undefined` throws and the entry can't be
    // built.
    const { Id, Name } = shopTypes(this.language).find((one) => one.Id === shopType)!;
    // The list gets the real status, while the order's page gets `shownStatus`. A slot on
    // 2027-01-31 from 18:00 becomes `2027-01-31T18:00:00`; an order without a slot has null.
    return {
      Id: id,
      CustomOrderNumber: number,
      OrderType: translate(singleOrderText, this.language),
      OrderTypeId: OrderType.Individual,
      IsFreeTrial: false,
      // the price of the order, even if it was paid from the wallet or refunded
      AmountToPayString: formatAmount(priceToPay(this.order), amounts.currency),
      OrderTotal: formatAmount(amounts.grandTotal, amounts.currency),
      OrderStatusId: this.status,
      OrderStatus: this.statusText,
      ScheduledDateTime: slot ? `${slot.day}T${slot.from}:00` : null,
      CreatedDate: localTime(placedAt),
      ShopType: { Id, Name },
    };
  }

  details(): FoodDeliveryOrderDetail {
    // `rider` is the getter below, not the field of the order, so it is undefined while customers
    // may not see the rider yet. Name, phone, id and delivery code are therefore held back
    // together.
    const { order, orders, rider } = this;
    const { delivery, slot } = order;
    // Missing texts are sent as empty strings, but a missing reason, rider name or phone as null.
    return {
      Id: order.id,
      CustomOrderNumber: order.number ?? String(order.id),
      OrderTypeId: OrderType.Individual,
      orderStatusId: this.shownStatus,
      OrderStatus: this.statusText,
      FooddeliveryShippingStatusId: orders.currentStage(order).shipping,
      CanCancelOrder: orders.canCancel(order),
      CancellationReason: order.reason ?? null,
      OrderSettings: {
        OrderCancellationIntervalInSeconds: orders.secondsToCancel(order),
        OrderCompletionInAppOtpEnabled: true,
      },
      ...this.vendorAndAddressFields(),
      DeliveryMethodId: delivery,
      DeliveryMethod: translate(deliveryTexts[delivery], this.language),
      DeliveryOtp: rider ? order.code : '',
      DeliveryAgentId: rider?.id ?? 0,
      DeliveryAgentName: rider?.name ?? null,
      DeliveryAgentContactNumber: rider?.phone ?? null,
      ScheduledDeliveryDateString: slot ? `${slot.day}T00:00:00` : '',
      ScheduledTimeSlotAmPm: slot ? formatTimeSlot(slot.from, slot.to, this.language) : '',
      AdditionalNotes: order.note ?? '',
      FollowupDate: '',
      FileUrl: order.document ?? '',
      PresciptionUrl: '',
      DeliveryProof: this.deliveryPhoto,
      ...this.amountFields(),
      ...this.paymentFields(),
      isOrderReviewSubmitted: !!order.review,
      orderReviewViewModel: order.review ? reviewRecord(order.review) : null,
    };
  }

  private vendorAndAddressFields() {
    const vendor = this.market.catalogue.vendor(this.order.vendorId)!;
    const { address } = this.order;
    // The position is stored as latitude, then longitude. It also fills in the coordinates of the
    // billing address if the order has none, as with pickup, where `Checkout` stores no address.
    const [latitude, longitude] = vendor.position;
    return {
      ShopType: shopTypes(this.language).find(({ Id }) => Id === vendor.shopType)!,
      VendorId: vendor.id,
      VendorName: vendor.name,
      VendorContactNumber: vendor.phone,
      PartnerAddress: vendor.hidesAddress ? '' : streetAddress(vendor.position),
      VendorAddress: { Latitude: latitude, Longitude: longitude },
      VendorSettings: { AllowCustomersToContactVendors: true, AllowCustomersToViewAddress: !vendor.hidesAddress },
      BillingAddress: {
        Address1: address?.Address1 ?? '',
        Address2: address?.Address2 ?? '',
        City: address?.City ?? '',
        StateProvinceName: address?.StateProvinceName ?? '',
        CountryName: address?.CountryName ?? '',
        ZipPostalCode: address?.ZipPostalCode ?? '',
        PhoneEnabled: !!address?.PhoneNumber,
        PhoneNumber: address?.PhoneNumber ?? '',
        FaxEnabled: !!address?.FaxNumber,
        FaxNumber: address?.FaxNumber ?? '',
        Latitude: address?.Latitude ?? latitude,
        Longitude: address?.Longitude ?? longitude,
      },
    };
  }

  private amountFields() {
    const { amounts, coupon, lines } = this.order;
    // These totals are already formatted as text in the view's language. The raw amounts are sent
    // next to some of them, for shipping, packaging and deposit.
    const totals = orderTotals(amounts, this.language);
    const text = (amount: number) => formatAmount(amount, amounts.currency);
    // The unit price is multiplied and rounded again here: 3 × 1.10 gives 3.3000000000000003 in
    // floating point and is shown as 3.30. The choices are joined with an HTML tag, so each one is
    // escaped before that. A dish without choices gives an empty string, which `||` turns into
    // null.
    return {
      Items: lines.map((line) => ({
        ProductName: line.name,
        UnitPrice: text(line.unitPrice),
        Quantity: line.quantity,
        SubTotal: text(roundToCents(line.unitPrice * line.quantity)),
        AttributeInfo: choicesAsText(line, amounts.currency).map(escapeHtml).join('<br />') || null,
      })),
      OrderSubtotal: totals.SubTotal,
      OrderSubTotalDiscount: totals.SubTotalDiscount,
      CouponCodeName: coupon ?? '',
      DisplayTaxRates: totals.DisplayTaxRates,
      Tax: totals.Tax ?? '',
      Taxes: totals.Taxes,
      OrderInfo: { DeliveryCharges: amounts.shipping ?? 0, DeliveryChargesString: text(amounts.shipping ?? 0) },
      PackagingCharges: totals.PackagingChargesTotal ?? '',
      PackagingChargesValue: amounts.packaging,
      PackagingChargesTaxRate: JSON.stringify(totals.PackagingChargesTaxRateInfo),
      SecurityDeposit: totals.SecurityDepositEnabled ? totals.SecurityDepositTotal : '',
      SecurityDepositValue: amounts.deposit,
      SecurityDepositTaxRate: JSON.stringify(totals.SecurityDepositTaxRateInfo),
      OrderGrandTotal: totals.OrderGrandTotal,
      OrderTotalDiscount: totals.OrderTotalDiscount,
    };
  }

  private paymentFields() {
    // The getters are read once, so that a number and its text below come from the same value.
    const { amountToPay, cashback, order, paymentStatus } = this;
    const { amounts, payment } = order;
    // Formats with the order's own currency, which may differ from the one that the customer uses
    // now.
    const text = (amount: number) => formatAmount(amount, amounts.currency);
    return {
      PaymentMethod: this.paymentMethod,
      PaymentMethodSystemName: payment.method,
      PaymentMethodStatus: paymentStatus.text,
      PaymentMethodStatusId: paymentStatus.id,
      CashbackAmount: cashback.earned,
      CashbackAmountString: text(cashback.earned),
      CashbackUsedAmount: cashback.used,
      CashbackUsedAmountString: text(cashback.used),
      CashbackLapsedAmount: cashback.lapsed,
      CashbackLapsedAmountString: text(cashback.lapsed),
      EWalletAmount: payment.fromWallet,
      EWalletAmountString: text(payment.fromWallet),
      AmountToPay: amountToPay,
      AmountToPayString: text(amountToPay),
    };
  }

  tracking(): DeliveryAgentTracking {
    // As in `details`, this is the getter, so the delivery code stays empty until the rider may be
    // seen.
    const { order, orders, rider } = this;
    const stage = orders.currentStage(order);
    // The position is read without a check below, so `trackRider` has to return one for any order
    // that is tracked.
    const { position, remainingKm, remainingMinutes } = orders.trackRider(order);
    return {
      OrderStatusId: this.shownStatus,
      OrderStatus: this.statusText,
      ShipmentStatusId: stage.shipping,
      DeliveryAgentName: rider?.name ?? null,
      DeliveryAgentId: rider?.id ?? 0,
      PaymentMethodStatus: this.paymentStatus.text,
      DeliveryOtp: rider ? order.code : '',
      durationInMinutes: remainingMinutes,
      distanceInKms: remainingKm,
      Latitude: position[0],
      Longitude: position[1],
    };
  }

  cancellation(): Cancellation {
    // The rules are asked for in the view's language because the note is shown to the customer.
    const { CancellationNote, OrderCancellationEnabled } = this.orders.orderRulesOf(this.order, this.language);
    return { OrderCancellationEnabled, CancellationNote, refund: this.refund };
  }

  /**
   * Money and used cashback are stated apart, because the cashback was subtracted from the price
   * and isn't part of what was paid. Both are in the order's currency.
   */
  protected get refund(): Refund {
    const { amounts, payment } = this.order;
    return { currency: amounts.currency, money: this.orders.refundAmount(this.order), cashback: payment.fromCashback };
  }

  /** The path of the rider's photo at the door, which this server draws. Empty if no rider has delivered the order. */
  private get deliveryPhoto(): string {
    // Reads the order's own rider, since the status is tested here anyway. Orders that were picked
    // up have no rider and so no photo.
    if (!this.order.rider || this.status !== OrderStatus.Complete) return '';
    // Without this, each look at the details would store another file for the same order.
    const savedPath = deliveryPhotoPaths.get(this.order);
    if (savedPath) return savedPath;
    const [door, shoppingBags] = ['1f6aa', '1f6cd-fe0f'];
    // Passed as a function, so the picture isn't drawn here but when the file store asks for it.
    const content = () => getPicture('shop', { things: [door, shoppingBags], background: 'stone' });
    const path = this.market.files.store({ name: `delivery-${this.order.id}.webp`, type: 'image/webp', content });
    // Has to follow the storing, as the path is known only then.
    deliveryPhotoPaths.set(this.order, path);
    return path;
  }

  /** The rider. Customers see the rider only when the order is ready for delivery, on its way or delivered. */
  private get rider(): FoodOrder['rider'] {
    // A cancelled order isn't in this list, so its rider is hidden again even if one had been
    // assigned.
    const statusesWithRider: OrderStatus[] = [
      OrderStatus.ReadyForDelivery,
      OrderStatus.InTransit,
      OrderStatus.Complete,
    ];
    return statusesWithRider.includes(this.status) ? this.order.rider : undefined;
  }
}
