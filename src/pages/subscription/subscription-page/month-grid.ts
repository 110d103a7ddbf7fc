import { CalendarDay } from '../../../common/calendar-day.ts';
import type { MonthDayCell } from '../../../records/subscription.ts';

const weekdayLetters = ['S', 'M', 'T', 'W', 'T', 'F', 'S'];

/** The days of a month as rows of weeks. A day is checked only if it is also offered. */
export function monthGrid(
  { month, year }: CalendarDay,
  checked: readonly number[],
  isOffered: (day: CalendarDay) => boolean,
  firstWeekday = 0,
): MonthDayCell[][] {
  const blanks = (new CalendarDay(year, month, 1).weekday + 7 - firstWeekday) % 7;
  const days = new CalendarDay(year, month + 1, 0).plus(0).day;
  const cell = (index: number): MonthDayCell => {
    const weekday = (index + firstWeekday) % 7;
    const column = { dayName: weekdayLetters[weekday], day: weekday };
    const date = index - blanks + 1;
    if (date < 1 || date > days) return { ...column, date: '', isDisabled: true };
    const isDisabled = !isOffered(new CalendarDay(year, month, date));
    return { ...column, date, isDisabled, isChecked: !isDisabled && checked.includes(date) };
  };
  return Array.from({ length: Math.ceil((blanks + days) / 7) }, (_week, row) =>
    weekdayLetters.map((_letter, column) => cell(row * 7 + column)),
  );
}

export const checkedCells = (grid: readonly MonthDayCell[][]): MonthDayCell[] =>
  grid.flat().filter(({ isChecked }) => isChecked);

/**
 * Adds the tapped day, or removes it if it was checked. Returns undefined if `maximum` days are already checked. A
 * `maximum` of 0 means no limit.
 */
export function toggleDay(checked: readonly number[], day: number, maximum: number): number[] | undefined {
  if (checked.includes(day)) return checked.filter((one) => one !== day);
  return !maximum || checked.length < maximum ? [...checked, day] : undefined;
}
