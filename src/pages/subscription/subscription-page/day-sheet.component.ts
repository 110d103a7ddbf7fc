/*
 * Keeps a draft of the chosen days while the dialog is open. The handlers write the draft, and the
 * view reads `days`, which is the draft without the days that the offer or the current date rules
 * out. The handlers also build on `days`, so an impossible day doesn't return to the draft. The
 * caller gets the choices only through `close`.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { CalendarDay } from '../../../common/calendar-day.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { MonthDayCell, SubscriptionInfo } from '../../../records/subscription.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { AppLanguageValues } from '../../../utility/texts/app-language-values.ts';
import { firstWeekday } from '../../../utility/texts/first-weekday.ts';
import { Today } from '../../../utility/texts/today.ts';
import { monthGrid, toggleDay } from './month-grid.ts';
import { firstStartDay, startDayChecker } from './offered-days.ts';
import { firstMonthDay, possibleDays, type DayChoices } from './plan-choices.ts';

/**
 * Lets the customer choose on which days of the week or the month the deliveries come, and the date on which they
 * start. Confirming the choice closes the dialog and returns it.
 */
@Component({
  selector: 'app-day-sheet',
  templateUrl: './day-sheet.component.html',
  imports: [IONIC, SHARED],
})
export class DaySheetComponent {
  readonly info = input.required<SubscriptionInfo>();
  readonly confirmedChoices = input.required<DayChoices>();
  readonly isMonthly = input.required<boolean>();

  private readonly common = inject(CommonUtility);
  private readonly labels = inject(AppLanguageValues);
  private readonly overlay = inject(IonModalToken);
  private readonly today = inject(Today).day;

  /**
   * Can be changed like a normal signal, but starts again from `confirmedChoices` whenever that
   * input changes.
   */
  private readonly draftChoices = linkedSignal(() => this.confirmedChoices());
  protected readonly days = computed(() => possibleDays(this.draftChoices(), this.info(), this.today()));
  /**
   * With a start on the 5th and the selected days 12 and 9, a monthly plan starts on the 9th.
   * `days().start` stays on the 5th and determines the month shown.
   */
  protected readonly start = computed(() => (this.isMonthly() ? firstMonthDay(this.days()) : this.days().start));
  protected readonly firstPossibleStart = computed(() => firstStartDay(this.info(), this.today()));
  protected readonly isDayOffered = computed(() => startDayChecker(this.info(), this.today()));
  /**
   * Must stand above `weekdayLetters`, which reads it during construction.
   */
  private readonly firstWeekday = firstWeekday(this.labels.tag);
  protected readonly daysOfMonth = computed(() =>
    monthGrid(this.days().start, this.days().monthDays, this.isDayOffered(), this.firstWeekday),
  );
  protected readonly hasChosenDays = computed(() => {
    const { monthDays, weekdays } = this.days();
    return (this.isMonthly() ? monthDays : weekdays).length > 0;
  });

  protected readonly month = computed(() =>
    this.days().start.format(this.labels.tag, { month: 'long', year: 'numeric' }),
  );
  /**
   * If the week begins on Monday, `firstWeekday` is 1, and the days 2 to 8 January give the
   * letters from Monday to Sunday.
   */
  protected readonly weekdayLetters = [1, 2, 3, 4, 5, 6, 7].map(
    // 1 January 2023 was a Sunday.
    (day) => new CalendarDay(2023, 1, day + this.firstWeekday).format(this.labels.tag, { weekday: 'narrow' }),
  );

  protected startDateChange(start: CalendarDay | null): void {
    // The days are compared as numbers, because two objects for the same day are never identical.
    // Another start clears the days of the month, which belong to the old one.
    if (start && +start !== +this.start()) this.draftChoices.set({ ...this.days(), start, monthDays: [] });
  }

  protected selectDaysForSubscription(id: number): void {
    const days = this.days();
    // A maximum of 0 sets no limit, so `toggleDay` can't return undefined here.
    this.draftChoices.set({ ...days, weekdays: toggleDay(days.weekdays, id, 0)! });
  }

  /** Selects a day of the month, or clears it if it is selected. */
  protected isSelectedDate({ date }: MonthDayCell): void {
    const days = this.days();
    const maximum = this.info().SubscriptionSettings.NumberOfDaysToSelectForMonthlySchedule;
    const monthDays = toggleDay(days.monthDays, Number(date), maximum);
    // An empty array is truthy, so clearing the last day is stored too; only a refused day leads
    // to the message.
    if (monthDays) return this.draftChoices.set({ ...days, monthDays });
    const text = this.common.getLanguageResoureString('subscription.max.days.select.in.monthly.schedule');
    this.common.showErrorToast(text.replace('{0}', String(maximum)));
  }

  /** The full date of a day, for screen readers. */
  protected fullDate({ date }: MonthDayCell): string {
    const { month, year } = this.days().start;
    return new CalendarDay(year, month, Number(date)).format(this.labels.tag, { dateStyle: 'long' });
  }

  protected close(answer?: DayChoices): void {
    void this.overlay.dismiss(answer);
  }
}
