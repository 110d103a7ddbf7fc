import type { FoundPlace } from '../../src/records/location.ts';
import { city } from '../data/city.ts';

/** Places for a typed text, in the form of the public place search. */
export const searchPlaces = (text: string): FoundPlace[] =>
  city()
    .search(text)
    .map(({ text: display_name, lat, lon }) => ({ display_name, lat: String(lat), lon: String(lon) }));
