/*
 * Adapts `PurchaseRecovery` to bookings by giving it a storage key of its own and the order
 * numbers from the customer's booking history.
 */
import { Injectable, inject } from '@angular/core';
import { ServiceBookingService } from '../server/service-booking.service.ts';
import { PurchaseRecovery } from './purchase-recovery.ts';

@Injectable()
export class BookingRecovery extends PurchaseRecovery {
  private readonly bookings = inject(ServiceBookingService);
  protected readonly storageKey = 'unansweredBooking';

  protected async loadNewestPurchaseIds(): Promise<number[]> {
    const { customerId, recordPerPageCount: recordCount } = this.values;
    // Just the first page is requested, so bookings beyond `recordPerPageCount` entries aren't
    // among the ids.
    const request = this.bookings.fetchBookingHistory({ startIndex: 0, recordCount, customerId, vendorCustomerId: 0 });
    const history = await this.common.ask(this.withTimeout(request), 'a');
    return history.map(({ OrderNo }) => OrderNo);
  }
}
