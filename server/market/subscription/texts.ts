import type { SubscriptionWeekday } from '../../../src/records/subscription.ts';
import type { CalendarDay } from '../../../src/utility/calendar-day.ts';
import { languages, type LanguageId } from '../../texts.ts';

const codeOf = (language: LanguageId) => languages[language - 1].code;

/** "Jan 31, 2027" */
export const writtenDay = (day: CalendarDay, language: LanguageId): string =>
  day.toDate().toLocaleDateString(codeOf(language), { dateStyle: 'medium', numberingSystem: 'latn' });

/** As days travel: without a time, and without a zone. */
export const sentDay = (day: CalendarDay): string => `${day}T00:00:00`;

const monday = new Date(2001, 0, 1, 12);

/** A week from Monday on. Weekdays count from 0, Sunday, and their ids from 1. */
export function weekdayOptions(closed: readonly number[], language: LanguageId): SubscriptionWeekday[] {
  return [1, 2, 3, 4, 5, 6, 0].map((weekday, at) => {
    const date = new Date(monday);
    date.setDate(date.getDate() + at);
    const name = (length: 'long' | 'short') => date.toLocaleDateString(codeOf(language), { weekday: length });
    return { id: weekday + 1, day: name('short'), dayName: name('long'), isDisabled: closed.includes(weekday) };
  });
}
