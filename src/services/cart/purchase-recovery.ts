import { Directive, inject } from '@angular/core';
import { timeout, type Observable } from 'rxjs';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

/** The longest time to wait for the list of the newest purchases. */
const timeoutMs = 5000;

/**
 * If the server's answer to a purchase doesn't arrive, this finds out whether the purchase was created. It compares the
 * numbers of the newest purchases before and after sending. The numbers before are stored until the result is known,
 * because a phone can close the application in the meantime. Each checkout page has its own instance.
 */
@Directive()
export abstract class PurchaseRecovery {
  protected readonly common = inject(CommonUtility);
  protected readonly values = inject(AppVariables);
  private numbersBefore?: Promise<number[] | undefined>;

  /** The storage key for the newest numbers before sending. */
  protected abstract readonly storageKey: 'bookingUnderWay' | 'orderUnderWay' | 'planUnderWay';

  /** Loads the numbers of the customer's newest purchases. */
  protected abstract loadNewestNumbers(): Promise<number[]>;

  /**
   * Remembers the newest numbers before a purchase is sent. Only the first call loads them: a later one might already
   * find the new purchase.
   */
  async rememberNewest(): Promise<void> {
    const before = await (this.numbersBefore ??= this.tryLoadNewestNumbers());
    if (before) this.common.keep(this.storageKey, { at: Date.now(), before });
  }

  /**
   * Returns the number of the purchase that was created after `rememberNewest()`: 0 if there is none, undefined if the
   * list can't be loaded.
   */
  async findCreated(): Promise<number | undefined> {
    const [before, now] = [await this.numbersBefore, await this.tryLoadNewestNumbers()];
    // A new number isn't always the highest one: different kinds of orders are numbered separately.
    return before && now && (now.find((number) => !before.includes(number)) ?? 0);
  }

  /** Forgets the stored numbers. Call this when the customer knows the result, or has cancelled the purchase. */
  forget(): void {
    this.common.forget(this.storageKey);
  }

  /** The time at which the last purchase was sent; undefined if its result is known. */
  get lastSentAt(): number | undefined {
    return this.common.stored(this.storageKey)?.at;
  }

  /** Like `findCreated()`, but for a purchase sent by another page or before the application was started again. */
  async findLastCreated(): Promise<number | undefined> {
    const last = this.common.stored(this.storageKey);
    if (!last) return 0;
    this.numbersBefore = Promise.resolve(last.before);
    return this.findCreated();
  }

  protected withTimeout<Reply>(request: Observable<Reply>): Observable<Reply> {
    return request.pipe(timeout(timeoutMs));
  }

  private tryLoadNewestNumbers(): Promise<number[] | undefined> {
    return this.loadNewestNumbers().catch(() => undefined);
  }
}
