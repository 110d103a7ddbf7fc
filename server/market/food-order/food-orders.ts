import { msPerMinute } from '../../../src/common/durations.ts';
import { randomInt } from 'node:crypto';
import { DeliveryMethod, OrderStatus, ShopTypeEnum } from '../../../src/common/enums.ts';
import { orderRules } from '../../data/shop-types.ts';
import { Refusal } from '../../refusal.ts';
import { fillPlaceholders, type LanguageId } from '../../texts.ts';
import { localTime } from '../clock.ts';
import type { SavedAddress } from '../location/address-book.ts';
import type { Market } from '../market.ts';
import { cents, toDollars } from '../money.ts';
import {
  moveToStatus,
  positionOnRoute,
  planStages,
  riderOf,
  stageAt,
  type DeliveryStage,
} from '../orders/deliveries.ts';
import type { BaseOrder, OrderEntry, OrderKind, OrderView } from '../orders/order-book.ts';
import { isCancelledOrRejected } from '../orders/order-status.ts';
import type { Parcel } from '../shop/parcels.ts';
import { FoodOrderView } from './food-order-view.ts';
import { pastFoodOrders } from './past-food-orders.ts';

export interface OrderLine {
  dishId: number;
  name: string;
  quantity: number;
  /** Of one, with everything that was chosen, in the order's currency. */
  unitPrice: number;
  choices: { option: string; value: string; plus: number }[];
}

/** As the checkout worked them out, in the customer's currency. Nobody works them out again. */
export interface OrderAmounts {
  currency: number;
  subTotal: number;
  /** What a coupon takes off the sub-total. */
  subTotalDiscount: number;
  /** Per cent. */
  taxRate: number;
  tax: number;
  packaging: number;
  deposit: number;
  grandTotal: number;
  /** What a coupon takes off the grand total. */
  orderTotalDiscount: number;
  /** What parcels cost, part of the grand total. */
  shipping?: number;
}

export interface OrderPayment {
  /** System name of the payment method. */
  method: string;
  /** Nothing is left to pay. Cash is paid at the door. */
  isPaid: boolean;
  fromWallet: number;
  /** The same in dollars, as they left the wallet: whoever spends all of it spends the last hair of a cent, too. */
  walletDollars?: number;
  fromCashback: number;
  fromPoints?: number;
  /** Collected cashback that this order did not use up. */
  lapsedCashback: number;
  /** The cashback that this order earns. */
  earnedCashback: number;
}

/** An order as a checkout hands it over: a copy of everything, for menus and addresses change. */
export interface OrderDraft {
  customerId: number;
  vendorId: number;
  lines: OrderLine[];
  amounts: OrderAmounts;
  delivery: DeliveryMethod;
  /** Absent when the customer fetches it. */
  address?: SavedAddress;
  payment: OrderPayment;
  /** When the customer wants it: the day as "2027-01-31", the window's ends as "18:30". */
  slot?: { day: string; from: string; to: string };
  note?: string;
  /** Path of the uploaded document, below the site address. */
  document?: string;
  coupon?: string;
  goods?: GoodsOrderDetails;
}

/** What only orders of the general shop have. */
export interface GoodsOrderDetails {
  billing: SavedAddress;
  /** Names of those who send something. */
  sellers: string[];
  /** System name. */
  shippingMethod: string;
  usedPoints: number;
  earnedPoints: number;
  cheque?: Cheque;
}

export type Cheque = Record<'bank' | 'branch' | 'number' | 'day', string>;

export interface FoodOrder extends OrderDraft, BaseOrder {
  vendorId: number;
  /** As the customer reads it, where that is not the id. */
  number?: string;
  stages: DeliveryStage[];
  /** How goods travel. */
  parcels?: Parcel[];
  /** What the customer tells the rider at the door. */
  code: string;
  /** Why it was cancelled or declined. */
  reason?: string;
}

/** What the customer gives for it in money. */
export const priceToPay = ({ amounts, payment }: Pick<OrderDraft, 'amounts' | 'payment'>) =>
  cents(amounts.grandTotal - amounts.orderTotalDiscount - payment.fromCashback - (payment.fromPoints ?? 0));

/** An amount that goes back into a wallet, in dollars. What came out of it goes back first, in the same dollars. */
export function refundToDollars(
  amount: number,
  { fromWallet, walletDollars }: Pick<OrderPayment, 'fromWallet' | 'walletDollars'>,
  currency: number,
): number {
  const fromWalletPart = Math.min(amount, fromWallet);
  const walletPartDollars =
    fromWalletPart && (fromWalletPart / fromWallet) * (walletDollars ?? toDollars(fromWallet, currency));
  return walletPartDollars + toDollars(amount - fromWalletPart, currency);
}

const tooLate = [
  'It’s too late to cancel: your order is being prepared.',
  'Ya no se puede cancelar: tu pedido se está preparando.',
  'فات أوان الإلغاء: طلبك قيد التحضير.',
] as const;
const alreadyCancelled = [
  'This order is already cancelled.',
  'Este pedido ya está cancelado.',
  'أُلغي هذا الطلب من قبل.',
] as const;
export const cancelledRemark = ['Order {0} was cancelled', 'El pedido {0} se canceló', 'أُلغي الطلب {0}'] as const;

/** What customers have ordered to eat, newest first, and what becomes of it. */
export class FoodOrders implements OrderKind {
  protected readonly market: Market;
  private readonly startedAt: number;
  private loaded?: FoodOrder[];
  /** While orders are held, their time stands still. */
  private frozenAt?: number;

  constructor(market: Market) {
    this.market = market;
    this.startedAt = market.clock.now();
  }

  /** The past ones need the city's addresses, which take a moment to read. */
  protected get all(): FoodOrder[] {
    return (this.loaded ??= this.loadPast(this.startedAt));
  }

  protected loadPast(startedAt: number): FoodOrder[] {
    return pastFoodOrders(this.market, startedAt);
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

  /** Who brings an order, and when it will be where. */
  protected planDelivery(id: number, draft: OrderDraft, now: number): Pick<FoodOrder, 'parcels' | 'rider' | 'stages'> {
    return {
      stages: planStages(draft.delivery, now, { due: this.deliverFrom(draft) }),
      rider: draft.delivery === DeliveryMethod.HomeDelivery ? riderOf(id) : undefined,
    };
  }

  /** Orders for today don't wait for their hour, so that one can watch them; those for a later day do. */
  private deliverFrom({ slot }: OrderDraft): number | undefined {
    const isLater = slot && slot.day > localTime(this.now()).slice(0, 10);
    return isLater ? Date.parse(`${slot.day}T${slot.from}`) : undefined;
  }

  entries(customerId?: number): OrderEntry[] {
    const orders = customerId === undefined ? this.all : this.ofCustomer(customerId);
    return orders.map((order) => ({
      order,
      status: () => this.currentStage(order).status,
      view: (language) => this.view(order, language),
      cancel: (reason) => this.cancel(order, reason),
      review: (review) => this.update(order, { review }),
    }));
  }

  protected view(order: FoodOrder, language: LanguageId): OrderView {
    return new FoodOrderView(this.market, this, order, language);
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

  /** A kitchen starts soon, so that a restaurant's order has only this long. */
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

  /** Since when it can't be cancelled any more, for whoever that is true of. */
  notCancellableSince({ placedAt, stages }: FoodOrder): number {
    return stages.find(({ status }) => status !== OrderStatus.Placed && status !== OrderStatus.Pending)?.at ?? placedAt;
  }

  /** What goes back into the wallet: all that has been paid, whichever way. */
  refund(order: FoodOrder): number {
    return this.isPaid(order) ? priceToPay(order) : order.payment.fromWallet;
  }

  refundInDollars(order: FoodOrder): number {
    return refundToDollars(this.refund(order), order.payment, order.amounts.currency);
  }

  private cancel(order: FoodOrder, reason?: string): void {
    if (this.currentStage(order).status === OrderStatus.Cancelled) throw new Refusal(alreadyCancelled);
    if (!this.canCancel(order)) throw new Refusal(tooLate);
    this.setStatus(order, OrderStatus.Cancelled, reason);
  }

  // ---- on the way

  /** Where the order's rider is, how far it still is and how long it will take. */
  trackRider(order: FoodOrder) {
    const { address, stages, vendorId } = order;
    const vendor = this.market.catalogue.vendor(vendorId)!;
    if (!address) return { position: vendor.position, kilometres: 0, minutes: 0 };
    const now = this.now();
    const [pickedUp, delivered] = [stages.find(({ status }) => status === OrderStatus.InTransit), stages.at(-1)!];
    const share = pickedUp ? Math.min(1, Math.max(0, (now - pickedUp.at) / (delivered.at - pickedUp.at))) : 0;
    const position = positionOnRoute(vendor.position, [address.Latitude, address.Longitude], share || 0);
    return { ...position, minutes: Math.max(0, Math.ceil((delivered.at - now) / msPerMinute)) };
  }

  // ---- what vendors, riders and the operator do

  byId(id: number): FoodOrder | undefined {
    return this.all.find((order) => order.id === id);
  }

  /** An order that ends early gives back the money and the goods, and stays ended. */
  setStatus(order: FoodOrder, status: OrderStatus, reason?: string): void {
    if (isCancelledOrRejected(this.currentStage(order).status)) return;
    const refund = this.refundInDollars(order);
    this.update(order, { stages: moveToStatus(order.stages, status, this.now()) });
    if (!isCancelledOrRejected(status)) return;
    this.update(order, { reason });
    this.restock(order);
    const { customerId, id, number = id } = order;
    const remark = fillPlaceholders(cancelledRemark, number);
    this.market.wallets.credit(customerId, refund, remark);
  }

  protected restock({ lines }: FoodOrder): void {
    for (const { dishId, quantity } of lines) this.market.catalogue.reduceStock(dishId, -quantity);
  }

  /** What happens to an order after it was placed is noted here. */
  protected update(order: FoodOrder, changes: Partial<FoodOrder>): void {
    Object.assign(order, changes);
  }

  /** From now on orders move only when somebody moves them. */
  freeze(): void {
    this.frozenAt = this.market.clock.now();
  }

  protected now(): number {
    return this.frozenAt ?? this.market.clock.now();
  }

  /** What the vendor's shop type says about orders. */
  orderRulesOf(order: FoodOrder, language?: LanguageId) {
    return orderRules(this.market.catalogue.vendor(order.vendorId)!.shopType, language);
  }
}
