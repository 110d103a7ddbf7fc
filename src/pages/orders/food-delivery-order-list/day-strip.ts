import type { CalendarDay } from '../../../common/calendar-day.ts';

/** An odd number, because the chosen day is in the middle. */
export const visibleDayCount = 7;
const daysBeforeMiddle = (visibleDayCount - 1) / 2;

export interface StripDay {
  day: CalendarDay;
  /** False for the extra days at both ends. Without them, the first and last real day couldn't scroll to the middle. */
  isEnabled: boolean;
}

/** Returns the days of the strip. Customers can choose today and the `daysEachWay` days before and after today. */
export function stripDays(today: CalendarDay, daysEachWay: number): StripDay[] {
  const daysBeforeToday = daysEachWay + daysBeforeMiddle;
  return Array.from({ length: 2 * daysBeforeToday + 1 }, (_, index) => {
    const offset = index - daysBeforeToday;
    return { day: today.plus(offset), isEnabled: Math.abs(offset) <= daysEachWay };
  });
}

/** Returns the day in the middle of the strip. `firstVisible` is the index of the first visible day. */
export const middleDay = (days: readonly StripDay[], firstVisible: number): StripDay | undefined =>
  days[firstVisible + daysBeforeMiddle];

/** Returns the index of the first visible day if `day` is in the middle. */
export const firstVisibleIndex = (days: readonly StripDay[], day: CalendarDay): number =>
  days.findIndex((entry) => `${entry.day}` === `${day}`) - daysBeforeMiddle;
