import { msPerDay, msPerHour, msPerMinute } from '../../src/common/durations.ts';
import { CalendarDay } from '../../src/common/calendar-day.ts';

const units = { m: msPerMinute, h: msPerHour, d: msPerDay };

/** The time on the city's clocks, without a zone: "2027-01-31T20:15:00". */
export const localTime = (moment: number) => new Date(moment).toLocaleString('sv').replace(' ', 'T');

/** A day as it travels: "2027-01-31T00:00:00". */
export const sentDay = (day: CalendarDay) => `${day}T00:00:00`;

interface Plan {
  at: number;
  act: () => void;
}

/** The market's time: the real one, moved on by tests. */
export class Clock {
  private ahead = 0;
  private readonly plans = new Set<Plan>();

  now(): number {
    return Date.now() + this.ahead;
  }

  today(): CalendarDay {
    return CalendarDay.of(new Date(this.now()));
  }

  moveOn(minutes: number): void {
    this.ahead += minutes * units.m;
    const due = [...this.plans].filter(({ at }) => at <= this.now()).sort((one, other) => one.at - other.at);
    due.forEach((plan) => this.carryOut(plan));
  }

  /** Does something when so much time has passed. */
  later(minutes: number, act: () => void): void {
    const plan = { at: this.now() + minutes * units.m, act };
    this.plans.add(plan);
    this.wait(plan, minutes * units.m);
  }

  /** A timer that is set for more than some 24 days goes off at once. */
  private wait(plan: Plan, time: number): void {
    const part = Math.min(time, 20 * units.d);
    const goOn = () => (part < time ? this.wait(plan, time - part) : this.carryOut(plan));
    setTimeout(goOn, part).unref();
  }

  private carryOut(plan: Plan): void {
    if (this.plans.delete(plan)) plan.act();
  }

  /** Reads the moments of the starting data: "-20m", "-5h", "-3d 18:40", "+2d". */
  at(moment: string, from = this.now()): number {
    const [, sign, count, unit, hours, minutes] = /^([+-])(\d+)([mhd])(?: (\d\d):(\d\d))?$/.exec(moment) ?? [];
    const time = from + Number(`${sign}${count}`) * units[unit as keyof typeof units];
    return hours ? new Date(time).setHours(Number(hours), Number(minutes), 0, 0) : time;
  }

  /** Reads the days of the starting data: "-5d", "+2d". */
  day(moment: string, from = this.now()): CalendarDay {
    return CalendarDay.of(new Date(from)).plus(Number.parseInt(moment, 10));
  }
}
