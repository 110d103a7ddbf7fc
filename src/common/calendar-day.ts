import { msPerDay } from './durations.ts';

/** A day of the calendar, the same in every time zone. */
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
    return CalendarDay.of(new Date());
  }

  /** The day on which a moment falls here. */
  static of(moment: Date): CalendarDay {
    return new CalendarDay(moment.getFullYear(), moment.getMonth() + 1, moment.getDate());
  }

  /** Reads "2027-01-31", whatever follows; undefined for anything else, a day that does not exist included. */
  static parse(text: string): CalendarDay | undefined {
    const [, year, month, day] = (/^(\d{4})-(\d\d)-(\d\d)/.exec(text) ?? []).map(Number);
    const read = new CalendarDay(year, month, day);
    return read.plus(0).toString() === read.toString() ? read : undefined;
  }

  /** Reads "31/01/2027" or "31-01-2027". */
  static parseDayFirst(text: string): CalendarDay | undefined {
    const [, day, month, year] = /^(\d\d)[/-](\d\d)[/-](\d{4})$/.exec(text) ?? [];
    return CalendarDay.parse(`${year}-${month}-${day}`);
  }

  plus(days: number): CalendarDay {
    const moment = new Date(this.valueOf() + days * msPerDay);
    return new CalendarDay(moment.getUTCFullYear(), moment.getUTCMonth() + 1, moment.getUTCDate());
  }

  /** Whole years until another day: somebody's age, from the birthday on. */
  yearsUntil({ year, month, day }: CalendarDay): number {
    const isBefore = month < this.month || (month === this.month && day < this.day);
    return year - this.year - Number(isBefore);
  }

  /** 0 is Sunday. */
  get weekday(): number {
    return new Date(this.valueOf()).getUTCDay();
  }

  /** Noon on this day, here: the moment to format it with. */
  toDate(): Date {
    return new Date(this.year, this.month - 1, this.day, 12);
  }

  toString(): string {
    const two = (part: number) => String(part).padStart(2, '0');
    return `${String(this.year).padStart(4, '0')}-${two(this.month)}-${two(this.day)}`;
  }

  /** "31/01/2027", or with another mark between the parts. */
  dayFirst(mark = '/'): string {
    return this.toString().split('-').reverse().join(mark);
  }

  /** Days compare and subtract through this. */
  valueOf(): number {
    return Date.UTC(this.year, this.month - 1, this.day);
  }
}
