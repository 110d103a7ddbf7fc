import { computed, signal } from '@angular/core';
import type { ObservableInput } from 'rxjs';
import { Attempt } from '../messages/messages.ts';
import { nextPaint } from '../pages/next-paint.ts';
import { LatestRequest } from './latest-request.ts';

/** Where the next page starts: its number from 0, and how many entries are there already. */
export interface Position {
  page: number;
  offset: number;
}

/** A reply without a page is an empty page. */
type Fetch<Page> = (position: Position) => ObservableInput<Page | undefined>;

export interface PagedListOptions<T, Page = readonly T[]> {
  /** The entries of a page that brings more than them. It sees only pages that still count. */
  read?(page: Page, position: Position): readonly T[];
  /** A page with fewer entries is the last one. */
  pageSize?: number;
  /** Tells the customer more than `<app-list-end>` does. */
  onFailure?(failure: unknown): void;
  /** False for an entry that has left the server's list since: the next page then begins one earlier. */
  isListed?(entry: T): boolean;
  /** What a cleared list shows until its first page has come. */
  itemsUntilLoaded?(): readonly T[];
}

/**
 * A list as it is loaded: one request at a time, page by page, or all at once when `fetch` takes no position. An empty
 * page ends it; a failed one can be asked for again; starting over drops the reply that is still on its way.
 */
export class PagedList<T, Page = readonly T[]> {
  private readonly entries = signal<readonly T[]>([]);
  private readonly phase = signal<'loading' | 'loading more' | 'idle' | 'failed' | 'ended'>('idle');
  private readonly loadedOnce = signal(false);
  private readonly lastFailure = signal<unknown>(undefined);
  private readonly attempt = new Attempt();
  private readonly newest = new LatestRequest();
  private page = 0;
  private showsEarlierItems = false;
  /** Since the last request was sent. */
  private changes: { change(items: readonly T[]): readonly T[] }[] = [];

  readonly items = this.entries.asReadonly();
  readonly isLoadingMore = computed(() => this.phase() === 'loading more');
  readonly isLoading = computed(() => this.phase() === 'loading' || this.isLoadingMore());
  readonly hasFailed = computed(() => this.phase() === 'failed');
  readonly failure = this.lastFailure.asReadonly();
  readonly hasEnded = computed(() => this.phase() === 'ended');
  private readonly hasNone = computed(() => !this.entries().length && !this.hasFailed());
  /** Nothing is there yet: placeholders show. */
  readonly isFirstLoad = computed(() => this.hasNone() && (this.isLoading() || !this.loadedOnce()));
  readonly isEmpty = computed(() => this.hasNone() && !this.isFirstLoad());

  constructor(
    fetch: Fetch<Page>,
    options: PagedListOptions<T, Page> & Required<Pick<PagedListOptions<T, Page>, 'read'>>,
  );
  constructor(fetch: Fetch<readonly T[]>, options?: PagedListOptions<T>);
  constructor(
    private readonly fetch: Fetch<Page>,
    private readonly options: PagedListOptions<T, Page> = {},
  ) {}

  /** Starts over. The old entries stay until the new ones are there, unless they are cleared. */
  async restart({ clear = false } = {}): Promise<void> {
    if (clear) this.reset(this.options.itemsUntilLoaded?.());
    this.page = 0;
    await this.load({ first: true });
  }

  /** Nothing of it counts any more, and it is not known yet what to ask for. */
  clear(): void {
    this.newest.cancel();
    this.reset();
    this.phase.set('idle');
  }

  async next(): Promise<void> {
    if (this.isLoading() || this.hasEnded()) return;
    await this.load({ first: this.page === 0 });
  }

  /** Fetches again what is there and changes it all at once, so that readers keep their place in the list. */
  async refresh(): Promise<void> {
    await this.load({ first: true, pages: Math.max(this.page, 1) });
  }

  /**
   * Changes entries in place of a new request: a mark set, one removed. What a running request brings may be older: there
   * the same is done once more.
   */
  update(change: (items: readonly T[]) => readonly T[]): void {
    this.entries.update(change);
    this.changes.push({ change });
  }

  private reset(meanwhile: readonly T[] = []): void {
    this.showsEarlierItems = meanwhile.length > 0;
    this.loadedOnce.set(this.showsEarlierItems);
    this.entries.set(meanwhile);
  }

  private async load({ first, pages = 1 }: { first: boolean; pages?: number }): Promise<void> {
    const { fetch } = this;
    const { isListed = () => true, pageSize = fetch.length ? 1 : Infinity } = this.options;
    const held = first ? [] : this.entries();
    const found: T[] = [];
    let page = first ? 0 : this.page;
    let isLast = false;
    this.phase.set(first ? 'loading' : 'loading more');
    this.attempt.begin();
    this.changes = [];
    if (this.showsEarlierItems) await nextPaint();
    try {
      for (const end = page + pages; page < end && !isLast; page++) {
        const offset = [...held, ...found].filter(isListed).length;
        const more = this.read(await this.newest.ask(fetch({ page, offset })), { page, offset });
        found.push(...more);
        isLast = more.length < pageSize;
      }
      this.entries.update((items) => (first ? found : [...items, ...found]));
      for (const { change } of this.changes) this.entries.update(change);
      this.page = page;
      this.showsEarlierItems = false;
      this.loadedOnce.set(true);
      this.phase.set(isLast ? 'ended' : 'idle');
    } catch (failure) {
      if (this.showsEarlierItems) this.reset();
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
