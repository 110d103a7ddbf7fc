import { msPerMinute } from '../../../src/common/durations.ts';
import { randomInt } from 'node:crypto';
import { DeliveryMethod, OrderStatus, ShopTypeEnum } from '../../../src/common/enums.ts';
import { orderRules } from '../../data/shop-types.ts';
import { Refusal } from '../../refusal.ts';
import { fillPlaceholders, type LanguageId } from '../../texts.ts';
import { localTime } from '../clock.ts';
import type { SavedAddress } from '../location/places.ts';
import type { Market } from '../market.ts';
import { cents, toDollars } from '../money.ts';
import { moveTo, onTheWay, plan, riderOf, stageAt, type DeliveryStage } from '../orders/deliveries.ts';
import type { BookedOrder, OrderEntry, OrderKind, OrderView } from '../orders/order-book.ts';
import { isOff } from '../orders/order-status.ts';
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
  goods?: GoodsFacts;
}

/** What only orders of the general shop have. */
export interface GoodsFacts {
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

export interface FoodOrder extends OrderDraft, BookedOrder {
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
export const priceOf = ({ amounts, payment }: Pick<OrderDraft, 'amounts' | 'payment'>) =>
  cents(amounts.grandTotal - amounts.orderTotalDiscount - payment.fromCashback - (payment.fromPoints ?? 0));

/** An amount that goes back into a wallet, in dollars. What came out of it goes back first, in the same dollars. */
export function backInDollars(
  amount: number,
  { fromWallet, walletDollars }: Pick<OrderPayment, 'fromWallet' | 'walletDollars'>,
  currency: number,
): number {
  const own = Math.min(amount, fromWallet);
  const ownDollars = own && (own / fromWallet) * (walletDollars ?? toDollars(fromWallet, currency));
  return ownDollars + toDollars(amount - own, currency);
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
export const refunded = ['Order {0} was cancelled', 'El pedido {0} se canceló', 'أُلغي الطلب {0}'] as const;

/** What customers have ordered to eat, newest first, and what becomes of it. */
export class FoodOrders implements OrderKind {
  protected readonly market: Market;
  private readonly begun: number;
  private known?: FoodOrder[];
  /** While orders are held, their time stands still. */
  private heldAt?: number;

  constructor(market: Market) {
    this.market = market;
    this.begun = market.clock.now();
  }

  /** The past ones need the city's addresses, which take a moment to read. */
  protected get all(): FoodOrder[] {
    return (this.known ??= this.past(this.begun));
  }

  protected past(begun: number): FoodOrder[] {
    return pastFoodOrders(this.market, begun);
  }

  place(draft: OrderDraft): FoodOrder {
    const id = this.market.orderBook.nextId();
    const order: FoodOrder = {
      ...draft,
      id,
      placedAt: this.market.clock.now(),
      ...this.way(id, draft, this.now()),
      code: String(randomInt(1000, 10_000)),
    };
    this.all.unshift(order);
    return order;
  }

  /** Who brings an order, and when it will be where. */
  protected way(id: number, draft: OrderDraft, now: number): Pick<FoodOrder, 'parcels' | 'rider' | 'stages'> {
    return {
      stages: plan(draft.delivery, now, { due: this.due(draft) }),
      rider: draft.delivery === DeliveryMethod.HomeDelivery ? riderOf(id) : undefined,
    };
  }

  /** Orders for today don't wait for their hour, so that one can watch them; those for a later day do. */
  private due({ slot }: OrderDraft): number | undefined {
    const isLater = slot && slot.day > localTime(this.now()).slice(0, 10);
    return isLater ? Date.parse(`${slot.day}T${slot.from}`) : undefined;
  }

  entries(customerId?: number): OrderEntry[] {
    const orders = customerId === undefined ? this.all : this.of(customerId);
    return orders.map((order) => ({
      order,
      status: () => this.stage(order).status,
      view: (language) => this.view(order, language),
      cancel: (reason) => this.cancel(order, reason),
      review: (review) => this.change(order, { review }),
    }));
  }

  protected view(order: FoodOrder, language: LanguageId): OrderView {
    return new FoodOrderView(this.market, this, order, language);
  }

  of(customerId: number): FoodOrder[] {
    return this.all.filter((order) => order.customerId === customerId);
  }

  stage(order: FoodOrder): DeliveryStage {
    return stageAt(order.stages, this.now());
  }

  isPaid(order: FoodOrder): boolean {
    return order.payment.isPaid || this.stage(order).status === OrderStatus.Complete;
  }

  // ---- cancelling

  /** A kitchen starts soon, so that a restaurant's order has only this long. */
  secondsToCancel(order: FoodOrder): number {
    const { OrderCancellationIntervalInSeconds: seconds } = this.rules(order);
    const left = order.placedAt + seconds * 1000 - this.market.clock.now();
    return Math.max(0, Math.ceil(left / 1000));
  }

  canCancel(order: FoodOrder): boolean {
    const { status } = this.stage(order);
    return this.rules(order).Id === ShopTypeEnum.Restaurant
      ? status === OrderStatus.Placed && this.secondsToCancel(order) > 0
      : status === OrderStatus.Placed || status === OrderStatus.Pending;
  }

  /** Since when it can't be cancelled any more, for whoever that is true of. */
  finalSince({ placedAt, stages }: FoodOrder): number {
    return stages.find(({ status }) => status !== OrderStatus.Placed && status !== OrderStatus.Pending)?.at ?? placedAt;
  }

  /** What goes back into the wallet: all that has been paid, whichever way. */
  refund(order: FoodOrder): number {
    return this.isPaid(order) ? priceOf(order) : order.payment.fromWallet;
  }

  refundInDollars(order: FoodOrder): number {
    return backInDollars(this.refund(order), order.payment, order.amounts.currency);
  }

  private cancel(order: FoodOrder, reason?: string): void {
    if (this.stage(order).status === OrderStatus.Cancelled) throw new Refusal(alreadyCancelled);
    if (!this.canCancel(order)) throw new Refusal(tooLate);
    this.move(order, OrderStatus.Cancelled, reason);
  }

  // ---- on the way

  /** Where the order's rider is, how far it still is and how long it will take. */
  whereabouts(order: FoodOrder) {
    const { address, stages, vendorId } = order;
    const vendor = this.market.catalogue.vendor(vendorId)!;
    if (!address) return { position: vendor.position, kilometres: 0, minutes: 0 };
    const now = this.now();
    const [left, there] = [stages.find(({ status }) => status === OrderStatus.InTransit), stages.at(-1)!];
    const share = left ? Math.min(1, Math.max(0, (now - left.at) / (there.at - left.at))) : 0;
    const way = onTheWay(vendor.position, [address.Latitude, address.Longitude], share || 0);
    return { ...way, minutes: Math.max(0, Math.ceil((there.at - now) / msPerMinute)) };
  }

  // ---- what vendors, riders and the operator do

  byId(id: number): FoodOrder | undefined {
    return this.all.find((order) => order.id === id);
  }

  /** An order that ends early gives back the money and the goods, and stays ended. */
  move(order: FoodOrder, status: OrderStatus, reason?: string): void {
    if (isOff(this.stage(order).status)) return;
    const refund = this.refundInDollars(order);
    this.change(order, { stages: moveTo(order.stages, status, this.now()) });
    if (!isOff(status)) return;
    this.change(order, { reason });
    this.returnGoods(order);
    const { customerId, id, number = id } = order;
    const remark = fillPlaceholders(refunded, number);
    this.market.wallets.credit(customerId, refund, remark);
  }

  protected returnGoods({ lines }: FoodOrder): void {
    for (const { dishId, quantity } of lines) this.market.catalogue.take(dishId, -quantity);
  }

  /** What happens to an order after it was placed is noted here. */
  protected change(order: FoodOrder, changes: Partial<FoodOrder>): void {
    Object.assign(order, changes);
  }

  /** From now on orders move only when somebody moves them. */
  hold(): void {
    this.heldAt = this.market.clock.now();
  }

  protected now(): number {
    return this.heldAt ?? this.market.clock.now();
  }

  /** What the vendor's shop type says about orders. */
  rules(order: FoodOrder, language?: LanguageId) {
    return orderRules(this.market.catalogue.vendor(order.vendorId)!.shopType, language);
  }
}
