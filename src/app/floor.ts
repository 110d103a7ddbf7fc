import { inject } from '@angular/core';
import { Stack } from '../utility/pages/stack.ts';

const opening = ['ActionSheet', 'Alert', 'Loading', 'Modal'].map((part) => `ion${part}WillPresent`);
let isLaid = false;

/**
 * The first page of a visit has nothing of ours below it in the browser's history: a step back would leave the site,
 * whatever is open. So as soon as something lies over that page, the root address is laid beneath it.
 */
export function keepFloor(): void {
  const stack = inject(Stack);
  // While a step back is being decided, the history shows the entry below the page that is still in front.
  const layBelowFirst = () => stack.isOnFirstEntry && lay();
  for (const event of [...opening, 'ionWillOpen']) document.addEventListener(event, layBelowFirst);
}

function lay(): void {
  const page = history.state as { ɵrouterPageId?: number } | null; // the router counts its pages there, from 0
  if (isLaid || page?.ɵrouterPageId !== 0) return;
  isLaid = true;
  const address = location.href;
  history.replaceState({ ...page, ɵrouterPageId: -1 }, '', '/');
  history.pushState(page, '', address);
}
