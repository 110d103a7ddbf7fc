import { CalendarDay } from '../../../common/calendar-day.ts';
import type { MonthDayCell } from '../../../records/subscription.ts';

const weekdayLetters = ['S', 'M', 'T', 'W', 'T', 'F', 'S'];

/** Returns the days of a month, with one row for each week. Days that are not offered are never checked. */
export function monthGrid(
  { month, year }: CalendarDay,
  checkedDays: readonly number[],
  isOffered: (day: CalendarDay) => boolean,
  firstWeekday = 0,
): MonthDayCell[][] {
  const emptyCells = (new CalendarDay(year, month, 1).weekday + 7 - firstWeekday) % 7;
  const dayCount = new CalendarDay(year, month + 1, 0).plus(0).day;
  const cell = (index: number): MonthDayCell => {
    const weekday = (index + firstWeekday) % 7;
    const column = { dayName: weekdayLetters[weekday], day: weekday };
    const date = index - emptyCells + 1;
    if (date < 1 || date > dayCount) return { ...column, date: '', isDisabled: true };
    const isDisabled = !isOffered(new CalendarDay(year, month, date));
    return { ...column, date, isDisabled, isChecked: !isDisabled && checkedDays.includes(date) };
  };
  return Array.from({ length: Math.ceil((emptyCells + dayCount) / 7) }, (_week, row) =>
    weekdayLetters.map((_letter, column) => cell(row * 7 + column)),
  );
}

export const checkedCells = (grid: readonly MonthDayCell[][]): MonthDayCell[] =>
  grid.flat().filter(({ isChecked }) => isChecked);

/**
 * Adds the tapped day, or removes it if it was checked. Returns undefined if `maximum` days are already checked. A
 * `maximum` of 0 means no limit.
 */
export function toggleDay(checkedDays: readonly number[], day: number, maximum: number): number[] | undefined {
  if (checkedDays.includes(day)) return checkedDays.filter((checkedDay) => checkedDay !== day);
  return !maximum || checkedDays.length < maximum ? [...checkedDays, day] : undefined;
}
