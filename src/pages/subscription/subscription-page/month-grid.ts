import { CalendarDay } from '../../../common/calendar-day.ts';
import type { MonthDayCell } from '../../../records/subscription.ts';

const weekdayLetters = ['S', 'M', 'T', 'W', 'T', 'F', 'S'];

/**
 * Returns the days of a month, with one row for each week. Days for which `isOffered` returns false are disabled, and
 * not selected.
 */
export function monthGrid(
  { month, year }: CalendarDay,
  selectedDays: readonly number[],
  isOffered: (day: CalendarDay) => boolean,
  firstWeekday = 0,
): MonthDayCell[][] {
  const emptyCellCount = (new CalendarDay(year, month, 1).weekday + 7 - firstWeekday) % 7;
  const dayCount = new CalendarDay(year, month + 1, 0).plus(0).day;
  const createCell = (index: number): MonthDayCell => {
    const weekday = (index + firstWeekday) % 7;
    const weekdayFields = { dayName: weekdayLetters[weekday], day: weekday };
    const date = index - emptyCellCount + 1;
    if (date < 1 || date > dayCount) return { ...weekdayFields, date: '', isDisabled: true };
    const isDisabled = !isOffered(new CalendarDay(year, month, date));
    return { ...weekdayFields, date, isDisabled, isChecked: !isDisabled && selectedDays.includes(date) };
  };
  return Array.from({ length: Math.ceil((emptyCellCount + dayCount) / 7) }, (_week, row) =>
    weekdayLetters.map((_letter, column) => createCell(row * 7 + column)),
  );
}

export const selectedCells = (grid: readonly MonthDayCell[][]): MonthDayCell[] =>
  grid.flat().filter(({ isChecked }) => isChecked);

/**
 * Adds the tapped day, or removes it if it was selected. Returns undefined if it can't be added, because `maximum` days
 * are already selected. A `maximum` of 0 means no limit.
 */
export function toggleDay(selectedDays: readonly number[], day: number, maximum: number): number[] | undefined {
  if (selectedDays.includes(day)) return selectedDays.filter((selectedDay) => selectedDay !== day);
  return !maximum || selectedDays.length < maximum ? [...selectedDays, day] : undefined;
}
