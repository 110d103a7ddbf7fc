import { Injector, computed, inject, resource } from '@angular/core';
import type { SelectListItem } from '../../records/envelope.ts';
import { CommonUtility } from '../common-utility.ts';
import { inFront } from '../pages/in-front.ts';
import { waitForList } from './wait-for-list.ts';

interface DependentListOptions {
  /** The value that decides which entries are loaded, for example the chosen country. Empty if nothing is chosen. */
  parentValue(): string;
  /** The value of `parentValue` in the saved record, for example the country of the saved address. */
  savedParentValue(): unknown;
  /** The entries for `savedParentValue`, which the server sends with the saved record. */
  savedEntries(): readonly SelectListItem[];
  load(parentValue: string): Promise<SelectListItem[]>;
}

/** A list of entries that depends on the value of another field, such as the states of a country. */
export class DependentList {
  private readonly common = inject(CommonUtility);
  private readonly injector = inject(Injector);
  private readonly isInFront = inFront();

  private readonly hasSavedEntries = computed(() => {
    const { options } = this;
    return options.parentValue() === String(options.savedParentValue() || '') && options.savedEntries().length > 0;
  });
  private readonly loadedList = resource({
    params: () => (this.hasSavedEntries() ? undefined : this.options.parentValue() || undefined),
    loader: ({ params }) =>
      this.options.load(params).catch((failure: unknown) => {
        if (this.isInFront()) this.common.alertFailure(failure);
        throw failure;
      }),
  });
  /** The entries to choose from; undefined while they are loading or after they failed to load. */
  readonly entries = computed<readonly SelectListItem[] | undefined>(() => {
    if (this.hasSavedEntries()) return this.options.savedEntries();
    if (!this.options.parentValue()) return [];
    return this.loadedList.hasValue() ? this.loadedList.value() : undefined;
  });

  constructor(private readonly options: DependentListOptions) {}

  /**
   * Returns the entries, and waits for them if they are still loading. Returns undefined if the customer has left the
   * page, or if loading has failed. After a failure, the customer has already seen a message.
   */
  async waitForEntries(): Promise<readonly SelectListItem[] | undefined> {
    const entries = this.entries();
    if (entries) return entries;
    const loadedEntries = await waitForList(this.loadedList, this.injector).catch(() => undefined);
    return this.isInFront() ? loadedEntries : undefined;
  }
}
