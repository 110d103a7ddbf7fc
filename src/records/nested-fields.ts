import type { Encrypted } from './envelope.ts';

/** The result of `NestedFields<T>` for a type T that contains neither lists nor records. */
export type NoNestedFields = Record<never, never>;

type PlainValue = string | number | boolean | null | undefined;

/**
 * Names the lists and records in a value of type T, as in `{ Items: [], 'Cart?': { Lines: [] } }`. If the server leaves
 * out a list, it becomes an empty list. A missing record becomes null if its name ends in "?" here. If any other record
 * is missing, the whole value counts as missing.
 */
export type NestedFields<T> = T extends PlainValue
  ? NoNestedFields
  : T extends readonly (infer Entry)[]
    ? NoNestedFields extends NestedFields<Entry>
      ? []
      : [NestedFields<Entry>]
    : { [Name in keyof T as NestedFieldName<Name, T[Name]>]-?: NestedFields<NonNullable<T[Name]>> };

/**
 * The name of a field in `NestedFields`. An optional record gets a "?" at the end of its name. The result is `never`
 * for fields that `NestedFields` leaves out: plain values, values of type `unknown`, and optional records that contain
 * only plain values.
 */
type NestedFieldName<Name, Field> = unknown extends Field
  ? never
  : NonNullable<Field> extends PlainValue
    ? never
    : NonNullable<Field> extends readonly unknown[]
      ? Name
      : [Field] extends [object]
        ? Name
        : NoNestedFields extends NestedFields<NonNullable<Field>>
          ? never
          : `${Name & string}?`;

export type AnyNestedFields = readonly AnyNestedFields[] | { readonly [name: string]: AnyNestedFields };

/** The type of a reply's field after it is decrypted. */
export type Payload<Field> = 'holds' extends keyof NonNullable<Field>
  ? NonNullable<Field> extends Encrypted<infer T>
    ? T
    : never
  : NonNullable<Field>;

/** The value that `common.ask()` returns for a field: a list always exists, anything else can be missing. */
export type PayloadIfAny<Field> =
  Payload<Field> extends readonly unknown[] ? Payload<Field> : Payload<Field> | undefined;

/** Like `NestedFields`, but for a whole reply: it describes encrypted fields as they are after decryption. */
export type NestedReplyFields<Reply> = Reply extends PlainValue | readonly unknown[]
  ? NestedFields<Reply>
  : {
      [Name in keyof Reply as NoNestedFields extends NestedFields<Payload<Reply[Name]>> ? never : Name]-?: NestedFields<
        Payload<Reply[Name]>
      >;
    };
