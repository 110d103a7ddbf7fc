import { Directive, ElementRef, afterNextRender, effect, inject } from '@angular/core';
import { AppLanguageValues } from '../../../utility/texts/app-language-values.ts';
import { Today } from '../../../utility/texts/today.ts';
import { translateNames } from '../../widgets/translate-names.ts';
import { reuseFormatters } from './formatters.ts';

/** The names of the calendar's buttons, which Ionic has only in English, with the keys of their labels. */
const buttonNames: Partial<Record<string, string>> = {
  'Hide year picker': 'name.month',
  'Next month': 'name.nextmonth',
  'Previous month': 'name.previousmonth',
  'Select a month': 'name.month',
  'Select a year': 'name.month',
  'Show year picker': 'name.month',
};

/**
 * Makes every calendar faster, names its buttons in the customer's language, and lets it mark today's date in the
 * operator's time zone instead of the device's.
 */
@Directive({ selector: 'ion-datetime' })
export class CalendarDirective {
  constructor() {
    reuseFormatters();
    const calendar = inject<ElementRef<HTMLIonDatetimeElement>>(ElementRef).nativeElement;
    const today = inject(Today).day;
    // Ionic writes the device's date into this private field, and has no setting for another one.
    Object.defineProperty(calendar, 'todayParts', { get: today, set: () => undefined });
    const labels = inject(AppLanguageValues);
    const translate = (name: string) =>
      buttonNames[name]
        ? labels.find(buttonNames[name])
        : name.replace(/^Today(?=, )/, (word) => labels.find('FoodDelivery.Dashboard.Today') ?? word);
    afterNextRender(() => translateNames(calendar.shadowRoot!, translate));
    effect(() => {
      today();
      calendar.highlightedDates = []; // the calendar draws itself again when a property changes
    });
  }
}
