import type { BookingRequest } from '../../records/booking.ts';
import type { AppVariables } from '../../utility/app-variables.ts';

/** The request for the details of a booking. */
export const bookingRequest = (values: AppVariables, orderNo: number): BookingRequest => ({
  startIndex: 0,
  recordCount: values.recordPerPageCount,
  customerId: values.customerId,
  vendorCustomerId: values.customerId, // the server expects the customer's own id here too
  orderNo,
});
