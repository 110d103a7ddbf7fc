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
    cachedName(`${language} ${length} ${type} ${type === 'month' ? date.getMonth() : date.getDay()}`, () =>
      date.toLocaleDateString(language, { [type]: length }),
    );

const dayPeriod: Formatter = (date, language) =>
  cachedName(`${language} ${date.getHours()}`, () => {
    const format = new Intl.DateTimeFormat(language, { hour: 'numeric', hour12: true });
    return format.formatToParts(date).find(({ type }) => type === 'dayPeriod')?.value ?? '';
  });

const formatters: Record<string, Formatter> = {
  y: (date) => date.getFullYear(),
  yyyy: (date) => date.getFullYear(),
  yy: (date) => twoDigits(date.getFullYear() % 100),
  M: (date) => date.getMonth() + 1,
  MM: (date) => twoDigits(date.getMonth() + 1),
  MMM: nameFormatter('month', 'short'),
  MMMM: nameFormatter('month', 'long'),
  d: (date) => date.getDate(),
  dd: (date) => twoDigits(date.getDate()),
  E: nameFormatter('weekday', 'short'),
  EEE: nameFormatter('weekday', 'short'),
  EEEE: nameFormatter('weekday', 'long'),
  H: (date) => date.getHours(),
  HH: (date) => twoDigits(date.getHours()),
  h: (date) => date.getHours() % 12 || 12,
  hh: (date) => twoDigits(date.getHours() % 12 || 12),
  m: (date) => date.getMinutes(),
  mm: (date) => twoDigits(date.getMinutes()),
  s: (date) => date.getSeconds(),
  ss: (date) => twoDigits(date.getSeconds()),
  a: dayPeriod,
};

/** Puts the day before the month, unless the language is English. */
const putDayFirst = (format: string, language: string) =>
  language.startsWith('en') ? format : format.replace('MMM d,', 'd MMM');

/**
 * Writes a date and time in a format such as "d,MMM''yy | h:mm a", whose letters mean the same as in Angular's
 * `formatDate`. That function isn't used, because its code is larger and every visit would have to load it. The result
 * is empty if the date is invalid.
 */
export function formatMoment(moment: Date | string | number, format: string, language: string): string {
  const date = new Date(moment);
  if (Number.isNaN(+date)) return '';
  return putDayFirst(format, language).replace(
    /''|'([^']*)'|([a-zA-Z])\2*/g,
    (found, quoted?: string, letter?: string) => {
      if (found === "''") return "'";
      return letter ? String(formatters[found]?.(date, language) ?? found) : (quoted ?? '');
    },
  );
}
