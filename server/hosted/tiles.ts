import { city } from '../data/city.ts';

const tiles = new Map<string, string>();
const maxTiles = 4000;

/**
 * A tile of the map as SVG, cached after the first use. Returns undefined for other paths and for zoom levels without
 * tiles.
 */
export function tile(path: string): string | undefined {
  const [, z, x, y] = (/^\/tiles\/(\d+)\/(\d+)\/(\d+)\.png$/.exec(path) ?? []).map(Number);
  if (!(z >= 11 && z <= 18)) return undefined;
  const svg = tiles.get(path) ?? city().tile(z, x, y);
  if (tiles.size >= maxTiles) tiles.clear();
  tiles.set(path, svg);
  return svg;
}
