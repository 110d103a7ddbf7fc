/*
 * Gathers the form fields, form directives and send button in one list, so that a component can
 * take them all into its `imports` with a single name. Among them is `FormField`, Angular's own
 * directive that binds an input to a signal form.
 */
import { FormField } from '@angular/forms/signals';
import { StarRatingComponent } from '../widgets/star-rating/star-rating.component.ts';
import { ChequeFieldsComponent } from './cheque-fields.component.ts';
import { DayFieldComponent } from './day-field.component.ts';
import { FieldComponent } from './field.component.ts';
import { FormDirective } from './form.directive.ts';
import { KeptFormDirective } from './kept-form.directive.ts';
import { PasswordFieldComponent } from './password-field.component.ts';
import { SelectFieldComponent } from './select-field.component.ts';
import { SendComponent } from './send.component.ts';

/**
 * `as const` keeps this a readonly tuple of the exact classes.
 */
export const FORM_DIRECTIVES = [
  ChequeFieldsComponent,
  DayFieldComponent,
  FieldComponent,
  FormDirective,
  FormField,
  KeptFormDirective,
  PasswordFieldComponent,
  SelectFieldComponent,
  SendComponent,
  StarRatingComponent,
] as const;
