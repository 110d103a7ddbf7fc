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
export const preferredLanguage = (tags = ''): LanguageId | undefined =>
  languages.find(({ code }) => tags.startsWith(code))?.Id;

/** The text in a language. "{0}", "{1}" … take the values; an amount keeps its own direction among Arabic words. */
export function translate(texts: Texts, language: LanguageId, ...values: (string | number)[]): string {
  const isolate = (value: string | number) => (languages[language - 1].Rtl ? `\u2068${value}\u2069` : String(value));
  return values.reduce<string>(
    (text, value, index) => text.replaceAll(`{${index}}`, () => isolate(value)),
    texts[language - 1],
  );
}

/** What is written down once and read in whichever language its reader chooses later. */
export const inEachLanguage = (write: (language: LanguageId) => string): Texts =>
  languages.map(({ Id }) => write(Id)) as unknown as Texts;

/** A text that is the same in each language, such as what somebody has typed. */
export const sameInAllLanguages = (text: string): Texts => [text, text, text];

/** Texts with their values, in each language. */
export const fillPlaceholders = (texts: Texts, ...values: (string | number)[]): Texts =>
  inEachLanguage((language) => translate(texts, language, ...values));

/** A name in the starting data, where English has no key of its own. */
export type TranslatedName = Record<'name' | 'es' | 'ar', string>;

export const nameIn = ({ ar, es, name }: TranslatedName, language: LanguageId): string =>
  translate([name, es, ar], language);

const formatters = new Map<string, Intl.DateTimeFormat>();

/** Making a formatter takes far longer than using it, so that each is made once. */
export function formatDate(language: LanguageId, date: Date, format: Intl.DateTimeFormatOptions): string {
  const key = `${language}${JSON.stringify(format)}`;
  const formatter = formatters.get(key) ?? new Intl.DateTimeFormat(languages[language - 1].code, format);
  formatters.set(key, formatter);
  return formatter.format(date);
}

/** From 0, Sunday. Without the article in Arabic when it has to be short. */
export function weekdayName(weekday: number, language: LanguageId, length: 'short' | 'long'): string {
  const name = formatDate(language, new Date(2023, 0, 1 + weekday), { weekday: length }); // that year began on a Sunday
  return length === 'short' ? name.replace(/^ال/, '') : name;
}

const dayFormat = { year: 'numeric', month: 'short', day: 'numeric', numberingSystem: 'latn' } as const;
const timeFormat = { ...dayFormat, hour: 'numeric', minute: 'numeric', hour12: true } as const;

/** "Jan 31, 2027" */
export const formatDay = (day: CalendarDay, language: LanguageId): string =>
  formatDate(language, day.toDate(), dayFormat);

/** "Jan 31, 2027, 8:15 PM" */
export const formatTime = (moment: number, language: LanguageId): string =>
  formatDate(language, new Date(moment), timeFormat);

const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

/** A text as HTML shows it. */
export const escapeHtml = (text: string) => text.replace(/[&<>"]/g, (character) => escapes[character]);

/** Lines that somebody has typed, as HTML. */
export const linesToHtml = (text: string) => escapeHtml(text.trim()).replace(/\r?\n/g, '<br />');

const unescapedBy = Object.fromEntries(Object.entries(escapes).map(([character, escape]) => [escape, character]));

/** The lines of such an HTML, as they were. */
export const htmlToLines = (text: string) =>
  text.split('<br />').map((line) => line.replace(/&(amp|lt|gt|quot);/g, (escape) => unescapedBy[escape]));
