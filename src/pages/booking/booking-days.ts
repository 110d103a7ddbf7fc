import { Service, inject } from '@angular/core';
import { CalendarDay } from '../../common/calendar-day.ts';
import { BookingType } from '../../common/enums.ts';
import { Popups } from '../../components/popups/popups.ts';
import type { BookingDataModel } from '../../records/booking.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import { loadNow } from '../../utility/pages/load-code.ts';
import { Today } from '../../utility/texts/today.ts';
import { daysModel } from './booking-choice.ts';
import { comingDays, type DateRange } from './date-range.ts';

const maxDay = new CalendarDay(2050, 12, 31);

/** Opens the calendars in which customers choose the days of a booking. */
@Service()
export class BookingDays {
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly popups = inject(Popups);
  private readonly today = inject(Today).day;

  /** Lets the customer choose one day. `current` is the day that is chosen already. */
  chooseDay(current?: CalendarDay, first = this.today().plus(1)): Promise<CalendarDay | undefined> {
    return this.popups.chooseDay(current && current >= first ? current : first, first, maxDay);
  }

  /** Lets the customer choose several days. `previous` is the range that was chosen before. */
  chooseRange({ formDate, shift, toDate }: Partial<DateRange> = {}): Promise<DateRange | undefined> {
    const modalPage = loadNow(
      async () =>
        (await import('./service-booking-option-date-picker-modal/service-booking-option-date-picker-modal.page.ts'))
          .ServiceBookingOptionDatePickerModalPage,
    );
    const modalInputs = { shift, FormDate: formDate, ToDate: toDate };
    return this.dialogs.open<DateRange>(modalPage, modalInputs, {
      cssClass: 'sheet',
      enterAnimation: this.common.enterAnimatiFilterModal(),
      leaveAnimation: this.common.leaveanimationFilterModal(),
    });
  }

  /** Lets the customer choose other days for a booking, and returns the booking with these days. */
  async chooseOthers(booking: BookingDataModel): Promise<BookingDataModel | undefined> {
    const { Multiple, OnDemand, Single } = BookingType;
    if (booking.BookingTypeEnum === Multiple) {
      const range = await this.chooseRange();
      return range && { ...booking, ...daysModel(Multiple, comingDays(range, this.today())) };
    }
    const isForToday = booking.BookingTypeEnum === OnDemand;
    const currentDay = CalendarDay.parse(booking.Dates[0]?.toISOString() ?? '');
    const day = await this.chooseDay(currentDay, isForToday ? this.today() : undefined);
    if (!day) return undefined;
    return { ...booking, ...daysModel(isForToday && +day === +this.today() ? OnDemand : Single, [day]) };
  }
}
