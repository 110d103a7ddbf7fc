import { inject, signal } from '@angular/core';
import { CommonUtility } from '../common-utility.ts';
import { Attempt } from '../messages/messages.ts';
import { inFront } from '../pages/in-front.ts';

/** How far it is with the record that a page stands on: on its way, there, or failed, as `<app-failed>` says. */
export class Loading {
  private readonly attempt = new Attempt();
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly done = signal(false);
  private readonly failed = signal<{ reason: unknown } | undefined>(undefined);
  /** It has ended, whatever came of it. */
  readonly isDataLoaded = this.done.asReadonly();
  readonly failure = this.failed.asReadonly();

  /** Begins anew: until it ends, the page shows its placeholder. */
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

  /** What the page shows stays until the new record is there, and also when that does not come. */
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
