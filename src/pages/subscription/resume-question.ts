import { inject } from '@angular/core';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';

/**
 * Returns a function that asks whether deliveries should start again. `reason` is the last part of the label key of the
 * explanation.
 */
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
