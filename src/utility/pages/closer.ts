import { inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { inFront } from './in-front.ts';
import { Stack } from './stack.ts';

/**
 * How a page ends that opens as a modal and by its own address: the modal closes with an answer, the page goes back. Where
 * no page lies below it, `instead` opens, else the first page. A page that the customer has left meanwhile stays left.
 */
export function closer<Answer>(instead?: string): (answer?: Answer) => Promise<void> {
  const modal = inject(IonModalToken, { optional: true });
  const isInFront = inFront();
  const stack = inject(Stack);
  return async (answer) => {
    if (modal) await modal.dismiss(answer);
    else if (isInFront()) await stack.goBack(instead);
  };
}
