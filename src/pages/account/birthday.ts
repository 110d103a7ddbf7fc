import { CalendarDay } from '../../common/calendar-day.ts';

export const earliestBirthday = new CalendarDay(1900, 12, 12);

/** The latest date of birth with which a customer is at least `minAge` years old today. */
export function latestBirthday(minAge = 0, { year, month, day } = CalendarDay.today()): CalendarDay {
  const birthday = new CalendarDay(year - minAge, month, day);
  // If today is February 29 and the year of birth has no such day, February 28 is used.
  return CalendarDay.parse(`${birthday}`) ?? birthday.plus(-1);
}

export const isOldEnough = (birthday: CalendarDay, minAge: number, today = CalendarDay.today()) =>
  birthday.yearsUntil(today) >= minAge;
