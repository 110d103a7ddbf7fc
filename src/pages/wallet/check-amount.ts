import { validate, type PathKind, type SchemaPath, type SchemaPathRules } from '@angular/forms/signals';
import { typedAmount } from '../../common/typed-numbers.ts';

/** Wants an amount: `missing` is the label for a field that is empty or holds a zero. */
export function checkAmount(
  path: SchemaPath<string, SchemaPathRules.Supported, PathKind.Child>,
  missing: string,
): void {
  validate(path, ({ value }) => {
    const amount = typedAmount(value());
    if (amount) return undefined;
    const isUnread = amount === undefined && !!value().trim();
    return { kind: 'amount', message: isUnread ? 'amount.unreadable' : missing };
  });
}
