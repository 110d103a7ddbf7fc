import { inject } from '@angular/core';
import { validate, type SchemaPath } from '@angular/forms/signals';
import { CalendarDay } from '../../common/calendar-day.ts';
import { Today } from '../../utility/texts/today.ts';

export const earliestBirthday = new CalendarDay(1900, 12, 12);

/** The latest date of birth with which a customer is at least `minAge` years old today. */
export function latestBirthday(minAge = 0, { year, month, day }: CalendarDay): CalendarDay {
  const birthday = new CalendarDay(year - minAge, month, day);
  // If today is February 29 and the year of birth has no such day, February 28 is used.
  return CalendarDay.parse(`${birthday}`) ?? birthday.plus(-1);
}

export const isOldEnough = (birthday: CalendarDay, minAge: number, today: CalendarDay) =>
  birthday.yearsUntil(today) >= minAge;

/** Checks that the customer has reached the minimum age. Nothing is checked while `getMinAge` returns undefined. */
export function checkAge(
  path: SchemaPath<CalendarDay | null>,
  getMinAge: () => number | undefined,
  text: (key: string) => string,
): void {
  const today = inject(Today).day;
  validate(path, ({ value }) => {
    const [birthday, minAge] = [value(), getMinAge()];
    if (!birthday || minAge === undefined || isOldEnough(birthday, minAge, today())) return undefined;
    return { kind: 'age', message: `${text('Account.Fields.DateOfBirth.MinimumAge')} ${minAge}` };
  });
}
