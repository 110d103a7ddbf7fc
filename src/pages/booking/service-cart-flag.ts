import { inject } from '@angular/core';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

/** Notes whether the customer has begun to book something: the home page of the services says so. */
export function serviceCartFlag(): (isAdded: boolean) => void {
  const common = inject(CommonUtility);
  const values = inject(AppVariables);
  return (isAdded) => {
    values.isServiceBookingCartAdded = isAdded;
    if (isAdded) common.keep('isServiceBookingCartAdded', true);
    else common.forget('isServiceBookingCartAdded', 'bookingNote');
  };
}
