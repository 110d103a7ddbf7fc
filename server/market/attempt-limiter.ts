import { msPerMinute } from '../../src/common/durations.ts';
import type { Clock } from './clock.ts';

const maxPauseMinutes = 24 * 60;

/**
 * Counts wrong attempts, such as wrong passwords, for each customer or receiver of a code. After several in a row, no
 * more attempts are accepted for some minutes. Each such pause lasts twice as long as the one before, up to a day.
 */
export class AttemptLimiter {
  private readonly clock: Clock;
  private readonly maxWrongInARow: number;
  private readonly firstPauseMinutes: number;
  private readonly failures = new Map<string | number, { count: number; blockedUntil: number }>();

  constructor(clock: Clock, maxWrongInARow: number, firstPauseMinutes: number) {
    this.clock = clock;
    this.maxWrongInARow = maxWrongInARow;
    this.firstPauseMinutes = firstPauseMinutes;
  }

  minutesToWait(customerIdOrReceiver: string | number): number {
    const { blockedUntil } = this.failures.get(customerIdOrReceiver) ?? { blockedUntil: 0 };
    return Math.max(0, Math.ceil((blockedUntil - this.clock.now()) / msPerMinute));
  }

  record(customerIdOrReceiver: string | number, isRight: boolean): void {
    if (isRight) return void this.failures.delete(customerIdOrReceiver);
    const count = (this.failures.get(customerIdOrReceiver)?.count ?? 0) + 1;
    const pauseMinutes = this.firstPauseMinutes * 2 ** (count / this.maxWrongInARow - 1);
    const minutes = count % this.maxWrongInARow ? 0 : Math.min(maxPauseMinutes, pauseMinutes);
    this.failures.set(customerIdOrReceiver, { count, blockedUntil: this.clock.now() + minutes * msPerMinute });
  }
}
