import { msPerDay, msPerHour, msPerMinute } from '../../src/common/durations.ts';
import { CalendarDay } from '../../src/common/calendar-day.ts';

const msPerUnit = { m: msPerMinute, h: msPerHour, d: msPerDay };

/** A moment in the server's time zone: "2027-01-31T20:15:00". Swedish dates look like this, but without the "T". */
export const localTime = (moment: number) => new Date(moment).toLocaleString('sv').replace(' ', 'T');

export const dayAsDateTime = (day: CalendarDay) => `${day}T00:00:00`;

interface Timer {
  dueAt: number;
  action: () => void;
}

/** Shows the real time, unless a test has set the clock forward. */
export class Clock {
  private readonly startedAt = Date.now();
  private offsetMs = 0;
  private readonly timers = new Set<Timer>();

  now(): number {
    return Date.now() + this.offsetMs;
  }

  today(): CalendarDay {
    return CalendarDay.fromDate(new Date(this.now()));
  }

  advance(minutes: number): void {
    this.offsetMs += minutes * msPerUnit.m;
    const dueTimers = [...this.timers]
      .filter(({ dueAt }) => dueAt <= this.now())
      .sort((one, other) => one.dueAt - other.dueAt);
    dueTimers.forEach((timer) => this.run(timer));
  }

  set(moment: number): void {
    this.advance((moment - this.now()) / msPerUnit.m);
  }

  schedule(minutes: number, action: () => void): void {
    const timer = { dueAt: this.now() + minutes * msPerUnit.m, action };
    this.timers.add(timer);
    this.startTimer(timer, minutes * msPerUnit.m);
  }

  /** Waits in parts of at most 20 days, because `setTimeout` runs at once if the time is longer than 24 days. */
  private startTimer(timer: Timer, remainingMs: number): void {
    const partMs = Math.min(remainingMs, 20 * msPerUnit.d);
    const continueTimer = () => (partMs < remainingMs ? this.startTimer(timer, remainingMs - partMs) : this.run(timer));
    setTimeout(continueTimer, partMs).unref();
  }

  private run(timer: Timer): void {
    if (this.timers.delete(timer)) timer.action();
  }

  /**
   * Reads a moment of the demo data: "-20m", "+2d", or "-3d 18:40" for 18:40 three days before. It is relative to
   * `from`: by default the start of the clock, so that equal texts always give the same moment.
   */
  parseMoment(moment: string, from = this.startedAt): number {
    const [, sign, count, unit, hours, minutes] = /^([+-])(\d+)([mhd])(?: (\d\d):(\d\d))?$/.exec(moment) ?? [];
    const timeMs = from + Number(`${sign}${count}`) * msPerUnit[unit as keyof typeof msPerUnit];
    return hours ? new Date(timeMs).setHours(Number(hours), Number(minutes), 0, 0) : timeMs;
  }

  /** Reads a day of the demo data, relative to `from`: "-5d", "+2d". */
  parseDay(day: string, from = this.now()): CalendarDay {
    return CalendarDay.fromDate(new Date(from)).plus(Number.parseInt(day, 10));
  }
}
