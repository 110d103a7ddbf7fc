import { inject } from '@angular/core';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';

/**
 * Returns a function that asks the customer whether deliveries should start again. `subtitleKey` is the last part of
 * the label key of the dialog's subtitle.
 */
export function resumeConfirmer(): (subtitleKey: string) => Promise<boolean> {
  const common = inject(CommonUtility);
  const dialogs = inject(Dialogs);
  return async (subtitleKey) => {
    const text = (key: string) => common.getLanguageResoureString(`vacation.cancel.confirmation.${key}`);
    const answer = await dialogs.choose([{ text: text('button.title'), data: true, role: 'destructive' }], {
      header: text('title'),
      subHeader: text(subtitleKey),
    });
    return answer === true;
  };
}
