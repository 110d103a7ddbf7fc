import { inject } from '@angular/core';
import { ModalPopupTypeEnum } from '../../common/enums.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { inFront } from '../../utility/pages/in-front.ts';
import { Popups } from './popups.ts';

/**
 * Returns a function that shows whether something has succeeded or failed: in a modal if the customer is still on the
 * page, in a short message otherwise.
 */
export function resultReporter(): Popups['showResult'] {
  const common = inject(CommonUtility);
  const isInFront = inFront();
  const popups = inject(Popups);
  return async (kind, text, options) => {
    if (isInFront()) await popups.showResult(kind, text, options);
    else if (kind === ModalPopupTypeEnum.Success) common.showSuccessToast(text);
    else common.showErrorToast(text);
  };
}
