import type { CalendarDay } from '../../../src/common/calendar-day.ts';
import { deliveryDays, type ClosedDays, type DeliveryPlan } from '../../../src/common/delivery-days.ts';
import { OrderStatus, SubscriptionScheduleType } from '../../../src/common/enums.ts';
import support from '../../data/life/support.json' with { type: 'json' };
import { kitchens, pastSubscriptions, type PastSubscription } from '../../data/subscriptions.ts';
import { weekdays } from '../../data/vendors.ts';
import { Refusal } from '../../refusal.ts';
import { fillPlaceholders } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import type { OrderPayment } from '../food-order/food-orders.ts';
import type { SavedAddress } from '../location/address-book.ts';
import type { Market } from '../market.ts';
import { isCancelledOrRejected } from '../orders/order-status.ts';
import type { DishInfo } from '../vendor/catalogue.ts';
import type { Delivery, Progress } from './deliveries.ts';
import { isBeforeCooking, stagesOf } from './timetable.ts';
import { Vacations, daysOf, type DayRange, type Vacation } from './vacations.ts';

/** The amounts of all deliveries together, in the currency with the id `currency`. */
export interface PlanAmounts {
  currency: number;
  /** The price of one meal. */
  unitPrice: number;
  subTotal: number;
  discount: number;
  tax: number;
  delivery: number;
  packaging: number;
  deposit: number;
  /** The price of everything, after the discount. */
  total: number;
}

/** A new subscription. It keeps its own address and amounts, because addresses and prices can change later. */
export interface SubscriptionDraft {
  customerId: number;
  dish: DishInfo;
  isTrial: boolean;
  plan: DeliveryPlan;
  slotId: number;
  tenureId: number;
  quantity: number;
  address: SavedAddress;
  amounts: PlanAmounts;
  payment: Pick<OrderPayment, 'fromWallet' | 'isPaid' | 'method' | 'walletDollars'>;
  coupon?: string;
}

export interface Subscription extends SubscriptionDraft {
  id: number;
  placedAt: number;
  /** Set when the subscription is cancelled or declined. */
  end?: { status: OrderStatus; at: number; reason?: string };
  /** The days of single deliveries that were cancelled. No other days replace them. */
  cancelledDays?: CalendarDay[];
}

const alreadyEndedText = [
  'This subscription has already ended.',
  'Esta suscripción ya ha terminado.',
  'انتهى هذا الاشتراك من قبل.',
] as const;
const noDeliveryLeftText = [
  'The last delivery is already on its way.',
  'La última entrega ya está en marcha.',
  'التوصيل الأخير في الطريق بالفعل.',
] as const;
const refundRemark = [
  'Meal plan {0} ended early, deliveries refunded: {1}',
  'El plan {0} terminó antes, entregas reembolsadas: {1}',
  'انتهت خطة الوجبات {0} مبكرًا، توصيلات مستردة: {1}',
] as const;
const tooLateTodayText = [
  'It’s too late to stop today’s meal. Choose a later last day.',
  'Ya no se puede parar la comida de hoy. Elige un último día posterior.',
  'فات أوان إيقاف وجبة اليوم. اختر يومًا أخيرًا لاحقًا.',
] as const;
const unknownSubscriptionText = [
  'We couldn’t find that subscription.',
  'No encontramos esa suscripción.',
  'لم نجد هذا الاشتراك.',
] as const;

/** All subscriptions, newest first. Their delivery days are calculated from the plan and not stored. */
export class Subscriptions {
  readonly vacations: Vacations;
  private readonly market: Market;
  private readonly serverStartedAt: number;
  private loadedSubscriptions?: Subscription[];

  constructor(market: Market) {
    this.market = market;
    this.serverStartedAt = market.clock.now();
    this.vacations = new Vacations(market.clock);
  }

  /** All subscriptions. Those of the demo data are created on first use, so that the server starts faster. */
  get all(): Subscription[] {
    return (this.loadedSubscriptions ??= pastSubscriptions.map((past) => this.fromDemoData(past)));
  }

  ofCustomer({ id }: Customer): Subscription[] {
    return this.all.filter(({ customerId }) => customerId === id);
  }

  find(customer: Customer, id: unknown): Subscription {
    const found = this.ofCustomer(customer).find((subscription) => subscription.id === Number(id));
    if (!found) throw new Refusal(unknownSubscriptionText);
    return found;
  }

  place(draft: SubscriptionDraft): Subscription {
    const id = Math.max(...this.all.map((subscription) => subscription.id)) + 1;
    const subscription = { ...draft, id, placedAt: this.market.clock.now() };
    this.all.unshift(subscription);
    return subscription;
  }

  closedDays(vendorId: number): ClosedDays {
    const { closedDays, holidays = [] } = kitchens.find(({ vendor }) => vendor === vendorId)!;
    return {
      weekdays: closedDays.map((day) => weekdays.indexOf(day)),
      days: holidays.map((moment) => this.market.clock.parseDay(moment, this.serverStartedAt)),
    };
  }

  /** All delivery days, past and future, including those in `cancelledDays`. */
  deliveryDays(subscription: Subscription): CalendarDay[] {
    const { dish, cancelledDays = [], plan } = subscription;
    const closedDays = this.closedDays(dish.vendor.id);
    const skippedDays = [...closedDays.days, ...this.vacations.daysOff(subscription), ...cancelledDays];
    const notCancelledDays = deliveryDays(
      { ...plan, deliveryCount: plan.deliveryCount - cancelledDays.length },
      { ...closedDays, days: skippedDays },
    );
    return [...notCancelledDays, ...cancelledDays].sort((one, other) => +one - +other);
  }

  status(subscription: Subscription): OrderStatus {
    const { delivered, notStarted, inProgress } = this.market.planDeliveries.progress(subscription);
    if (subscription.end) return subscription.end.status;
    if (!notStarted && !inProgress) return delivered ? OrderStatus.Complete : OrderStatus.Cancelled;
    return delivered || inProgress ? OrderStatus.Processing : OrderStatus.Placed;
  }

  /** Finds a subscription that can still be cancelled or paused. */
  findActive(customer: Customer, id: unknown): { subscription: Subscription; progress: Progress } {
    const subscription = this.find(customer, id);
    if (subscription.end) throw new Refusal(alreadyEndedText);
    const progress = this.market.planDeliveries.progress(subscription);
    if (!progress.notStarted) throw new Refusal(noDeliveryLeftText);
    return { subscription, progress };
  }

  /** Cancels a subscription, and refunds the deliveries that the kitchen hasn't started yet. */
  cancel(customer: Customer, id: unknown, reason?: string): void {
    const { clock, planDeliveries, wallets } = this.market;
    const { progress, subscription } = this.findActive(customer, id);
    const { dollars } = planDeliveries.refundFor(subscription);
    subscription.end = { status: OrderStatus.Cancelled, at: clock.now(), reason };
    wallets.refund(customer.id, dollars, fillPlaceholders(refundRemark, subscription.id, progress.notStarted));
  }

  /**
   * Pauses one subscription, or all if the id is 0. If the kitchen has already started today's meal, the pause starts
   * tomorrow at the earliest.
   */
  pause(customer: Customer, subscriptionId: number, { from, to }: DayRange): Vacation {
    const { clock, planDeliveries } = this.market;
    const today = clock.today();
    const isUnderWay = (delivery: Delivery) => {
      const { status } = planDeliveries.currentStage(delivery);
      return +delivery.day === +today && !isCancelledOrRejected(status) && !isBeforeCooking(status);
    };
    const toPause = this.ofCustomer(customer).filter(({ id }) => !subscriptionId || id === subscriptionId);
    const isTooLate = from <= today && toPause.some((one) => planDeliveries.ofSubscription(one).some(isUnderWay));
    if (isTooLate && +to === +today) throw new Refusal(tooLateTodayText);
    return this.vacations.replace(customer.id, subscriptionId, { from: isTooLate ? today.plus(1) : from, to });
  }

  /** The days of the customer's current or next pause of all subscriptions. */
  vacationDays({ id }: Customer): CalendarDay[] {
    const vacation = this.vacations.current(id);
    return vacation ? daysOf(vacation) : [];
  }

  private fromDemoData(past: PastSubscription): Subscription {
    const { catalogue, clock, customers, addressBook } = this.market;
    const { delivery = 0, deposit = 0, discount = 0, packaging = 0, tax = 0, total } = past;
    const subscription: Subscription = {
      id: past.id,
      customerId: past.customer,
      dish: catalogue.dish(past.dish)!,
      isTrial: !!past.trial,
      plan: {
        start: clock.parseDay(past.start, this.serverStartedAt),
        schedule: SubscriptionScheduleType[past.schedule],
        weekdays: (past.days ?? []).map((day) => weekdays.indexOf(day)),
        monthDays: past.monthDays ?? [],
        deliveryCount: past.meals,
      },
      slotId: past.slot,
      tenureId: past.tenure,
      quantity: past.quantity,
      address: { ...addressBook.ofCustomer(customers.byId(past.customer)!)[0] },
      amounts: {
        currency: 1,
        unitPrice: past.price,
        subTotal: past.subtotal,
        discount,
        tax,
        delivery,
        packaging,
        deposit,
        total,
      },
      payment: {
        method: past.payment,
        isPaid: past.payment !== 'Payments.CashOnDelivery',
        fromWallet: past.payment === 'Payments.EWallet' ? total : 0,
      },
      coupon: past.coupon,
      placedAt: clock.parseMoment(past.bought, this.serverStartedAt),
    };
    return { ...subscription, end: this.pastEnd(past, subscription) };
  }

  /**
   * When and why a subscription of the demo data was cancelled or declined; undefined if it wasn't. `at` is the moment
   * of the last delivery, or of the purchase if nothing was delivered.
   */
  private pastEnd({ delivered, reason: reasonId, status, why }: PastSubscription, subscription: Subscription) {
    if (!isCancelledOrRejected(OrderStatus[status])) return undefined;
    const lastStage = delivered && stagesOf(subscription, this.deliveryDays(subscription)[delivered - 1]).at(-1);
    const reasonName = support.cancelSubscription.find(({ id }) => id === reasonId)?.name;
    return {
      status: OrderStatus[status],
      at: lastStage ? lastStage.startsAt : subscription.placedAt,
      reason: why ?? reasonName,
    };
  }
}
