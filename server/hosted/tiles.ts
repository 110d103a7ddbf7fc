import { city } from '../data/city.ts';

const tiles = new Map<string, string>();
const maxTiles = 4000;

/**
 * A tile of the map as SVG, cached after the first use. Returns undefined for other paths and for zoom levels without
 * tiles.
 */
export function tile(path: string): string | undefined {
  const [, zoom, column, row] = (/^\/tiles\/(\d+)\/(\d+)\/(\d+)\.png$/.exec(path) ?? []).map(Number);
  if (!(zoom >= 11 && zoom <= 18)) return undefined;
  const svg = tiles.get(path) ?? city().tile(zoom, column, row);
  if (tiles.size >= maxTiles) tiles.clear();
  tiles.set(path, svg);
  return svg;
}
