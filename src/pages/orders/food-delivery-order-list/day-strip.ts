import type { CalendarDay } from '../../../common/calendar-day.ts';

/** How many days are visible at a time. The middle one is the chosen one. */
export const shownDays = 7;
const daysBesideMiddle = (shownDays - 1) / 2;

export interface StripDay {
  day: CalendarDay;
  /** False for the extra days at both ends, which let the first and the last real day stand in the middle. */
  isEnabled: boolean;
}

/** The days of the strip. `window` days before and after today can be chosen. */
export function stripDays(today: CalendarDay, window: number): StripDay[] {
  const reach = window + daysBesideMiddle;
  return Array.from({ length: 2 * reach + 1 }, (_, at) => {
    const away = at - reach;
    return { day: today.plus(away), isEnabled: Math.abs(away) <= window };
  });
}

/** The day in the middle when the day with the index `first` is the first visible one. */
export const middleDay = (days: readonly StripDay[], first: number): StripDay | undefined =>
  days[first + daysBesideMiddle];

/** The index of the first visible day when `day` is in the middle. */
export const firstVisibleIndex = (days: readonly StripDay[], day: CalendarDay): number =>
  days.findIndex((one) => `${one.day}` === `${day}`) - daysBesideMiddle;
