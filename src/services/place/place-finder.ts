import { signal } from '@angular/core';
import { from } from 'rxjs';
import { hasHostedMaps } from '../../platform/hosted-maps.ts';
import { hostedPlaceSearch, openPlaceSearch, type PlaceEntry, type PlaceSearch } from '../../platform/place-search.ts';
import { Newest } from '../../utility/lists/newest.ts';

const pause = 300;

/** Searches for places while the customer types: after a pause, and for the newest text only. */
export class PlaceFinder {
  /** What is typed. */
  readonly text = signal('');
  /** What the last search has found; undefined while there is none. */
  readonly found = signal<PlaceEntry[] | undefined>(undefined);

  private readonly newest = new Newest();
  private readonly search: PlaceSearch;
  private readonly shortest: number;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(search: PlaceSearch, shortest: number) {
    this.search = search;
    this.shortest = shortest;
  }

  type(text: string): void {
    clearTimeout(this.timer);
    this.newest.drop();
    this.text.set(text);
    if (text.length >= this.shortest) this.timer = setTimeout(() => void this.find(text), pause);
    else this.found.set(undefined);
  }

  clear(): void {
    this.type('');
  }

  private async find(text: string): Promise<void> {
    try {
      this.found.set(await this.newest.ask(from(this.search.find(text))));
    } catch {
      this.found.set(undefined); // the next letter searches again
    }
  }
}

export const placeSearch = (isHostedWanted: boolean): PlaceSearch =>
  isHostedWanted && hasHostedMaps() ? hostedPlaceSearch : openPlaceSearch;
