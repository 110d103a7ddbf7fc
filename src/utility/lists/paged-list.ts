import { computed, signal } from '@angular/core';
import type { ObservableInput } from 'rxjs';
import { Attempt } from '../messages/messages.ts';
import { nextPaint } from '../pages/next-paint.ts';
import { LatestRequest } from './latest-request.ts';

/** Where the next page of a list starts: the page's number, counted from 0, and the number of items before it. */
export interface Position {
  page: number;
  offset: number;
  /**
   * How many pages to request at once. This is more than 1 only when a list with a `pageSize` refreshes all its pages.
   * The reply may have fewer, because servers can limit its length: the list then requests the others one by one.
   */
  pageCount: number;
}

/** Requests a page of the list. If the reply is undefined, the page counts as empty. */
type Fetch<Page> = (position: Position) => ObservableInput<Page | undefined>;

export interface PagedListOptions<T, Page = readonly T[]> {
  /** Returns the items of a page that also contains other data. */
  read?(page: Page, position: Position): readonly T[];
  /**
   * The number of items on a full page. A page with fewer items is the last one. Without a `pageSize`, only an empty
   * page is the last one.
   */
  pageSize?: number;
  /**
   * Is called after a failure. `<app-list-end>` already shows a note at the end of the list, so this is only for a
   * further message.
   */
  onFailure?(failure: unknown): void;
  /**
   * Returns false for an item that is still shown, but no longer in the server's list, for example a removed
   * favourite. The next page then starts one item earlier.
   */
  isListed?(item: T): boolean;
  /** The items that `restart({ clear: true })` shows until the first page is loaded. */
  itemsUntilLoaded?(): readonly T[];
}

/**
 * A list that loads page by page, or all at once if the function `fetch` has no parameter. If loading fails, the next
 * call of `next` requests the same pages again.
 */
export class PagedList<T, Page = readonly T[]> {
  private readonly shownItems = signal<readonly T[]>([]);
  private readonly phase = signal<'loading' | 'loading more' | 'idle' | 'failed' | 'ended'>('idle');
  private readonly hasLoadedOnce = signal(false);
  private readonly lastFailure = signal<unknown>(undefined);
  private readonly attempt = new Attempt();
  private readonly latestRequest = new LatestRequest();
  private page = 0; // the next page to load, counted from 0
  private showsTemporaryItems = false;
  private hasRefreshFailed = false;
  /** The changes that `update` has made since the last request. They are applied again when its reply arrives. */
  private changes: { change(items: readonly T[]): readonly T[] }[] = [];

  readonly items = this.shownItems.asReadonly();
  readonly isLoadingMore = computed(() => this.phase() === 'loading more');
  readonly isLoading = computed(() => this.phase() === 'loading' || this.isLoadingMore());
  readonly hasFailed = computed(() => this.phase() === 'failed');
  readonly failure = this.lastFailure.asReadonly();
  readonly hasEnded = computed(() => this.phase() === 'ended');
  private readonly hasNothingToShow = computed(() => !this.shownItems().length && !this.hasFailed());
  /** True if there are no items yet, because the list is loading or will load. The page then shows placeholders. */
  readonly isFirstLoad = computed(() => this.hasNothingToShow() && (this.isLoading() || !this.hasLoadedOnce()));
  readonly isEmpty = computed(() => this.hasNothingToShow() && !this.isFirstLoad());

  constructor(
    fetch: Fetch<Page>,
    options: PagedListOptions<T, Page> & Required<Pick<PagedListOptions<T, Page>, 'read'>>,
  );
  constructor(fetch: Fetch<readonly T[]>, options?: PagedListOptions<T>);
  constructor(
    private readonly fetch: Fetch<Page>,
    private readonly options: PagedListOptions<T, Page> = {},
  ) {}

  /**
   * Loads the list again from its first page. The old items stay until the new ones arrive, unless `clear` is true.
   */
  async restart({ clear = false } = {}): Promise<void> {
    if (clear) this.reset(this.options.itemsUntilLoaded?.());
    this.page = 0;
    await this.load({ isFromStart: true });
  }

  clear(): void {
    this.latestRequest.cancel();
    this.reset();
    this.page = 0;
    this.phase.set('idle');
  }

  async next(): Promise<void> {
    if (this.isLoading() || this.hasEnded()) return;
    if (this.hasRefreshFailed) return this.refresh();
    await this.load({ isFromStart: this.page === 0 });
  }

  /**
   * Reloads all pages that are already loaded. The old items stay until the last of these pages has arrived, so that
   * the list never becomes shorter while it loads.
   */
  async refresh(): Promise<void> {
    await this.load({ isFromStart: true, pages: Math.max(this.page, 1) });
  }

  /**
   * Changes the items without a request, for example to remove one. If a request is running, its reply can still
   * contain the old items, so the change is applied again when it arrives.
   */
  update(change: (items: readonly T[]) => readonly T[]): void {
    this.shownItems.update(change);
    this.changes.push({ change });
  }

  private reset(temporaryItems: readonly T[] = []): void {
    this.showsTemporaryItems = temporaryItems.length > 0;
    this.hasLoadedOnce.set(this.showsTemporaryItems);
    this.shownItems.set(temporaryItems);
  }

  private async load({ isFromStart, pages = 1 }: { isFromStart: boolean; pages?: number }): Promise<void> {
    const { fetch } = this;
    const { isListed = () => true, pageSize = fetch.length ? 1 : Infinity } = this.options;
    const existingItems = isFromStart ? [] : this.shownItems();
    const loadedItems: T[] = [];
    let page = isFromStart ? 0 : this.page;
    let isLastPage = false;
    this.phase.set(isFromStart ? 'loading' : 'loading more');
    this.attempt.begin();
    this.changes = [];
    if (this.showsTemporaryItems) await nextPaint();
    try {
      let pageCount = this.options.pageSize ? pages : 1;
      for (const end = page + pages; page < end && !isLastPage; pageCount = 1) {
        const offset = [...existingItems, ...loadedItems].filter(isListed).length;
        const position = { page, offset, pageCount };
        const newItems = this.read(await this.latestRequest.ask(fetch(position)), position);
        // If a server limits its replies, a part of a page is left out, because the next request starts with that page.
        // If there are as many items as before, nothing is missing, and the part is the end of the list.
        const round = newItems.length < this.shownItems().length ? Math.floor : Math.ceil;
        const newPages = Math.min(Math.max(round(newItems.length / pageSize), 1), pageCount);
        loadedItems.push(...(newPages < pageCount ? newItems.slice(0, newPages * pageSize) : newItems));
        page += newPages;
        isLastPage = newItems.length < newPages * pageSize;
      }
      this.shownItems.update((items) => (isFromStart ? loadedItems : [...items, ...loadedItems]));
      for (const { change } of this.changes) this.shownItems.update(change);
      this.page = page;
      this.showsTemporaryItems = this.hasRefreshFailed = false;
      this.hasLoadedOnce.set(true);
      this.phase.set(isLastPage ? 'ended' : 'idle');
    } catch (failure) {
      if (this.showsTemporaryItems) this.reset();
      this.hasRefreshFailed = isFromStart;
      this.lastFailure.set(failure);
      this.phase.set('failed');
      this.attempt.end(() => this.options.onFailure?.(failure));
    }
  }

  private read(page: Page | undefined, position: Position): readonly T[] {
    if (page === undefined) return [];
    return this.options.read?.(page, position) ?? (page as unknown as readonly T[]);
  }
}
