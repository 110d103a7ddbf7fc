import { inject } from '@angular/core';
import { ModalPopupTypeEnum } from '../../common/enums.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { inFront } from '../../utility/pages/in-front.ts';
import { Popups } from './popups.ts';

/**
 * Says what has become of something that was sent: in a window to whoever waits for it, in a short message to those who
 * have gone on.
 */
export function result(): Popups['showResult'] {
  const common = inject(CommonUtility);
  const isInFront = inFront();
  const popups = inject(Popups);
  return async (kind, text, options) => {
    if (isInFront()) await popups.showResult(kind, text, options);
    else if (kind === ModalPopupTypeEnum.Success) common.showSuccessToast(text);
    else common.showErrorToast(text);
  };
}
