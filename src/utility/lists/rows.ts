import { computed, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { ReplyWith } from '../../records/envelope.ts';
import { CommonUtility } from '../common-utility.ts';
import { PagedList, type PagedListOptions } from './paged-list.ts';

type Options<T> = Pick<PagedListOptions<T, T[]>, 'read' | 'itemsUntilLoaded'>;

/** The rows of a front page. One that cannot be loaded is missing; the others are there. */
export class Rows {
  private readonly common = inject(CommonUtility);
  private readonly all: PagedList<unknown>[] = [];
  private turn = 0;

  /** Nothing at all has come. */
  readonly hasFailed = computed(() => this.all.every((row) => row.hasFailed() && !row.items().length));

  add<T>(ask: () => Observable<ReplyWith<T[]>>, options: Options<T> = {}): PagedList<T> {
    const row = new PagedList<T, T[]>(() => this.common.ask(ask(), 'r'), {
      read: (items) => items,
      ...options,
      onFailure: (failure) => this.common.showRefusal(failure),
    });
    this.all.push(row);
    return row;
  }

  /** One after the other, as they stand on the page. False when a later call has taken over. */
  async load(...rows: PagedList<unknown, unknown>[]): Promise<boolean> {
    const turn = ++this.turn;
    for (const row of rows) {
      await row.restart();
      if (turn !== this.turn) return false;
    }
    return true;
  }

  /** It has something to show, or may have soon. */
  isShown(row: PagedList<unknown, unknown>): boolean {
    return row.items().length > 0 || row.isFirstLoad();
  }
}
