import { Component, computed, inject, resource } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ThanksComponent } from '../../../components/widgets/thanks/thanks.component.ts';
import type { ServiceBookingResult } from '../../../records/booking.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { allBookings } from '../all-bookings.ts';
import { BookingTermsComponent, type BookingTerms } from '../booking-terms.component.ts';

/** Says that something is booked, and leads on to it. */
@Component({
  selector: 'app-service-booking-success',
  templateUrl: './service-booking-success.page.html',
  imports: [BookingTermsComponent, KIT, SHARED, ThanksComponent],
})
export class ServiceBookingSuccessPage {
  private readonly stack = inject(Stack);
  private readonly bookings = inject(ServiceBookingService);
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);

  protected readonly BookingId = bookingId(inject(ActivatedRoute).snapshot.queryParamMap.get('bookingDetails'));
  private readonly state = navigationState<{ cart?: BookingTerms }>();
  /** The page may open without the cart that was booked: by its address, or at the start after a lost answer. */
  private readonly found = resource({
    params: () => (this.state()?.cart ? undefined : this.BookingId),
    loader: ({ params }) => this.find(params).catch(() => undefined), // the number says enough
  });
  protected readonly terms = computed(() => this.state()?.cart ?? this.found.value());

  private async find(orderNo: number): Promise<BookingTerms | undefined> {
    const { customerId } = this.values;
    const request = { startIndex: 0, recordCount: 1, customerId, vendorCustomerId: customerId, orderNo };
    const booking = await this.common.ask(this.bookings.fetchBookingDetails(request), 'a');
    if (!booking?.CustomerName) return undefined;
    const { BookingDateUTC, CustomerName } = booking;
    return { CompanyName: CustomerName, PartnerAddress: null, Shifts: [{ Date: BookingDateUTC }] };
  }

  protected bookinghistory(): void {
    const { BookingId: OrderNo } = this;
    if (!OrderNo) return void this.stack.replacePage(allBookings);
    const state = { bookingServiceDetails: JSON.stringify({ OrderNo }), isNewBookingPage: false, showback: false };
    void this.stack.replacePage('service-booking-history-details', state);
  }

  protected home(): void {
    void this.stack.replacePage('/app/tabs/servicehome');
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
