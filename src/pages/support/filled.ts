/*
 * Makes a text field mandatory, with one message for both empty and blank text.
 */
import { required, validate, type SchemaPath } from '@angular/forms/signals';

/** Blanks alone say nothing. */
export function filled(path: SchemaPath<string>, message: string): void {
  required(path, { message });
  // An empty value is left to `required`, so that the message isn't reported twice.
  validate(path, ({ value }) => (value() && !value().trim() ? { kind: 'blank', message } : undefined));
}
