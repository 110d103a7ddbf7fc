import { Injector, computed, inject, resource } from '@angular/core';
import type { SelectListItem } from '../../records/envelope.ts';
import { CommonUtility } from '../common-utility.ts';
import { inFront } from '../pages/in-front.ts';
import { waitForList } from './wait-for-list.ts';

interface Source {
  /** The value chosen in the other field, for example the country; empty if nothing is chosen. */
  parent(): string;
  /** The value that the loaded record has in the other field. The record also contains the entries for that value. */
  savedChoice(): unknown;
  savedEntries(): readonly SelectListItem[];
  load(parent: string): Promise<SelectListItem[]>;
}

/** A list of entries that depends on the value of another field, such as the states of a country. */
export class DependentList {
  private readonly common = inject(CommonUtility);
  private readonly injector = inject(Injector);
  private readonly isInFront = inFront();

  private readonly hasSavedEntries = computed(() => {
    const { savedEntries, savedChoice, parent } = this.source;
    return parent() === String(savedChoice() || '') && savedEntries().length > 0;
  });
  private readonly loaded = resource({
    params: () => (this.hasSavedEntries() ? undefined : this.source.parent() || undefined),
    loader: ({ params }) =>
      this.source.load(params).catch((failure: unknown) => {
        if (this.isInFront()) this.common.alertFailure(failure);
        throw failure;
      }),
  });
  /** The entries to choose from; undefined while they are loading or after they failed to load. */
  readonly entries = computed<readonly SelectListItem[] | undefined>(() => {
    if (this.hasSavedEntries()) return this.source.savedEntries();
    if (!this.source.parent()) return [];
    return this.loaded.hasValue() ? this.loaded.value() : undefined;
  });

  constructor(private readonly source: Source) {}

  /**
   * The entries for a customer who opens the list; waits if they are still loading. Returns undefined if the customer
   * has left the page or loading has failed, which a message has already explained.
   */
  async open(): Promise<readonly SelectListItem[] | undefined> {
    const known = this.entries();
    if (known) return known;
    const found = await waitForList(this.loaded, this.injector).catch(() => undefined);
    return this.isInFront() ? found : undefined;
  }
}
