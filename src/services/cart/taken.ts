import { Directive, inject } from '@angular/core';
import { timeout, type Observable } from 'rxjs';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

/** Nobody waits longer for it than this before an order goes out. */
const timeoutMs = 5000;

/**
 * Finds what a checkout has become when no answer names it. Each checkout has its own. What was sent is remembered until
 * somebody knows that: a phone ends applications that nobody looks at.
 */
@Directive()
export abstract class Taken {
  protected readonly common = inject(CommonUtility);
  protected readonly values = inject(AppVariables);
  private before?: Promise<number[] | undefined>;

  /** Under which it is remembered. */
  protected abstract readonly key: 'bookingUnderWay' | 'orderUnderWay' | 'planUnderWay';

  /** The numbers of the newest ones. */
  protected abstract ask(): Promise<number[]>;

  /** Notes those that are there before another is sent. Only the first call counts: a later one might find it. */
  async begin(): Promise<void> {
    const before = await (this.before ??= this.newest());
    if (before) this.common.keep(this.key, { at: Date.now(), before });
  }

  /** The one that was taken since; 0 when there is none, undefined when nobody can tell. */
  async find(): Promise<number | undefined> {
    const [before, now] = [await this.before, await this.newest()];
    // Numbers of different kinds of orders say nothing about which is newer.
    return before && now && (now.find((number) => !before.includes(number)) ?? 0);
  }

  /** The customer knows what has become of it, or has called it off. */
  end(): void {
    this.common.forget(this.key);
  }

  /** When the last one was sent, if nobody has said yet what has become of it. */
  get lastSent(): number | undefined {
    return this.common.stored(this.key)?.at;
  }

  /** As `find()`, for the one that another page or the last run has sent. */
  async findLast(): Promise<number | undefined> {
    const last = this.common.stored(this.key);
    if (!last) return 0;
    this.before = Promise.resolve(last.before);
    return this.find();
  }

  protected soon<Reply>(request: Observable<Reply>): Observable<Reply> {
    return request.pipe(timeout(timeoutMs));
  }

  private newest(): Promise<number[] | undefined> {
    return this.ask().catch(() => undefined);
  }
}
