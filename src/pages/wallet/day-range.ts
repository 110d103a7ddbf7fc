import { required, validate, type SchemaPathTree } from '@angular/forms/signals';
import { CalendarDay } from '../../common/calendar-day.ts';

/** The first and the last day of what a list shows; null for no bound. */
export interface DayRange {
  fromDate: CalendarDay | null;
  toDate: CalendarDay | null;
}

/** The days of a filter's record, where they are texts. */
export const readDays = (filter: { fromDate: string; toDate: string } | undefined): DayRange => ({
  fromDate: CalendarDay.parseDayFirst(filter?.fromDate ?? '') ?? null,
  toDate: CalendarDay.parseDayFirst(filter?.toDate ?? '') ?? null,
});

export const writeDays = ({ fromDate, toDate }: DayRange, mark: '/' | '-') => ({
  fromDate: fromDate?.dayFirst(mark) ?? '',
  toDate: toDate?.dayFirst(mark) ?? '',
});

/** Both days or none, unless they are always needed; and in their order. */
export function checkDays(range: SchemaPathTree<DayRange>, { isNeeded = false } = {}): void {
  const { fromDate, toDate } = range;
  required(fromDate, {
    message: 'encasfilter.fromdate.required',
    when: ({ valueOf }) => isNeeded || !!valueOf(toDate),
  });
  required(toDate, {
    message: 'encasfilter.todate.required',
    when: ({ valueOf }) => isNeeded || !!valueOf(fromDate),
  });
  validate(toDate, ({ value, valueOf }) => {
    const [first, last] = [valueOf(fromDate), value()];
    return first && last && first > last ? { kind: 'order', message: 'encasfilter.dategreater.validation' } : undefined;
  });
}
