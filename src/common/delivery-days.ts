import { msPerDay } from './durations.ts';
import type { CalendarDay } from './calendar-day.ts';
import { SubscriptionScheduleType } from './enums.ts';

/** Days without deliveries. Weekday 0 is Sunday. */
export interface ClosedDays {
  weekdays: readonly number[];
  days: readonly CalendarDay[];
}

/** The deliveries that a customer has chosen for a subscription. */
export interface DeliveryPlan {
  start: CalendarDay;
  schedule: SubscriptionScheduleType;
  /** The weekdays of the weekly schedule. Other schedules ignore them. */
  weekdays: readonly number[];
  /** The days of the month for the monthly schedule, counted from 1. */
  monthDays: readonly number[];
  deliveryCount: number;
}

const { AlternateDay, Every3Days, Monthly, Weekly } = SubscriptionScheduleType;
const daysInLeapYear = 366;

export const canDeliverOn = (day: CalendarDay, { days, weekdays }: ClosedDays): boolean =>
  !weekdays.includes(day.weekday) && !days.some((closed) => +closed === +day);

function isChosen(day: CalendarDay, { monthDays, schedule, start, weekdays }: DeliveryPlan): boolean {
  if (schedule === Monthly) return monthDays.includes(day.day);
  if (schedule === Weekly) return weekdays.includes(day.weekday);
  const intervalDays = schedule === AlternateDay ? 2 : schedule === Every3Days ? 3 : 1;
  return ((+day - +start) / msPerDay) % intervalDays === 0;
}

/** The days on which a subscription is delivered. A closed day is skipped, and another day is added at the end. */
export function deliveryDays(plan: DeliveryPlan, closed: ClosedDays): CalendarDay[] {
  const deliveryDates: CalendarDay[] = [];
  // Ends the search if there are no further delivery days, for example because every chosen weekday is closed.
  const maxDaysWithoutDelivery = daysInLeapYear + closed.days.length;
  let day = plan.start;
  for (
    let daysWithoutDelivery = 0;
    deliveryDates.length < plan.deliveryCount && daysWithoutDelivery < maxDaysWithoutDelivery;
    day = day.plus(1), daysWithoutDelivery++
  ) {
    if (!isChosen(day, plan) || !canDeliverOn(day, closed)) continue;
    deliveryDates.push(day);
    daysWithoutDelivery = 0;
  }
  return deliveryDates;
}
