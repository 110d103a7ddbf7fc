import { inject } from '@angular/core';
import { Openings } from '../utility/pages/openings.ts';
import { Stack } from '../utility/pages/stack.ts';

let isAdded = false;

/**
 * The first page of a visit has nothing of ours below it in the browser's history: a step back would leave the site,
 * whatever is open. So as soon as something is to open over that page, the root address is laid beneath it.
 */
export function keepPageBelowFirst(): void {
  const stack = inject(Stack);
  // While a step back is being decided, the history shows the entry below the page that is still in front.
  inject(Openings).beforeOpening = () => stack.isOnFirstEntry && addPageBelow();
}

function addPageBelow(): void {
  const page = history.state as { ɵrouterPageId?: number } | null; // the router counts its pages there, from 0
  if (isAdded || page?.ɵrouterPageId !== 0) return;
  isAdded = true;
  const address = location.href;
  history.replaceState({ ...page, ɵrouterPageId: -1 }, '', '/');
  history.pushState(page, '', address);
}
