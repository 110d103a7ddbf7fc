import { msPerDay, msPerHour, msPerMinute } from '../../src/common/durations.ts';
import { CalendarDay } from '../../src/common/calendar-day.ts';

const msPerUnit = { m: msPerMinute, h: msPerHour, d: msPerDay };

/** A moment in the time zone of the server: "2027-01-31T20:15:00". */
export const localTime = (moment: number) => new Date(moment).toLocaleString('sv').replace(' ', 'T');

/** A day in the format of the replies: "2027-01-31T00:00:00". */
export const dayAsDateTime = (day: CalendarDay) => `${day}T00:00:00`;

interface Timer {
  dueAt: number;
  action: () => void;
}

/** Shows the real time, unless a test has set the clock forward. */
export class Clock {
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

  schedule(minutes: number, action: () => void): void {
    const timer = { dueAt: this.now() + minutes * msPerUnit.m, action };
    this.timers.add(timer);
    this.startTimer(timer, minutes * msPerUnit.m);
  }

  /** Starts a timer in parts of at most 20 days, because JavaScript ends timeouts of more than 24 days immediately. */
  private startTimer(timer: Timer, timeMs: number): void {
    const partMs = Math.min(timeMs, 20 * msPerUnit.d);
    const continueTimer = () => (partMs < timeMs ? this.startTimer(timer, timeMs - partMs) : this.run(timer));
    setTimeout(continueTimer, partMs).unref();
  }

  private run(timer: Timer): void {
    if (this.timers.delete(timer)) timer.action();
  }

  /** Reads a moment of the demo data, relative to `from`: "-20m", "-5h", "-3d 18:40", "+2d". */
  parseMoment(moment: string, from = this.now()): number {
    const [, sign, count, unit, hours, minutes] = /^([+-])(\d+)([mhd])(?: (\d\d):(\d\d))?$/.exec(moment) ?? [];
    const timeMs = from + Number(`${sign}${count}`) * msPerUnit[unit as keyof typeof msPerUnit];
    return hours ? new Date(timeMs).setHours(Number(hours), Number(minutes), 0, 0) : timeMs;
  }

  /** Reads a day of the demo data, relative to `from`: "-5d", "+2d". */
  parseDay(moment: string, from = this.now()): CalendarDay {
    return CalendarDay.fromDate(new Date(from)).plus(Number.parseInt(moment, 10));
  }
}
