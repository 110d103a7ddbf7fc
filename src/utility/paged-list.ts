import { computed, signal } from '@angular/core';
import type { Observable } from 'rxjs';
import { Newest } from './newest.ts';

/** Where the next page starts: its number from 0, and how many entries are there already. */
export interface Position {
  page: number;
  offset: number;
}

/**
 * A list that is loaded page by page, one request at a time. An empty page ends it; a failed one can be asked for
 * again; starting over drops the reply that is still on its way.
 */
export class PagedList<T> {
  private readonly entries = signal<readonly T[]>([]);
  private readonly phase = signal<'loading' | 'idle' | 'failed' | 'ended'>('idle');
  private readonly loadedOnce = signal(false);
  private readonly newest = new Newest();
  private page = 0;

  readonly items = this.entries.asReadonly();
  readonly isLoading = computed(() => this.phase() === 'loading');
  readonly hasFailed = computed(() => this.phase() === 'failed');
  readonly hasEnded = computed(() => this.phase() === 'ended');
  /** Nothing has come yet: placeholders show. */
  readonly isFirstLoad = computed(() => !this.loadedOnce() && !this.hasFailed());
  readonly isEmpty = computed(() => this.loadedOnce() && !this.isLoading() && this.entries().length === 0);

  /** `fetch` gives one page's entries; `failed` tells the customer. */
  constructor(
    private readonly fetch: (position: Position) => Observable<readonly T[]>,
    private readonly failed: (failure: unknown) => void = () => undefined,
  ) {}

  /** Starts over. The old entries stay until the new ones are there, unless they are cleared. */
  async restart({ clear = false } = {}): Promise<void> {
    if (clear) {
      this.entries.set([]);
      this.loadedOnce.set(false);
    }
    this.page = 0;
    await this.load(true);
  }

  async next(): Promise<void> {
    if (this.isLoading() || this.hasEnded()) return;
    await this.load(this.page === 0);
  }

  /** Changes entries in place of a new request: a mark flipped, one removed. */
  update(change: (items: readonly T[]) => readonly T[]): void {
    this.entries.update(change);
  }

  private async load(first: boolean): Promise<void> {
    this.phase.set('loading');
    try {
      const position = { page: this.page, offset: first ? 0 : this.entries().length };
      const found = await this.newest.ask(this.fetch(position));
      this.entries.update((items) => (first ? found : [...items, ...found]));
      this.page++;
      this.loadedOnce.set(true);
      this.phase.set(found.length ? 'idle' : 'ended');
    } catch (failure) {
      this.phase.set('failed');
      this.failed(failure);
    }
  }
}
