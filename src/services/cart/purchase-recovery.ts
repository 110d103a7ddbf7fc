import { Directive, inject } from '@angular/core';
import { timeout, type Observable } from 'rxjs';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

const timeoutMs = 5000;

/**
 * Finds out whether a purchase was created when the server's answer to it didn't arrive. For this, it compares the
 * numbers of the newest purchases before and after sending. The earlier numbers are stored until the result is known,
 * because the phone can close the application before that. Each checkout page has its own instance.
 */
@Directive()
export abstract class PurchaseRecovery {
  protected readonly common = inject(CommonUtility);
  protected readonly values = inject(AppVariables);
  private numbersBefore?: Promise<number[] | undefined>;

  protected abstract readonly storageKey: 'bookingUnderWay' | 'orderUnderWay' | 'planUnderWay';

  protected abstract loadNewestNumbers(): Promise<number[]>;

  /**
   * Call this before a purchase is sent. Only the first call loads the newest numbers: a later one could already find
   * the new purchase.
   */
  async rememberNewestNumbers(): Promise<void> {
    const before = await (this.numbersBefore ??= this.tryLoadNewestNumbers());
    if (before) this.common.keep(this.storageKey, { at: Date.now(), before });
  }

  /**
   * Returns the number of the purchase that was created after `rememberNewestNumbers()`: 0 if there is none, undefined
   * if the newest numbers could not be loaded before or after sending.
   */
  async findNewPurchase(): Promise<number | undefined> {
    const [before, now] = [await this.numbersBefore, await this.tryLoadNewestNumbers()];
    // A new number isn't always the highest one: different kinds of orders are numbered separately.
    return before && now && (now.find((number) => !before.includes(number)) ?? 0);
  }

  /** Forgets the stored numbers. Call this when the customer knows the result, or has cancelled the purchase. */
  forget(): void {
    this.common.forget(this.storageKey);
  }

  /** When the last purchase with an unknown result was sent, in milliseconds since 1970. Undefined if there is none. */
  get lastSentAt(): number | undefined {
    return this.common.stored(this.storageKey)?.at;
  }

  /** Like `findNewPurchase()`, but for a purchase sent by another page or before the application was started again. */
  async findEarlierPurchase(): Promise<number | undefined> {
    const lastPurchase = this.common.stored(this.storageKey);
    if (!lastPurchase) return 0;
    this.numbersBefore = Promise.resolve(lastPurchase.before);
    return this.findNewPurchase();
  }

  protected withTimeout<Reply>(request: Observable<Reply>): Observable<Reply> {
    return request.pipe(timeout(timeoutMs));
  }

  private tryLoadNewestNumbers(): Promise<number[] | undefined> {
    return this.loadNewestNumbers().catch(() => undefined);
  }
}
