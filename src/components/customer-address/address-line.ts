import type { CustomerAddress } from '../../records/location.ts';
import { TitleCasePipe } from '../pipes/title-case.pipe.ts';

const titleCase = new TitleCasePipe();
const pieces = (text: string) => text.split(',').map((piece) => piece.trim());
const says = (piece: string, words: string) => ` ${piece} `.toLowerCase().includes(` ${words} `.toLowerCase());

/**
 * The parts of an address with what stands before each. The customer's own words, the map's and the names of town and
 * country overlap; what has been said already is left out.
 */
export function addressLine(
  address: Partial<CustomerAddress>,
  [beforeCode, beforeState] = ['-', ', '],
): { separator: string; text: string }[] {
  const { Address1, Address2, City, ZipPostalCode, StateProvinceName, CountryName } = address;
  const said = pieces(Address1 ?? '');
  const line = [{ separator: '', text: titleCase.transform(Address1 ?? '') }];
  const add = (separator: string, text: string | null | undefined, isCode = false) => {
    if (text === null || text === undefined) return;
    const news = pieces(text).filter((piece) => !piece || !said.some((other) => says(other, piece)));
    const words = news.join(', ');
    if (news.length) line.push({ separator, text: isCode ? words : titleCase.transform(words) });
    said.push(...news);
  };
  add(', ', Address2);
  add(', ', City);
  add(beforeCode, ZipPostalCode, true);
  add(beforeState, StateProvinceName);
  add(beforeState, CountryName);
  return line;
}
