/*
 * Confirms a finished booking with its number and a summary. The number comes from the
 * `bookingDetails` query parameter, the summary from the cart in the navigation state. Without a
 * cart, the summary is requested from the server by that number. Both ways out go through
 * `replacePage`, so neither adds a page on top of this one.
 */
import { Component, computed, inject, resource } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ThanksComponent } from '../../../components/widgets/thanks/thanks.component.ts';
import type { ServiceBookingResult, ServiceCartOverview } from '../../../records/booking.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { bookingHistoryPath } from '../booking-history-path.ts';
import { bookingRequest } from '../booking-request.ts';
import { BookingSummaryComponent, serviceAddress, type BookingSummary } from '../booking-summary.component.ts';

@Component({
  selector: 'app-service-booking-success',
  templateUrl: './service-booking-success.page.html',
  imports: [BookingSummaryComponent, IONIC, SHARED, ThanksComponent],
})
export class ServiceBookingSuccessPage {
  private readonly stack = inject(Stack);
  private readonly serviceBookingService = inject(ServiceBookingService);
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);

  protected readonly BookingId = readBookingId(inject(ActivatedRoute).snapshot.queryParamMap.get('bookingDetails'));
  private readonly state = navigationState<{ cart?: ServiceCartOverview }>();
  /** The provider and day of the booking. They are loaded only if the navigation state doesn't contain them. */
  private readonly loadedSummary = resource({
    // A resource without params stays idle, so `loadSummary` runs neither with a cart nor without
    // a readable booking number.
    params: () => (this.state()?.cart ? undefined : this.BookingId),
    // If loading fails, the page shows only the booking's number.
    loader: ({ params }) => this.loadSummary(params).catch(() => undefined),
  });
  /**
   * Reading `value()` of a failed resource would throw. The loader turns each failure into
   * undefined, so this is possible without a check.
   */
  protected readonly summary = computed(() => this.state()?.cart ?? this.loadedSummary.value());

  /** The address to which the provider comes; empty if the customer goes to the provider. */
  protected readonly customerAddress = computed(() => {
    const cart = this.state()?.cart;
    // Without a cart the address stays empty too, even if the summary was loaded from the server.
    return cart && !cart.IsInCall ? serviceAddress(cart) : '';
  });

  private async loadSummary(orderNo: number): Promise<BookingSummary | undefined> {
    const request = bookingRequest(this.values, orderNo);
    const booking = await this.common.ask(this.serviceBookingService.fetchBookingDetails(request), 'a');
    if (!booking?.CustomerName) return undefined;
    const { BookingDateUTC, CustomerName } = booking;
    // Brings the reply into the shape that the cart has as well: `CustomerName` fills
    // `CompanyName`, and the single date becomes a list with one shift.
    return { CompanyName: CustomerName, PartnerAddress: null, Shifts: [{ Date: BookingDateUTC }] };
  }

  protected bookinghistory(): void {
    const { BookingId: OrderNo } = this;
    // Without a number there are no details to open, so the customer gets to `bookingHistoryPath`
    // instead.
    if (!OrderNo) return void this.stack.replacePage(bookingHistoryPath);
    const state = { bookingServiceDetails: JSON.stringify({ OrderNo }), isNewBookingPage: false, showback: false };
    void this.stack.replacePage('service-booking-history-details', state);
  }

  protected openHome(): void {
    void this.stack.replacePage('/app/tabs/servicehome');
  }
}

/**
 * Accepts the number as a number or as text: `{"BookingId":"42"}` gives 42. A missing, zero or
 * non-numeric id gives undefined, and so does broken JSON or the text `null`, whose destructuring
 * throws inside the `try`.
 */
function readBookingId(details: string | null): number | undefined {
  try {
    const { BookingId } = JSON.parse(details ?? '{}') as Partial<ServiceBookingResult>;
    return Number(BookingId) || undefined;
  } catch {
    return undefined;
  }
}
