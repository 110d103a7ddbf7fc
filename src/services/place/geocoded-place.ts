import type { Coordinates } from '../../platform/position.ts';
import type { GeocodedAddress, UserLocation } from '../../records/location.ts';

type Component = GeocodedAddress['address_components'][number];

/** Rounds to the nearest, halves away from zero. */
export function roundTo(decimals: number, value: number): number {
  const unit = 10 ** decimals;
  return (Math.sign(value) * Math.round(Math.abs(value) * unit)) / unit;
}

function reader({ address_components: components }: GeocodedAddress) {
  const last = (type: string, at: number) => components.findLast(({ types }) => types[at] === type);
  return (type: string, form: keyof Omit<Component, 'types'> = 'long_name', at = 0) => last(type, at)?.[form] ?? '';
}

const subLocality = (address: GeocodedAddress) => reader(address)('sublocality_level_1', 'long_name', 2);

/** An address under its whole text, at the position that was asked for. */
export function namedPlace(address: GeocodedAddress, { latitude, longitude }: Coordinates): UserLocation {
  const part = reader(address);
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

/** A place that a search has found: its words are all that is known beside its position. */
export const placeOfEntry = (description: string, at: Coordinates): UserLocation =>
  namedPlace({ formatted_address: description, address_components: [] }, at);

/** The address that says most about where somebody is, under the short name that people use for the place. */
export function nearbyPlace(addresses: readonly GeocodedAddress[], at: Coordinates): UserLocation | undefined {
  const address = addresses.find(subLocality) ?? addresses.at(0);
  if (!address) return undefined;
  const part = reader(address);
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
