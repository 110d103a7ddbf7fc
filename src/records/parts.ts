import type { Encrypted } from './envelope.ts';

/** What a value has inside that holds neither lists nor records. */
export type NoParts = Record<never, never>;

type Single = string | number | boolean | null | undefined;

/**
 * The lists and records inside a T, told by example: `{ Items: [{ Taxes: [] }], Totals: {}, 'Address?': { Countries: [] } }`.
 *
 * A server may leave out any of them. An absent list is then read as an empty one. An absent record is read as null where
 * its type allows that; else what it belongs to counts as absent too, and an entry drops out of its list.
 */
export type Parts<T> = T extends Single
  ? NoParts
  : T extends readonly (infer Entry)[]
    ? NoParts extends Parts<Entry>
      ? []
      : [Parts<Entry>]
    : { [Name in keyof T as PartName<Name, T[Name]>]-?: Parts<NonNullable<T[Name]>> };

type PartName<Name, Field> = unknown extends Field
  ? never
  : NonNullable<Field> extends Single
    ? never
    : NonNullable<Field> extends readonly unknown[]
      ? Name
      : [Field] extends [object]
        ? Name
        : NoParts extends Parts<NonNullable<Field>>
          ? never
          : `${Name & string}?`;

export type AnyParts = readonly AnyParts[] | { readonly [name: string]: AnyParts };

/** What a field of a reply holds. */
export type Held<Field> = 'holds' extends keyof NonNullable<Field>
  ? NonNullable<Field> extends Encrypted<infer T>
    ? T
    : never
  : NonNullable<Field>;

/** The same as it is found: a list is always there, anything else may be absent. */
export type Found<Field> = Held<Field> extends readonly unknown[] ? Held<Field> : Held<Field> | undefined;

/** The parts of all that the fields of a reply hold, enciphered or not; or of the list that it is itself. */
export type ReplyParts<Reply> = Reply extends Single | readonly unknown[]
  ? Parts<Reply>
  : { [Name in keyof Reply as NoParts extends Parts<Held<Reply[Name]>> ? never : Name]-?: Parts<Held<Reply[Name]>> };
