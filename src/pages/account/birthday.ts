import { CalendarDay } from '../../common/calendar-day.ts';

export const firstBirthday = new CalendarDay(1900, 12, 12);

/** The birthday of those who are just old enough today. */
export function latestBirthday(years = 0, { year, month, day } = CalendarDay.today()): CalendarDay {
  const then = new CalendarDay(year - years, month, day);
  return CalendarDay.parse(`${then}`) ?? then.plus(-1); // the last of a shorter February
}

export const isOldEnough = (birthday: CalendarDay, years: number, today = CalendarDay.today()) =>
  birthday.yearsUntil(today) >= years;
