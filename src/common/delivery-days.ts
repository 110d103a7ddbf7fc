import { msPerDay } from './durations.ts';
import type { CalendarDay } from './calendar-day.ts';
import { SubscriptionScheduleType } from './enums.ts';

/** When nothing is delivered. Weekdays count from 0, Sunday. */
export interface ClosedDays {
  weekdays: readonly number[];
  days: readonly CalendarDay[];
}

/** What a customer has chosen of a subscription's calendar. */
export interface DeliveryPlan {
  start: CalendarDay;
  schedule: SubscriptionScheduleType;
  /** For the weekly schedule. Every other one goes by all days on which the kitchen delivers. */
  weekdays: readonly number[];
  /** Days of every month, which the monthly schedule takes in place of weekdays. */
  monthDays: readonly number[];
  deliveries: number;
}

const { AlternateDay, Every3Days, Monthly, Weekly } = SubscriptionScheduleType;
const daysOfYear = 366;

export const isOpen = (day: CalendarDay, { days, weekdays }: ClosedDays): boolean =>
  !weekdays.includes(day.weekday) && !days.some((closed) => +closed === +day);

function isChosen(day: CalendarDay, { monthDays, schedule, start, weekdays }: DeliveryPlan): boolean {
  if (schedule === Monthly) return monthDays.includes(day.day);
  if (schedule === Weekly) return weekdays.includes(day.weekday);
  const every = schedule === AlternateDay ? 2 : schedule === Every3Days ? 3 : 1;
  return ((+day - +start) / msPerDay) % every === 0;
}

/** The days on which a subscription is delivered: as many as there are deliveries, so closed ones move its end. */
export function deliveryDays(plan: DeliveryPlan, closed: ClosedDays): CalendarDay[] {
  const found: CalendarDay[] = [];
  const longestWait = daysOfYear + closed.days.length; // a plan whose next day is further away than this has none
  let day = plan.start;
  for (let wait = 0; found.length < plan.deliveries && wait < longestWait; day = day.plus(1), wait++) {
    if (!isChosen(day, plan) || !isOpen(day, closed)) continue;
    found.push(day);
    wait = 0;
  }
  return found;
}
