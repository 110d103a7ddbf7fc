import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ServiceBookingResult } from '../../../records/booking.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { allBookings } from '../all-bookings.ts';

/** Says that something is booked, and leads on to it. */
@Component({
  selector: 'app-service-booking-success',
  templateUrl: './service-booking-success.page.html',
  styleUrl: './service-booking-success.page.css',
  imports: [KIT, SHARED],
})
export class ServiceBookingSuccessPage {
  private readonly stack = inject(Stack);
  protected readonly BookingId = bookingId(inject(ActivatedRoute).snapshot.queryParamMap.get('bookingDetails'));

  protected bookinghistory(): void {
    const { BookingId: OrderNo } = this;
    if (!OrderNo) return void this.stack.finish(allBookings);
    const state = { bookingServiceDetails: JSON.stringify({ OrderNo }), isNewBookingPage: false, showback: false };
    void this.stack.finish('service-booking-history-details', state);
  }

  protected home(): void {
    void this.stack.finish('/app/tabs/servicehome');
  }
}

/** The address may say anything. */
function bookingId(details: string | null): number | undefined {
  try {
    const { BookingId } = JSON.parse(details ?? '{}') as Partial<ServiceBookingResult>;
    return Number(BookingId) || undefined;
  } catch {
    return undefined;
  }
}
