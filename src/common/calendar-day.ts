import { msPerDay } from './durations.ts';

/** Formatters by language and format, because creating one takes much longer than using it. */
const formatters = new Map<string, Intl.DateTimeFormat>();
const mediumFormat = { year: 'numeric', month: 'short', day: 'numeric' } as const;

/** A date without a time, which is the same in every time zone. */
export class CalendarDay {
  readonly year: number;
  /** 1 to 12 */
  readonly month: number;
  readonly day: number;

  constructor(year: number, month: number, day: number) {
    this.year = year;
    this.month = month;
    this.day = day;
  }

  static today(): CalendarDay {
    return CalendarDay.fromDate(new Date());
  }

  /** The day on which a moment falls in the device's time zone. */
  static fromDate(moment: Date): CalendarDay {
    return new CalendarDay(moment.getFullYear(), moment.getMonth() + 1, moment.getDate());
  }

  /** The day on which a moment falls in UTC. */
  static fromUtc(moment: Date): CalendarDay {
    return new CalendarDay(moment.getUTCFullYear(), moment.getUTCMonth() + 1, moment.getUTCDate());
  }

  /**
   * Reads the date at the beginning of a text, written as "2027-01-31". Returns undefined if there is none, or if the
   * day doesn't exist.
   */
  static parse(text: string): CalendarDay | undefined {
    const [, year, month, day] = (/^(\d{4})-(\d\d)-(\d\d)/.exec(text) ?? []).map(Number);
    const parsed = new CalendarDay(year, month, day);
    return parsed.plus(0).toString() === parsed.toString() ? parsed : undefined;
  }

  /** Reads "31/01/2027" or "31-01-2027". */
  static parseDayFirst(text: string): CalendarDay | undefined {
    const [, day, month, year] = /^(\d\d)[/-](\d\d)[/-](\d{4})$/.exec(text) ?? [];
    return CalendarDay.parse(`${year}-${month}-${day}`);
  }

  plus(days: number): CalendarDay {
    return CalendarDay.fromUtc(new Date(this.valueOf() + days * msPerDay));
  }

  /** The number of full years until another day. For a date of birth, this is the age on the other day. */
  yearsUntil({ year, month, day }: CalendarDay): number {
    const isEarlierInYear = month < this.month || (month === this.month && day < this.day);
    return year - this.year - Number(isEarlierInYear);
  }

  /** 0 is Sunday. */
  get weekday(): number {
    return new Date(this.valueOf()).getUTCDay();
  }

  /** Writes the date in a language, as "Jun 14, 2026" or in the given format. */
  format(language: string, format: Intl.DateTimeFormatOptions = mediumFormat): string {
    const key = `${language} ${JSON.stringify(format)}`;
    const options = { ...format, numberingSystem: 'latn', timeZone: 'UTC' };
    const formatter = formatters.get(key) ?? new Intl.DateTimeFormat(language, options);
    formatters.set(key, formatter);
    return formatter.format(this.valueOf());
  }

  /** Noon on this day in the device's time zone. */
  toDate(): Date {
    return new Date(this.year, this.month - 1, this.day, 12);
  }

  toString(): string {
    const toTwoDigits = (part: number) => String(part).padStart(2, '0');
    return `${String(this.year).padStart(4, '0')}-${toTwoDigits(this.month)}-${toTwoDigits(this.day)}`;
  }

  /** Writes the date as "31/01/2027", or with another separator. */
  toDayFirstText(separator = '/'): string {
    return this.toString().split('-').reverse().join(separator);
  }

  /** Midnight UTC in milliseconds, so that days can be compared and subtracted. */
  valueOf(): number {
    return Date.UTC(this.year, this.month - 1, this.day);
  }
}
