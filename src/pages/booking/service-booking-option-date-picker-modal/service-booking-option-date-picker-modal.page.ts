import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { CalendarDay } from '../../../common/calendar-day.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { AppLanguageValues } from '../../../utility/texts/app-language-values.ts';
import { firstWeekday } from '../../../utility/texts/first-weekday.ts';
import { Today } from '../../../utility/texts/today.ts';
import { monthAround, weekAround, type DateRange, type RangeKind } from '../date-range.ts';

const parseDay = (text: string | undefined) => CalendarDay.parseDayFirst(text ?? '') ?? null;

/**
 * Lets the customer choose several days: this week, this month, or a first and a last day. Returns the chosen range
 * when it closes.
 */
@Component({
  selector: 'app-service-booking-option-date-picker-modal',
  templateUrl: './service-booking-option-date-picker-modal.page.html',
  imports: [IONIC, SHARED],
})
export class ServiceBookingOptionDatePickerModalPage {
  /**
   * The kind of the range that was chosen before. For a custom range, `FormDate` and `ToDate` are its first and last
   * day, such as "31-01-2027".
   */
  readonly shift = input<RangeKind>();
  readonly FormDate = input<string>();
  readonly ToDate = input<string>();

  protected readonly earliestDay = inject(Today).day;
  private readonly today = computed(() => this.earliestDay().toDate());
  private readonly dismiss = pageCloser<DateRange>();
  private readonly firstWeekday = firstWeekday(inject(AppLanguageValues).tag);

  protected readonly rangeKind = linkedSignal<RangeKind>(() => this.shift() ?? 'week');
  protected readonly firstDay = linkedSignal(() => parseDay(this.FormDate()));
  protected readonly lastDay = linkedSignal(() => parseDay(this.ToDate()));

  /**
   * The first and last day of the range; undefined until a custom range is complete. A week or a month starts today,
   * because earlier days can't be booked.
   */
  protected readonly dayRange = computed((): readonly [CalendarDay, CalendarDay] | undefined => {
    const [firstDay, lastDay] = [this.firstDay(), this.lastDay()];
    if (this.rangeKind() === 'custom') return firstDay && lastDay ? [firstDay, lastDay] : undefined;
    const lastMoment =
      this.rangeKind() === 'week'
        ? weekAround(this.today(), this.firstWeekday).endWeek
        : monthAround(this.today()).endMonth;
    return [this.earliestDay(), CalendarDay.fromDate(lastMoment)];
  });
  protected readonly rangeLabel = computed(
    () => ({ week: 'This Week', month: 'This Month', custom: 'Custom Date' })[this.rangeKind()],
  );

  protected choose(kind: RangeKind): void {
    this.rangeKind.set(kind);
    if (kind === 'custom') return;
    this.firstDay.set(null);
    this.lastDay.set(null);
  }

  /** Sets the first day, and clears the last day if it is not after the first one any more. */
  protected formDate(day: CalendarDay | null): void {
    this.firstDay.set(day);
    const lastDay = this.lastDay();
    if (day && lastDay && lastDay <= day) this.lastDay.set(null);
  }

  /** Closes the modal and returns the chosen range. */
  protected next(): void {
    const [today, shift] = [this.today(), this.rangeKind()];
    void this.dismiss({
      ...(shift === 'week' && weekAround(today, this.firstWeekday)),
      ...(shift === 'month' && monthAround(today)),
      today,
      formDate: this.firstDay()?.toDayFirstText('-'),
      toDate: this.lastDay()?.toDayFirstText('-'),
      shift,
    });
  }

  protected close(): void {
    void this.dismiss();
  }
}
