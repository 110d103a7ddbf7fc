import { inject } from '@angular/core';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';

/** Asks whether deliveries shall begin again. The reason is a label's key. */
export function resumeQuestion(): (reason: string) => Promise<boolean> {
  const common = inject(CommonUtility);
  const dialogs = inject(Dialogs);
  return async (reason) => {
    const text = (key: string) => common.getLanguageResoureString(`vacation.cancel.confirmation.${key}`);
    const answer = await dialogs.choose([{ text: text('button.title'), data: true, role: 'destructive' }], {
      header: text('title'),
      subHeader: text(reason),
    });
    return answer === true;
  };
}
