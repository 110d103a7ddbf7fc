import { validate, type PathKind, type SchemaPath, type SchemaPathRules } from '@angular/forms/signals';
import { parseAmount } from '../../common/typed-numbers.ts';

/** Checks that a field has an amount. `missingMessage` is the key of the message for an empty field or a zero. */
export function checkAmount(
  path: SchemaPath<string, SchemaPathRules.Supported, PathKind.Child>,
  missingMessage: string,
): void {
  validate(path, ({ value }) => {
    const amount = parseAmount(value());
    if (amount) return undefined;
    const isUnreadable = amount === undefined && !!value().trim();
    return { kind: 'amount', message: isUnreadable ? 'amount.unreadable' : missingMessage };
  });
}
