/*
 * Looks up addresses for a position with one GET request and passes on the `results` array in the
 * order of the reply.
 */
import { environment } from '../environments/environment.ts';
import type { GeocodedAddress } from '../records/location.ts';
import type { Coordinates } from './position.ts';
import { request } from './request.ts';

/** The addresses at a position, the nearest first. */
export async function addressesAt({ latitude, longitude }: Coordinates, apiKey: string): Promise<GeocodedAddress[]> {
  // Latitude 52.5 and longitude 13.4 become `latlng=52.5,13.4`.
  const reply = await request(`${environment.geocoder}?latlng=${latitude},${longitude}&key=${apiKey}`);
  return ((await reply.json()) as { results: GeocodedAddress[] }).results;
}
