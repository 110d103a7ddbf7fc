import type { Coordinates } from '../../platform/position.ts';
import type { GeocodedAddress, UserLocation } from '../../records/location.ts';

type Component = GeocodedAddress['address_components'][number];

/** Halves are rounded away from zero. */
export function roundTo(decimals: number, value: number): number {
  const unit = 10 ** decimals;
  return (Math.sign(value) * Math.round(Math.abs(value) * unit)) / unit;
}

/** Returns a function that finds a part of the address by its type, such as "country". */
function partReader({ address_components: components }: GeocodedAddress) {
  return (type: string, form: keyof Omit<Component, 'types'> = 'long_name', typeIndex = 0) =>
    components.findLast(({ types }) => types[typeIndex] === type)?.[form] ?? '';
}

const subLocality = (address: GeocodedAddress) => partReader(address)('sublocality_level_1', 'long_name', 2);

/** Converts an address into a place that shows the whole address text, at the given position. */
export function namedPlace(address: GeocodedAddress, { latitude, longitude }: Coordinates): UserLocation {
  const part = partReader(address);
  return {
    Country: part('country'),
    State: part('administrative_area_level_1'),
    City: part('locality'),
    CountryCode: part('country', 'short_name'),
    Latitude: latitude,
    Longitude: longitude,
    PostalCode: part('postal_code'),
    SubAdministrativeArea: '',
    SubLocality: subLocality(address),
    SubThoroughfare: '',
    Thoroughfare: '',
    DisplayAddress: address.formatted_address,
    FullAddress: address.formatted_address,
    Name: '',
    Id: 0,
    Tag: '',
  };
}

export const placeFromSearch = (description: string, at: Coordinates): UserLocation =>
  namedPlace({ formatted_address: description, address_components: [] }, at);

/**
 * Converts the first address that has a district, or else the first of all, into a place. The place gets a short name,
 * such as the name of the district or city.
 */
export function nearbyPlace(addresses: readonly GeocodedAddress[], at: Coordinates): UserLocation | undefined {
  const address = addresses.find(subLocality) ?? addresses.at(0);
  if (!address) return undefined;
  const part = partReader(address);
  const location = address.geometry?.location;
  const place = {
    ...namedPlace(address, location ? { latitude: location.lat, longitude: location.lng } : at),
    SubAdministrativeArea: part('administrative_area_level_2'),
    SubThoroughfare: part('street_number'),
    Thoroughfare: part('route'),
  };
  return { ...place, DisplayAddress: shortName(place), FullAddress: fullAddress(place) };
}

function shortName(place: UserLocation): string {
  const { Thoroughfare: street, SubAdministrativeArea: area } = place;
  const inArea = area && [street, area].filter(Boolean).join(', ');
  return place.SubLocality || place.City || inArea || place.Country || 'Your Current Location';
}

function fullAddress(place: UserLocation): string {
  const { SubLocality, SubThoroughfare, Thoroughfare, City, State, Country, PostalCode } = place;
  const parts = [SubLocality, SubThoroughfare, Thoroughfare, City, State, Country].filter(Boolean);
  if (parts.length && PostalCode) return `${parts.join(', ')}, ${PostalCode}.`;
  return parts.join(', ') || PostalCode;
}
