import { environment } from '../environments/environment.ts';
import type { FoundPlace } from '../records/location.ts';
import { hostedMaps } from './hosted-maps.ts';
import type { Coordinates } from './position.ts';
import { timeoutsMs, request } from './request.ts';

export interface PlaceEntry {
  description: string;
  /** Set only by the hosted search: the id with which `locate` requests the position. */
  place_id?: string;
  Latitude?: number;
  Longitude?: number;
}

export interface PlaceSearch {
  find(text: string): Promise<PlaceEntry[]>;
  /** The position of a found place; undefined if the service doesn't know it. */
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

/** The result of a call to the hosted service; undefined if it finds nothing or doesn't answer in time. */
const resultOrTimeout = <Found>(ask: (answer: (found: Found | null) => void) => void) =>
  new Promise<Found | undefined>((resolve) => {
    setTimeout(resolve, timeoutsMs.service);
    ask((found) => resolve(found ?? undefined));
  });

export const hostedPlaceSearch: PlaceSearch = {
  async find(input) {
    const { places } = await hostedMaps();
    const search = new places.AutocompleteService();
    return (await resultOrTimeout<PlaceEntry[]>((answer) => search.getPlacePredictions({ input }, answer))) ?? [];
  },
  async locate({ place_id: placeId = '' }) {
    const { places } = await hostedMaps();
    const service = new places.PlacesService(document.createElement('div'));
    return position(
      await resultOrTimeout<Located>((answer) => service.getDetails({ placeId, fields: ['geometry'] }, answer)),
    );
  },
};

export async function positionOfAddress(address: string): Promise<Coordinates | undefined> {
  const { Geocoder } = await hostedMaps();
  return position((await resultOrTimeout<Located[]>((answer) => new Geocoder().geocode({ address }, answer)))?.[0]);
}

interface Located {
  geometry?: { location: { lat(): number; lng(): number } };
}

function position(found: Located | undefined): Coordinates | undefined {
  const location = found?.geometry?.location;
  return location && { latitude: location.lat(), longitude: location.lng() };
}
