import { msPerDay } from '../../../src/common/durations.ts';
import { OrderStatus } from '../../../src/common/enums.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { fillPlaceholders, sameInAllLanguages, type Texts } from '../../texts.ts';
import type { Clock } from '../clock.ts';
import type { FoodOrder, FoodOrders } from '../food-order/food-orders.ts';
import { roundDollars, toDollars } from '../money.ts';

interface DemoCashback {
  orders: number;
  ledger: { at: string; amount: number; remark: string; order?: number; expires?: string; usedIn?: number }[];
}

/** A change of the cashback balance, in dollars. Cashback that was used is negative. */
export interface CashbackEntry {
  createdAt: number;
  amount: number;
  remark: Texts;
  orderId?: number;
  expiresAt?: number;
  /** Id of the order that used this cashback. If the order needed only a part of it, the rest has expired. */
  usedInOrderId?: number;
}

/** The cashback of one customer. It is collected over a number of orders, and then used for the next one. */
interface CashbackCycle {
  /** The number of delivered orders from shops with cashback, since the customer last used cashback. */
  orderCount: number;
  /** Newest first. */
  entries: CashbackEntry[];
  /** Ids of the orders whose delivery or cancellation has already been processed. */
  processedOrders: Set<number>;
  /**
   * For each order that used cashback: the value of `orderCount` until then. If the order is cancelled, this number is
   * added to `orderCount` again.
   */
  ordersBeforeSpending: Map<number, number>;
}

const earnedRemark = ['Cashback for order {0}', 'Cashback del pedido {0}', 'استرداد نقدي عن الطلب {0}'] as const;
const usedRemark = ['Used for order {0}', 'Usado en el pedido {0}', 'استُخدم في الطلب {0}'] as const;

/** The customers' cashback. It is collected with delivered orders, and can be used after a certain number of them. */
export class Cashback {
  private readonly clock: Clock;
  private readonly orders: FoodOrders;
  /** When the server started. The cashback of older orders is already in the demo data. */
  private readonly serverStartedAt: number;
  private readonly cycles: Map<number, CashbackCycle>;

  constructor(clock: Clock, orders: FoodOrders) {
    this.clock = clock;
    this.orders = orders;
    this.serverStartedAt = clock.now();
    this.cycles = new Map(
      people.people.map((person) => {
        const demoCashback = (person as { cashback?: DemoCashback }).cashback ?? { orders: 0, ledger: [] };
        const entries = demoCashback.ledger.map(({ amount, at, expires, order, remark, usedIn }): CashbackEntry => ({
          amount,
          usedInOrderId: usedIn,
          remark: sameInAllLanguages(remark),
          createdAt: clock.parseMoment(at),
          orderId: order,
          expiresAt: expires ? clock.parseMoment(expires) : undefined,
        }));
        return [
          person.id,
          { orderCount: demoCashback.orders, entries, processedOrders: new Set(), ordersBeforeSpending: new Map() },
        ];
      }),
    );
  }

  entries(customerId: number): readonly CashbackEntry[] {
    return this.upToDateCycle(customerId).entries;
  }

  /** The number of orders since cashback was last used, and the cashback that can be used now, in dollars. */
  state(customerId: number): { orderCount: number; collected: number } {
    const { entries, orderCount } = this.upToDateCycle(customerId);
    const collected = entries.filter(this.isSpendable).reduce((sum, { amount }) => sum + amount, 0);
    return { orderCount, collected: roundDollars(collected) };
  }

  /** Uses the cashback for an order. What the order doesn't need expires, and the orders are counted from 0 again. */
  spend(order: FoodOrder): void {
    const cycle = this.upToDateCycle(order.customerId);
    for (const entry of cycle.entries.filter(this.isSpendable)) entry.usedInOrderId = order.id;
    const amount = -toDollars(order.payment.fromCashback, order.amounts.currency);
    const entry = {
      createdAt: this.clock.now(),
      amount,
      remark: fillPlaceholders(usedRemark, order.id),
      orderId: order.id,
    };
    if (amount) cycle.entries.unshift(entry);
    cycle.ordersBeforeSpending.set(order.id, cycle.orderCount);
    cycle.orderCount = 0;
  }

  private readonly isSpendable = ({ amount, expiresAt: expires = Infinity, usedInOrderId: usedIn }: CashbackEntry) =>
    amount > 0 && !usedIn && expires > this.clock.now();

  /** The customer's cashback, after processing the orders that were delivered or cancelled since the last call. */
  private upToDateCycle(customerId: number): CashbackCycle {
    const cycle = this.cycles.get(customerId) ?? {
      orderCount: 0,
      entries: [],
      processedOrders: new Set(),
      ordersBeforeSpending: new Map(),
    };
    this.cycles.set(customerId, cycle);
    const orders = this.orders.ofCustomer(customerId).filter(({ placedAt }) => placedAt >= this.serverStartedAt);
    for (const order of orders.toReversed()) {
      const { startsAt, status } = this.orders.currentStage(order);
      const isDelivered = status === OrderStatus.Complete;
      const isEnded = isDelivered || status === OrderStatus.Cancelled || status === OrderStatus.Rejected;
      if (!isEnded || cycle.processedOrders.has(order.id)) continue;
      if (isDelivered) this.credit(cycle, order, startsAt);
      else this.undoSpending(cycle, order);
      cycle.processedOrders.add(order.id);
    }
    return cycle;
  }

  private credit(cycle: CashbackCycle, order: FoodOrder, deliveredAt: number): void {
    const { CashbackWalletSettings: rules, OrderCashbackExpireInDays: days } = this.orders.orderRulesOf(order);
    if (!rules.PerOrderCashbackEnabled) return;
    cycle.orderCount += 1;
    const amount = toDollars(order.payment.earnedCashback, order.amounts.currency);
    if (!amount) return;
    const remark = fillPlaceholders(earnedRemark, order.id);
    const expires = deliveredAt + days * msPerDay;
    cycle.entries.unshift({ createdAt: deliveredAt, amount, remark, orderId: order.id, expiresAt: expires });
  }

  /** Restores the cashback that a cancelled order had used. */
  private undoSpending(cycle: CashbackCycle, { id }: FoodOrder): void {
    if (!cycle.ordersBeforeSpending.has(id)) return;
    cycle.orderCount += cycle.ordersBeforeSpending.get(id)!;
    cycle.entries = cycle.entries.filter(({ amount, orderId }) => !(orderId === id && amount <= 0));
    for (const entry of cycle.entries) if (entry.usedInOrderId === id) entry.usedInOrderId = undefined;
  }
}
