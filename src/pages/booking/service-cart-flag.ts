import { inject } from '@angular/core';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

/**
 * Returns a function that stores whether the service cart contains anything. If it does, the home page of the services
 * marks its cart button.
 */
export function serviceCartFlag(): (isAdded: boolean) => void {
  const common = inject(CommonUtility);
  const values = inject(AppVariables);
  return (isAdded) => {
    values.isServiceBookingCartAdded = isAdded;
    if (isAdded) common.keep('isServiceBookingCartAdded', true);
    else common.forget('isServiceBookingCartAdded', 'bookingNote');
  };
}
