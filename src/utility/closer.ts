import { inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { Stack } from './stack.ts';

/**
 * How a page ends that opens as a modal and by its own address: the modal closes with an answer, the page goes back. Where
 * no page lies below it, `instead` opens, else the first page.
 */
export function closer<Answer>(instead?: string): (answer?: Answer) => Promise<void> {
  const modal = inject(IonModalToken, { optional: true });
  const stack = inject(Stack);
  return async (answer) => {
    if (modal) await modal.dismiss(answer);
    else await stack.goBack(instead);
  };
}
