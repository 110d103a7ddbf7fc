import { inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { Stack } from './stack.ts';

/** Ends a page that opens both as a modal and by its own address: the modal closes with an answer, the page goes back. */
export function closer(): (answer?: unknown, role?: string) => Promise<void> {
  const modal = inject(IonModalToken, { optional: true });
  const stack = inject(Stack);
  return async (answer, role) => {
    if (modal) await modal.dismiss(answer, role);
    else await stack.goBack();
  };
}
