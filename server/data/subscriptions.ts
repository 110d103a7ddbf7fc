import type { OrderStatus, SubscriptionScheduleType } from '../../src/common/enums.ts';
import type { TranslatedName, Texts } from '../texts.ts';
import subscriptions from './life/subscriptions.json' with { type: 'json' };

/** The starting data of the meal subscriptions. Enumerations stand there as member names. */

export interface Tenure extends TranslatedName {
  id: number;
  /** How many deliveries. */
  meals: number;
  trial?: boolean;
}

export interface PlanSlot {
  id: number;
  from: string;
  to: string;
  /** Hours before its beginning until which it can still be had that day. */
  notice: number;
}

export interface Tax {
  name: string;
  /** Per cent. */
  rate: number;
  /** As the order pages read it. */
  type: number;
}

/** What a vendor that offers subscriptions adds to its menu. Money in dollars. */
export interface Kitchen {
  vendor: number;
  closedDays: string[];
  /** As moments: "+16d". */
  holidays?: string[];
  /** The most days of a month that a monthly schedule may have; 0: no limit. */
  monthlyLimit: number;
  slots: PlanSlot[];
  tenures: Tenure[];
  /** Names of those that it offers; absent: all. */
  schedules?: (keyof typeof SubscriptionScheduleType)[];
  deposit?: number;
  tax?: Tax;
  delivery?: { perMeal: number; tax: Tax };
  packaging?: { perMeal: number; tax: Tax };
}

/** A dish that is not the same every day. */
export interface MealPlan {
  dish: number;
  name: string;
  vendor: number;
  /** In place of the kitchen's paid ones. */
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
  /** From today: "-5d". */
  start: string;
  quantity: number;
  /** System name of the payment method. */
  payment: string;
  status: keyof typeof OrderStatus;
  /** Of one meal. */
  price: number;
  subtotal: number;
  tax?: number;
  delivery?: number;
  packaging?: number;
  deposit?: number;
  coupon?: string;
  discount?: number;
  total: number;
  /** Of a cancelled one. */
  delivered?: number;
  /** Id of the reason. */
  reason?: number;
  /** Why it was declined. */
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

/** Every tenure that anybody offers, by its id. */
export const tenures = new Map(
  [...kitchens, ...mealPlans].flatMap(({ tenures: own = [] }) => own.map((tenure) => [tenure.id, tenure])),
);

export const slots = new Map(kitchens.flatMap((kitchen) => kitchen.slots.map((slot) => [slot.id, slot])));
