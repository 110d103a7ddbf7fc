import { searchMatcher } from '../../src/common/search-matcher.ts';
import { countries } from './countries.ts';
import { regions } from './regions.ts';

/** A position within this distance of a city's centre belongs to the city. */
const radiusDegrees = 0.1;

/** The cities outside of the map. Their positions are made up: one degree from each other. */
const farCities = () =>
  countries.flatMap(({ id, name: country, position: [lat, lon] }) =>
    regions()
      .filter(({ countryId }) => countryId === id)
      .flatMap(({ cities, name: region }, row) =>
        region === 'Merovan'
          ? []
          : cities.map(({ name: city, postalCodes: [postalCode] }, column) => ({
              text: `${postalCode} ${city}, ${country}`,
              number: null,
              street: null,
              district: null,
              postalCode,
              city,
              region,
              country,
              countryCode: country.slice(0, 2).toUpperCase(),
              lat: lat + row,
              lon: lon + column,
            })),
      ),
  );

export const farCityAt = (lat: number, lon: number) =>
  farCities().find((one) => Math.hypot(one.lat - lat, one.lon - lon) < radiusDegrees);

export function farCitiesNamed(text: string) {
  const matches = searchMatcher(text);
  return farCities().filter((one) => matches(one.text));
}
