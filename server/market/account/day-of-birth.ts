import { CalendarDay } from '../../../src/common/calendar-day.ts';

interface DateOfBirthFields {
  DateOfBirthDay: number | string | null;
  DateOfBirthMonth: number | string | null;
  DateOfBirthYear: number | string | null;
}

/** The day that the three fields say together; undefined unless it exists. */
export function dayOfBirth({
  DateOfBirthDay,
  DateOfBirthMonth,
  DateOfBirthYear,
}: DateOfBirthFields): CalendarDay | undefined {
  const day = new CalendarDay(Number(DateOfBirthYear), Number(DateOfBirthMonth), Number(DateOfBirthDay));
  return CalendarDay.parse(`${day}`);
}
