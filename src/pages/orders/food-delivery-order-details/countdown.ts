import { computed, signal } from '@angular/core';

/** Counts down the seconds during which an order can still be cancelled. */
export class Countdown {
  private readonly secondsLeft = signal<number | undefined>(undefined);
  private readonly totalSeconds = signal(0);
  private timer?: ReturnType<typeof setInterval>;
  private startedAt = 0;

  /** The seconds that are left; undefined until the timer's first tick. */
  readonly seconds = this.secondsLeft.asReadonly();
  readonly fractionPassed = computed(
    () => 1 - (this.secondsLeft() ?? this.totalSeconds()) / (this.totalSeconds() || 1),
  );

  /** `onEnd` is called when the time is over, but not after `stop()`. */
  constructor(private readonly onEnd: () => void) {}

  start(seconds: number): void {
    this.stop();
    this.totalSeconds.set(seconds);
    this.secondsLeft.set(undefined);
    this.startedAt = Date.now();
    this.timer = setInterval(() => this.tick(), 1000);
  }

  stop(): void {
    clearInterval(this.timer);
  }

  /** Computes the seconds from the clock, because timers pause while the phone sleeps. */
  private tick(): void {
    const secondsLeft = this.totalSeconds() - Math.round((Date.now() - this.startedAt) / 1000);
    if (secondsLeft < 0 && this.secondsLeft() !== undefined) {
      this.stop();
      this.onEnd();
    } else {
      this.secondsLeft.set(Math.max(0, secondsLeft));
    }
  }
}
