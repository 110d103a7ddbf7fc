import { signal } from '@angular/core';

/** The seconds in which an order can still be cancelled. */
export class Countdown {
  private readonly left = signal<number | undefined>(undefined);
  private readonly total = signal(0);
  private timer?: ReturnType<typeof setInterval>;

  /** Absent during the first second. */
  readonly seconds = this.left.asReadonly();
  readonly length = this.total.asReadonly();

  /** `ended` is told a second after the last one has shown. */
  constructor(private readonly ended: () => void) {}

  start(seconds: number): void {
    this.stop();
    this.total.set(seconds);
    this.left.set(undefined);
    this.timer = setInterval(() => this.tick(), 1000);
  }

  stop(): void {
    clearInterval(this.timer);
  }

  private tick(): void {
    const shown = this.left();
    if (shown === 0) {
      this.stop();
      this.ended();
    } else {
      this.left.set(Math.max(0, (shown ?? this.total()) - 1));
    }
  }
}
