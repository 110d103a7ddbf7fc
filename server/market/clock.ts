const units = { m: 60_000, h: 3_600_000, d: 86_400_000 };

/** The market's time: the real one, moved on by tests. */
export class Clock {
  private ahead = 0;

  now(): number {
    return Date.now() + this.ahead;
  }

  moveOn(minutes: number): void {
    this.ahead += minutes * units.m;
  }

  /** Reads the moments of the starting data: "-20m", "-5h", "-3d 18:40", "+2d". */
  at(moment: string): number {
    const [, sign, count, unit, hours, minutes] = /^([+-])(\d+)([mhd])(?: (\d\d):(\d\d))?$/.exec(moment) ?? [];
    const time = this.now() + Number(`${sign}${count}`) * units[unit as keyof typeof units];
    return hours ? new Date(time).setHours(Number(hours), Number(minutes), 0, 0) : time;
  }
}
