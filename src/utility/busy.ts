import { signal } from '@angular/core';
import { Attempt } from './messages/messages.ts';

/** Lets one run of an action through at a time. `on` shows the control's spinner. */
export class Busy {
  private readonly attempt = new Attempt();
  private readonly running = signal(false);
  readonly isRunning = this.running.asReadonly();

  /** Does nothing while the last run lasts, and is free again whatever comes of this one. */
  async run(action: () => Promise<unknown>): Promise<void> {
    if (this.running()) return;
    this.running.set(true);
    try {
      await this.attempt.run(action);
    } finally {
      this.running.set(false);
    }
  }
}
