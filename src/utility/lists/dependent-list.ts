import { Injector, computed, inject, resource } from '@angular/core';
import type { SelectListItem } from '../../records/envelope.ts';
import { CommonUtility } from '../common-utility.ts';
import { inFront } from '../pages/in-front.ts';
import { waitForList } from './wait-for-list.ts';

interface Source {
  /** The choice that it follows from; empty without one. */
  parent(): string;
  /** The choice of the record, which brings its own entries along. */
  savedChoice(): unknown;
  savedEntries(): readonly SelectListItem[];
  load(parent: string): Promise<SelectListItem[]>;
}

/** A list that follows from the choice above it, such as the states of a country. */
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
  /** Undefined as long as nobody knows them. */
  readonly entries = computed<readonly SelectListItem[] | undefined>(() => {
    if (this.hasSavedEntries()) return this.source.savedEntries();
    if (!this.source.parent()) return [];
    return this.loaded.hasValue() ? this.loaded.value() : undefined;
  });

  constructor(private readonly source: Source) {}

  /** The entries for whoever opens the list and still waits; undefined after telling why there are none. */
  async open(): Promise<readonly SelectListItem[] | undefined> {
    const known = this.entries();
    if (known) return known;
    const found = await waitForList(this.loaded, this.injector).catch(() => undefined);
    return this.isInFront() ? found : undefined;
  }
}
