import { Injector, computed, inject, resource } from '@angular/core';
import type { SelectListItem } from '../../records/envelope.ts';
import { CommonUtility } from '../common-utility.ts';
import { inFront } from '../pages/in-front.ts';
import { settled } from './settled.ts';

interface Source {
  /** The choice that it follows from; empty without one. */
  parent(): string;
  /** The choice of the record, which brings its own entries along. */
  own(): unknown;
  known(): readonly SelectListItem[];
  load(parent: string): Promise<SelectListItem[]>;
}

/** A list that follows from the choice above it, such as the states of a country. */
export class FollowingList {
  private readonly common = inject(CommonUtility);
  private readonly injector = inject(Injector);
  private readonly isInFront = inFront();

  private readonly isKnown = computed(() => {
    const { known, own, parent } = this.source;
    return parent() === String(own() || '') && known().length > 0;
  });
  private readonly found = resource({
    params: () => (this.isKnown() ? undefined : this.source.parent() || undefined),
    loader: ({ params }) =>
      this.source.load(params).catch((failure: unknown) => {
        if (this.isInFront()) this.common.alertFailure(failure);
        throw failure;
      }),
  });
  /** Undefined as long as nobody knows them. */
  readonly entries = computed<readonly SelectListItem[] | undefined>(() => {
    if (this.isKnown()) return this.source.known();
    if (!this.source.parent()) return [];
    return this.found.hasValue() ? this.found.value() : undefined;
  });

  constructor(private readonly source: Source) {}

  /** The entries for whoever opens the list and still waits; undefined after telling why there are none. */
  async open(): Promise<readonly SelectListItem[] | undefined> {
    const known = this.entries();
    if (known) return known;
    const found = await settled(this.found, this.injector).catch(() => undefined);
    return this.isInFront() ? found : undefined;
  }
}
