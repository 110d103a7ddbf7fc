import { msPerDay } from '../../../src/common/durations.ts';
import { OrderStatus } from '../../../src/common/enums.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { fillPlaceholders, sameInAllLanguages, type Texts } from '../../texts.ts';
import type { Clock } from '../clock.ts';
import type { FoodOrder, FoodOrders } from '../food-order/food-orders.ts';
import { roundDollars, toDollars } from '../money.ts';

interface StartingCashback {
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

interface CashbackCycle {
  /** Orders that have counted since cashback was last spent. */
  orders: number;
  /** Newest first. */
  entries: CashbackEntry[];
  /** Orders whose end has had its effect. */
  countedOrders: Set<number>;
  /** How many orders had counted before each that spent. */
  ordersBeforeSpending: Map<number, number>;
}

const earnedRemark = ['Cashback for order {0}', 'Cashback del pedido {0}', 'استرداد نقدي عن الطلب {0}'] as const;
const usedRemark = ['Used for order {0}', 'Usado en el pedido {0}', 'استُخدم في الطلب {0}'] as const;

/** Cashback: collected with delivered orders, spent on every so-manieth one. */
export class Cashback {
  private readonly clock: Clock;
  private readonly orders: FoodOrders;
  /** What happened before stands in the starting entries. */
  private readonly startedAt: number;
  private readonly cycles: Map<number, CashbackCycle>;

  constructor(clock: Clock, orders: FoodOrders) {
    this.clock = clock;
    this.orders = orders;
    this.startedAt = clock.now();
    this.cycles = new Map(
      people.people.map((person) => {
        const start = (person as { cashback?: StartingCashback }).cashback ?? { orders: 0, ledger: [] };
        const entries = start.ledger.map(({ amount, at, expires, order, remark, usedIn }) => ({
          amount,
          usedIn,
          remark: sameInAllLanguages(remark),
          at: clock.parseMoment(at),
          orderId: order,
          expires: expires ? clock.parseMoment(expires) : undefined,
        }));
        return [
          person.id,
          { orders: start.orders, entries, countedOrders: new Set(), ordersBeforeSpending: new Map() },
        ];
      }),
    );
  }

  /** Every movement, newest first. */
  entries(customerId: number): readonly CashbackEntry[] {
    return this.upToDateCycle(customerId).entries;
  }

  /** How many orders have counted, and the dollars that can be spent. */
  state(customerId: number): { orders: number; collected: number } {
    const { entries, orders } = this.upToDateCycle(customerId);
    const collected = entries.filter(this.isSpendable).reduce((sum, { amount }) => sum + amount, 0);
    return { orders, collected: roundDollars(collected) };
  }

  /** Spends cashback on an order. What it does not use lapses, and collecting starts again. */
  spend(order: FoodOrder): void {
    const cycle = this.upToDateCycle(order.customerId);
    for (const entry of cycle.entries.filter(this.isSpendable)) entry.usedIn = order.id;
    const amount = -toDollars(order.payment.fromCashback, order.amounts.currency);
    const entry = { at: this.clock.now(), amount, remark: fillPlaceholders(usedRemark, order.id), orderId: order.id };
    if (amount) cycle.entries.unshift(entry);
    cycle.ordersBeforeSpending.set(order.id, cycle.orders);
    cycle.orders = 0;
  }

  private readonly isSpendable = ({ amount, expires = Infinity, usedIn }: CashbackEntry) =>
    amount > 0 && !usedIn && expires > this.clock.now();

  /** The customer's cycle, after every order that has ended meanwhile. */
  private upToDateCycle(customerId: number): CashbackCycle {
    const cycle = this.cycles.get(customerId) ?? {
      orders: 0,
      entries: [],
      countedOrders: new Set(),
      ordersBeforeSpending: new Map(),
    };
    this.cycles.set(customerId, cycle);
    const orders = this.orders.ofCustomer(customerId).filter(({ placedAt }) => placedAt >= this.startedAt);
    for (const order of orders.toReversed()) {
      const { at, status } = this.orders.currentStage(order);
      const isDelivered = status === OrderStatus.Complete;
      const isEnded = isDelivered || status === OrderStatus.Cancelled || status === OrderStatus.Rejected;
      if (!isEnded || cycle.countedOrders.has(order.id)) continue;
      if (isDelivered) this.credit(cycle, order, at);
      else this.undoSpending(cycle, order);
      cycle.countedOrders.add(order.id);
    }
    return cycle;
  }

  private credit(cycle: CashbackCycle, order: FoodOrder, at: number): void {
    const { CashbackWalletSettings: rules, OrderCashbackExpireInDays: days } = this.orders.orderRulesOf(order);
    if (!rules.PerOrderCashbackEnabled) return;
    cycle.orders += 1;
    const amount = toDollars(order.payment.earnedCashback, order.amounts.currency);
    if (!amount) return;
    const remark = fillPlaceholders(earnedRemark, order.id);
    cycle.entries.unshift({ at, amount, remark, orderId: order.id, expires: at + days * msPerDay });
  }

  /** Leaves everything as it was before the order. */
  private undoSpending(cycle: CashbackCycle, { id }: FoodOrder): void {
    if (!cycle.ordersBeforeSpending.has(id)) return;
    cycle.orders += cycle.ordersBeforeSpending.get(id)!;
    cycle.entries = cycle.entries.filter(({ amount, orderId }) => !(orderId === id && amount <= 0));
    for (const entry of cycle.entries) if (entry.usedIn === id) entry.usedIn = undefined;
  }
}
