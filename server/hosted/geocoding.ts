import type { GeocodedAddress } from '../../src/records/location.ts';
import { city } from '../data/city.ts';
import { farCityAt } from '../data/far-cities.ts';

type AddressPart = [text: string | number | null, ...types: string[]];

/**
 * Finds the address at a position, given as "latitude,longitude". The reply has the format of the map provider's web
 * service.
 */
export function geocode(position: string): { results: GeocodedAddress[]; status: string } {
  const [latitude, longitude] = position.split(',').map(Number);
  const found = Number.isFinite(latitude + longitude)
    ? (city().address(latitude, longitude) ?? farCityAt(latitude, longitude))
    : null;
  if (!found) return { results: [], status: 'ZERO_RESULTS' };

  const parts: AddressPart[] = [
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
