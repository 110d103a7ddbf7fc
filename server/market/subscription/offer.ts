import {
  kitchens,
  mealPlans,
  type Kitchen,
  type MealPlan,
  type PlanSlot,
  type Tenure,
} from '../../data/subscriptions.ts';
import { Refusal } from '../../refusal.ts';
import { unknownDishText } from '../food-order/add-to-cart.ts';
import type { Catalogue, DishInfo } from '../vendor/catalogue.ts';

/** A dish that customers can subscribe to, with the settings of its kitchen. */
export interface PlanOffer {
  dish: DishInfo;
  kitchen: Kitchen;
  /**
   * The possible lengths of the subscription. Those of paid subscriptions come first, then those of free trials, if the
   * dish has a trial.
   */
  tenures: Tenure[];
  /** The menu of each day or of each week; empty if the dish is always the same. */
  menus: MealPlan['week'];
}

const noPlanText = [
  '{0} can’t be subscribed to at the moment.',
  'De momento no es posible suscribirse a {0}.',
  'لا يمكن الاشتراك في {0} حاليًا.',
] as const;

export function findPlanOffer(catalogue: Catalogue, dishId: number): PlanOffer {
  const dish = catalogue.dish(dishId);
  if (!dish || dish.published === false) throw new Refusal(unknownDishText);
  const { buyable, id, name, plan, planOnly, trial, vendor } = dish;
  const kitchen = kitchens.find((one) => one.vendor === vendor.id);
  if (!kitchen || !(plan || planOnly) || buyable === false || vendor.closed) throw new Refusal(noPlanText, [name]);
  const mealPlan = mealPlans.find((one) => one.dish === id);
  const [trialTenures, paidTenures] = [true, false].map((isTrial) =>
    kitchen.tenures.filter((one) => !!one.trial === isTrial),
  );
  return {
    dish,
    kitchen,
    tenures: [...(mealPlan?.tenures ?? paidTenures), ...(trial ? trialTenures : [])],
    menus: mealPlan?.week ?? [],
  };
}

/** Whether a delivery time can still be chosen for today. The kitchen needs the order `notice` hours earlier. */
export function canStillOrder({ from, notice }: PlanSlot, now: number): boolean {
  const [hours, minutes] = from.split(':').map(Number);
  return now <= new Date(now).setHours(hours - notice, minutes, 0, 0);
}
