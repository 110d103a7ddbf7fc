import type { Encrypted } from './envelope.ts';

/** The parts of a value that contains neither lists nor records. */
export type NoParts = Record<never, never>;

type PlainValue = string | number | boolean | null | undefined;

/**
 * Names the lists and records that a value of type T contains, as in `{ Items: [{ Taxes: [] }], 'Address?': {} }`.
 * Servers sometimes leave them out. A missing list is read as an empty one. A missing record is read as null if its
 * name ends in "?" here. Otherwise the record around it counts as missing too, and is removed if it is an entry of a
 * list.
 */
export type Parts<T> = T extends PlainValue
  ? NoParts
  : T extends readonly (infer Entry)[]
    ? NoParts extends Parts<Entry>
      ? []
      : [Parts<Entry>]
    : { [Name in keyof T as PartName<Name, T[Name]>]-?: Parts<NonNullable<T[Name]>> };

/**
 * The name under which `Parts` lists a field: with a "?" for a record that may be missing, and `never` for a field that
 * isn't listed.
 */
type PartName<Name, Field> = unknown extends Field
  ? never
  : NonNullable<Field> extends PlainValue
    ? never
    : NonNullable<Field> extends readonly unknown[]
      ? Name
      : [Field] extends [object]
        ? Name
        : NoParts extends Parts<NonNullable<Field>>
          ? never
          : `${Name & string}?`;

export type AnyParts = readonly AnyParts[] | { readonly [name: string]: AnyParts };

/** The type of a reply's field after it is decrypted. */
export type Payload<Field> = 'holds' extends keyof NonNullable<Field>
  ? NonNullable<Field> extends Encrypted<infer T>
    ? T
    : never
  : NonNullable<Field>;

/** The value that `common.ask()` returns for a field: a list always exists, anything else can be missing. */
export type PayloadIfAny<Field> =
  Payload<Field> extends readonly unknown[] ? Payload<Field> : Payload<Field> | undefined;

/** The parts of all fields of a reply, or of the reply itself if it is a list. */
export type ReplyParts<Reply> = Reply extends PlainValue | readonly unknown[]
  ? Parts<Reply>
  : {
      [Name in keyof Reply as NoParts extends Parts<Payload<Reply[Name]>> ? never : Name]-?: Parts<
        Payload<Reply[Name]>
      >;
    };
