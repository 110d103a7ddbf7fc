import type { CalendarDay } from '../src/utility/calendar-day.ts';

/** What the server says, in each of its languages. */
export type Texts = readonly [english: string, spanish: string, arabic: string];

export const languages = [
  { Id: 1, Name: 'English', Rtl: false, code: 'en' },
  { Id: 2, Name: 'Español', Rtl: false, code: 'es' },
  { Id: 3, Name: 'العربية', Rtl: true, code: 'ar' },
] as const;

export type LanguageId = (typeof languages)[number]['Id'];

export const isLanguage = (id: unknown): id is LanguageId => languages.some(({ Id }) => Id === Number(id));

/** The text in a language. "{0}", "{1}" … take the values; an amount keeps its own direction among Arabic words. */
export function say(texts: Texts, language: LanguageId, ...values: (string | number)[]): string {
  const apart = (value: string | number) => (languages[language - 1].Rtl ? `\u2068${value}\u2069` : String(value));
  return values.reduce<string>(
    (text, value, at) => text.replaceAll(`{${at}}`, () => apart(value)),
    texts[language - 1],
  );
}

/** From 0, Sunday. Without the article in Arabic when it has to be short. */
export function weekdayName(weekday: number, language: LanguageId, length: 'short' | 'long'): string {
  const { code } = languages[language - 1];
  const name = new Date(2023, 0, 1 + weekday).toLocaleDateString(code, { weekday: length }); // that year began on a Sunday
  return length === 'short' ? name.replace(/^ال/, '') : name;
}

/** "Jan 31, 2027" */
export const writtenDay = (day: CalendarDay, language: LanguageId): string =>
  day.toDate().toLocaleDateString(languages[language - 1].code, { dateStyle: 'medium', numberingSystem: 'latn' });

/** "Jan 31, 2027, 8:15 PM" */
export function writtenTime(moment: number, language: LanguageId): string {
  const { code } = languages[language - 1];
  const form = { dateStyle: 'medium', timeStyle: 'short', hour12: true, numberingSystem: 'latn' } as const;
  return new Date(moment).toLocaleString(code, form);
}

const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

/** A text as HTML shows it. */
export const html = (text: string) => text.replace(/[&<>"]/g, (character) => escapes[character]);

/** Lines that somebody has typed, as HTML. */
export const asHtml = (text: string) => html(text.trim()).replace(/\r?\n/g, '<br />');

const characters = Object.fromEntries(Object.entries(escapes).map(([character, escape]) => [escape, character]));

/** The lines of such an HTML, as they were. */
export const linesOf = (text: string) =>
  text.split('<br />').map((line) => line.replace(/&(amp|lt|gt|quot);/g, (escape) => characters[escape]));
