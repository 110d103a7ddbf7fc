/*
 * Checks a customer's choices for a meal plan and turns them into a plan with its actual delivery
 * days. `makePlan` looks up the offer, tenure, time slot and address, lets `makeDeliveryPlan`
 * settle the start day and the schedule, and then gets the dates from `deliveryDays`. A failed
 * check throws a `Refusal` with a text in three languages, so a returned `CheckedPlan` has passed
 * them all. The order matters: the dates need the finished plan, and the check of today's cut-off
 * needs the dates.
 */
import type { CalendarDay } from '../../../src/common/calendar-day.ts';
import { deliveryDays, type DeliveryPlan } from '../../../src/common/delivery-days.ts';
import { SubscriptionScheduleType } from '../../../src/common/enums.ts';
import type { Kitchen, PlanSlot, Tenure } from '../../data/subscriptions.ts';
import { weekdays } from '../../data/vendors.ts';
import { Refusal } from '../../refusal.ts';
import type { Customer } from '../account/customers.ts';
import { deliversTo, noAddressText } from '../food-order/checkout.ts';
import { checkQuantity } from '../food-order/food-carts.ts';
import type { SavedAddress } from '../location/address-book.ts';
import type { Market } from '../market.ts';
import { canStillOrder, findPlanOffer, type PlanOffer } from './offer.ts';

/**
 * `deliveryCount` is left out because it comes from the chosen tenure, not from the customer.
 * `start` may be missing here, and then the plan is refused.
 */
export interface PlanChoice extends Omit<DeliveryPlan, 'deliveryCount' | 'start'> {
  dishId: number;
  isTrial: boolean;
  start?: CalendarDay;
  slotId: number;
  tenureId: number;
  quantity: number;
  /** The id of one of the customer's saved addresses. If it is 0, none is chosen, and the plan is refused. */
  addressId: number;
}

export interface CheckedPlan {
  offer: PlanOffer;
  plan: DeliveryPlan;
  days: CalendarDay[];
  slot: PlanSlot;
  tenure: Tenure;
  quantity: number;
  address: SavedAddress;
}

const notOfferedText = [
  'What you have chosen isn’t offered any more. Go back and choose again.',
  'Lo que elegiste ya no se ofrece. Vuelve atrás y elige de nuevo.',
  'لم يعد ما اخترته متاحًا. ارجع واختر من جديد.',
] as const;
/**
 * Also the answer if no start date was sent.
 */
const dayPassedText = [
  'Your start date has passed. Go back and choose another one.',
  'La fecha de inicio ya ha pasado. Vuelve atrás y elige otra.',
  'انقضى تاريخ البدء. ارجع واختر تاريخًا آخر.',
] as const;
const tooLateForSlotText = [
  'It’s too late for this delivery time today. Go back and choose another time or start date.',
  'Ya es tarde para esta hora de entrega hoy. Vuelve atrás y elige otra hora o fecha de inicio.',
  'فات الأوان لوقت التوصيل هذا اليوم. ارجع واختر وقتًا آخر أو تاريخ بدء آخر.',
] as const;
const noDeliveryText = [
  '{0} doesn’t deliver on the days you have chosen. Go back and choose others.',
  '{0} no reparte los días que elegiste. Vuelve atrás y elige otros.',
  '{0} لا يوصل في الأيام التي اخترتها. ارجع واختر أيامًا أخرى.',
] as const;
const tooManyDaysText = [
  'Choose no more than {0} days of the month.',
  'Elige como máximo {0} días del mes.',
  'اختر {0} من أيام الشهر على الأكثر.',
] as const;
const tooFarText = [
  '{0} doesn’t deliver to this address. Choose another one.',
  '{0} no llega a esta dirección. Elige otra.',
  '{0} لا يوصل إلى هذا العنوان. اختر عنوانًا آخر.',
] as const;

/**
 * A kitchen without a `schedules` list offers every schedule: `includes` is then skipped, and
 * undefined is not false. An id that isn't in the enum is refused even then, because no entry
 * matches it.
 */
const hasSchedule = ({ schedules }: Kitchen, schedule: SubscriptionScheduleType) =>
  Object.entries(SubscriptionScheduleType).some(
    ([name, id]) => id === schedule && (schedules as string[] | undefined)?.includes(name) !== false,
  );

/**
 * Makes the delivery plan from the customer's choices. A free trial ignores the chosen schedule: it is delivered on
 * every day on which the kitchen is open.
 */
function makeDeliveryPlan(choice: PlanChoice, { kitchen }: PlanOffer, deliveryCount: number, today: CalendarDay) {
  const { isTrial, monthDays, schedule, start } = choice;
  // The plan holds weekdays as indexes into `weekdays`, while the kitchen lists its closed days by
  // name.
  const openDays = weekdays.flatMap((name, index) => (kitchen.closedDays.includes(name) ? [] : [index]));
  // Yesterday is accepted, because the date in the customer's time zone can be a day behind.
  if (!start || start < today.plus(-1)) throw new Refusal(dayPassedText);
  // With today the 10th, a start on the 9th moves to the 10th; the 8th has already been refused
  // above.
  const startDay = start < today ? today : start;
  if (isTrial) {
    return {
      start: startDay,
      schedule: SubscriptionScheduleType.Daily,
      weekdays: openDays,
      monthDays: [],
      deliveryCount,
    };
  }
  if (!hasSchedule(kitchen, schedule)) throw new Refusal(notOfferedText);
  const { monthlyLimit: maxDays } = kitchen;
  // The limit itself is allowed: with a limit of 5, five days pass and six are refused. A limit of
  // 0 or none means no limit.
  if (maxDays && schedule === SubscriptionScheduleType.Monthly && monthDays.length > maxDays) {
    throw new Refusal(tooManyDaysText, [maxDays]);
  }
  const isWeekly = schedule === SubscriptionScheduleType.Weekly;
  // Only a weekly plan uses the customer's weekdays; other schedules get all the open ones.
  return { start: startDay, schedule, weekdays: isWeekly ? choice.weekdays : openDays, monthDays, deliveryCount };
}

/** Calculates the deliveries of the meal plan that the customer has chosen. Refuses it if something isn't available. */
export function makePlan(market: Market, customer: Customer, choice: PlanChoice): CheckedPlan {
  const { catalogue, clock, addressBook, subscriptions } = market;
  const { addressId, dishId, isTrial, slotId, tenureId } = choice;
  checkQuantity(choice.quantity);
  const offer = findPlanOffer(catalogue, dishId);
  const { dish, kitchen, tenures } = offer;
  // The trial flag must match too, so a trial tenure can't be ordered as a paid plan or the
  // reverse. If the dish has no trial, `tenures` holds none and a trial request ends in the
  // refusal below.
  const tenure = tenures.find(({ id, trial }) => id === tenureId && !!trial === isTrial);
  const slot = kitchen.slots.find(({ id }) => id === slotId);
  if (!tenure || !slot) throw new Refusal(notOfferedText);
  if (!addressId) throw new Refusal(noAddressText);
  const address = addressBook.find(customer, addressId);
  if (!deliversTo(dish.vendor, address)) throw new Refusal(tooFarText, [dish.vendor.name]);
  const today = clock.today();
  const plan = makeDeliveryPlan(choice, offer, tenure.meals, today);
  const closed = subscriptions.closedDays(dish.vendor.id);
  // The customer's vacation days count like the kitchen's closed dates.
  const days = deliveryDays(plan, { ...closed, days: [...closed.days, ...subscriptions.vacationDays(customer)] });
  // The plan must fit completely: 19 possible days for 20 meals are refused.
  if (days.length < plan.deliveryCount) throw new Refusal(noDeliveryText, [dish.vendor.name]);
  // The cut-off matters only if the first delivery is today. The plus signs compare the days as
  // numbers, not as objects.
  if (+days[0] === +today && !canStillOrder(slot, clock.now())) throw new Refusal(tooLateForSlotText);
  return { offer, plan, days, slot, tenure, quantity: isTrial ? 1 : choice.quantity, address };
}
