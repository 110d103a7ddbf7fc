import { msPerDay } from '../../../src/common/durations.ts';
import { OrderStatus } from '../../../src/common/enums.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { fillPlaceholders, sameInAllLanguages, type Texts } from '../../texts.ts';
import type { Clock } from '../clock.ts';
import type { FoodOrder, FoodOrders } from '../food-order/food-orders.ts';
import { roundDollars, toDollars } from '../money.ts';

interface Start {
  orders: number;
  ledger: { at: string; amount: number; remark: string; order?: number; expires?: string; usedIn?: number }[];
}

/** A movement of cashback, in dollars: what an order has used is negative. */
export interface CashbackEntry {
  at: number;
  amount: number;
  remark: Texts;
  orderId?: number;
  expires?: number;
  /** The order that a credit was spent on, wholly or in part. The rest has lapsed. */
  usedIn?: number;
}

interface Cycle {
  /** Orders that have counted since cashback was last spent. */
  orders: number;
  /** Newest first. */
  entries: CashbackEntry[];
  /** Orders whose end has had its effect. */
  ended: Set<number>;
  /** How many orders had counted before each that spent. */
  spentBy: Map<number, number>;
}

const earned = ['Cashback for order {0}', 'Cashback del pedido {0}', 'استرداد نقدي عن الطلب {0}'] as const;
const used = ['Used for order {0}', 'Usado en el pedido {0}', 'استُخدم في الطلب {0}'] as const;

/** Cashback: collected with delivered orders, spent on every so-manieth one. */
export class Cashbacks {
  private readonly clock: Clock;
  private readonly orders: FoodOrders;
  /** What happened before stands in the starting entries. */
  private readonly begun: number;
  private readonly cycles: Map<number, Cycle>;

  constructor(clock: Clock, orders: FoodOrders) {
    this.clock = clock;
    this.orders = orders;
    this.begun = clock.now();
    this.cycles = new Map(
      people.people.map((person) => {
        const start = (person as { cashback?: Start }).cashback ?? { orders: 0, ledger: [] };
        const entries = start.ledger.map(({ amount, at, expires, order, remark, usedIn }) => ({
          amount,
          usedIn,
          remark: sameInAllLanguages(remark),
          at: clock.parseMoment(at),
          orderId: order,
          expires: expires ? clock.parseMoment(expires) : undefined,
        }));
        return [person.id, { orders: start.orders, entries, ended: new Set(), spentBy: new Map() }];
      }),
    );
  }

  /** Every movement, newest first. */
  entries(customerId: number): readonly CashbackEntry[] {
    return this.of(customerId).entries;
  }

  /** How many orders have counted, and the dollars that can be spent. */
  state(customerId: number): { orders: number; collected: number } {
    const { entries, orders } = this.of(customerId);
    const collected = entries.filter(this.isFree).reduce((sum, { amount }) => sum + amount, 0);
    return { orders, collected: roundDollars(collected) };
  }

  /** Spends cashback on an order. What it does not use lapses, and collecting starts again. */
  spend(order: FoodOrder): void {
    const cycle = this.of(order.customerId);
    for (const entry of cycle.entries.filter(this.isFree)) entry.usedIn = order.id;
    const amount = -toDollars(order.payment.fromCashback, order.amounts.currency);
    const entry = { at: this.clock.now(), amount, remark: fillPlaceholders(used, order.id), orderId: order.id };
    if (amount) cycle.entries.unshift(entry);
    cycle.spentBy.set(order.id, cycle.orders);
    cycle.orders = 0;
  }

  private readonly isFree = ({ amount, expires = Infinity, usedIn }: CashbackEntry) =>
    amount > 0 && !usedIn && expires > this.clock.now();

  /** The customer's cycle, after every order that has ended meanwhile. */
  private of(customerId: number): Cycle {
    const cycle = this.cycles.get(customerId) ?? { orders: 0, entries: [], ended: new Set(), spentBy: new Map() };
    this.cycles.set(customerId, cycle);
    const orders = this.orders.ofCustomer(customerId).filter(({ placedAt }) => placedAt >= this.begun);
    for (const order of orders.toReversed()) {
      const { at, status } = this.orders.currentStage(order);
      const isDelivered = status === OrderStatus.Complete;
      const isOver = isDelivered || status === OrderStatus.Cancelled || status === OrderStatus.Rejected;
      if (!isOver || cycle.ended.has(order.id)) continue;
      if (isDelivered) this.credit(cycle, order, at);
      else this.giveBack(cycle, order);
      cycle.ended.add(order.id);
    }
    return cycle;
  }

  private credit(cycle: Cycle, order: FoodOrder, at: number): void {
    const { CashbackWalletSettings: rules, OrderCashbackExpireInDays: days } = this.orders.orderRulesOf(order);
    if (!rules.PerOrderCashbackEnabled) return;
    cycle.orders += 1;
    const amount = toDollars(order.payment.earnedCashback, order.amounts.currency);
    if (!amount) return;
    const remark = fillPlaceholders(earned, order.id);
    cycle.entries.unshift({ at, amount, remark, orderId: order.id, expires: at + days * msPerDay });
  }

  /** Leaves everything as it was before the order. */
  private giveBack(cycle: Cycle, { id }: FoodOrder): void {
    if (!cycle.spentBy.has(id)) return;
    cycle.orders += cycle.spentBy.get(id)!;
    cycle.entries = cycle.entries.filter(({ amount, orderId }) => !(orderId === id && amount <= 0));
    for (const entry of cycle.entries) if (entry.usedIn === id) entry.usedIn = undefined;
  }
}
