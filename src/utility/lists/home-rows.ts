import { computed, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { ReplyWith } from '../../records/envelope.ts';
import { CommonUtility } from '../common-utility.ts';
import { PagedList, type PagedListOptions } from './paged-list.ts';

type RowOptions<T> = Pick<PagedListOptions<T, T[]>, 'read' | 'itemsUntilLoaded'>;

/**
 * The rows of a home page, each with a list of its own. A row that fails to load is left out, unless it still has older
 * entries.
 */
export class HomeRows {
  private readonly common = inject(CommonUtility);
  private readonly allRows: PagedList<unknown>[] = [];
  private loadCount = 0;

  /** True if all rows have failed to load and none still shows older entries. */
  readonly hasFailed = computed(() => this.allRows.every((row) => row.hasFailed() && !row.items().length));

  add<T>(createRequest: () => Observable<ReplyWith<T[]>>, options: RowOptions<T> = {}): PagedList<T> {
    const row = new PagedList<T, T[]>(() => this.common.ask(createRequest(), 'r'), {
      read: (items) => items,
      ...options,
      onFailure: (failure) => this.common.showRefusal(failure),
    });
    this.allRows.push(row);
    return row;
  }

  /** Loads the rows one after the other. Returns false if a later call of `load` has replaced this one. */
  async load(...rows: PagedList<unknown, unknown>[]): Promise<boolean> {
    const loadNumber = ++this.loadCount;
    for (const row of rows) {
      await row.restart();
      if (loadNumber !== this.loadCount) return false;
    }
    return true;
  }

  isShown(row: PagedList<unknown, unknown>): boolean {
    return row.items().length > 0 || row.isFirstLoad();
  }
}
