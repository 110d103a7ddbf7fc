import type { CustomerAddress } from '../records/location.ts';
import { normalizeForSearch } from './search-matcher.ts';

type AddressFields = Pick<
  CustomerAddress,
  'Address1' | 'Address2' | 'City' | 'ZipPostalCode' | 'StateProvinceName' | 'CountryName'
>;

/**
 * Matches Hebrew and Arabic letters. In an address with such letters, each piece between commas needs its own writing
 * direction. Otherwise house numbers would appear in the wrong place.
 */
const rightToLeftLetter = /[\u0590-\u08ff]/;

const splitAtCommas = (text?: string | null) => (text ?? '').split(',').flatMap((piece) => piece.trim() || []);

/** Prepares a piece of an address for comparisons, in which house numbers and postal codes don't count. */
const normalizePiece = (piece: string) =>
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
  const stateAndCountry = [StateProvinceName, CountryName].flatMap(splitAtCommas).filter((name) => name !== town);
  const regionNames = [town, ...stateAndCountry].map(normalizePiece);
  const isStreetLevel = (piece: string) =>
    !piece.split(/\s+/).includes(ZipPostalCode!) &&
    !(normalizePiece(piece) && regionNames.includes(normalizePiece(piece)));

  const typedPieces = splitAtCommas(Address1).filter(isStreetLevel);
  const isInTypedPieces = (piece: string) =>
    typedPieces.some(
      (typed) =>
        typed === piece ||
        (normalizePiece(piece) && ` ${normalizePiece(typed)} `.includes(` ${normalizePiece(piece)} `)),
    );
  const mapPieces = splitAtCommas(Address2).filter((piece) => isStreetLevel(piece) && !isInTypedPieces(piece));

  const townAndCode = [town, ZipPostalCode].filter(Boolean).join('-');
  const line = [...typedPieces, ...mapPieces, townAndCode, ...stateAndCountry].filter(Boolean).join(', ');
  return rightToLeftLetter.test(line) ? line.replace(/[^,\s][^,]*/g, '\u2068$&\u2069') : line;
}
