/*
 * Offers a limited range of days and sends the tapped one to the server as the booking's new date.
 * The order number comes from the navigation state and starts the loading of the provider's
 * holidays, which then count as not free. A tap is stored as it is, and the chosen day is worked
 * out from it again whenever the holidays or the first allowed day change. After a successful
 * change the other pages are told and this one closes; after a failure the holidays are loaded
 * again.
 */
import { Component, computed, inject, linkedSignal, resource } from '@angular/core';
import { CalendarDay } from '../../../common/calendar-day.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { agreedToday } from '../../../components/widgets/agreement/agreed-today.ts';
import { Agreement } from '../../../components/widgets/agreement/agreement.ts';
import { ChangedTermsComponent } from '../../../components/widgets/agreement/changed-terms.component.ts';
import type { BookingRequest } from '../../../records/booking.ts';
import { EventsService } from '../../../services/events.service.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { AppLanguageValues } from '../../../utility/texts/app-language-values.ts';
import { firstWeekday } from '../../../utility/texts/first-weekday.ts';
import { Today } from '../../../utility/texts/today.ts';
import { bookingHistoryPath } from '../booking-history-path.ts';

const maxDaysAhead = 31;

/** Lets the customer move a booking to another day. */
@Component({
  selector: 'app-service-booking-history-calendar',
  templateUrl: './service-booking-history-calendar.page.html',
  imports: [ChangedTermsComponent, IONIC, SHARED],
})
export class ServiceBookingHistoryCalendarPage {
  private readonly api = inject(ServiceBookingService);
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly goBack = pageCloser();
  protected readonly labels = inject(AppLanguageValues);
  protected readonly firstWeekday = firstWeekday(this.labels.tag);
  private readonly today = inject(Today);
  private readonly values = inject(AppVariables);

  private readonly state = navigationState<Partial<Record<'orderNo' | 'vendorCustomerId', number | string>>>();
  /**
   * A missing, zero or non-numeric order number becomes undefined, while the text '12' becomes 12.
   * With undefined, the holiday resource stays idle and sends no request.
   */
  private readonly orderNo = computed(() => Number(this.state()?.orderNo) || undefined);
  protected readonly disabledDays = resource({
    params: this.orderNo,
    loader: ({ abortSignal }) => this.loadHolidays(abortSignal),
  });
  /**
   * Gives out a new function whenever the holidays change. Until they are loaded the set is empty,
   * so each day counts as free. Only the first ten characters are compared, so
   * '2030-05-10T00:00:00' matches the holiday '2030-05-10'.
   */
  protected readonly freeDayCheck = computed(() => {
    const disabledDays = new Set(this.disabledDays.value());
    return (day: string) => !disabledDays.has(day.slice(0, 10));
  });
  /**
   * The agreement is passed as a function because its field is initialised further down and is
   * still undefined at this point.
   */
  private readonly firstDay = agreedToday(() => this.agreement);
  protected readonly minDay = computed(() => `${this.firstDay()}`);
  /**
   * Counted from the first allowed day: if that is 1 March, the last day is 1 April.
   */
  protected readonly maxDay = computed(() => `${this.firstDay().plus(maxDaysAhead)}`);

  /**
   * Forgets the tap when the order number changes, so a day picked for one booking is not carried
   * over to another.
   */
  private readonly tappedDay = linkedSignal<unknown, CalendarDay | undefined>({
    source: this.orderNo,
    computation: () => undefined,
  });
  /** The tapped day; undefined if it has passed, or if it is no longer free. */
  protected readonly chosenDay = computed(() => {
    const day = this.tappedDay();
    return day && day >= this.firstDay() && this.freeDayCheck()(`${day}`) ? day : undefined;
  });
  /**
   * The type is written out because the fields refer to each other in a circle: the agreement
   * reads the chosen day, which reads the first day, which reads the agreement. TypeScript cannot
   * infer a type through that.
   */
  protected readonly agreement: Agreement = new Agreement(() => ({
    'serviceBoookingHisory.label.SelectDate': this.chosenDay()?.toDayFirstText('-'),
  }));
  protected readonly saving = new Busy();

  constructor() {
    redirectIfMissing(this.orderNo, bookingHistoryPath);
  }

  /**
   * Serves both requests: the one for holidays passes null as the date, the one for rescheduling
   * passes the new day. Two keys differ only in their first letter: `OrderNo` is fixed at 0, and
   * the booking's number goes into `orderNo`.
   */
  private createRequest(BookingDate: string | null): BookingRequest {
    const { customerId, recordPerPageCount: recordCount } = this.values;
    const vendorCustomerId = Number(this.state()?.vendorCustomerId);
    const bookingFields = { customerId, vendorCustomerId, OrderNo: 0, BookingDate } as const;
    return { startIndex: 0, recordCount, ...bookingFields, orderNo: this.orderNo() };
  }

  /**
   * Loads the days on which the provider is not free. If that fails, the customer can choose any day, and the server
   * checks it.
   */
  private async loadHolidays(abortSignal: AbortSignal): Promise<string[]> {
    try {
      const days = await this.common.ask(this.api.fetchVendorHoliday(this.createRequest(null)), 'r');
      // An entry whose date gives no day is dropped, because flatMap adds nothing for an empty
      // array.
      return days.flatMap((holiday) => this.today.dayOf(holiday.Date)?.toString() ?? []);
    } catch (failure) {
      // A load is aborted when a newer one replaces it or the page is destroyed. Its failure no
      // longer concerns the customer, so no message appears.
      if (!abortSignal.aborted) this.common.showFailure(failure);
      return [];
    }
  }

  protected choose(day: string | string[] | null | undefined): void {
    this.tappedDay.set(CalendarDay.parse(String(day)));
  }

  /**
   * Call this only while `chosenDay` is set, because the day goes straight into the text of the
   * request.
   */
  protected async reschedule(): Promise<void> {
    await this.saving.run(async () => {
      try {
        // The day is sent as midnight UTC whatever the time zone of the device, for example
        // '2030-05-10T00:00:00.000Z' for 10 May.
        const { a } = await this.common.ask(
          this.api.rescheduleBooking(this.createRequest(`${this.chosenDay()}T00:00:00.000Z`)),
        );
        // A reply without a truthy `a` takes the same path as a failed request, but carries no
        // reason to show.
        if (!a) throw undefined;
        this.common.showSuccessToast(this.common.getLanguageResoureString('Booking reschedule successfully'));
        // The value has to be true, because the booking list ignores falsy values of this event.
        this.events.publishCancelBookingServiceEventData(true); // tells the other pages to load the booking again
        await this.goBack();
      } catch (failure) {
        this.common.showFailure(failure);
        // The day may have been taken in the meantime. If the new holidays contain it, `chosenDay`
        // becomes undefined and the customer has to pick another.
        this.disabledDays.reload();
      }
    });
  }
}
