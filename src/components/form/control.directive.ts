import { Directive, inject } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { FieldComponent } from './field.component.ts';

/**
 * Tells the field around a control which one it is. The field itself knows nothing of forms, so that the sign-in page
 * can use it without loading them.
 */
@Directive({ selector: '[formField]' })
export class ControlDirective {
  constructor() {
    inject(FieldComponent, { optional: true })?.control.set(inject(FormField));
  }
}
