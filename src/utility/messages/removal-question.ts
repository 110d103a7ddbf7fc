/*
 * Prepares a yes-or-no question about a removal: the outer function needs an injection context,
 * but the function it returns can run later, at each tap.
 */
import { inject } from '@angular/core';
import { CommonUtility } from '../common-utility.ts';
import { Dialogs } from './dialogs.ts';

export function removalConfirmer(): () => Promise<boolean> {
  const common = inject(CommonUtility);
  const dialogs = inject(Dialogs);
  return async () => {
    const text = (key: string) => common.getLanguageResoureString(key);
    const answer = await dialogs.ask({
      cssClass: ['my-custom-class', 'question'],
      header: text('common.warning'),
      message: text('admin.common.deleteconfirmation'),
      backdropDismiss: false,
      buttons: [
        { text: text('admin.common.cancel'), role: 'cancel', cssClass: 'secondary' },
        { text: text('common.ok'), role: 'delete' },
      ],
    });
    // A step back, or a second call while the question is open, gives "backdrop", which counts as
    // a no.
    return answer === 'delete';
  };
}
