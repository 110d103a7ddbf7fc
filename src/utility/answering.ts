import { inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { Stack } from './stack.ts';

/** How a page that asks something closes: as a modal with the answer, opened by its address with a step back. */
export function answering<Answer>(): (answer?: Answer) => void {
  const modal = inject(IonModalToken, { optional: true });
  const stack = inject(Stack);
  return (answer) => void (modal ? modal.dismiss(answer) : stack.goBack());
}
