import type { CalendarDay } from '../src/common/calendar-day.ts';

/** What the server says, in each of its languages. */
export type Texts = readonly [english: string, spanish: string, arabic: string];

export const languages = [
  { Id: 1, Name: 'English', Rtl: false, code: 'en' },
  { Id: 2, Name: 'Español', Rtl: false, code: 'es' },
  { Id: 3, Name: 'العربية', Rtl: true, code: 'ar' },
] as const;

export type LanguageId = (typeof languages)[number]['Id'];

export const isLanguage = (id: unknown): id is LanguageId => languages.some(({ Id }) => Id === Number(id));

/** The language that the header "Accept-Language" names first, if it is spoken here. */
export const asked = (tags = ''): LanguageId | undefined => languages.find(({ code }) => tags.startsWith(code))?.Id;

/** The text in a language. "{0}", "{1}" … take the values; an amount keeps its own direction among Arabic words. */
export function say(texts: Texts, language: LanguageId, ...values: (string | number)[]): string {
  const apart = (value: string | number) => (languages[language - 1].Rtl ? `\u2068${value}\u2069` : String(value));
  return values.reduce<string>(
    (text, value, at) => text.replaceAll(`{${at}}`, () => apart(value)),
    texts[language - 1],
  );
}

/** What is written down once and read in whichever language its reader chooses later. */
export const inEach = (write: (language: LanguageId) => string): Texts =>
  languages.map(({ Id }) => write(Id)) as unknown as Texts;

/** A text that is the same in each language, such as what somebody has typed. */
export const unchanged = (text: string): Texts => [text, text, text];

/** Texts with their values, in each language. */
export const filled = (texts: Texts, ...values: (string | number)[]): Texts =>
  inEach((language) => say(texts, language, ...values));

/** A name in the starting data, where English has no key of its own. */
export type Named = Record<'name' | 'es' | 'ar', string>;

export const nameIn = ({ ar, es, name }: Named, language: LanguageId): string => say([name, es, ar], language);

const formatters = new Map<string, Intl.DateTimeFormat>();

/** Making a formatter takes far longer than using it, so that each is made once. */
export function writtenIn(language: LanguageId, date: Date, form: Intl.DateTimeFormatOptions): string {
  const name = `${language}${JSON.stringify(form)}`;
  const formatter = formatters.get(name) ?? new Intl.DateTimeFormat(languages[language - 1].code, form);
  formatters.set(name, formatter);
  return formatter.format(date);
}

/** From 0, Sunday. Without the article in Arabic when it has to be short. */
export function weekdayName(weekday: number, language: LanguageId, length: 'short' | 'long'): string {
  const name = writtenIn(language, new Date(2023, 0, 1 + weekday), { weekday: length }); // that year began on a Sunday
  return length === 'short' ? name.replace(/^ال/, '') : name;
}

const dayForm = { year: 'numeric', month: 'short', day: 'numeric', numberingSystem: 'latn' } as const;
const timeForm = { ...dayForm, hour: 'numeric', minute: 'numeric', hour12: true } as const;

/** "Jan 31, 2027" */
export const writtenDay = (day: CalendarDay, language: LanguageId): string =>
  writtenIn(language, day.toDate(), dayForm);

/** "Jan 31, 2027, 8:15 PM" */
export const writtenTime = (moment: number, language: LanguageId): string =>
  writtenIn(language, new Date(moment), timeForm);

const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

/** A text as HTML shows it. */
export const html = (text: string) => text.replace(/[&<>"]/g, (character) => escapes[character]);

/** Lines that somebody has typed, as HTML. */
export const asHtml = (text: string) => html(text.trim()).replace(/\r?\n/g, '<br />');

const characters = Object.fromEntries(Object.entries(escapes).map(([character, escape]) => [escape, character]));

/** The lines of such an HTML, as they were. */
export const linesOf = (text: string) =>
  text.split('<br />').map((line) => line.replace(/&(amp|lt|gt|quot);/g, (escape) => characters[escape]));
