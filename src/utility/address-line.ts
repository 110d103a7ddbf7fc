import type { CustomerAddress } from '../records/location.ts';

type Parts = Pick<
  CustomerAddress,
  'Address1' | 'Address2' | 'City' | 'ZipPostalCode' | 'StateProvinceName' | 'CountryName'
>;

/** Beside Arabic words a house number would leave its street: each piece then keeps its own direction. */
const rightToLeft = /[\u0590-\u08ff]/;

const pieces = (text: string) => text.split(',').map((piece) => piece.trim());
const says = (piece: string, words: string) => ` ${piece} `.toLowerCase().includes(` ${words} `.toLowerCase());

/**
 * An address in one line, in the words in which it was given. The customer's own, the map's and the names of town and
 * country overlap; what has been said already is left out.
 */
export function addressLine(address: Partial<Parts>): string {
  const { Address1, Address2, City, ZipPostalCode, StateProvinceName, CountryName } = address;
  const said: string[] = [];
  const news = (part: string | null | undefined) => {
    const found = pieces(part ?? '').filter((piece) => piece && !said.some((other) => says(other, piece)));
    said.push(...found);
    return found.join(', ');
  };
  const town = [Address1, Address2, City].map(news).filter(Boolean).join(', ');
  const code = [town, news(ZipPostalCode)].filter(Boolean).join('-');
  const line = [code, news(StateProvinceName), news(CountryName)].filter(Boolean).join(', ');
  return rightToLeft.test(line) ? line.replace(/[^,\s][^,]*/g, '\u2068$&\u2069') : line;
}
