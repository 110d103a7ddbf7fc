export type Position = readonly [latitude: number, longitude: number];

const earthRadiusKm = 6371;
const radians = (degrees: number) => (degrees * Math.PI) / 180;

/** The straight distance between two positions, in kilometres. */
export function distance([lat, lon]: Position, [toLat, toLon]: Position): number {
  const [north, east] = [radians(toLat - lat), radians(toLon - lon)];
  const half = Math.sin(north / 2) ** 2 + Math.cos(radians(lat)) * Math.cos(radians(toLat)) * Math.sin(east / 2) ** 2;
  return 2 * earthRadiusKm * Math.asin(Math.sqrt(half));
}
