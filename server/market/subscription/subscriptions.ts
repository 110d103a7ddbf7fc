import type { CalendarDay } from '../../../src/utility/calendar-day.ts';
import { deliveryDays, type ClosedDays, type DeliveryPlan } from '../../../src/utility/delivery-days.ts';
import { OrderStatus, SubscriptionScheduleType } from '../../../src/utility/enums.ts';
import { kitchens, pastSubscriptions, type PastSubscription } from '../../data/subscriptions.ts';
import { weekdays } from '../../data/vendors.ts';
import { Refusal } from '../../refusal.ts';
import type { Customer } from '../account/customers.ts';
import type { SavedAddress } from '../location/places.ts';
import type { Market } from '../market.ts';
import { isOff } from '../orders/order-status.ts';
import type { DishInfo } from '../vendor/catalogue.ts';
import { Vacations, daysOf } from './vacations.ts';

/** For all deliveries together, in the customer's currency. */
export interface PlanAmounts {
  currency: number;
  /** Of one meal. */
  unitPrice: number;
  subTotal: number;
  /** What a coupon takes off. */
  discount: number;
  tax: number;
  delivery: number;
  packaging: number;
  deposit: number;
  /** With everything, after the discount. */
  total: number;
}

/** A subscription as the checkout hands it over: a copy of everything, for menus and addresses change. */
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
  payment: { method: string; isPaid: boolean; fromWallet: number };
  coupon?: string;
}

export interface Subscription extends SubscriptionDraft {
  id: number;
  placedAt: number;
  /** Cancelled or declined. */
  end?: { status: OrderStatus; at: number; reason?: string; refund: number };
}

const unknownSubscription = [
  'We couldn’t find that subscription.',
  'No encontramos esa suscripción.',
  'لم نجد هذا الاشتراك.',
] as const;

/** What customers have subscribed to, newest first. A day of theirs follows from the plan: it is written down nowhere. */
export class Subscriptions {
  readonly vacations: Vacations;
  private readonly market: Market;
  private readonly begun: number;
  private known?: Subscription[];

  constructor(market: Market) {
    this.market = market;
    this.begun = market.clock.now();
    this.vacations = new Vacations(market.clock);
  }

  /** The past ones need the city's addresses, which take a moment to read. */
  private get all(): Subscription[] {
    return (this.known ??= pastSubscriptions.map((past) => this.asPlaced(past)));
  }

  of({ id }: Customer): Subscription[] {
    return this.all.filter(({ customerId }) => customerId === id);
  }

  /** The customer's subscription with this id; somebody else's is as unknown as one that never was. */
  find(customer: Customer, id: unknown): Subscription {
    const found = this.of(customer).find((subscription) => subscription.id === Number(id));
    if (!found) throw new Refusal(unknownSubscription);
    return found;
  }

  place(draft: SubscriptionDraft): Subscription {
    const id = Math.max(...this.all.map((subscription) => subscription.id)) + 1;
    const subscription = { ...draft, id, placedAt: this.market.clock.now() };
    this.all.unshift(subscription);
    return subscription;
  }

  /** When a kitchen does not deliver to anybody. */
  closed(vendorId: number): ClosedDays {
    const { closedDays, holidays = [] } = kitchens.find(({ vendor }) => vendor === vendorId)!;
    return {
      weekdays: closedDays.map((day) => weekdays.indexOf(day)),
      days: holidays.map((moment) => this.market.clock.day(moment, this.begun)),
    };
  }

  /** All days of delivery, past and to come. */
  days(subscription: Subscription): CalendarDay[] {
    const closed = this.closed(subscription.dish.vendor.id);
    return deliveryDays(subscription.plan, {
      ...closed,
      days: [...closed.days, ...this.vacations.daysOff(subscription)],
    });
  }

  /** The days on which the customer wants nothing from any kitchen. */
  vacationDays({ id }: Customer): CalendarDay[] {
    const vacation = this.vacations.standing(id);
    return vacation ? daysOf(vacation) : [];
  }

  private asPlaced(past: PastSubscription): Subscription {
    const { catalogue, clock, customers, places } = this.market;
    const { delivery = 0, deposit = 0, discount = 0, packaging = 0, refund = 0, tax = 0, total } = past;
    const status = OrderStatus[past.status];
    const isFromWallet = past.payment === 'Payments.EWallet';
    return {
      id: past.id,
      customerId: past.customer,
      dish: catalogue.dish(past.dish)!,
      isTrial: !!past.trial,
      plan: {
        start: clock.day(past.start, this.begun),
        schedule: SubscriptionScheduleType[past.schedule],
        weekdays: (past.days ?? []).map((day) => weekdays.indexOf(day)),
        monthDays: past.monthDays ?? [],
        deliveries: past.meals,
      },
      slotId: past.slot,
      tenureId: past.tenure,
      quantity: past.quantity,
      address: { ...places.of(customers.byId(past.customer)!)[0] },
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
        fromWallet: isFromWallet ? total : 0,
      },
      coupon: past.coupon,
      placedAt: clock.at(past.bought, this.begun),
      end: isOff(status)
        ? { status, at: clock.at(past.endedAt ?? past.start, this.begun), reason: past.why, refund }
        : undefined,
    };
  }
}
