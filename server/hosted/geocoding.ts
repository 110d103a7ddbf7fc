/*
 * Turns a position into an address in the form of a geocoding reply. The city is asked first and
 * the far cities after it. The address found is then split into typed components, without those
 * that have no text.
 */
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
  // If a coordinate is missing or isn't a number, the sum is NaN, and the reply is ZERO_RESULTS.
  const address = Number.isFinite(latitude + longitude)
    ? (city().address(latitude, longitude) ?? farCityAt(latitude, longitude))
    : null;
  if (!address) return { results: [], status: 'ZERO_RESULTS' };

  // The first type of each part matters: the country is recognised by it below and gets its code
  // as short name.
  const parts: AddressPart[] = [
    [address.number, 'street_number'],
    [address.street, 'route'],
    [address.district, 'political', 'sublocality', 'sublocality_level_1'],
    [address.city, 'locality', 'political'],
    [address.region, 'administrative_area_level_1', 'political'],
    [address.country, 'country', 'political'],
    [address.postalCode, 'postal_code'],
  ];
  const components = parts
    .filter(([text]) => text)
    .map(([text, ...types]) => ({
      long_name: String(text),
      short_name: types[0] === 'country' ? address.countryCode : String(text),
      types,
    }));
  // This is the position of the address found, which can differ from the one asked for.
  const geometry = { location: { lat: address.lat, lng: address.lon } };
  return { results: [{ formatted_address: address.text, address_components: components, geometry }], status: 'OK' };
}
