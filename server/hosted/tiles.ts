import { city } from '../data/city.ts';

const cachedTiles = new Map<string, string>();
const maxCachedTiles = 4000;

/**
 * The map tile for a URL path. It is SVG, although the path ends in ".png" like those of other map servers. Returns
 * undefined if there is no such tile.
 */
export function findTile(path: string): string | undefined {
  const [, zoom, column, row] = (/^\/tiles\/(\d+)\/(\d+)\/(\d+)\.png$/.exec(path) ?? []).map(Number);
  if (!(zoom >= 11 && zoom <= 18)) return undefined;
  const svg = cachedTiles.get(path) ?? city().tile(zoom, column, row);
  if (cachedTiles.size >= maxCachedTiles) cachedTiles.clear();
  cachedTiles.set(path, svg);
  return svg;
}
