import { CalendarDay } from '../../common/calendar-day.ts';

export type RangeKind = 'week' | 'month' | 'custom';

/** The days that the customer has chosen in the date dialog. `shift` says which of the optional fields are set. */
export interface DateRange {
  startWeek?: Date;
  endWeek?: Date;
  today: Date;
  starMonth?: Date;
  endMonth?: Date;
  /** The first day of a custom range, such as "31-01-2027". */
  formDate?: string;
  toDate?: string;
  shift: RangeKind;
}

const startOfDay = ({ year, month, day }: CalendarDay) => new Date(year, month - 1, day);
const endOfDay = ({ year, month, day }: CalendarDay) => new Date(year, month - 1, day, 23, 59, 59, 999);

/** Returns the first and last moment of the week that contains `today`. `firstWeekday` is 0 for Sunday. */
export function weekAround(today: Date, firstWeekday = 0): Required<Pick<DateRange, 'startWeek' | 'endWeek'>> {
  const day = CalendarDay.fromDate(today);
  const firstDay = day.plus(-((day.weekday + 7 - firstWeekday) % 7));
  return { startWeek: startOfDay(firstDay), endWeek: endOfDay(firstDay.plus(6)) };
}

export function monthAround(today: Date): Required<Pick<DateRange, 'starMonth' | 'endMonth'>> {
  const { month, year } = CalendarDay.fromDate(today);
  const firstDay = new CalendarDay(year, month, 1);
  return { starMonth: startOfDay(firstDay), endMonth: endOfDay(CalendarDay.fromDate(new Date(year, month, 0))) };
}

/** The days of the range, without those before today. */
export function comingDays(range: DateRange, today: CalendarDay): CalendarDay[] {
  const { endMonth, endWeek, formDate = '', toDate = '' } = range;
  const lastMoment = endWeek ?? endMonth;
  const lastDay = lastMoment ? CalendarDay.fromDate(lastMoment) : CalendarDay.parseDayFirst(toDate);
  const firstDay = CalendarDay.parseDayFirst(formDate) ?? today;
  const days: CalendarDay[] = [];
  for (let day = firstDay < today ? today : firstDay; lastDay && day <= lastDay; day = day.plus(1)) days.push(day);
  return days;
}
