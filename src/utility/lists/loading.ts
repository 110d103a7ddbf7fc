import { inject, signal } from '@angular/core';
import { CommonUtility } from '../common-utility.ts';
import { Attempt } from '../messages/messages.ts';
import { inFront } from '../pages/in-front.ts';

/** The state of a page's main record: loading, loaded or failed. `<app-failed>` shows the failure. */
export class Loading {
  private readonly attempt = new Attempt();
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly done = signal(false);
  private readonly failed = signal<{ reason: unknown } | undefined>(undefined);
  /** True if loading has ended, successfully or not. */
  readonly isDataLoaded = this.done.asReadonly();
  readonly failure = this.failed.asReadonly();

  /** Loads the record. Meanwhile the page shows its placeholder. */
  async run(load: () => Promise<unknown>): Promise<void> {
    this.done.set(false);
    this.failed.set(undefined);
    try {
      await load();
    } catch (reason) {
      this.failed.set({ reason });
    }
    this.done.set(true);
  }

  /** Loads the record again. Meanwhile, and if this fails, the page keeps showing the old one. */
  async refresh(load: () => Promise<unknown>): Promise<void> {
    this.attempt.begin();
    if (!this.done() || this.failed()) return this.run(load);
    try {
      await load();
    } catch (failure) {
      if (this.isInFront()) this.attempt.end(() => this.common.showFailure(failure));
    }
  }
}
