import type { FoundPlace } from '../../src/records/location.ts';
import { city } from '../data/city.ts';

const mostLetters = 200;

/** Places for a typed text, in the form of the public place search. What is longer than any address names none. */
export const searchPlaces = (text: string): FoundPlace[] =>
  city()
    .search(text.length > mostLetters ? '' : text)
    .map(({ text: display_name, lat, lon }) => ({ display_name, lat: String(lat), lon: String(lon) }));
