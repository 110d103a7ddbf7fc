import { signal } from '@angular/core';
import { Attempt } from './messages/messages.ts';

/**
 * Runs an action only once at a time, so that a second tap does nothing. While `isRunning`, the button shows a spinner.
 */
export class Busy {
  private readonly attempt = new Attempt();
  private readonly running = signal(false);
  readonly isRunning = this.running.asReadonly();

  /** Runs the action, or does nothing if the previous run has not ended. */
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
