import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { BookingRequest } from '../../../records/booking.ts';
import { ServiceBookingService } from '../../../services/service-booking.service.ts';
import { AppLanguageValues } from '../../../utility/app-language-values.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CalendarDay } from '../../../utility/calendar-day.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { navigationState } from '../../../utility/navigation-state.ts';
import { Newest } from '../../../utility/newest.ts';
import { stepBack } from '../../../utility/refused-step.ts';
import { Today } from '../../../utility/today.ts';

const mostDaysAhead = 31;

/** Moves a booking to another day on which its provider is free. */
@Component({
  selector: 'app-service-booking-history-calendar',
  templateUrl: './service-booking-history-calendar.page.html',
  imports: [KIT, SHARED],
})
export class ServiceBookingHistoryCalendarPage {
  private readonly api = inject(ServiceBookingService);
  private readonly common = inject(CommonUtility);
  private readonly goBack = stepBack();
  protected readonly labels = inject(AppLanguageValues);
  private readonly newest = new Newest();
  private readonly today = inject(Today).day;
  private readonly values = inject(AppVariables);

  private readonly state = navigationState<Partial<Record<'orderNo' | 'vendorCustomerId', number | string>>>();
  /** Undefined until they are there, or known not to come. */
  protected readonly disabledDays = signal<ReadonlySet<string> | undefined>(undefined);
  protected readonly isFree = computed(() => {
    const closed = this.disabledDays();
    return (day: string) => !closed?.has(day.slice(0, 10));
  });
  protected readonly first = computed(() => `${this.today()}`);
  protected readonly last = computed(() => `${this.today().plus(mostDaysAhead)}`);
  protected readonly chosen = signal<CalendarDay | undefined>(undefined);
  protected readonly saving = new Busy();

  constructor() {
    const navigation = inject(NavController);
    effect(() => {
      const { orderNo } = this.state() ?? {};
      this.chosen.set(undefined);
      this.disabledDays.set(undefined);
      untracked(() => (orderNo ? void this.load() : void navigation.navigateRoot('/service-booking-history')));
    });
  }

  private request(BookingDate: string | null): BookingRequest {
    const { customerId, recordPerPageCount: recordCount } = this.values;
    const { orderNo, vendorCustomerId } = this.state()!;
    const about = { customerId, vendorCustomerId: Number(vendorCustomerId), OrderNo: 0, BookingDate } as const;
    return { startIndex: 0, recordCount, ...about, orderNo: Number(orderNo) };
  }

  private async load(): Promise<void> {
    try {
      const days = await this.newest.ask(this.common.ask(this.api.fetchVendorHoliday(this.request(null)), 'r'));
      this.disabledDays.set(new Set(days.map((holiday) => holiday.Date.slice(0, 10))));
    } catch (failure) {
      this.common.showFailure(failure);
      this.disabledDays.set(new Set()); // the server looks at the day once more
    }
  }

  protected choose(day: string | string[] | null | undefined): void {
    this.chosen.set(CalendarDay.parse(String(day)));
  }

  protected async reschedule(): Promise<void> {
    const day = this.chosen();
    if (!day) return;
    await this.saving.run(async () => {
      try {
        await this.common.ask(this.api.rescheduleBooking(this.request(`${day}T00:00:00.000Z`)));
        this.common.showSuccessToast('Booking reschedule successfully');
        await this.goBack();
      } catch (failure) {
        this.common.showFailure(failure);
        await this.load(); // somebody else may have taken the day
      }
    });
  }
}
