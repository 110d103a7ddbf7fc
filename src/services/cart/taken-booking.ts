/*
 * Lists the order numbers of the customer's newest service bookings, which the base class compares
 * before and after sending.
 */
import { Injectable, inject } from '@angular/core';
import { ServiceBookingService } from '../server/service-booking.service.ts';
import { Taken } from './taken.ts';

/** The booking that a service cart has become. */
@Injectable()
export class TakenBooking extends Taken {
  private readonly bookings = inject(ServiceBookingService);
  protected readonly key = 'bookingUnderWay';

  protected async ask(): Promise<number[]> {
    const { customerId, recordPerPageCount: recordCount } = this.values;
    const request = this.bookings.fetchBookingHistory({ startIndex: 0, recordCount, customerId, vendorCustomerId: 0 });
    const found = await this.common.ask(this.soon(request), 'a');
    // `find()` therefore returns an `OrderNo` here, not an `Id` as for orders and plans.
    return found.map(({ OrderNo }) => OrderNo);
  }
}
