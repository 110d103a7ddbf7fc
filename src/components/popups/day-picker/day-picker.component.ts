/*
 * Shows a calendar in a modal and closes it with the chosen `CalendarDay`, or with undefined if
 * there is none. The OK button calls the calendar's own `confirm`, whose `ionChange` event leads
 * to the method `confirm` of this class. The calendar works with texts, so both callbacks parse
 * them before they ask `isOffered`.
 */
import { Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { CalendarDay } from '../../../common/calendar-day.ts';
import { AppLanguageValues } from '../../../utility/texts/app-language-values.ts';
import { firstWeekday } from '../../../utility/texts/first-weekday.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';
import { CalendarDirective } from './calendar.directive.ts';

/**
 * The suffix "-u-nu-latn" asks for Latin digits, also in languages that use others by default:
 * "ar" becomes "ar-u-nu-latn".
 */
@Component({
  selector: 'app-day-picker',
  template: `
    <h1 class="unseen">{{ 'ServiceBooking.Title.LableName.SelectDate' | labelname }}</h1>
    <ion-datetime
      #calendar
      presentation="date"
      size="cover"
      [firstDayOfWeek]="firstWeekday"
      [locale]="labels.tag + '-u-nu-latn'"
      [value]="value()"
      [min]="min()"
      [max]="max()"
      [isDateEnabled]="isEnabled"
      (ionChange)="confirm($event.detail.value)"
    >
      <ion-buttons slot="buttons">
        <ion-button fill="clear" (click)="overlay.dismiss()">{{ 'Common.Cancel' | labelname }}</ion-button>
        <ion-button fill="clear" (click)="calendar.confirm()">{{ 'Common.OK' | labelname }}</ion-button>
      </ion-buttons>
    </ion-datetime>
  `,
  styles: `
    ion-datetime {
      padding-bottom: var(--ion-safe-area-bottom, 0px);
    }
  `,
  imports: [CalendarDirective, IonButton, IonButtons, IonDatetime, LabelnamePipe],
})
export class DayPickerComponent {
  /** `value`, `min` and `max` are days such as "2027-01-31". */
  readonly value = input.required<string>();
  readonly min = input.required<string>();
  readonly max = input.required<string>();
  readonly isOffered = input.required<(day: CalendarDay) => boolean>();

  protected readonly labels = inject(AppLanguageValues);
  protected readonly overlay = inject(IonModalToken);

  /**
   * This has to stay below `labels`, because fields are initialised in their order. The name on
   * the right is the imported function.
   */
  protected readonly firstWeekday = firstWeekday(this.labels.tag);

  /**
   * An arrow function keeps `this` when the calendar calls it on its own.
   */
  protected readonly isEnabled = (text: string): boolean => this.isOffered()(CalendarDay.parse(text)!);

  protected confirm(value: string | string[] | null | undefined): void {
    const day = CalendarDay.parse(String(value));
    // The day is checked again, since nothing here ensures that the initial `value` is an offered
    // day.
    void this.overlay.dismiss(day && this.isOffered()(day) ? day : undefined);
  }
}
