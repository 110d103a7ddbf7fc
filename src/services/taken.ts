import { Directive, inject } from '@angular/core';
import { timeout, type Observable } from 'rxjs';
import { AppVariables } from '../utility/app-variables.ts';
import { CommonUtility } from '../utility/common-utility.ts';

/** Nobody waits longer for it than this before an order goes out. */
const longest = 5000;

/** Finds what a checkout has become when no answer names it. Each checkout has its own. */
@Directive()
export abstract class Taken {
  protected readonly common = inject(CommonUtility);
  protected readonly values = inject(AppVariables);
  protected before?: Promise<number[] | undefined>;

  /** The numbers of the newest ones. */
  protected abstract ask(): Promise<number[]>;

  /** Notes those that are there before another is sent. Only the first call counts: a later one might find it. */
  async begin(): Promise<void> {
    await (this.before ??= this.newest());
  }

  /** The one that was taken since; 0 when there is none, undefined when nobody can tell. */
  async find(): Promise<number | undefined> {
    const [before, now] = [await this.before, await this.newest()];
    // Numbers of different kinds of orders say nothing about which is newer.
    return before && now && (now.find((number) => !before.includes(number)) ?? 0);
  }

  protected soon<Reply>(request: Observable<Reply>): Observable<Reply> {
    return request.pipe(timeout(longest));
  }

  private newest(): Promise<number[] | undefined> {
    return this.ask().catch(() => undefined);
  }
}
