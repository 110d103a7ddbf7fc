import people from '../../data/life/people.json' with { type: 'json' };
import { demoTexts } from '../../data/translations.ts';
import { fillPlaceholders, type Texts } from '../../texts.ts';
import type { FoodOrder } from '../food-order/food-orders.ts';
import type { Market } from '../market.ts';
import { roundToCents } from '../money.ts';
import { isCancelledOrRejected } from '../orders/order-status.ts';
import { purchaseRemark } from '../shop/goods-orders.ts';

const { minimumPoints, pointsPerDollar, pointValue } = people.settings.rewards;
export { minimumPoints };

export interface PointsEntry {
  changedAt: number;
  points: number;
  /** The balance after this change. */
  balance: number;
  message: Texts;
}

type DemoPoints = Pick<PointsEntry, 'balance' | 'points'> & Record<'at' | 'message', string>;

export const pointsToDollars = (points: number) => roundToCents(points * pointValue);
/** How many points are needed to pay an amount in dollars. */
export const pointsToPay = (amount: number) => Math.ceil(roundToCents(amount / pointValue));
export const pointsEarned = (amount: number) => Math.floor(amount * pointsPerDollar);

export class RewardPoints {
  private readonly market: Market;
  /** When the server started. Points that were earned earlier are already in the demo data. */
  private readonly serverStartedAt: number;
  /** The changes of each customer's points, newest first. */
  private readonly histories: Map<number, PointsEntry[]>;
  /** Ids of the orders whose points have been added. */
  private readonly rewardedOrderIds = new Set<number>();

  constructor(market: Market) {
    const { clock } = market;
    this.market = market;
    this.serverStartedAt = clock.now();
    this.histories = new Map(
      people.people.map((person) => {
        const { rewards = [] } = person as { rewards?: DemoPoints[] };
        return [
          person.id,
          rewards.map(({ at, ...entry }): PointsEntry => ({
            ...entry,
            changedAt: clock.parseMoment(at),
            message: demoTexts(entry.message),
          })),
        ];
      }),
    );
  }

  entries(customerId: number): readonly PointsEntry[] {
    this.addEarnedPoints(customerId);
    return this.histories.get(customerId) ?? [];
  }

  /** The number of points. It can be negative if the customer has used points of an order that was refunded later. */
  balance(customerId: number): number {
    return this.entries(customerId)[0]?.balance ?? 0;
  }

  /** Adds points, or takes them away if the number is negative. */
  addPoints(customerId: number, points: number, message: Texts): void {
    this.addEarnedPoints(customerId);
    this.addEntry(customerId, points, message, this.market.clock.now());
  }

  pointsReceivedFor({ customerId, goods, id }: FoodOrder): number {
    this.addEarnedPoints(customerId);
    return this.rewardedOrderIds.has(id) ? goods!.earnedPoints : 0;
  }

  /** Adds the points of all orders that are paid and that the customer can't cancel any more. */
  private addEarnedPoints(customerId: number): void {
    const { goodsOrders } = this.market;
    for (const order of goodsOrders.ofCustomer(customerId).toReversed()) {
      const { startsAt, status } = goodsOrders.currentStage(order);
      if (this.rewardedOrderIds.has(order.id) || isCancelledOrRejected(status)) continue;
      if (!goodsOrders.isPaid(order) || goodsOrders.canCancel(order)) continue;
      this.rewardedOrderIds.add(order.id);
      const earnedAt = order.payment.isPaid ? goodsOrders.cancellableUntil(order) : startsAt;
      if (earnedAt < this.serverStartedAt) continue;
      this.addEntry(customerId, order.goods!.earnedPoints, fillPlaceholders(purchaseRemark, order.id), earnedAt);
    }
  }

  private addEntry(customerId: number, points: number, message: Texts, changedAt: number): void {
    if (!points) return;
    const history = this.histories.get(customerId) ?? [];
    const balance = (history[0]?.balance ?? 0) + points;
    this.histories.set(customerId, [{ changedAt, points, balance, message }, ...history]);
  }
}
