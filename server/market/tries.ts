import { msPerMinute } from '../../src/common/durations.ts';
import type { Clock } from './clock.ts';

const mostMinutes = 24 * 60;

/** Wrong tries by whom they are about. So many in a row close it for some minutes, as many more for twice as long. */
export class Tries {
  private readonly clock: Clock;
  private readonly most: number;
  private readonly minutes: number;
  private readonly wrong = new Map<string | number, { count: number; until: number }>();

  constructor(clock: Clock, most: number, minutes: number) {
    this.clock = clock;
    this.most = most;
    this.minutes = minutes;
  }

  /** The minutes until the next try counts; 0 when it does now. */
  wait(owner: string | number): number {
    const { until } = this.wrong.get(owner) ?? { until: 0 };
    return Math.max(0, Math.ceil((until - this.clock.now()) / msPerMinute));
  }

  note(owner: string | number, isRight: boolean): void {
    if (isRight) return void this.wrong.delete(owner);
    const count = (this.wrong.get(owner)?.count ?? 0) + 1;
    const minutes = count % this.most ? 0 : Math.min(mostMinutes, this.minutes * 2 ** (count / this.most - 1));
    this.wrong.set(owner, { count, until: this.clock.now() + minutes * msPerMinute });
  }
}
