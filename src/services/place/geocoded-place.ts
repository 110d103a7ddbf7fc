import type { Coordinates } from '../../platform/position.ts';
import type { GeocodedAddress, UserLocation } from '../../records/location.ts';

type AddressComponent = GeocodedAddress['address_components'][number];

/** Rounds a number to some decimals. With no decimals, 0.5 becomes 1, and -0.5 becomes -1. */
export function roundTo(decimals: number, value: number): number {
  const factor = 10 ** decimals;
  return (Math.sign(value) * Math.round(Math.abs(value) * factor)) / factor;
}

/**
 * Returns a function that finds a part of the address by its type, such as "country". A part has a list of types, of
 * which only the one at `typeIndex` is compared.
 */
function partReader({ address_components: components }: GeocodedAddress, { typeIndex = 0 } = {}) {
  return (type: string, form: keyof Omit<AddressComponent, 'types'> = 'long_name') =>
    components.findLast(({ types }) => types[typeIndex] === type)?.[form] ?? '';
}

const readSubLocality = (address: GeocodedAddress) => partReader(address, { typeIndex: 2 })('sublocality_level_1');

/** Converts an address into a place that shows the whole address text, at the given position. */
export function placeFromAddress(address: GeocodedAddress, { latitude, longitude }: Coordinates): UserLocation {
  const readPart = partReader(address);
  return {
    Country: readPart('country'),
    State: readPart('administrative_area_level_1'),
    City: readPart('locality'),
    CountryCode: readPart('country', 'short_name'),
    Latitude: latitude,
    Longitude: longitude,
    PostalCode: readPart('postal_code'),
    SubAdministrativeArea: '',
    SubLocality: readSubLocality(address),
    SubThoroughfare: '',
    Thoroughfare: '',
    DisplayAddress: address.formatted_address,
    FullAddress: address.formatted_address,
    Name: '',
    Id: 0,
    Tag: '',
  };
}

export const placeFromSearch = (description: string, position: Coordinates): UserLocation =>
  placeFromAddress({ formatted_address: description, address_components: [] }, position);

/**
 * Returns a place with a short name, such as the name of the district or city. It uses the first address that contains
 * a district. If there is none, it uses the first address of the list.
 */
export function nearbyPlace(addresses: readonly GeocodedAddress[], position: Coordinates): UserLocation | undefined {
  const address = addresses.find(readSubLocality) ?? addresses.at(0);
  if (!address) return undefined;
  const readPart = partReader(address);
  const location = address.geometry?.location;
  const place = {
    ...placeFromAddress(address, location ? { latitude: location.lat, longitude: location.lng } : position),
    SubAdministrativeArea: readPart('administrative_area_level_2'),
    SubThoroughfare: readPart('street_number'),
    Thoroughfare: readPart('route'),
  };
  return { ...place, DisplayAddress: shortName(place), FullAddress: fullAddress(place) };
}

function shortName(place: UserLocation): string {
  const { Thoroughfare: street, SubAdministrativeArea: area } = place;
  const streetAndArea = area && [street, area].filter(Boolean).join(', ');
  return place.SubLocality || place.City || streetAndArea || place.Country || 'Your Current Location';
}

function fullAddress(place: UserLocation): string {
  const { SubLocality, SubThoroughfare, Thoroughfare, City, State, Country, PostalCode } = place;
  const parts = [SubLocality, SubThoroughfare, Thoroughfare, City, State, Country].filter(Boolean);
  if (parts.length && PostalCode) return `${parts.join(', ')}, ${PostalCode}.`;
  return parts.join(', ') || PostalCode;
}
