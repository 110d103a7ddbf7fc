import type { GeocodedAddress } from '../../src/records/location.ts';

type Part = [text: string | number | null, ...types: string[]];

/** Names the address at a position, "latitude,longitude", as the map provider's web service does. */
export async function geocode(position: string): Promise<{ results: GeocodedAddress[]; status: string }> {
  const { address } = await import('../data/city/map.mjs');
  const [latitude, longitude] = position.split(',').map(Number);
  const found = Number.isFinite(latitude + longitude) ? address(latitude, longitude) : null;
  if (!found) return { results: [], status: 'ZERO_RESULTS' };

  const parts: Part[] = [
    [found.number, 'street_number'],
    [found.street, 'route'],
    [found.district, 'political', 'sublocality', 'sublocality_level_1'],
    [found.city, 'locality', 'political'],
    [found.region, 'administrative_area_level_1', 'political'],
    [found.country, 'country', 'political'],
    [found.postalCode, 'postal_code'],
  ];
  const components = parts
    .filter(([text]) => text)
    .map(([text, ...types]) => ({
      long_name: String(text),
      short_name: types[0] === 'country' ? found.countryCode : String(text),
      types,
    }));
  const geometry = { location: { lat: found.lat, lng: found.lon } };
  return { results: [{ formatted_address: found.text, address_components: components, geometry }], status: 'OK' };
}
