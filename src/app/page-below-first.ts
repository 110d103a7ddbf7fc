import { inject } from '@angular/core';
import { PendingOverlays } from '../utility/pages/pending-overlays.ts';
import { Stack } from '../utility/pages/stack.ts';

let isRootEntryAdded = false;

/**
 * Adds an entry with the root URL before the first page in the browser's history, as soon as a modal or menu opens over
 * that page. Without that entry the browser's back button would leave the site instead of closing the modal.
 */
export function addRootEntryBeforeFirstPage(): void {
  const stack = inject(Stack);
  // During a step back to the first page, `history.state` is already that of the first page, although another page is
  // still open. So the stack is asked, too.
  inject(PendingOverlays).beforeOpening = () => stack.isOnFirstHistoryEntry && addRootEntry();
}

function addRootEntry(): void {
  // The router stores the position of the page in the history here, counted from 0.
  const historyState = history.state as { ɵrouterPageId?: number } | null;
  if (isRootEntryAdded || historyState?.ɵrouterPageId !== 0) return;
  isRootEntryAdded = true;
  const url = location.href;
  history.replaceState({ ...historyState, ɵrouterPageId: -1 }, '', '/');
  history.pushState(historyState, '', url);
}
