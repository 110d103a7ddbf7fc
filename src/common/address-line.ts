import type { CustomerAddress } from '../records/location.ts';
import { normalizeForSearch } from './search-matcher.ts';

type Parts = Pick<
  CustomerAddress,
  'Address1' | 'Address2' | 'City' | 'ZipPostalCode' | 'StateProvinceName' | 'CountryName'
>;

/** Beside Arabic words a house number would leave its street: each piece then keeps its own direction. */
const rightToLeft = /[\u0590-\u08ff]/;

const pieces = (text?: string | null) => (text ?? '').split(',').flatMap((piece) => piece.trim() || []);

/** What a piece names, without the numbers of houses and the post codes. */
const nameOf = (piece: string) =>
  normalizeForSearch(piece)
    .split(/\s+/)
    .filter((word) => !/\d/.test(word))
    .join(' ');

/**
 * An address in one line: the customer's own words, what the map adds to them, then town, state and country. The map
 * names the house under the pin, which may be the neighbour's: of the same street the customer's own number holds.
 */
export function addressLine(address: Partial<Parts>): string {
  const { Address1, Address2, City, ZipPostalCode, StateProvinceName, CountryName } = address;
  const town = pieces(City).join(', ');
  const region = [StateProvinceName, CountryName].flatMap(pieces).filter((name) => name !== town);
  const names = [town, ...region].map(nameOf);
  const isNews = (piece: string) =>
    !piece.split(/\s+/).includes(ZipPostalCode!) && !(nameOf(piece) && names.includes(nameOf(piece)));

  const own = pieces(Address1).filter(isNews);
  const isOwn = (piece: string) =>
    own.some((said) => said === piece || (nameOf(piece) && ` ${nameOf(said)} `.includes(` ${nameOf(piece)} `)));
  const found = pieces(Address2).filter((piece) => isNews(piece) && !isOwn(piece));

  const code = [town, ZipPostalCode].filter(Boolean).join('-');
  const line = [...own, ...found, code, ...region].filter(Boolean).join(', ');
  return rightToLeft.test(line) ? line.replace(/[^,\s][^,]*/g, '\u2068$&\u2069') : line;
}
