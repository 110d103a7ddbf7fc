import type { OrderStatus, SubscriptionScheduleType } from '../../src/common/enums.ts';
import type { TranslatedName, Texts } from '../texts.ts';
import subscriptions from './life/subscriptions.json' with { type: 'json' };

/** The demo data of the meal subscriptions. Values of enumerations are written by name. */

/** A length that customers can choose for a subscription. */
export interface Tenure extends TranslatedName {
  id: number;
  /** The number of deliveries. */
  meals: number;
  trial?: boolean;
}

export interface PlanSlot {
  id: number;
  from: string;
  to: string;
  /** To get a delivery on the same day, the customer has to order at least this many hours before the slot starts. */
  notice: number;
}

export interface Tax {
  name: string;
  /** In per cent. */
  rate: number;
  /** The kind of charge: 1 for a tax, 5 for another charge. Most order pages show the rate only for a tax. */
  type: number;
}

/** The settings of a vendor that offers subscriptions. Amounts are in dollars. */
export interface Kitchen {
  vendor: number;
  closedDays: string[];
  /** Relative to the start of the server: "+16d" is sixteen days later. */
  holidays?: string[];
  /** The highest number of days in a monthly schedule; 0 for no limit. */
  monthlyLimit: number;
  slots: PlanSlot[];
  tenures: Tenure[];
  /** The schedules that the kitchen offers. If they are missing, it offers all. */
  schedules?: (keyof typeof SubscriptionScheduleType)[];
  deposit?: number; // for boxes that customers return
  tax?: Tax;
  delivery?: { perMeal: number; tax: Tax };
  packaging?: { perMeal: number; tax: Tax };
}

/** A dish that changes from day to day. */
export interface MealPlan {
  dish: number;
  name: string;
  vendor: number;
  /** If present, these replace the kitchen's paid tenures for this dish. */
  tenures?: Tenure[];
  week: { day: string; text: string }[];
}

export interface PastSubscription {
  id: number;
  customer: number;
  dish: number;
  name: string;
  vendor: number;
  trial?: boolean;
  schedule: keyof typeof SubscriptionScheduleType;
  days?: string[];
  monthDays?: number[];
  slot: number;
  tenure: number;
  meals: number;
  bought: string;
  /** Relative to the start of the server: "-5d" is five days earlier. */
  start: string;
  quantity: number;
  payment: string;
  status: keyof typeof OrderStatus;
  /** The price of one meal. */
  price: number;
  subtotal: number;
  tax?: number;
  delivery?: number;
  packaging?: number;
  deposit?: number; // for boxes that customers return
  coupon?: string;
  discount?: number;
  total: number;
  /** The number of deliveries before it was cancelled. */
  delivered?: number;
  reason?: number;
  /** If the vendor declined the subscription: the reason. */
  why?: string;
  pause?: { from: string; to: string };
}

const textsById = (list: (TranslatedName & { id: number })[]) =>
  new Map(list.map(({ ar, es, id, name }): [number, Texts] => [id, [name, es, ar]]));

export const typeNames = textsById(subscriptions.types);
export const scheduleNames = textsById(subscriptions.schedules);
export const kitchens = subscriptions.kitchens as Kitchen[];
export const mealPlans = subscriptions.plans as MealPlan[];
export const pastSubscriptions = subscriptions.subscriptions as PastSubscription[];
export const { packages, vacations } = subscriptions;

export const tenures = new Map(
  [...kitchens, ...mealPlans].flatMap(({ tenures: own = [] }) => own.map((tenure) => [tenure.id, tenure])),
);

export const slots = new Map(kitchens.flatMap((kitchen) => kitchen.slots.map((slot) => [slot.id, slot])));
