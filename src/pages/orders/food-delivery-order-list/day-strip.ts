import type { CalendarDay } from '../../../common/calendar-day.ts';

/** How many days show at a time; the middle one is the chosen one. */
export const shownDays = 7;
const beside = (shownDays - 1) / 2;

export interface StripDay {
  day: CalendarDay;
  /** Dimmed days at both ends let the first and the last real one stand in the middle. */
  isEnabled: boolean;
}

/** The days around today, `window` of them on each side to choose from. */
export function stripDays(today: CalendarDay, window: number): StripDay[] {
  const reach = window + beside;
  return Array.from({ length: 2 * reach + 1 }, (_, at) => {
    const away = at - reach;
    return { day: today.plus(away), isEnabled: Math.abs(away) <= window };
  });
}

/** The day in the middle when this one is the first that shows. */
export const middleDay = (days: readonly StripDay[], first: number): StripDay | undefined => days[first + beside];

/** The first day that shows when this one stands in the middle. */
export const firstShown = (days: readonly StripDay[], day: CalendarDay): number =>
  days.findIndex((one) => `${one.day}` === `${day}`) - beside;
