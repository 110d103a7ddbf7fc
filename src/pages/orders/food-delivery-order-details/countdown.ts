import { computed, signal } from '@angular/core';

/** The seconds in which an order can still be cancelled. */
export class Countdown {
  private readonly left = signal<number | undefined>(undefined);
  private readonly total = signal(0);
  private timer?: ReturnType<typeof setInterval>;
  private begun = 0;

  /** Absent during the first second. */
  readonly seconds = this.left.asReadonly();
  /** From 0 to 1. */
  readonly passed = computed(() => 1 - (this.left() ?? this.total()) / (this.total() || 1));

  /** `ended` is told a second after the last one has shown. */
  constructor(private readonly ended: () => void) {}

  start(seconds: number): void {
    this.stop();
    this.total.set(seconds);
    this.left.set(undefined);
    this.begun = Date.now();
    this.timer = setInterval(() => this.tick(), 1000);
  }

  /** The last number stays. */
  stop(): void {
    clearInterval(this.timer);
  }

  /** By the clock: ticks stop while the phone sleeps. */
  private tick(): void {
    const left = this.total() - Math.round((Date.now() - this.begun) / 1000);
    if (left < 0 && this.left() !== undefined) {
      this.stop();
      this.ended();
    } else {
      this.left.set(Math.max(0, left));
    }
  }
}
