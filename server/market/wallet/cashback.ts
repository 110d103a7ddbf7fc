import { msPerDay } from '../../../src/common/durations.ts';
import { OrderStatus } from '../../../src/common/enums.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { demoTexts } from '../../data/translations.ts';
import { fillPlaceholders, type Texts } from '../../texts.ts';
import type { Clock } from '../clock.ts';
import type { FoodOrder, FoodOrders } from '../food-order/food-orders.ts';
import { roundDollars, toDollars } from '../money.ts';

interface DemoCashback {
  orders: number;
  ledger: { at: string; amount: number; remark: string; order?: number; expires?: string; usedIn?: number }[];
}

/** Cashback that an order has earned, or used if the amount is negative. In dollars. */
export interface CashbackEntry {
  createdAt: number;
  amount: number;
  remark: Texts;
  orderId?: number;
  expiresAt?: number;
  /** For earned cashback: id of the order that used it. If that order needed only a part, the rest has expired. */
  usedInOrderId?: number;
}

/** The cashback of one customer. It is collected over a number of orders, and then used for the next one. */
interface CustomerCashback {
  /** The number of delivered orders from shops with cashback, since the customer last used cashback. */
  orderCount: number;
  /** Newest first. */
  entries: CashbackEntry[];
  /** Ids of the orders whose delivery or cancellation has already been processed. */
  processedOrderIds: Set<number>;
  /**
   * For each order that used cashback: the value of `orderCount` before that order. If the order is cancelled, this
   * number is added to `orderCount` again.
   */
  orderCountsBeforeSpending: Map<number, number>;
}

const earnedRemark = ['Cashback for order {0}', 'Cashback del pedido {0}', 'استرداد نقدي عن الطلب {0}'] as const;
const usedRemark = ['Used for order {0}', 'Usado en el pedido {0}', 'استُخدم في الطلب {0}'] as const;

/** The customers' cashback. It is collected with delivered orders, and can be used after a certain number of them. */
export class Cashback {
  private readonly clock: Clock;
  private readonly orders: FoodOrders;
  /** When the server started. The cashback of older orders is already in the demo data. */
  private readonly serverStartedAt: number;
  private readonly cashbackByCustomer: Map<number, CustomerCashback>;

  constructor(clock: Clock, orders: FoodOrders) {
    this.clock = clock;
    this.orders = orders;
    this.serverStartedAt = clock.now();
    this.cashbackByCustomer = new Map(
      people.people.map((person) => {
        const demoCashback = (person as { cashback?: DemoCashback }).cashback ?? { orders: 0, ledger: [] };
        const entries = demoCashback.ledger.map(({ amount, at, expires, order, remark, usedIn }): CashbackEntry => ({
          amount,
          usedInOrderId: usedIn,
          remark: demoTexts(remark),
          createdAt: clock.parseMoment(at),
          orderId: order,
          expiresAt: expires ? clock.parseMoment(expires) : undefined,
        }));
        return [
          person.id,
          {
            orderCount: demoCashback.orders,
            entries,
            processedOrderIds: new Set(),
            orderCountsBeforeSpending: new Map(),
          },
        ];
      }),
    );
  }

  entries(customerId: number): readonly CashbackEntry[] {
    return this.upToDateCashback(customerId).entries;
  }

  /** The number of orders since cashback was last used, and the cashback that can still be used, in dollars. */
  state(customerId: number): { orderCount: number; spendable: number } {
    const { entries, orderCount } = this.upToDateCashback(customerId);
    const spendable = entries.filter(this.isSpendable).reduce((sum, { amount }) => sum + amount, 0);
    return { orderCount, spendable: roundDollars(spendable) };
  }

  /** Uses the cashback for an order. What the order doesn't need expires, and the orders are counted from 0 again. */
  spendOn(order: FoodOrder): void {
    const cashback = this.upToDateCashback(order.customerId);
    for (const entry of cashback.entries.filter(this.isSpendable)) entry.usedInOrderId = order.id;
    const amount = -toDollars(order.payment.fromCashback, order.amounts.currency);
    const entry = {
      createdAt: this.clock.now(),
      amount,
      remark: fillPlaceholders(usedRemark, order.id),
      orderId: order.id,
    };
    if (amount) cashback.entries.unshift(entry);
    cashback.orderCountsBeforeSpending.set(order.id, cashback.orderCount);
    cashback.orderCount = 0;
  }

  private readonly isSpendable = ({ amount, expiresAt = Infinity, usedInOrderId }: CashbackEntry) =>
    amount > 0 && !usedInOrderId && expiresAt > this.clock.now();

  /** The customer's cashback, after processing the orders that were delivered or cancelled since the last call. */
  private upToDateCashback(customerId: number): CustomerCashback {
    const cashback = this.cashbackByCustomer.get(customerId) ?? {
      orderCount: 0,
      entries: [],
      processedOrderIds: new Set(),
      orderCountsBeforeSpending: new Map(),
    };
    this.cashbackByCustomer.set(customerId, cashback);
    const orders = this.orders.ofCustomer(customerId).filter(({ placedAt }) => placedAt >= this.serverStartedAt);
    for (const order of orders.toReversed()) {
      const { startsAt, status } = this.orders.currentStage(order);
      const isDelivered = status === OrderStatus.Complete;
      const isEnded = isDelivered || status === OrderStatus.Cancelled || status === OrderStatus.Rejected;
      if (!isEnded || cashback.processedOrderIds.has(order.id)) continue;
      if (isDelivered) this.addEarnedCashback(cashback, order, startsAt);
      else this.undoSpending(cashback, order);
      cashback.processedOrderIds.add(order.id);
    }
    return cashback;
  }

  private addEarnedCashback(cashback: CustomerCashback, order: FoodOrder, deliveredAt: number): void {
    const { CashbackWalletSettings: rules, OrderCashbackExpireInDays: days } = this.orders.orderRulesOf(order);
    if (!rules.PerOrderCashbackEnabled) return;
    cashback.orderCount += 1;
    const amount = toDollars(order.payment.earnedCashback, order.amounts.currency);
    if (!amount) return;
    const remark = fillPlaceholders(earnedRemark, order.id);
    const expiresAt = deliveredAt + days * msPerDay;
    cashback.entries.unshift({ createdAt: deliveredAt, amount, remark, orderId: order.id, expiresAt });
  }

  /** Restores the cashback that a cancelled order had used. */
  private undoSpending(cashback: CustomerCashback, { id }: FoodOrder): void {
    if (!cashback.orderCountsBeforeSpending.has(id)) return;
    cashback.orderCount += cashback.orderCountsBeforeSpending.get(id)!;
    cashback.entries = cashback.entries.filter(({ amount, orderId }) => !(orderId === id && amount <= 0));
    for (const entry of cashback.entries) if (entry.usedInOrderId === id) entry.usedInOrderId = undefined;
  }
}
