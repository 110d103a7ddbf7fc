import type { CalendarDay } from '../../../common/calendar-day.ts';

/** An odd number, because the chosen day is in the middle. */
export const visibleDayCount = 7;
const daysBeforeMiddle = (visibleDayCount - 1) / 2;

export interface StripDay {
  day: CalendarDay;
  /** False for the extra days at both ends. Without them, the first and last real day couldn't scroll to the middle. */
  isEnabled: boolean;
}

/** Returns today, some days before and after it, and a few disabled days at both ends (see `isEnabled`). */
export function createStripDays(today: CalendarDay, daysBeforeAndAfter: number): StripDay[] {
  const daysBeforeToday = daysBeforeAndAfter + daysBeforeMiddle;
  return Array.from({ length: 2 * daysBeforeToday + 1 }, (_, index) => {
    const offset = index - daysBeforeToday;
    return { day: today.plus(offset), isEnabled: Math.abs(offset) <= daysBeforeAndAfter };
  });
}

/** Returns the middle one of the visible days. `firstVisible` is the index of the first one. */
export const middleDay = (days: readonly StripDay[], firstVisible: number): StripDay | undefined =>
  days[firstVisible + daysBeforeMiddle];

/** Returns the index of the first visible day if `day` is in the middle. */
export const firstVisibleIndex = (days: readonly StripDay[], day: CalendarDay): number =>
  days.findIndex((entry) => `${entry.day}` === `${day}`) - daysBeforeMiddle;
