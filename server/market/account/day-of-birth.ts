import { CalendarDay } from '../../../src/common/calendar-day.ts';

interface DateOfBirthFields {
  DateOfBirthDay: number | string | null;
  DateOfBirthMonth: number | string | null;
  DateOfBirthYear: number | string | null;
}

/** Reads the date of birth from its three form fields. Returns undefined if the day doesn't exist, like 30 February. */
export function dayOfBirth({
  DateOfBirthDay,
  DateOfBirthMonth,
  DateOfBirthYear,
}: DateOfBirthFields): CalendarDay | undefined {
  const day = new CalendarDay(Number(DateOfBirthYear), Number(DateOfBirthMonth), Number(DateOfBirthDay));
  return CalendarDay.parse(`${day}`);
}
