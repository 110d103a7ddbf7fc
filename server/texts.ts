import type { CalendarDay } from '../src/common/calendar-day.ts';

/** A message of the server in all its languages. */
export type Texts = readonly [english: string, spanish: string, arabic: string];

export const languages = [
  { Id: 1, Name: 'English', Rtl: false, code: 'en' },
  { Id: 2, Name: 'Español', Rtl: false, code: 'es' },
  { Id: 3, Name: 'العربية', Rtl: true, code: 'ar' },
] as const;

export type LanguageId = (typeof languages)[number]['Id'];

export const isLanguage = (id: unknown): id is LanguageId => languages.some(({ Id }) => Id === Number(id));

/** The first language of the header "Accept-Language", if the server supports it. */
export const preferredLanguage = (acceptLanguage = ''): LanguageId | undefined =>
  languages.find(({ code }) => acceptLanguage.startsWith(code))?.Id;

/**
 * Returns the text in one language and replaces "{0}", "{1}" and so on by the values. In Arabic, the values keep their
 * own writing direction.
 */
export function translate(texts: Texts, language: LanguageId, ...values: (string | number)[]): string {
  const keepDirection = (value: string | number) =>
    languages[language - 1].Rtl ? `\u2068${value}\u2069` : String(value);
  return values.reduce<string>(
    (text, value, index) => text.replaceAll(`{${index}}`, () => keepDirection(value)),
    texts[language - 1],
  );
}

/** Builds a text in all languages. `write` returns the text in one of them. */
export const inEachLanguage = (write: (language: LanguageId) => string): Texts =>
  languages.map(({ Id }) => write(Id)) as unknown as Texts;

export const sameInAllLanguages = (text: string): Texts => [text, text, text];

export const fillPlaceholders = (texts: Texts, ...values: (string | number)[]): Texts =>
  inEachLanguage((language) => translate(texts, language, ...values));

/** A name in the demo data, with its English, Spanish and Arabic form. */
export type TranslatedName = Record<'name' | 'es' | 'ar', string>;

export const nameIn = ({ ar, es, name }: TranslatedName, language: LanguageId): string =>
  translate([name, es, ar], language);

const formatters = new Map<string, Intl.DateTimeFormat>();

/** Formats a date. The formatters are cached, because creating one takes much longer than using it. */
function formatDate(language: LanguageId, date: Date, format: Intl.DateTimeFormatOptions): string {
  const key = `${language}${JSON.stringify(format)}`;
  const formatter = formatters.get(key) ?? new Intl.DateTimeFormat(languages[language - 1].code, format);
  formatters.set(key, formatter);
  return formatter.format(date);
}

/** The name of a weekday; 0 is Sunday. The short Arabic names have no article. */
export function weekdayName(weekday: number, language: LanguageId, length: 'short' | 'long'): string {
  const name = formatDate(language, new Date(2023, 0, 1 + weekday), { weekday: length }); // 2023 began on a Sunday
  return length === 'short' ? name.replace(/^ال/, '') : name;
}

/** Formats a day: "Jan 31, 2027". Another format can be given. */
export const formatDay = (day: CalendarDay, language: LanguageId, format?: Intl.DateTimeFormatOptions): string =>
  day.format(languages[language - 1].code, format);

const dateTimeFormat = {
  year: 'numeric',
  month: 'short',
  day: 'numeric',
  hour: 'numeric',
  minute: 'numeric',
  hour12: true,
  numberingSystem: 'latn',
} as const;

/** Formats a moment: "Jan 31, 2027, 8:15 PM". */
export const formatDateTime = (moment: number, language: LanguageId): string =>
  formatDate(language, new Date(moment), dateTimeFormat);

const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

export const escapeHtml = (text: string) => text.replace(/[&<>"]/g, (character) => escapes[character]);

/** Converts plain text to HTML. Line breaks become `<br />`. */
export const linesToHtml = (text: string) => escapeHtml(text.trim()).replace(/\r?\n/g, '<br />');

const characterByEscape = Object.fromEntries(Object.entries(escapes).map(([character, escape]) => [escape, character]));

/** Converts HTML like that of `linesToHtml` back to a list of lines. */
export const htmlToLines = (html: string) =>
  html.split('<br />').map((line) => line.replace(/&(amp|lt|gt|quot);/g, (escape) => characterByEscape[escape]));
