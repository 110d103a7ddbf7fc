import { city } from '../data/city.ts';

/**
 * The route between two positions, in the format of the map provider's web service. Returns undefined if the path is
 * not a request for a route.
 */
export function roadRoute(path: string): object | undefined {
  const [, ...endPoints] = /^\/route\/v1\/driving\/([\d.-]+),([\d.-]+);([\d.-]+),([\d.-]+)$/.exec(path) ?? [];
  if (!endPoints.length) return undefined;
  const [fromLongitude, fromLatitude, toLongitude, toLatitude] = endPoints.map(Number);
  const found = city().route([fromLatitude, fromLongitude], [toLatitude, toLongitude]);
  if (!found) return { code: 'NoRoute', routes: [] };
  const coordinates = found.line.map(([latitude, longitude]) => [longitude, latitude]);
  const geometry = { type: 'LineString', coordinates };
  return { code: 'Ok', routes: [{ geometry, distance: found.metres, duration: found.seconds }] };
}
