/*
 * Presents one goods order in one language, both as the entry and details that it shares with food
 * orders and as the fuller records of the shop's own order and shipment views. The calls build on
 * each other: `shipmentDetails` takes its order part from `shopOrder`, which starts from
 * `details`, which adjusts the result of the base class. A change in `details` therefore shows up
 * in all three. Parcels and points come from `GoodsOrders`, and the clock decides what has been
 * sent or has arrived, so the same order can give different records later.
 */
import { OrderStatus } from '../../../src/common/enums.ts';
import type {
  CustomerOrder,
  CustomerOrderDetail,
  FoodDeliveryOrderDetail,
  GoodsOrderAddress,
  Shipment,
  ShipmentDetail,
} from '../../../src/records/orders.ts';
import { labelTexts } from '../../data/labels.ts';
import { shippingMethods } from '../../data/shop.ts';
import { nameIn, translate, type LanguageId } from '../../texts.ts';
import { choicesAsText } from '../food-order/cart-model.ts';
import { FoodOrderView } from '../food-order/food-order-view.ts';
import { priceToPay, type FoodOrder } from '../food-order/food-orders.ts';
import type { SavedAddress } from '../location/address-book.ts';
import type { Market } from '../market.ts';
import { formatAmount } from '../money.ts';
import type { Refund } from '../orders/refund.ts';
import { isCancelledOrRejected } from '../orders/order-status.ts';
import type { GoodsOrders } from './goods-orders.ts';
import type { Parcel } from './parcels.ts';

/**
 * Statuses that are missing here get the text of the base class.
 */
const statusLabels: Partial<Record<OrderStatus, string>> = {
  [OrderStatus.Pending]: 'order.label.pending',
  [OrderStatus.Processing]: 'order.label.processing',
};
const shippedText = ['Shipped', 'Enviado', 'تم الشحن'] as const;
const partlyShippedText = ['Partly shipped', 'Enviado en parte', 'تم شحن جزء منه'] as const;

/**
 * The fields are copied one by one, so anything else in a saved address stays out of the record. A
 * missing or empty phone or fax number switches its `Enabled` flag off.
 */
const addressFields = (address: SavedAddress): GoodsOrderAddress => ({
  FirstName: address.FirstName,
  LastName: address.LastName,
  Email: address.Email,
  Address1: address.Address1,
  Address2: address.Address2,
  City: address.City,
  ZipPostalCode: address.ZipPostalCode,
  StateProvinceName: address.StateProvinceName,
  CountryName: address.CountryName,
  PhoneEnabled: !!address.PhoneNumber,
  PhoneNumber: address.PhoneNumber,
  FaxEnabled: !!address.FaxNumber,
  FaxNumber: address.FaxNumber,
});

/**
 * Converts an order of the general shop, which can have several sellers and parcels, to the records that the server
 * sends.
 */
export class GoodsOrderView extends FoodOrderView {
  /**
   * Kept under its own type, because the parcel and points methods used here are defined in
   * `GoodsOrders`.
   */
  private readonly goodsOrders: GoodsOrders;

  constructor(market: Market, orders: GoodsOrders, order: FoodOrder, language: LanguageId) {
    super(market, orders, order, language);
    this.goodsOrders = orders;
  }

  /** The general shop has its own texts for two statuses. */
  protected override get statusText(): string {
    const label = statusLabels[this.status];
    return label ? translate(labelTexts(label), this.language) : super.statusText;
  }

  /** The order's page has no step for `Processing`, so the most similar status is sent instead. */
  protected override get shownStatus(): OrderStatus {
    return this.status === OrderStatus.Processing ? OrderStatus.ReadyForDelivery : this.status;
  }

  private get shopName(): string {
    return translate(labelTexts('appmenu.ecommerce'), this.language);
  }

  private get shippingMethod(): string {
    // This searches all methods, not just the offered ones, so an order keeps its method's name
    // after that method is switched off. Removing a method from the data would break the orders
    // that used it.
    const method = shippingMethods.find(({ system }) => system === this.order.goods!.shippingMethod)!;
    return nameIn(method, this.language);
  }

  protected override get refund(): Refund {
    // These are the points that `GoodsOrders.setStatus` gives back on cancellation, so both have
    // to use the same calculation.
    return { ...super.refund, points: this.goodsOrders.pointsToReturn(this.order) };
  }

  override listEntry(): CustomerOrder {
    const entry = super.listEntry();
    // An entry without a `ShopType` keeps its empty value; otherwise only the name is replaced.
    return { ...entry, ShopType: entry.ShopType && { ...entry.ShopType, Name: this.shopName } };
  }

  /**
   * Starts from the food order's details and replaces what differs in the shop. With the sellers
   * "A" and "B", `VendorName` becomes "A, B" and both contact settings are false.
   */
  override details(): FoodDeliveryOrderDetail {
    const { amounts, goods, payment } = this.order;
    const { sellers } = goods!;
    const details = super.details();
    return {
      ...details,
      ShopType: details.ShopType && { ...details.ShopType, Name: this.shopName },
      DeliveryMethod: this.shippingMethod,
      VendorName: sellers.join(', '),
      // The page shows only one phone number and one address, so they are hidden if there are several sellers.
      VendorSettings: {
        AllowCustomersToContactVendors: sellers.length === 1,
        AllowCustomersToViewAddress: sellers.length === 1,
      },
      RewardPointsAmount: payment.fromPoints ? formatAmount(payment.fromPoints, amounts.currency) : null,
    };
  }

  // ---- for the general shop's own pages

  get totalText(): string {
    return formatAmount(priceToPay(this.order), this.order.amounts.currency);
  }

  /**
   * The order of the checks matters. Cancelling through `setStatus` empties the list of parcels,
   * so without the first check the comparison below would be 0 === 0 and a cancelled order would
   * count as shipped.
   */
  private get shippingStatus(): string {
    const { order, status } = this;
    if (isCancelledOrRejected(status)) return 'Cancelled';
    if (status === OrderStatus.Pending) return 'Not yet shipped';
    if (status === OrderStatus.Complete) return 'Delivered';
    // With two parcels of which one has left, this compares 1 with 2 and the text is "Partly
    // shipped".
    const areAllSent = this.goodsOrders.sentParcels(order).length === order.parcels!.length;
    return translate(areAllSent ? shippedText : partlyShippedText, this.language);
  }

  /**
   * The moments are in milliseconds and are wrapped as "/Date(…)/" text. The delivery date stays
   * null until the parcel has arrived, so a planned arrival is never sent as a delivery.
   */
  private shipmentFields({ arrivesAt, id, leavesAt, tracking }: Parcel): Shipment {
    const hasArrived = arrivesAt <= this.market.clock.now();
    return {
      Id: id,
      TrackingNumber: tracking,
      ShippedDate: `/Date(${leavesAt})/`,
      DeliveryDate: hasArrived ? `/Date(${arrivesAt})/` : null,
    };
  }

  /**
   * Gives null instead of an empty text if the line has no choices.
   */
  private choicesText(lineIndex: number): string | null {
    return choicesAsText(this.order.lines[lineIndex], this.order.amounts.currency).join(', ') || null;
  }

  shopOrder(siteUrl: string): CustomerOrderDetail {
    const { address, goods, lines } = this.order;
    const details = this.details();
    // Items and order lines are matched by index, so `details` must list the items in the order of
    // the lines. The picture and the choices come from the line, the rest from the item.
    const items = details.Items.map(({ ProductName, Quantity, SubTotal }, index) => ({
      PictureThumbnailUrl: `${siteUrl}pictures/dish/${lines[index].dishId}.webp`,
      ProductName,
      Quantity,
      SubTotal,
      AttributeInfo: this.choicesText(index),
    }));
    // Both addresses must be present: a goods order has a billing address in `goods` besides its
    // delivery address. Only parcels that have already left are listed as shipments.
    return {
      Id: details.Id,
      CustomOrderNumber: details.CustomOrderNumber,
      VendorName: details.VendorName,
      BillingAddress: addressFields(goods!.billing),
      ShippingAddress: addressFields(address!),
      ShippingMethod: details.DeliveryMethod,
      ShippingStatus: this.shippingStatus,
      PaymentMethod: details.PaymentMethod,
      PaymentMethodStatus: details.PaymentMethodStatus,
      OrderStatus: details.OrderStatus,
      orderStatusId: this.status,
      Items: items,
      OrderSubtotal: details.OrderSubtotal,
      OrderSubTotalDiscount: details.OrderSubTotalDiscount,
      OrderShipping: details.OrderInfo!.DeliveryChargesString,
      Tax: details.Tax || null,
      OrderTotalDiscount: details.OrderTotalDiscount,
      RewardPointsAmount: details.RewardPointsAmount,
      OrderTotal: this.totalText,
      Shipments: this.goodsOrders.sentParcels(this.order).map((parcel) => this.shipmentFields(parcel)),
      isOrderReviewSubmitted: details.isOrderReviewSubmitted,
      orderReviewViewModel: details.orderReviewViewModel,
    };
  }

  /**
   * The caller chooses the parcel, and it must belong to this order, because its line indexes are
   * looked up in this order's lines. `GoodsOrders.findParcel` returns a matching pair.
   */
  shipmentDetails(parcel: Parcel, siteUrl: string): ShipmentDetail {
    const { OrderShipping, OrderTotal, Shipments, ShippingAddress, ShippingMethod } = this.shopOrder(siteUrl);
    const { DeliveryDate, Id, ShippedDate } = this.shipmentFields(parcel);
    return {
      Id,
      ShippedDate,
      DeliveryDate,
      Order: { OrderShipping, OrderTotal, Shipments, ShippingAddress, ShippingMethod },
      Items: parcel.lineIndexes.map((index) => {
        // A line is never split between parcels, so the ordered and the shipped quantity are the
        // same number.
        const { name: ProductName, quantity } = this.order.lines[index];
        return {
          ProductName,
          AttributeInfo: this.choicesText(index),
          QuantityOrdered: quantity,
          QuantityShipped: quantity,
        };
      }),
    };
  }
}
