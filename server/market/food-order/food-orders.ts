import { msPerMinute } from '../../../src/common/durations.ts';
import { randomInt } from 'node:crypto';
import { DeliveryMethod, OrderStatus, ShopTypeEnum } from '../../../src/common/enums.ts';
import { orderRules } from '../../data/shop-types.ts';
import { Refusal } from '../../refusal.ts';
import { fillPlaceholders, type LanguageId } from '../../texts.ts';
import { localTime } from '../clock.ts';
import type { SavedAddress } from '../location/address-book.ts';
import type { Market } from '../market.ts';
import { roundToCents, toDollars } from '../money.ts';
import {
  moveToStatus,
  positionOnRoute,
  planStages,
  riderForOrder,
  stageAt,
  type DeliveryStage,
} from '../orders/deliveries.ts';
import type { BaseOrder, OrderEntry, OrderSource, OrderView } from '../orders/order-book.ts';
import { isCancelledOrRejected, notCancellableText } from '../orders/order-status.ts';
import type { Parcel } from '../shop/parcels.ts';
import { FoodOrderView } from './food-order-view.ts';
import { pastFoodOrders } from './past-food-orders.ts';

export interface OrderLine {
  dishId: number;
  name: string;
  quantity: number;
  /** The price of one unit with all its choices, in the order's currency. */
  unitPrice: number;
  choices: { option: string; value: string; surcharge: number }[];
}

/** The amounts as the checkout calculated them, in the customer's currency. They are never calculated again. */
export interface OrderAmounts {
  currency: number;
  subTotal: number;
  subTotalDiscount: number;
  /** In per cent. */
  taxRate: number;
  tax: number;
  packaging: number;
  deposit: number; // for boxes that customers return
  grandTotal: number;
  orderTotalDiscount: number;
  /** The price of the delivery, which is part of the grand total. */
  shipping?: number;
}

export interface OrderPayment {
  method: string; // the payment method, for example "Payments.CashOnDelivery"
  /** True if the order was paid at the checkout. All other orders count as paid when they are delivered. */
  isPaid: boolean;
  fromWallet: number;
  /**
   * The amount from the wallet in dollars, exactly as it was taken. A refund uses it, because converting the amount
   * again could give slightly different dollars.
   */
  walletDollars?: number;
  fromCashback: number;
  fromPoints?: number;
  /** The part of the collected cashback that is more than the order costs. It expires. */
  lapsedCashback: number;
  earnedCashback: number;
}

/** A new order. Everything is copied into it, because menus and addresses can change later. */
export interface OrderDraft {
  customerId: number;
  vendorId: number;
  lines: OrderLine[];
  amounts: OrderAmounts;
  delivery: DeliveryMethod;
  /** Missing if the customer picks the order up. */
  address?: SavedAddress;
  payment: OrderPayment;
  /** The chosen delivery window. The day is written as "2027-01-31", the times as "18:30". */
  slot?: { day: string; from: string; to: string };
  note?: string;
  /** The path of the uploaded document, relative to the site's URL. */
  document?: string;
  coupon?: string;
  goods?: GoodsOrderDetails; // only for orders of the general shop
}

/** The details that only orders of the general shop have. */
export interface GoodsOrderDetails {
  billing: SavedAddress;
  sellers: string[];
  /** For example "Shipping.Standard". */
  shippingMethod: string;
  usedPoints: number;
  earnedPoints: number;
  cheque?: Cheque;
}

export type Cheque = Record<'bank' | 'branch' | 'number' | 'day', string>;

/** An order of food. Orders of the general shop are stored in the same way. */
export interface FoodOrder extends OrderDraft, BaseOrder {
  vendorId: number;
  /** The order number that the customer sees, if it is not the id. */
  number?: string;
  stages: DeliveryStage[];
  /** Only for orders of the general shop. */
  parcels?: Parcel[];
  code: string; // the customer tells it to the rider at the door
  reason?: string; // why the order was cancelled or declined
}

/** The amount that the customer pays in money, without cashback and points. */
export const priceToPay = ({ amounts, payment }: Pick<OrderDraft, 'amounts' | 'payment'>) =>
  roundToCents(amounts.grandTotal - amounts.orderTotalDiscount - payment.fromCashback - (payment.fromPoints ?? 0));

/**
 * Converts a refund to dollars. For the part that was paid from the wallet, it uses the exact dollars that were taken,
 * if they are known.
 */
export function refundToDollars(
  amount: number,
  { fromWallet, walletDollars }: Pick<OrderPayment, 'fromWallet' | 'walletDollars'>,
  currency: number,
): number {
  const walletPart = Math.min(amount, fromWallet);
  const walletPartDollars =
    walletPart && (walletPart / fromWallet) * (walletDollars ?? toDollars(fromWallet, currency));
  return walletPartDollars + toDollars(amount - walletPart, currency);
}

export const cancelledRemark = ['Order {0} was cancelled', 'El pedido {0} se canceló', 'أُلغي الطلب {0}'] as const;

/** All food orders, newest first. */
export class FoodOrders implements OrderSource {
  protected readonly market: Market;
  private readonly serverStartedAt: number;
  private loadedOrders?: FoodOrder[];
  /** Set if a test has stopped the time for orders, so that they reach no further stages by themselves. */
  private frozenAt?: number;

  constructor(market: Market) {
    this.market = market;
    this.serverStartedAt = market.clock.now();
  }

  /** All orders. Those of the demo data are created on first use, so that the server starts sooner. */
  protected get all(): FoodOrder[] {
    return (this.loadedOrders ??= this.loadPast(this.serverStartedAt));
  }

  protected loadPast(serverStartedAt: number): FoodOrder[] {
    return pastFoodOrders(this.market, serverStartedAt);
  }

  place(draft: OrderDraft): FoodOrder {
    const id = this.market.orderBook.nextId();
    const order: FoodOrder = {
      ...draft,
      id,
      placedAt: this.market.clock.now(),
      ...this.planDelivery(id, draft, this.now()),
      code: String(randomInt(1000, 10_000)),
    };
    this.all.unshift(order);
    return order;
  }

  protected planDelivery(id: number, draft: OrderDraft, now: number): Pick<FoodOrder, 'parcels' | 'rider' | 'stages'> {
    return {
      stages: planStages(draft.delivery, now, { notReadyBefore: this.earliestDelivery(draft) }),
      rider: draft.delivery === DeliveryMethod.HomeDelivery ? riderForOrder(id) : undefined,
    };
  }

  /**
   * The start of the delivery window, for orders that are planned for a later day. Orders for today are delivered
   * immediately, so that visitors of the demo can watch them.
   */
  private earliestDelivery({ slot }: OrderDraft): number | undefined {
    const isLater = slot && slot.day > localTime(this.now()).slice(0, 10);
    return isLater ? Date.parse(`${slot.day}T${slot.from}`) : undefined;
  }

  entries(customerId?: number): OrderEntry[] {
    const orders = customerId === undefined ? this.all : this.ofCustomer(customerId);
    return orders.map((order) => ({
      order,
      status: () => this.currentStage(order).status,
      view: (language) => this.view(order, language),
      checkCancellable: () => this.checkCancellable(order),
      cancel: (reason) => this.cancel(order, reason),
      review: (review) => this.update(order, { review }),
    }));
  }

  protected view(order: FoodOrder, language: LanguageId): OrderView {
    return new FoodOrderView(this.market, this, order, language);
  }

  byId(id: number): FoodOrder | undefined {
    return this.all.find((order) => order.id === id);
  }

  ofCustomer(customerId: number): FoodOrder[] {
    return this.all.filter((order) => order.customerId === customerId);
  }

  currentStage(order: FoodOrder): DeliveryStage {
    return stageAt(order.stages, this.now());
  }

  isPaid(order: FoodOrder): boolean {
    return order.payment.isPaid || this.currentStage(order).status === OrderStatus.Complete;
  }

  // ---- cancelling

  /** How many seconds are left to cancel an order from a restaurant. Other orders have no such limit. */
  secondsToCancel(order: FoodOrder): number {
    const { OrderCancellationIntervalInSeconds: seconds } = this.orderRulesOf(order);
    const leftMs = order.placedAt + seconds * 1000 - this.market.clock.now();
    return Math.max(0, Math.ceil(leftMs / 1000));
  }

  canCancel(order: FoodOrder): boolean {
    const { status } = this.currentStage(order);
    return this.orderRulesOf(order).Id === ShopTypeEnum.Restaurant
      ? status === OrderStatus.Placed && this.secondsToCancel(order) > 0
      : status === OrderStatus.Placed || status === OrderStatus.Pending;
  }

  /** The time until which an order can be cancelled. For orders from restaurants, use `secondsToCancel` instead. */
  cancellableUntil({ placedAt, stages }: FoodOrder): number {
    const { Pending, Placed } = OrderStatus;
    return stages.find(({ status }) => status !== Placed && status !== Pending)?.startsAt ?? placedAt;
  }

  /** The amount that goes into the wallet if the order is cancelled: all money that was paid, by any method. */
  refundAmount(order: FoodOrder): number {
    return this.isPaid(order) ? priceToPay(order) : order.payment.fromWallet;
  }

  refundInDollars(order: FoodOrder): number {
    return refundToDollars(this.refundAmount(order), order.payment, order.amounts.currency);
  }

  private checkCancellable(order: FoodOrder): void {
    if (!this.canCancel(order)) throw new Refusal(notCancellableText(this.currentStage(order).status));
  }

  private cancel(order: FoodOrder, reason?: string): void {
    this.checkCancellable(order);
    this.setStatus(order, OrderStatus.Cancelled, reason);
  }

  // ---- delivery

  trackRider(order: FoodOrder) {
    const { address, stages, vendorId } = order;
    const vendor = this.market.catalogue.vendor(vendorId)!;
    if (!address) return { position: vendor.position, remainingKm: 0, remainingMinutes: 0 };
    const now = this.now();
    const [departure, delivered] = [stages.find(({ status }) => status === OrderStatus.InTransit), stages.at(-1)!];
    const travelMs = departure ? delivered.startsAt - departure.startsAt : 0;
    const share = departure ? Math.min(1, Math.max(0, (now - departure.startsAt) / travelMs)) : 0;
    const position = positionOnRoute(vendor.position, [address.Latitude, address.Longitude], share || 0);
    return { ...position, remainingMinutes: Math.max(0, Math.ceil((delivered.startsAt - now) / msPerMinute)) };
  }

  // ---- changing an order

  /**
   * Sets a new status. If the order is cancelled or rejected, the customer gets the money back, the goods return to the
   * stock, and the status can't change again.
   */
  setStatus(order: FoodOrder, status: OrderStatus, reason?: string): void {
    if (isCancelledOrRejected(this.currentStage(order).status)) return;
    const refund = this.refundInDollars(order);
    this.update(order, { stages: moveToStatus(order.stages, status, this.now()) });
    if (!isCancelledOrRejected(status)) return;
    this.update(order, { reason });
    this.restock(order);
    const { customerId, id, number = id } = order;
    const remark = fillPlaceholders(cancelledRemark, number);
    this.market.wallets.refund(customerId, refund, remark);
  }

  protected restock({ lines }: FoodOrder): void {
    for (const { dishId, quantity } of lines) this.market.catalogue.reduceStock(dishId, -quantity);
  }

  /** Changes an order. `PlanDeliveries` overrides this, because it stores only changed deliveries. */
  protected update(order: FoodOrder, changes: Partial<FoodOrder>): void {
    Object.assign(order, changes);
  }

  freezeStages(): void {
    this.frozenAt = this.market.clock.now();
  }

  protected now(): number {
    return this.frozenAt ?? this.market.clock.now();
  }

  orderRulesOf(order: FoodOrder, language?: LanguageId) {
    return orderRules(this.market.catalogue.vendor(order.vendorId)!.shopType, language);
  }
}
