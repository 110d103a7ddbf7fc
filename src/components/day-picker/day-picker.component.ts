/*
 * Wraps Ionic's calendar for use in a modal and closes that modal with the outcome. Confirming
 * hands back a parsed CalendarDay, while cancelling dismisses without data, so the opener has to
 * expect both. The locale suffix `-u-nu-latn` keeps Latin digits in languages that would otherwise
 * use their own.
 */
import { Component, inject, input } from '@angular/core';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { AppLanguageValues } from '../../utility/app-language-values.ts';
import { CalendarDay } from '../../utility/calendar-day.ts';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';

/** A calendar in a modal. It answers with the confirmed day. */
@Component({
  selector: 'app-day-picker',
  template: `
    <ion-datetime
      presentation="date"
      size="cover"
      showDefaultButtons="true"
      [locale]="labels.tag + '-u-nu-latn'"
      [cancelText]="'Common.Cancel' | labelname"
      [doneText]="'Common.OK' | labelname"
      [value]="value()"
      [min]="min()"
      [max]="max()"
      (ionChange)="confirm($event.detail.value)"
      (ionCancel)="overlay.dismiss()"
    />
  `,
  imports: [IonDatetime, LabelnamePipe],
})
export class DayPickerComponent {
  /** Days as "2027-01-31". */
  readonly value = input.required<string>();
  readonly min = input.required<string>();
  readonly max = input.required<string>();

  protected readonly labels = inject(AppLanguageValues);
  protected readonly overlay = inject(IonModalToken);

  /**
   * With the default buttons shown, the calendar reports a change on confirmation, not on each
   * tapped day, so dismissing here doesn't cut the choice short.
   */
  protected confirm(value: string | string[] | null | undefined): void {
    void this.overlay.dismiss(CalendarDay.parse(String(value)));
  }
}
