import { Directive, ElementRef, effect, inject } from '@angular/core';
import { Today } from '../../../utility/texts/today.ts';
import { reuseFormatters } from './formatters.ts';

/** Makes every calendar faster, and lets it mark today's date in the operator's time zone instead of the device's. */
@Directive({ selector: 'ion-datetime' })
export class CalendarDirective {
  constructor() {
    reuseFormatters();
    const calendar = inject<ElementRef<HTMLIonDatetimeElement>>(ElementRef).nativeElement;
    const today = inject(Today).day;
    // Ionic writes the device's date into this private field, and has no setting for another one.
    Object.defineProperty(calendar, 'todayParts', { get: today, set: () => undefined });
    effect(() => {
      today();
      calendar.highlightedDates = []; // the calendar draws itself again when a property changes
    });
  }
}
