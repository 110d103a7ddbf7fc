import { createRequire } from 'node:module';
import type * as cityMap from './city/map.mjs';

type CityMap = typeof cityMap;

const requireModule = createRequire(import.meta.url);
let map: CityMap | undefined;

/** The map of the demo city, with its addresses and streets. It is read on first use, because that takes a moment. */
export const city = (): CityMap => (map ??= requireModule('./city/map.mjs') as CityMap);

/** The address nearest to a position: "27 Tanner Street, Old Mill". Returns an empty text far away from the city. */
export function streetAddress([latitude, longitude]: readonly [number, number]): string {
  const found = city().address(latitude, longitude);
  return found ? `${found.number} ${found.street}, ${found.district}` : '';
}
