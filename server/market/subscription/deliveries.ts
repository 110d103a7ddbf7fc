/*
 * Turns each subscription into one order per delivery day, so that the code for food orders can
 * show, cancel and refund them. Deliveries are rebuilt at each call from the subscription's days
 * and a split of its amounts. Once `update` has changed a delivery, that object is kept and
 * replaces the calculated one. The stage comes from the timetable, unless the end of the
 * subscription overrides it; cancelling, progress and refunds all build on that stage.
 */
import type { CalendarDay } from '../../../src/common/calendar-day.ts';
import { DeliveryMethod, OrderStatus, OrderType, ShippingStatus, SubscriptionType } from '../../../src/common/enums.ts';
import type { CustomerOrder, FoodDeliveryOrderDetail } from '../../../src/records/orders.ts';
import { kitchens, slots, typeNames } from '../../data/subscriptions.ts';
import { translate, type LanguageId } from '../../texts.ts';
import { FoodOrderView } from '../food-order/food-order-view.ts';
import { refundToDollars, FoodOrders, type FoodOrder } from '../food-order/food-orders.ts';
import { roundToCents } from '../money.ts';
import { riderForOrder, stageAt, type DeliveryStage } from '../orders/deliveries.ts';
import type { OrderView } from '../orders/order-book.ts';
import { isCancelledOrRejected } from '../orders/order-status.ts';
import { splitAmounts, type DeliveryAmounts } from './split-amounts.ts';
import type { Subscription } from './subscriptions.ts';
import { isBeforeCooking, stagesOf } from './timetable.ts';

/** One delivery of a subscription. It is shown as an order. */
export interface Delivery extends FoodOrder {
  /**
   * The shared subscription object, not a copy: `restock` records cancelled days through it.
   */
  subscription: Subscription;
  day: CalendarDay;
  /** The part of the subscription's amounts that belongs to this delivery. */
  share: DeliveryAmounts;
}

/**
 * The four numbers add up to the number of deliveries.
 */
export interface Progress {
  delivered: number;
  cancelled: number;
  /** Deliveries that the kitchen is preparing, or that are on their way. */
  inProgress: number;
  notStarted: number;
}

/** A day without separators, for ids: "260105". */
const shortDay = (day: CalendarDay) => `${day}`.replaceAll('-', '').slice(2);

class DeliveryView extends FoodOrderView {
  /**
   * `declare` only narrows the type. A normal field could overwrite the value that the parent's
   * constructor has set.
   */
  declare protected readonly order: Delivery;

  override listEntry(): CustomerOrder {
    return {
      ...super.listEntry(),
      OrderTypeId: OrderType.Subscription,
      OrderType: translate(typeNames.get(SubscriptionType.Subscription)!, this.language),
      IsFreeTrial: this.order.subscription.isTrial,
    };
  }

  override details(): FoodDeliveryOrderDetail {
    const details = super.details();
    const { reason, subscription } = this.order;
    // The delivery's own reason comes first; without one, the reason for ending the whole
    // subscription is shown. Other statuses have no reason, which becomes null below.
    const cancellationReason = isCancelledOrRejected(details.orderStatusId)
      ? (reason ?? subscription.end?.reason)
      : undefined;
    return { ...details, OrderTypeId: OrderType.Subscription, CancellationReason: cancellationReason ?? null };
  }
}

/**
 * The deliveries of all subscriptions. They are calculated from the subscriptions each time; only deliveries that were
 * changed are stored.
 */
export class PlanDeliveries extends FoodOrders {
  /**
   * Keyed by delivery id. This works because the id is derived from subscription and day, and so
   * is the same in each calculation.
   */
  private readonly changedDeliveries = new Map<number, Delivery>();

  /**
   * Each access builds new objects for unchanged deliveries, so compare deliveries by id. A change
   * that bypasses `update` is lost at the next access.
   */
  protected override get all(): Delivery[] {
    return this.market.subscriptions.all.flatMap((subscription) => this.ofSubscription(subscription));
  }

  override ofCustomer(customerId: number): Delivery[] {
    const subscriptions = this.market.subscriptions.all.filter((one) => one.customerId === customerId);
    return subscriptions.flatMap((subscription) => this.ofSubscription(subscription));
  }

  ofSubscription(subscription: Subscription): Delivery[] {
    const { amounts, payment } = subscription;
    // The day always adds six digits, so ids of different subscriptions can't collide:
    // subscription 12 on 2026-01-05 gets 12260105.
    const days = this.market.subscriptions.deliveryDays(subscription).map((day) => {
      const id = Number(`${subscription.id}${shortDay(day)}`);
      return { day, id, changedDelivery: this.changedDeliveries.get(id) };
    });
    const changedDeliveries = days.flatMap(({ changedDelivery }) => changedDelivery ?? []);
    // Changed deliveries keep the share they had, and the split is made for the others only. With
    // 5 days and 2 changed deliveries, 3 shares are requested.
    const shares = splitAmounts(
      { ...amounts, fromWallet: payment.fromWallet },
      changedDeliveries.map(({ share }) => share),
      days.length - changedDeliveries.length,
    );
    // Takes the shares in day order, one for each unchanged delivery. The number requested above
    // must therefore match the days without a stored delivery.
    return days.map(
      ({ day, id, changedDelivery: order }) => order ?? this.makeDelivery(subscription, day, id, shares.shift()!),
    );
  }

  private makeDelivery(subscription: Subscription, day: CalendarDay, id: number, share: DeliveryAmounts): Delivery {
    const { address, amounts, coupon, customerId, dish, payment, placedAt, quantity, slotId } = subscription;
    const { from, to } = slots.get(slotId)!;
    const { fromWallet } = share;
    // The code has four digits, as the remainder is at most 8999. Id 12260105 leaves 2105, so its
    // code is 3105. Rider and code depend on nothing but the id here.
    return {
      id,
      number: `${subscription.id}-${shortDay(day)}`,
      subscription,
      day,
      share,
      customerId,
      placedAt,
      vendorId: dish.vendor.id,
      lines: [{ dishId: dish.id, name: dish.name, quantity, unitPrice: amounts.unitPrice, choices: [] }],
      amounts: {
        currency: amounts.currency,
        subTotal: share.subTotal,
        subTotalDiscount: share.discount,
        taxRate: kitchens.find(({ vendor }) => vendor === dish.vendor.id)?.tax?.rate ?? 0,
        tax: share.tax,
        packaging: share.packaging,
        deposit: share.deposit,
        grandTotal: share.total,
        orderTotalDiscount: 0,
        shipping: share.delivery,
      },
      delivery: DeliveryMethod.HomeDelivery,
      address,
      payment: {
        method: payment.method,
        isPaid: payment.isPaid,
        fromWallet,
        walletDollars: refundToDollars(fromWallet, payment, amounts.currency),
        fromCashback: 0,
        lapsedCashback: 0,
        earnedCashback: 0,
      },
      slot: { day: `${day}`, from, to },
      coupon,
      stages: stagesOf(subscription, day),
      rider: riderForOrder(id),
      code: String(1000 + (id % 9000)),
    };
  }

  protected override view(order: Delivery, language: LanguageId): OrderView {
    return new DeliveryView(this.market, this, order, language);
  }

  /**
   * The current stage of a delivery. If the subscription is cancelled or declined, its deliveries are too, except those
   * that the kitchen had already started.
   */
  override currentStage(order: Delivery): DeliveryStage {
    const { end } = order.subscription;
    // Looks at the stage when the subscription ended, not at the present one. A meal that was
    // already being cooked then runs on through its normal stages.
    const isStopped = end && isBeforeCooking(stageAt(order.stages, end.at).status);
    return isStopped
      ? { status: end.status, shipping: ShippingStatus.ShippingNotRequired, startsAt: end.at }
      : super.currentStage(order);
  }

  override canCancel(order: Delivery): boolean {
    // Uses the overridden stage, so the end of the subscription is taken into account as well.
    return isBeforeCooking(this.currentStage(order).status);
  }

  progress(subscription: Subscription): Progress {
    const statuses = this.ofSubscription(subscription).map((order) => this.currentStage(order).status);
    const countWhere = (matches: (status: OrderStatus) => boolean) => statuses.filter(matches).length;
    const delivered = countWhere((status) => status === OrderStatus.Complete);
    const [cancelled, notStarted] = [countWhere(isCancelledOrRejected), countWhere(isBeforeCooking)];
    // What remains is in progress: 10 deliveries with 4 delivered, 1 cancelled and 3 not started
    // leave 2. This needs the three groups to be disjoint, or a delivery would be subtracted
    // twice.
    return { delivered, cancelled, notStarted, inProgress: statuses.length - delivered - cancelled - notStarted };
  }

  /** The refund for all deliveries that the kitchen hasn't started, in the subscription's currency and in dollars. */
  refundFor(subscription: Subscription): { amount: number; dollars: number } {
    // Depends on the stages at the time of the call, and these on `subscription.end`. Callers must
    // therefore mind whether they ask before or after setting the end.
    const cancellable = this.ofSubscription(subscription).filter((order) => this.canCancel(order));
    const sumOf = (amountOf: (order: Delivery) => number) =>
      cancellable.reduce((sum, order) => sum + amountOf(order), 0);
    // The amount is rounded once after adding up, so that fractions of cents don't accumulate. The
    // dollars are summed without rounding here.
    return {
      amount: roundToCents(sumOf((order) => this.refundAmount(order))),
      dollars: sumOf((order) => this.refundInDollars(order)),
    };
  }

  /** Marks the day as cancelled. The stock stays as it is, because meals of a subscription don't reduce it. */
  protected override restock({ day, subscription }: Delivery): void {
    // Assigns a new array, so a list read earlier doesn't change; a missing list counts as empty.
    subscription.cancelledDays = [...(subscription.cancelledDays ?? []), day];
  }

  protected override update(order: Delivery, changes: Partial<Delivery>): void {
    super.update(order, changes);
    // Without this entry the next calculation would build a fresh delivery and the change would be
    // gone. It also fixes the delivery's share for later splits.
    this.changedDeliveries.set(order.id, order);
  }
}
