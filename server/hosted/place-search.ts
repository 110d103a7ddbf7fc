import { toLatinDigits } from '../../src/common/typed-numbers.ts';
import type { FoundPlace } from '../../src/records/location.ts';
import { city } from '../data/city.ts';
import { farCitiesNamed } from '../data/far-cities.ts';

const maxSearchLetters = 200;

/**
 * Finds places for a typed text. The reply has the format of the map provider's place search. A text that is too long
 * finds nothing.
 */
export function searchPlaces(text: string): FoundPlace[] {
  if (!text.trim() || text.length > maxSearchLetters) return [];
  const nearPlaces = city().search(toLatinDigits(text));
  const found = nearPlaces.length ? nearPlaces : farCitiesNamed(text);
  return found.map(({ text: display_name, lat, lon }) => ({ display_name, lat: String(lat), lon: String(lon) }));
}
