/**
 * Calculates how far apart two points given in degrees are, with the haversine formula on a
 * sphere.
 */
export type Position = readonly [latitude: number, longitude: number];

const earthRadiusKm = 6371;
const toRadians = (degrees: number) => (degrees * Math.PI) / 180;

/** The straight distance between two positions, in kilometres. */
export function distance([lat, lon]: Position, [toLat, toLon]: Position): number {
  const [latDifference, lonDifference] = [toRadians(toLat - lat), toRadians(toLon - lon)];
  const haversine =
    Math.sin(latDifference / 2) ** 2 +
    Math.cos(toRadians(lat)) * Math.cos(toRadians(toLat)) * Math.sin(lonDifference / 2) ** 2;
  // One degree of latitude comes to about 111.2 km.
  return 2 * earthRadiusKm * Math.asin(Math.sqrt(haversine));
}
