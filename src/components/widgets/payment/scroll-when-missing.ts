import { ElementRef, effect, inject } from '@angular/core';
import { scrollBehavior } from '../../../utility/pages/motion.ts';
import { PaymentChoices, type Entry } from './payment-choices.ts';

/**
 * Scrolls the caller's element into view whenever the customer tries to order without the given entry. The button that
 * orders is always visible, but the element can be out of sight.
 */
export function scrollWhenMissing(entry: Entry): void {
  const choices = inject(PaymentChoices);
  const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  effect(() => {
    if (choices.missing()?.entry === entry) element.scrollIntoView({ block: 'center', behavior: scrollBehavior() });
  });
}
