import { msPerDay, msPerHour, msPerMinute } from '../../src/common/durations.ts';
import { CalendarDay } from '../../src/common/calendar-day.ts';

const units = { m: msPerMinute, h: msPerHour, d: msPerDay };

/** The time on the city's clocks, without a zone: "2027-01-31T20:15:00". */
export const localTime = (moment: number) => new Date(moment).toLocaleString('sv').replace(' ', 'T');

/** A day as it travels: "2027-01-31T00:00:00". */
export const dayAsDateTime = (day: CalendarDay) => `${day}T00:00:00`;

interface Timer {
  at: number;
  action: () => void;
}

/** The market's time: the real one, moved on by tests. */
export class Clock {
  private offsetMs = 0;
  private readonly timers = new Set<Timer>();

  now(): number {
    return Date.now() + this.offsetMs;
  }

  today(): CalendarDay {
    return CalendarDay.of(new Date(this.now()));
  }

  advance(minutes: number): void {
    this.offsetMs += minutes * units.m;
    const due = [...this.timers].filter(({ at }) => at <= this.now()).sort((one, other) => one.at - other.at);
    due.forEach((timer) => this.run(timer));
  }

  /** Does something when so much time has passed. */
  schedule(minutes: number, action: () => void): void {
    const timer = { at: this.now() + minutes * units.m, action };
    this.timers.add(timer);
    this.startTimer(timer, minutes * units.m);
  }

  /** A timer that is set for more than some 24 days goes off at once. */
  private startTimer(timer: Timer, timeMs: number): void {
    const partMs = Math.min(timeMs, 20 * units.d);
    const continueTimer = () => (partMs < timeMs ? this.startTimer(timer, timeMs - partMs) : this.run(timer));
    setTimeout(continueTimer, partMs).unref();
  }

  private run(timer: Timer): void {
    if (this.timers.delete(timer)) timer.action();
  }

  /** Reads the moments of the starting data: "-20m", "-5h", "-3d 18:40", "+2d". */
  parseMoment(moment: string, from = this.now()): number {
    const [, sign, count, unit, hours, minutes] = /^([+-])(\d+)([mhd])(?: (\d\d):(\d\d))?$/.exec(moment) ?? [];
    const timeMs = from + Number(`${sign}${count}`) * units[unit as keyof typeof units];
    return hours ? new Date(timeMs).setHours(Number(hours), Number(minutes), 0, 0) : timeMs;
  }

  /** Reads the days of the starting data: "-5d", "+2d". */
  parseDay(moment: string, from = this.now()): CalendarDay {
    return CalendarDay.of(new Date(from)).plus(Number.parseInt(moment, 10));
  }
}
