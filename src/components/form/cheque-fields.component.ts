/*
 * Lays out the four inputs that describe a cheque, each bound to a field of a form that the parent
 * owns. What is typed goes straight into the parent's form, and nothing is kept here. The host has
 * no box of its own, so the fields take part in the parent's layout as if they stood there
 * directly.
 */
import { Component, input } from '@angular/core';
import { FormField, type FieldTree } from '@angular/forms/signals';
import type { CalendarDay } from '../../common/calendar-day.ts';
import { DayFieldComponent } from './day-field.component.ts';
import { FieldComponent } from './field.component.ts';

@Component({
  selector: 'app-cheque-fields',
  template: `
    <app-field name="Account.Fields.BankName">
      <input class="field" [formField]="bank()" />
    </app-field>
    <app-field name="Account.Fields.BranchName">
      <input class="field" [formField]="branch()" />
    </app-field>
    <app-field name="Account.Fields.ChequeNo">
      <input class="field" inputmode="numeric" autocomplete="off" dir="ltr" [formField]="number()" />
    </app-field>
    <app-field name="Account.Fields.ChequeDate">
      <app-day-field [formField]="day()" />
    </app-field>
  `,
  styles: ':host { display: contents; }',
  imports: [DayFieldComponent, FieldComponent, FormField],
})
export class ChequeFieldsComponent {
  readonly bank = input.required<FieldTree<string>>();
  readonly branch = input.required<FieldTree<string>>();
  /**
   * Text rather than a number, so leading zeros survive.
   */
  readonly number = input.required<FieldTree<string>>();
  /**
   * Null until a day has been chosen.
   */
  readonly day = input.required<FieldTree<CalendarDay | null>>();
}
