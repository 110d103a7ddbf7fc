import { effect, inject } from '@angular/core';
import { Stack } from './stack.ts';

/** A page that is opened without what it is about gives way to the one that leads there. */
export function redirectIfMissing(subject: () => unknown, leadingPage: string): void {
  const stack = inject(Stack);
  effect(() => {
    if (!subject()) void stack.replacePage(leadingPage);
  });
}
