import { CalendarDay } from '../../common/calendar-day.ts';

export type RangeKind = 'week' | 'month' | 'custom';

/** What the choice of several days answers. Only what belongs to the chosen kind is there. */
export interface DateRange {
  startWeek?: Date;
  endWeek?: Date;
  today: Date;
  starMonth?: Date;
  endMonth?: Date;
  /** "31-01-2027" */
  formDate?: string;
  toDate?: string;
  shift: RangeKind;
}

const beginOf = ({ year, month, day }: CalendarDay) => new Date(year, month - 1, day);
const endOf = ({ year, month, day }: CalendarDay) => new Date(year, month - 1, day, 23, 59, 59, 999);

/** Sunday to Saturday, or from another day on. */
export function weekOf(today: Date, firstWeekday = 0): Required<Pick<DateRange, 'startWeek' | 'endWeek'>> {
  const day = CalendarDay.of(today);
  const first = day.plus(-((day.weekday + 7 - firstWeekday) % 7));
  return { startWeek: beginOf(first), endWeek: endOf(first.plus(6)) };
}

export function monthOf(today: Date): Required<Pick<DateRange, 'starMonth' | 'endMonth'>> {
  const { month, year } = CalendarDay.of(today);
  const first = new CalendarDay(year, month, 1);
  return { starMonth: beginOf(first), endMonth: endOf(CalendarDay.of(new Date(year, month, 0))) };
}

/** Every day of the range that is still to come. */
export function daysOf(range: DateRange, today: CalendarDay): CalendarDay[] {
  const { endMonth, endWeek, formDate = '', toDate = '' } = range;
  const lastMoment = endWeek ?? endMonth;
  const last = lastMoment ? CalendarDay.of(lastMoment) : CalendarDay.parseDayFirst(toDate);
  const first = CalendarDay.parseDayFirst(formDate) ?? today;
  const days: CalendarDay[] = [];
  for (let day = first < today ? today : first; last && day <= last; day = day.plus(1)) days.push(day);
  return days;
}
