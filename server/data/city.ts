import { createRequire } from 'node:module';
import type * as cityMap from './city/map.mjs';

type CityMap = typeof cityMap;

const load = createRequire(import.meta.url);
let map: CityMap | undefined;

/** The city with its addresses, streets and ways. Reading it takes a moment, so it happens on first use. */
export const city = (): CityMap => (map ??= load('./city/map.mjs') as CityMap);

/** "27 Tanner Street, Old Mill" */
export function streetAddress([latitude, longitude]: readonly [number, number]): string {
  const found = city().address(latitude, longitude);
  return found ? `${found.number} ${found.street}, ${found.district}` : '';
}
