import { signal } from '@angular/core';
import { from } from 'rxjs';
import { hasGoogleMaps } from '../../platform/hosted-maps.ts';
import {
  googlePlaceSearch,
  defaultPlaceSearch,
  type PlaceEntry,
  type PlaceSearch,
} from '../../platform/place-search.ts';
import { LatestRequest } from '../../utility/lists/latest-request.ts';

const typingPauseMs = 300;

/** Searches for places while the customer types: after a pause, and for the newest text only. */
export class PlaceFinder {
  readonly text = signal('');
  /** The places that the last search found. Undefined if the text is too short or the search has failed. */
  readonly found = signal<PlaceEntry[] | undefined>(undefined);

  private readonly latestRequest = new LatestRequest();
  private readonly search: PlaceSearch;
  private readonly minLetters: number;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(search: PlaceSearch, minLetters: number) {
    this.search = search;
    this.minLetters = minLetters;
  }

  type(text: string): void {
    clearTimeout(this.timer);
    this.latestRequest.cancel();
    this.text.set(text);
    if (text.length >= this.minLetters) this.timer = setTimeout(() => void this.find(text), typingPauseMs);
    else this.found.set(undefined);
  }

  clear(): void {
    this.type('');
  }

  private async find(text: string): Promise<void> {
    try {
      this.found.set(await this.latestRequest.ask(from(this.search.find(text))));
    } catch {
      this.found.set(undefined); // no message: the next letter starts a new search
    }
  }
}

export const choosePlaceSearch = (prefersHostedMaps: boolean): PlaceSearch =>
  prefersHostedMaps && hasGoogleMaps() ? googlePlaceSearch : defaultPlaceSearch;
