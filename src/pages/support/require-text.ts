import { required, validate, type SchemaPath } from '@angular/forms/signals';

/** Requires a text with more than just spaces. */
export function requireText(path: SchemaPath<string>, message: string): void {
  required(path, { message });
  validate(path, ({ value }) => (value() && !value().trim() ? { kind: 'blank', message } : undefined));
}
