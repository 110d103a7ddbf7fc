import type { Encrypted } from './envelope.ts';

/** The result of `FieldsToFill<T>` for a type T that contains neither lists nor records. */
export type NoFieldsToFill = Record<never, never>;

type PlainValue = string | number | boolean | null | undefined;

/**
 * Names the lists and records in a value of type T that `fillMissing()` fills in if the server leaves them out, as in
 * `{ Items: [], 'Cart?': { Lines: [] } }`. A missing list becomes an empty list. A missing record becomes null if its
 * name ends in "?" here. If any other record is missing, the whole value counts as missing.
 */
export type FieldsToFill<T> = T extends PlainValue
  ? NoFieldsToFill
  : T extends readonly (infer Entry)[]
    ? NoFieldsToFill extends FieldsToFill<Entry>
      ? []
      : [FieldsToFill<Entry>]
    : { [Name in keyof T as NameOfFieldToFill<Name, T[Name]>]-?: FieldsToFill<NonNullable<T[Name]>> };

/**
 * The name of a field in `FieldsToFill`. An optional record gets a "?" at the end of its name. The result is `never`
 * for fields that `FieldsToFill` leaves out: plain values, values of type `unknown`, and optional records that contain
 * only plain values.
 */
type NameOfFieldToFill<Name, Field> = unknown extends Field
  ? never
  : NonNullable<Field> extends PlainValue
    ? never
    : NonNullable<Field> extends readonly unknown[]
      ? Name
      : [Field] extends [object]
        ? Name
        : NoFieldsToFill extends FieldsToFill<NonNullable<Field>>
          ? never
          : `${Name & string}?`;

export type AnyFieldsToFill = readonly AnyFieldsToFill[] | { readonly [name: string]: AnyFieldsToFill };

/** The type of a reply's field after it is decrypted. */
export type Payload<Field> = 'holds' extends keyof NonNullable<Field>
  ? NonNullable<Field> extends Encrypted<infer T>
    ? T
    : never
  : NonNullable<Field>;

/** The value that `common.ask()` returns for a field: a list always exists, anything else can be missing. */
export type PayloadIfAny<Field> =
  Payload<Field> extends readonly unknown[] ? Payload<Field> : Payload<Field> | undefined;

/** Like `FieldsToFill`, but for a whole reply: it describes encrypted fields as they are after decryption. */
export type ReplyFieldsToFill<Reply> = Reply extends PlainValue | readonly unknown[]
  ? FieldsToFill<Reply>
  : {
      [Name in keyof Reply as NoFieldsToFill extends FieldsToFill<Payload<Reply[Name]>> ? never : Name]-?: FieldsToFill<
        Payload<Reply[Name]>
      >;
    };
