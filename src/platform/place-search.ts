import { environment } from '../environments/environment.ts';
import type { FoundPlace } from '../records/location.ts';
import { hostedMaps } from './hosted-maps.ts';
import type { Coordinates } from './position.ts';
import { request } from './request.ts';

/** A place that a search has found, under the words that name it. */
export interface PlaceEntry {
  description: string;
  /** Given by the hosted search, which tells the position only when asked for it. */
  place_id?: string;
  Latitude?: number;
  Longitude?: number;
}

export interface PlaceSearch {
  find(text: string): Promise<PlaceEntry[]>;
  /** Where a found place lies; undefined when the service cannot say. */
  locate(place: PlaceEntry): Promise<Coordinates | undefined>;
}

export const openPlaceSearch: PlaceSearch = {
  async find(text) {
    const query = new URLSearchParams({ q: text, format: 'json' });
    const reply = await request(`${environment.map.search}?${query}`);
    const found = (await reply.json()) as FoundPlace[];
    return found.map(({ display_name: description, lat, lon }) => ({
      description,
      Latitude: Number(lat),
      Longitude: Number(lon),
    }));
  },
  async locate({ Latitude: latitude, Longitude: longitude }) {
    return latitude === undefined || longitude === undefined ? undefined : { latitude, longitude };
  },
};

export const hostedPlaceSearch: PlaceSearch = {
  async find(input) {
    const { places } = await hostedMaps();
    return new Promise((resolve) => {
      new places.AutocompleteService().getPlacePredictions({ input }, (found) => resolve(found ?? []));
    });
  },
  async locate({ place_id: placeId = '' }) {
    const { places } = await hostedMaps();
    return new Promise((resolve) => {
      const service = new places.PlacesService(document.createElement('div'));
      service.getDetails({ placeId, fields: ['geometry'] }, (found) => resolve(position(found)));
    });
  },
};

/** Where the hosted geocoder puts an address. */
export async function positionOfAddress(address: string): Promise<Coordinates | undefined> {
  const { Geocoder } = await hostedMaps();
  return new Promise((resolve) => new Geocoder().geocode({ address }, (found) => resolve(position(found?.[0]))));
}

type Located = { geometry?: { location: { lat(): number; lng(): number } } } | null | undefined;

function position(found: Located): Coordinates | undefined {
  const location = found?.geometry?.location;
  return location && { latitude: location.lat(), longitude: location.lng() };
}
