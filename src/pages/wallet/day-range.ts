import { required, validate, type SchemaPathTree } from '@angular/forms/signals';
import { CalendarDay } from '../../common/calendar-day.ts';

/** The first and last day of a filter; null if no day is chosen. */
export interface DayRange {
  fromDate: CalendarDay | null;
  toDate: CalendarDay | null;
}

export const parseDays = (filter: { fromDate: string; toDate: string } | undefined): DayRange => ({
  fromDate: CalendarDay.parseDayFirst(filter?.fromDate ?? '') ?? null,
  toDate: CalendarDay.parseDayFirst(filter?.toDate ?? '') ?? null,
});

export const formatDays = ({ fromDate, toDate }: DayRange, separator: '/' | '-') => ({
  fromDate: fromDate?.toDayFirstText(separator) ?? '',
  toDate: toDate?.toDayFirstText(separator) ?? '',
});

/**
 * Checks that the customer has chosen both days, and that the first day isn't after the last one. Without
 * `areRequired`, the customer can also leave both fields empty.
 */
export function checkDays(range: SchemaPathTree<DayRange>, { areRequired = false } = {}): void {
  const { fromDate, toDate } = range;
  required(fromDate, {
    message: 'encasfilter.fromdate.required',
    when: ({ valueOf }) => areRequired || !!valueOf(toDate),
  });
  required(toDate, {
    message: 'encasfilter.todate.required',
    when: ({ valueOf }) => areRequired || !!valueOf(fromDate),
  });
  validate(toDate, ({ value, valueOf }) => {
    const [first, last] = [valueOf(fromDate), value()];
    return first && last && first > last ? { kind: 'order', message: 'encasfilter.dategreater.validation' } : undefined;
  });
}
