import { effect, inject } from '@angular/core';
import { Stack } from './stack.ts';

/**
 * Replaces a page by `leadingPage` if it was opened without the record that it has to show, for example by its address.
 * Customers choose that record on `leadingPage`.
 */
export function redirectIfMissing(subject: () => unknown, leadingPage: string): void {
  const stack = inject(Stack);
  effect(() => {
    if (!subject()) void stack.replacePage(leadingPage);
  });
}
