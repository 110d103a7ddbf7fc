import type { CustomerAddress } from '../records/location.ts';
import { normalizeForSearch } from './search-matcher.ts';

type Parts = Pick<
  CustomerAddress,
  'Address1' | 'Address2' | 'City' | 'ZipPostalCode' | 'StateProvinceName' | 'CountryName'
>;

/**
 * Matches Hebrew and Arabic letters. In such an address each part between commas needs its own writing direction.
 * Otherwise house numbers would appear in the wrong place.
 */
const rightToLeft = /[\u0590-\u08ff]/;

const splitAtCommas = (text?: string | null) => (text ?? '').split(',').flatMap((piece) => piece.trim() || []);

/** The words of a piece without house numbers and postal codes, for comparing pieces. */
const nameOf = (piece: string) =>
  normalizeForSearch(piece)
    .split(/\s+/)
    .filter((word) => !/\d/.test(word))
    .join(' ');

/**
 * Writes an address in one line: the customer's own text, the map's additions to it, then town, state and country. If
 * both name the same street, the customer's text counts, because the map sometimes returns the neighbour's house
 * number.
 */
export function addressLine(address: Partial<Parts>): string {
  const { Address1, Address2, City, ZipPostalCode, StateProvinceName, CountryName } = address;
  const town = splitAtCommas(City).join(', ');
  const region = [StateProvinceName, CountryName].flatMap(splitAtCommas).filter((name) => name !== town);
  const names = [town, ...region].map(nameOf);
  const isNew = (piece: string) =>
    !piece.split(/\s+/).includes(ZipPostalCode!) && !(nameOf(piece) && names.includes(nameOf(piece)));

  const own = splitAtCommas(Address1).filter(isNew);
  const isOwn = (piece: string) =>
    own.some((typed) => typed === piece || (nameOf(piece) && ` ${nameOf(typed)} `.includes(` ${nameOf(piece)} `)));
  const additions = splitAtCommas(Address2).filter((piece) => isNew(piece) && !isOwn(piece));

  const townAndCode = [town, ZipPostalCode].filter(Boolean).join('-');
  const line = [...own, ...additions, townAndCode, ...region].filter(Boolean).join(', ');
  return rightToLeft.test(line) ? line.replace(/[^,\s][^,]*/g, '\u2068$&\u2069') : line;
}
