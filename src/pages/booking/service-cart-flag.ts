import { inject } from '@angular/core';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

/**
 * Returns a function that stores whether the service cart contains anything, so that the home page of the services can
 * mark its cart button. If the cart is empty, the customer's note is deleted as well.
 */
export function cartFilledSetter(): (isFilled: boolean) => void {
  const common = inject(CommonUtility);
  const values = inject(AppVariables);
  return (isFilled) => {
    values.isServiceBookingCartAdded = isFilled;
    if (isFilled) common.keep('isServiceBookingCartAdded', true);
    else common.forget('isServiceBookingCartAdded', 'bookingNote');
  };
}
