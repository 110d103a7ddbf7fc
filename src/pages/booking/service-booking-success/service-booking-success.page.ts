import { Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ThanksComponent } from '../../../components/widgets/thanks/thanks.component.ts';
import type { ServiceBookingResult, ServiceCartOverview } from '../../../records/booking.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { allBookings } from '../all-bookings.ts';
import { BookingTermsComponent } from '../booking-terms.component.ts';

/** Says that something is booked, and leads on to it. */
@Component({
  selector: 'app-service-booking-success',
  templateUrl: './service-booking-success.page.html',
  imports: [BookingTermsComponent, KIT, SHARED, ThanksComponent],
})
export class ServiceBookingSuccessPage {
  private readonly stack = inject(Stack);
  private readonly state = navigationState<{ cart?: ServiceCartOverview }>();
  /** What has been booked; absent when the page is opened by its address. */
  protected readonly cart = computed(() => this.state()?.cart);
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
