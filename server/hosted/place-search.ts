import { latinDigits } from '../../src/common/typed-numbers.ts';
import type { FoundPlace } from '../../src/records/location.ts';
import { city } from '../data/city.ts';
import { farCitiesNamed } from '../data/far-cities.ts';

const mostLetters = 200;

/** Places for a typed text, in the form of the public place search. What is longer than any address names none. */
export function searchPlaces(text: string): FoundPlace[] {
  if (!text.trim() || text.length > mostLetters) return [];
  const near = city().search(latinDigits(text));
  const found = near.length ? near : farCitiesNamed(text);
  return found.map(({ text: display_name, lat, lon }) => ({ display_name, lat: String(lat), lon: String(lon) }));
}
