import { msPerMinute } from '../../src/common/durations.ts';
import type { Clock } from './clock.ts';

const mostMinutes = 24 * 60;

/** Wrong tries by whom they are about. So many in a row close it for some minutes, as many more for twice as long. */
export class AttemptLimiter {
  private readonly clock: Clock;
  private readonly mostInARow: number;
  private readonly firstPauseMinutes: number;
  private readonly failures = new Map<string | number, { count: number; blockedUntil: number }>();

  constructor(clock: Clock, mostInARow: number, firstPauseMinutes: number) {
    this.clock = clock;
    this.mostInARow = mostInARow;
    this.firstPauseMinutes = firstPauseMinutes;
  }

  /** The minutes until the next try counts; 0 when it does now. */
  minutesToWait(owner: string | number): number {
    const { blockedUntil } = this.failures.get(owner) ?? { blockedUntil: 0 };
    return Math.max(0, Math.ceil((blockedUntil - this.clock.now()) / msPerMinute));
  }

  record(owner: string | number, isRight: boolean): void {
    if (isRight) return void this.failures.delete(owner);
    const count = (this.failures.get(owner)?.count ?? 0) + 1;
    const minutes =
      count % this.mostInARow ? 0 : Math.min(mostMinutes, this.firstPauseMinutes * 2 ** (count / this.mostInARow - 1));
    this.failures.set(owner, { count, blockedUntil: this.clock.now() + minutes * msPerMinute });
  }
}
