import { Directive, inject } from '@angular/core';
import { timeout, type Observable } from 'rxjs';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

const timeoutMs = 5000;

/**
 * If the server's answer to a purchase doesn't arrive, this class finds out whether the purchase was created. It
 * compares the ids of the newest purchases before and after sending. The earlier ids are stored until the result is
 * known, because the phone can close the application before that. Each checkout page has its own instance.
 */
@Directive()
export abstract class PurchaseRecovery {
  protected readonly common = inject(CommonUtility);
  protected readonly values = inject(AppVariables);
  private idsBeforeSending?: Promise<number[] | undefined>;

  protected abstract readonly storageKey: 'unansweredBooking' | 'unansweredOrder' | 'unansweredPlan';

  protected abstract loadNewestPurchaseIds(): Promise<number[]>;

  /**
   * Call this before a purchase is sent. Only the first call loads the newest ids: a later one could already find the
   * new purchase.
   */
  async rememberNewestPurchaseIds(): Promise<void> {
    const idsBefore = await (this.idsBeforeSending ??= this.tryLoadNewestPurchaseIds());
    if (idsBefore) this.common.keep(this.storageKey, { at: Date.now(), before: idsBefore });
  }

  /**
   * Returns the id of the purchase that was created after `rememberNewestPurchaseIds()`: 0 if there is none, undefined
   * if the newest ids could not be loaded before or after sending.
   */
  async findNewPurchaseId(): Promise<number | undefined> {
    const [idsBefore, newestIds] = [await this.idsBeforeSending, await this.tryLoadNewestPurchaseIds()];
    return idsBefore && newestIds && (newestIds.find((id) => !idsBefore.includes(id)) ?? 0);
  }

  /** Forgets the stored ids. Call this when the customer knows the result, or has cancelled the purchase. */
  forget(): void {
    this.common.forget(this.storageKey);
  }

  /** When the last purchase with an unknown result was sent, in milliseconds since 1970. Undefined if there is none. */
  get lastSentAt(): number | undefined {
    return this.common.stored(this.storageKey)?.at;
  }

  /** Like `findNewPurchaseId()`, but for a purchase sent by another page, or before the application was restarted. */
  async findEarlierPurchaseId(): Promise<number | undefined> {
    const lastPurchase = this.common.stored(this.storageKey);
    if (!lastPurchase) return 0;
    this.idsBeforeSending = Promise.resolve(lastPurchase.before);
    return this.findNewPurchaseId();
  }

  protected withTimeout<Reply>(request: Observable<Reply>): Observable<Reply> {
    return request.pipe(timeout(timeoutMs));
  }

  private tryLoadNewestPurchaseIds(): Promise<number[] | undefined> {
    return this.loadNewestPurchaseIds().catch(() => undefined);
  }
}
