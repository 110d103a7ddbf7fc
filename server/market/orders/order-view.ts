/*
 * Turns a stored order into the records that the application receives: a list entry, the full
 * details and the tracking data. Status, payment status and the visible rider are derived from the
 * order's stage at the moment of the call, so the same order can give a different record later.
 * Amounts come from the order itself and are written in its own currency, while names and labels
 * follow the language of the view. Paths of delivery photographs are shared by all views through
 * one module-wide map.
 */
import type { CustomerOrder, DeliveryAgentTracking, FoodDeliveryOrderDetail } from '../../../src/records/orders.ts';
import { DeliveryMethod, OrderStatus, OrderType } from '../../../src/utility/enums.ts';
import { streetAddress } from '../../data/city.ts';
import { shopTypes } from '../../data/shop-types.ts';
import { picture } from '../../hosted/pictures.ts';
import { html, say, type LanguageId, type Texts } from '../../texts.ts';
import { choicesAsText, deliveryTexts } from '../food-order/cart-model.ts';
import { localTime } from '../clock.ts';
import type { Market } from '../market.ts';
import { cents, written } from '../money.ts';
import type { Order } from './orders.ts';
import { paymentMethod } from '../food-order/payment-methods.ts';
import { windowText } from '../food-order/slots.ts';
import { orderTotals } from '../food-order/totals.ts';

/** The application compares some of them: these are the same in every language. */
const statusTexts: Partial<Record<OrderStatus, Texts>> = {
  [OrderStatus.Placed]: ['Placed', 'Recibido', 'تم الطلب'],
  [OrderStatus.Pending]: ['Accepted', 'Aceptado', 'تم قبول الطلب'],
  [OrderStatus.ReadyForDelivery]: ['Ready', 'Listo', 'جاهز'],
  [OrderStatus.InTransit]: ['On the way', 'En camino', 'في الطريق'],
  [OrderStatus.Complete]: ['Delivered', 'Delivered', 'Delivered'],
  [OrderStatus.Cancelled]: ['Cancelled', 'Cancelled', 'Cancelled'],
  [OrderStatus.Rejected]: ['Declined', 'Rechazado', 'مرفوض'],
};
const kind = ['Single order', 'Pedido único', 'طلب واحد'] as const;
const paid = ['Paid', 'Pagado', 'مدفوع'] as const;
const pending = ['Pending', 'Pendiente', 'قيد الانتظار'] as const;
/**
 * For an order that was paid and then cancelled or rejected.
 */
const refunded = ['Refunded', 'Reembolsado', 'تم رد المبلغ'] as const;
/**
 * For an order that was cancelled or rejected while it was still unpaid.
 */
const dropped = ['Nothing to pay', 'Nada que pagar', 'لا شيء للدفع'] as const;

/**
 * Keyed by the order object, not by its id: a copy of an order would get a photograph of its own.
 * The weak keys let an entry go once nothing else holds the order.
 */
const proofs = new WeakMap<Order, string>();

/**
 * What the customer pays after the coupon on the total, cashback and wallet. With a grand total of
 * 50, a coupon of 5, cashback of 3 and 10 from the wallet, 32 remains. It doesn't look at whether
 * that rest has been paid already; paymentStatus tells this.
 */
const amountToPay = ({ amounts, payment }: Order) =>
  cents(amounts.grandTotal - amounts.orderTotalDiscount - payment.fromCashback - payment.fromWallet);

/** How orders go out. */
export class OrderView {
  private readonly market: Market;
  private readonly language: LanguageId;

  /**
   * A view is bound to one language. Another language needs another view of the same market.
   */
  constructor(market: Market, language: LanguageId) {
    this.market = market;
    this.language = language;
  }

  /**
   * The status of the current stage has to be among statusTexts, as there is no fallback text.
   */
  status(order: Order): string {
    return say(statusTexts[this.market.orders.stage(order).status]!, this.language);
  }

  /**
   * A system name that is not among the known methods is shown as it is.
   */
  paymentMethod({ payment }: Order): string {
    const method = paymentMethod(payment.method);
    return method ? say(method.texts, this.language) : payment.method;
  }

  /**
   * Combines two questions: is the order paid, and is it cancelled or rejected? The id borrows the
   * numbers of OrderStatus. Paid and refunded orders both get Complete, an open payment gets
   * Pending, and an unpaid order that was called off gets 0. Readers who need to tell a refund
   * from a payment therefore have to use the text.
   */
  private paymentStatus(order: Order): { id: number; text: string } {
    const { orders } = this.market;
    const { status } = orders.stage(order);
    const isOff = status === OrderStatus.Cancelled || status === OrderStatus.Rejected;
    const [texts, id] = orders.isPaid(order)
      ? ([isOff ? refunded : paid, OrderStatus.Complete] as const)
      : ([isOff ? dropped : pending, isOff ? 0 : OrderStatus.Pending] as const);
    return { id, text: say(texts, this.language) };
  }

  entry(order: Order): CustomerOrder {
    const { amounts, id, placedAt, slot } = order;
    // The vendor has to be in the catalogue still, and its shop type in the list for this
    // language. Otherwise the entry can't be built and the call throws.
    const { shopType } = this.market.catalogue.vendor(order.vendorId)!;
    const { Id, Name } = shopTypes(this.language).find((one) => one.Id === shopType)!;
    // OrderTotal is the grand total before the coupon on it, cashback and wallet are taken off;
    // AmountToPayString is what remains after them. The scheduled time is the start of the window,
    // so a start of 18:30 ends up as T18:30:00 after the day.
    return {
      Id: id,
      CustomOrderNumber: String(id),
      OrderType: say(kind, this.language),
      OrderTypeId: OrderType.Individual,
      IsFreeTrial: false,
      AmountToPayString: written(amountToPay(order), amounts.currency),
      OrderTotal: written(amounts.grandTotal, amounts.currency),
      OrderStatusId: this.market.orders.stage(order).status,
      OrderStatus: this.status(order),
      ScheduledDateTime: slot ? `${slot.day}T${slot.from}:00` : null,
      CreatedDate: localTime(placedAt),
      ShopType: { Id, Name },
    };
  }

  /**
   * Builds the full record in one go. Missing values go out as an empty string, 0 or null,
   * depending on the field, so that the record keeps its shape for orders without an address,
   * slot, rider or review. Several amounts are sent both as a number and as text, which lets a
   * reader test for zero without parsing the text.
   */
  details(order: Order): FoodDeliveryOrderDetail {
    const { address, amounts, delivery, payment, review, slot } = order;
    const { catalogue, orders } = this.market;
    const vendor = catalogue.vendor(order.vendorId)!;
    const shopType = shopTypes(this.language).find(({ Id }) => Id === vendor.shopType)!;
    const stage = orders.stage(order);
    // Binds the order's currency, so that the amounts formatted here can't end up in different
    // ones.
    const text = (amount: number) => written(amount, amounts.currency);
    const totals = orderTotals(amounts, this.language);
    // Undefined until the order is ready to go. The rider's name, number and the handover code
    // below all depend on it, so they appear together.
    const rider = this.rider(order);
    const paymentStatus = this.paymentStatus(order);
    // A position is latitude first, then longitude. The pair also stands in for the customer's
    // coordinates when the order has no address.
    const [latitude, longitude] = vendor.position;
    return {
      Id: order.id,
      CustomOrderNumber: String(order.id),
      OrderTypeId: OrderType.Individual,
      orderStatusId: stage.status,
      OrderStatus: this.status(order),
      FooddeliveryShippingStatusId: stage.shipping,
      CanCancelOrder: orders.canCancel(order),
      CancellationReason: order.reason ?? null,
      DeliveryOtp: rider ? order.code : '',
      OrderSettings: {
        OrderCancellationIntervalInSeconds: orders.secondsToCancel(order),
        OrderCompletionInAppOtpEnabled: true,
      },
      ShopType: shopType,
      DeliveryMethodId: delivery,
      DeliveryMethod: say(deliveryTexts[delivery], this.language),
      AdditionalNotes: order.note ?? '',

      VendorId: vendor.id,
      VendorName: vendor.name,
      VendorContactNumber: vendor.phone,
      PartnerAddress: vendor.hidesAddress ? '' : streetAddress(vendor.position),
      VendorAddress: { Latitude: latitude, Longitude: longitude },
      VendorSettings: { AllowCustomersToContactVendors: true, AllowCustomersToViewAddress: !vendor.hidesAddress },
      DeliveryAgentId: rider?.id ?? 0,
      DeliveryAgentName: rider?.name ?? null,
      DeliveryAgentContactNumber: rider?.phone ?? null,
      BillingAddress: {
        Address1: address?.Address1 ?? '',
        Address2: address?.Address2 ?? '',
        City: address?.City ?? '',
        StateProvinceName: address?.StateProvinceName ?? '',
        ZipPostalCode: address?.ZipPostalCode ?? '',
        PhoneEnabled: !!address?.PhoneNumber,
        PhoneNumber: address?.PhoneNumber ?? '',
        FaxEnabled: !!address?.FaxNumber,
        FaxNumber: address?.FaxNumber ?? '',
        Latitude: address?.Latitude ?? latitude,
        Longitude: address?.Longitude ?? longitude,
      },
      ScheduledDeliveryDateString: slot ? `${slot.day}T00:00:00` : '',
      ScheduledTimeSlotAmPm: slot ? windowText(slot.from, slot.to, this.language) : '',
      FollowupDate: '',
      FileUrl: order.document ?? '',
      PresciptionUrl: '',
      DeliveryProof: this.proof(order),
      Items: order.lines.map((line) => ({
        ProductName: line.name,
        UnitPrice: text(line.unitPrice),
        Quantity: line.quantity,
        SubTotal: text(cents(line.unitPrice * line.quantity)),
        AttributeInfo: choicesAsText(line, amounts.currency).map(html).join('<br />') || null,
      })),

      PaymentMethod: this.paymentMethod(order),
      PaymentMethodSystemName: payment.method,
      PaymentMethodStatus: paymentStatus.text,
      PaymentMethodStatusId: paymentStatus.id,
      CashbackAmount: payment.earnedCashback,
      CashbackAmountString: text(payment.earnedCashback),
      CashbackUsedAmount: payment.fromCashback,
      CashbackUsedAmountString: text(payment.fromCashback),
      CashbackLapsedAmount: payment.lapsedCashback,
      CashbackLapsedAmountString: text(payment.lapsedCashback),
      OrderSubtotal: totals.SubTotal,
      OrderSubTotalDiscount: totals.SubTotalDiscount,
      CouponCodeName: order.coupon ?? '',
      DisplayTaxRates: totals.DisplayTaxRates,
      Tax: totals.Tax ?? '',
      Taxes: totals.Taxes,
      OrderInfo: { DeliveryCharges: 0, DeliveryChargesString: text(0) },
      PackagingCharges: totals.PackagingChargesTotal ?? '',
      PackagingChargesValue: amounts.packaging,
      PackagingChargesTaxRate: JSON.stringify(totals.PackagingChargesTaxRateInfo),
      SecurityDeposit: totals.SecurityDepositEnabled ? totals.SecurityDepositTotal : '',
      SecurityDepositValue: amounts.deposit,
      SecurityDepositTaxRate: JSON.stringify(totals.SecurityDepositTaxRateInfo),
      OrderGrandTotal: totals.OrderGrandTotal,
      OrderTotalDiscount: totals.OrderTotalDiscount,
      EWalletAmount: payment.fromWallet,
      EWalletAmountString: text(payment.fromWallet),
      AmountToPay: amountToPay(order),
      AmountToPayString: text(amountToPay(order)),

      isOrderReviewSubmitted: !!review,
      orderReviewViewModel: review
        ? {
            QualityRating: review.quality,
            PriceRating: review.price,
            ReviewText: review.text,
            DeliveryTimeFrameRating: review.punctuality,
            CommunicationRating: review.communication,
            DeliveryReviewText: review.deliveryText,
          }
        : null,
    };
  }

  /**
   * Uses the same rule for the rider as the details, so both records reveal the name and the code
   * at the same stage. The position, distance and minutes come from the orders and are sent even
   * while no rider is named.
   */
  tracking(order: Order): DeliveryAgentTracking {
    const { orders } = this.market;
    const stage = orders.stage(order);
    const rider = this.rider(order);
    const { kilometres, minutes, position } = orders.whereabouts(order);
    return {
      OrderStatusId: stage.status,
      OrderStatus: this.status(order),
      ShipmentStatusId: stage.shipping,
      DeliveryAgentName: rider?.name ?? null,
      DeliveryAgentId: rider?.id ?? 0,
      PaymentMethodStatus: this.paymentStatus(order).text,
      DeliveryOtp: rider ? order.code : '',
      durationInMinutes: minutes,
      distanceInKms: kilometres,
      Latitude: position[0],
      Longitude: position[1],
    };
  }

  /** The rider's photograph of the parcel at the door. */
  private proof(order: Order): string {
    // Needs both a rider and the status Complete. Other orders get an empty path.
    const isThere = order.rider && this.market.orders.stage(order).status === OrderStatus.Complete;
    if (!isThere) return '';
    // Later calls reuse the first path. Without this, each request for the details would hand
    // another file to the papers.
    const known = proofs.get(order);
    if (known) return known;
    // Passed on as a function, so the picture is not drawn here but when the function is called.
    const content = () => picture('shop', { things: ['1f6aa', '1f6cd-fe0f'], ground: 'stone' });
    const path = this.market.papers.keep({ name: `delivery-${order.id}.webp`, type: 'image/webp', content });
    proofs.set(order, path);
    return path;
  }

  /** Nobody is named before the order is ready to go. */
  private rider(order: Order): Order['rider'] {
    const { status } = this.market.orders.stage(order);
    // Cancelled and Rejected are not in this list, so a rider who was already named disappears
    // again when the order is called off.
    const isNamed: OrderStatus[] = [OrderStatus.ReadyForDelivery, OrderStatus.InTransit, OrderStatus.Complete];
    // An order that the customer fetches names no rider, even if one is stored with it.
    return order.delivery === DeliveryMethod.HomeDelivery && isNamed.includes(status) ? order.rider : undefined;
  }
}
