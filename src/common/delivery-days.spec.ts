/*
 * Checks which dates `deliveryDays` picks for a plan and a set of closed days. A row of the table
 * overrides only the parts it is about. The remaining parts come from defaults: three daily
 * deliveries from Monday 5 January 2026, with weekends closed. The resulting dates are joined into
 * one short text, so a failure shows the whole series at once.
 */
import { CalendarDay } from './calendar-day.ts';
import { deliveryDays, type ClosedDays, type DeliveryPlan } from './delivery-days.ts';
import { SubscriptionScheduleType } from './enums.ts';

const { AlternateDay, Daily, Every3Days, Monthly, Weekly } = SubscriptionScheduleType;
/**
 * `parse` returns undefined for a day that doesn't exist, and the `!` hides this from the type
 * checker, so rows need real dates of 2026.
 */
const day = (text: string) => CalendarDay.parse(`2026-${text}`)!;
/**
 * Saturday and Sunday, in the numbering of `CalendarDay.weekday`.
 */
const weekend = [6, 0];

// 5 January 2026 is a Monday.
it.each<[string, Partial<DeliveryPlan>, Partial<ClosedDays>, string]>([
  [
    'every day but closed ones, whatever weekdays were chosen before',
    { schedule: Daily, deliveryCount: 6 },
    {},
    '01-05 01-06 01-07 01-08 01-09 01-12',
  ],
  [
    'every other day, which a closed one does not shift',
    { schedule: AlternateDay },
    { days: [day('01-07')] },
    '01-05 01-09 01-13',
  ],
  ['every third day', { schedule: Every3Days }, {}, '01-05 01-08 01-14'],
  [
    'two days a week, one of them closed',
    { schedule: Weekly, weekdays: [1, 3] },
    { weekdays: [1] },
    '01-07 01-14 01-21',
  ],
  ['days of the month that some months lack', { schedule: Monthly, monthDays: [5, 30] }, {}, '01-05 01-30 02-05'],
  ['a vacation moves the end', { schedule: Daily }, { days: [day('01-06'), day('01-07')] }, '01-05 01-08 01-09'],
  ['no day that can ever come', { schedule: Weekly, weekdays: [0] }, { weekdays: [0] }, ''],
])('delivers %s', (_name, plan, closed, expected) => {
  // `plan` is spread last so that it wins over the defaults. Tuesday and Thursday are set even for
  // daily plans, to show that these ignore them. Alternate days are counted from the start: the
  // 7th is closed and the 11th is a Sunday, which leaves the 5th, 9th and 13th.
  const whole = { start: day('01-05'), schedule: Daily, weekdays: [2, 4], monthDays: [], deliveryCount: 3, ...plan };
  // A row that gives `weekdays` replaces the closed weekend instead of adding to it.
  const days = deliveryDays(whole, { weekdays: weekend, days: [], ...closed });
  // The template text calls `toString`, and `slice(5)` cuts off "2026-". An empty list becomes an
  // empty text.
  expect(days.map((one) => `${one}`.slice(5)).join(' ')).toBe(expected);
});
