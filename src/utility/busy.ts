import { signal } from '@angular/core';
import { Attempt } from './messages/messages.ts';

/**
 * Runs an action, and ignores further calls until it has ended, so that a second tap does nothing. Buttons show a
 * spinner while `isRunning` is true.
 */
export class Busy {
  private readonly attempt = new Attempt();
  private readonly running = signal(false);
  readonly isRunning = this.running.asReadonly();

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
