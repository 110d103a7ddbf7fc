/*
 * Lets the customer choose a day for a form through a button that opens a calendar. The form binds
 * to `value`, which `choose` sets once the popup has answered with a day that is still allowed.
 * Closing the calendar without a day leaves the value as it was.
 */
import { Component, inject, input, model, viewChild, type ElementRef } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { calendarOutline } from 'ionicons/icons';
import { CalendarDay } from '../../common/calendar-day.ts';
import { Today } from '../../utility/texts/today.ts';
import { DayPipe } from '../pipes/day.pipe.ts';
import { Popups } from '../popups/popups.ts';

addIcons({ calendarOutline });

@Component({
  selector: 'app-day-field',
  template: `
    <button #button type="button" class="chooser" [disabled]="disabled()" (click)="choose()">
      <bdi>{{ value()?.toString() | day }}</bdi>
      <ion-icon name="calendar-outline" aria-hidden="true" />
    </button>
  `,
  imports: [DayPipe, IonIcon],
})
export class DayFieldComponent implements FormValueControl<CalendarDay | null> {
  readonly value = model<CalendarDay | null>(null);
  readonly first = input(new CalendarDay(2000, 1, 1));
  readonly last = input(new CalendarDay(2050, 12, 31));
  /** Returns true if a day between `first` and `last` can be chosen. Without this input, all of them can. */
  readonly isOffered = input<(day: CalendarDay) => boolean>();
  readonly disabled = input(false);

  private readonly button = viewChild.required<ElementRef<HTMLButtonElement>>('button');
  private readonly popups = inject(Popups);
  private readonly today = inject(Today).day;

  protected async choose(): Promise<void> {
    const [first, last, today] = [this.first(), this.last(), this.today()];
    // Today, moved into the range: with a first day of 10 March and today 5 March, the calendar
    // opens on 10 March. It is used only while no day is chosen.
    const closestDay = today < first ? first : today > last ? last : today;
    const day = await this.popups.chooseDay(this.value() ?? closestDay, first, last, this.isOffered());
    // The inputs are read again, as they may have changed during the wait. Without `isOffered` the
    // call gives undefined, which isn't false, so the day passes.
    const canBeChosen = day && day >= this.first() && day <= this.last() && this.isOffered()?.(day) !== false;
    if (canBeChosen) this.value.set(day); // not if the day has passed while the calendar was open
  }

  /**
   * Called when the form moves the focus to this field. The host element can't take it, so the
   * button does.
   */
  focus(options?: FocusOptions): void {
    this.button().nativeElement.focus(options);
  }
}
