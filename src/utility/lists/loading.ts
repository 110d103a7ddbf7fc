import { inject, signal } from '@angular/core';
import { CommonUtility } from '../common-utility.ts';
import { Attempt } from '../messages/messages.ts';
import { inFront } from '../pages/in-front.ts';

/** The state of a page's main record: loading, loaded or failed. `<app-failed>` shows the failure. */
export class Loading {
  private readonly attempt = new Attempt();
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly hasEnded = signal(false);
  private readonly lastFailure = signal<{ reason: unknown } | undefined>(undefined);
  /** True if loading has ended, successfully or not. */
  readonly isDataLoaded = this.hasEnded.asReadonly();
  readonly failure = this.lastFailure.asReadonly();

  async run(load: () => Promise<unknown>): Promise<void> {
    this.hasEnded.set(false);
    this.lastFailure.set(undefined);
    try {
      await load();
    } catch (reason) {
      this.lastFailure.set({ reason });
    }
    this.hasEnded.set(true);
  }

  /**
   * Loads the record again while the page still shows the old one. If this fails, a message says so and the old one
   * stays. If there is no old one, `refresh` does the same as `run`.
   */
  async refresh(load: () => Promise<unknown>): Promise<void> {
    this.attempt.begin();
    if (!this.hasEnded() || this.lastFailure()) return this.run(load);
    try {
      await load();
    } catch (failure) {
      if (this.isInFront()) this.attempt.end(() => this.common.showFailure(failure));
    }
  }
}
