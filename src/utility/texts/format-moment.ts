const twoDigits = (value: number) => String(value).padStart(2, '0');

type Formatter = (date: Date, language: string) => string | number;

const cachedNames = new Map<string, string>();

/** Asks the browser only once for each name, such as "March", "Monday" or "PM", because asking is slow. */
function cachedName(key: string, find: () => string): string {
  const name = cachedNames.get(key) ?? find();
  cachedNames.set(key, name);
  return name;
}

const nameFormatter =
  (type: 'month' | 'weekday', length: 'short' | 'long'): Formatter =>
  (date, language) =>
    cachedName(`${language} ${length} ${type} ${type === 'month' ? date.getUTCMonth() : date.getUTCDay()}`, () =>
      date.toLocaleDateString(language, { [type]: length, timeZone: 'UTC' }),
    );

const dayPeriod: Formatter = (date, language) =>
  cachedName(`${language} ${date.getUTCHours()}`, () => {
    const format = new Intl.DateTimeFormat(language, { hour: 'numeric', hour12: true, timeZone: 'UTC' });
    return format.formatToParts(date).find(({ type }) => type === 'dayPeriod')?.value ?? '';
  });

const formatters: Record<string, Formatter> = {
  y: (date) => date.getUTCFullYear(),
  yyyy: (date) => date.getUTCFullYear(),
  yy: (date) => twoDigits(date.getUTCFullYear() % 100),
  M: (date) => date.getUTCMonth() + 1,
  MM: (date) => twoDigits(date.getUTCMonth() + 1),
  MMM: nameFormatter('month', 'short'),
  MMMM: nameFormatter('month', 'long'),
  d: (date) => date.getUTCDate(),
  dd: (date) => twoDigits(date.getUTCDate()),
  E: nameFormatter('weekday', 'short'),
  EEE: nameFormatter('weekday', 'short'),
  EEEE: nameFormatter('weekday', 'long'),
  H: (date) => date.getUTCHours(),
  HH: (date) => twoDigits(date.getUTCHours()),
  h: (date) => date.getUTCHours() % 12 || 12,
  hh: (date) => twoDigits(date.getUTCHours() % 12 || 12),
  m: (date) => date.getUTCMinutes(),
  mm: (date) => twoDigits(date.getUTCMinutes()),
  s: (date) => date.getUTCSeconds(),
  ss: (date) => twoDigits(date.getUTCSeconds()),
  a: dayPeriod,
};

/** Puts the day before the month, unless the language is English. */
const putDayFirst = (format: string, language: string) =>
  language.startsWith('en') ? format : format.replace('MMM d,', 'd MMM');

/**
 * Writes a day and time in a format such as "d,MMM''yy | h:mm a", whose letters mean the same as in Angular's
 * `formatDate`. That function isn't used, because its code is larger and every visit would have to load it. The day and
 * time are the UTC parts of `date`: `Today.toOperatorTime()` returns such a date. The result is empty if it is invalid.
 */
export function formatMoment(date: Date, format: string, language: string): string {
  if (Number.isNaN(+date)) return '';
  return putDayFirst(format, language).replace(
    /''|'([^']*)'|([a-zA-Z])\2*/g,
    (found, quoted?: string, letter?: string) => {
      if (found === "''") return "'";
      return letter ? String(formatters[found]?.(date, language) ?? found) : (quoted ?? '');
    },
  );
}
