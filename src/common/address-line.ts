import type { CustomerAddress } from '../records/location.ts';
import { normalizeForSearch } from './search-matcher.ts';

type AddressFields = Pick<
  CustomerAddress,
  'Address1' | 'Address2' | 'City' | 'ZipPostalCode' | 'StateProvinceName' | 'CountryName'
>;

/**
 * Matches Hebrew and Arabic letters. In an address with such letters, each part between commas needs its own writing
 * direction. Otherwise house numbers would appear in the wrong place.
 */
const rightToLeftLetter = /[\u0590-\u08ff]/;

const splitAtCommas = (text?: string | null) => (text ?? '').split(',').flatMap((piece) => piece.trim() || []);

/** The words of a piece of an address, without house numbers and postal codes, for comparing pieces. */
const wordsOf = (piece: string) =>
  normalizeForSearch(piece)
    .split(/\s+/)
    .filter((word) => !/\d/.test(word))
    .join(' ');

/**
 * Writes an address in one line: the customer's own text, the map's additions to it, then town, state and country. If
 * the customer and the map name the same street, the customer's text is used, because the map sometimes returns the
 * neighbour's house number.
 */
export function addressLine(address: Partial<AddressFields>): string {
  const { Address1, Address2, City, ZipPostalCode, StateProvinceName, CountryName } = address;
  const town = splitAtCommas(City).join(', ');
  const region = [StateProvinceName, CountryName].flatMap(splitAtCommas).filter((name) => name !== town);
  const names = [town, ...region].map(wordsOf);
  const isStreetLevel = (piece: string) =>
    !piece.split(/\s+/).includes(ZipPostalCode!) && !(wordsOf(piece) && names.includes(wordsOf(piece)));

  const ownPieces = splitAtCommas(Address1).filter(isStreetLevel);
  const isInOwnPieces = (piece: string) =>
    ownPieces.some((own) => own === piece || (wordsOf(piece) && ` ${wordsOf(own)} `.includes(` ${wordsOf(piece)} `)));
  const additions = splitAtCommas(Address2).filter((piece) => isStreetLevel(piece) && !isInOwnPieces(piece));

  const townAndCode = [town, ZipPostalCode].filter(Boolean).join('-');
  const line = [...ownPieces, ...additions, townAndCode, ...region].filter(Boolean).join(', ');
  return rightToLeftLetter.test(line) ? line.replace(/[^,\s][^,]*/g, '\u2068$&\u2069') : line;
}
