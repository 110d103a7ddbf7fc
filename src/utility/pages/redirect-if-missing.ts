import { effect, inject } from '@angular/core';
import { Stack } from './stack.ts';

/**
 * Replaces a page by `selectionPage` if it was opened without the record that it has to show, for example directly by
 * its URL. Customers choose that record on `selectionPage`.
 */
export function redirectIfMissing(record: () => unknown, selectionPage: string): void {
  const stack = inject(Stack);
  effect(() => {
    if (!record()) void stack.replacePage(selectionPage);
  });
}
