import { environment } from '../environments/environment.ts';
import type { FoundPlace } from '../records/location.ts';
import { loadHostedMaps } from './hosted-maps.ts';
import type { Coordinates } from './position.ts';
import { timeoutsMs, request } from './request.ts';

export interface PlaceEntry {
  description: string;
  /** Only the map provider's search sets this id. `locate` needs it to request the position. */
  place_id?: string;
  Latitude?: number;
  Longitude?: number;
}

export interface PlaceSearch {
  find(text: string): Promise<PlaceEntry[]>;
  /** The position of a found place; undefined if the service doesn't know it. */
  locate(place: PlaceEntry): Promise<Coordinates | undefined>;
}

export const publicPlaceSearch: PlaceSearch = {
  async find(text) {
    const query = new URLSearchParams({ q: text, format: 'json' });
    const reply = await request(`${environment.map.search}?${query}`);
    const places = (await reply.json()) as FoundPlace[];
    return places.map(({ display_name: description, lat, lon }) => ({
      description,
      Latitude: Number(lat),
      Longitude: Number(lon),
    }));
  },
  async locate({ Latitude: latitude, Longitude: longitude }) {
    return latitude === undefined || longitude === undefined ? undefined : { latitude, longitude };
  },
};

/** Returns the map provider's answer to a call; undefined if it finds nothing or doesn't answer in time. */
const resultOrTimeout = <Found>(ask: (answer: (found: Found | null) => void) => void) =>
  new Promise<Found | undefined>((resolve) => {
    setTimeout(resolve, timeoutsMs.service);
    ask((found) => resolve(found ?? undefined));
  });

export const hostedPlaceSearch: PlaceSearch = {
  async find(input) {
    const { places } = await loadHostedMaps();
    const search = new places.AutocompleteService();
    return (await resultOrTimeout<PlaceEntry[]>((answer) => search.getPlacePredictions({ input }, answer))) ?? [];
  },
  async locate({ place_id: placeId = '' }) {
    const { places } = await loadHostedMaps();
    const service = new places.PlacesService(document.createElement('div'));
    return toCoordinates(
      await resultOrTimeout<LocatedPlace>((answer) => service.getDetails({ placeId, fields: ['geometry'] }, answer)),
    );
  },
};

export async function positionOfAddress(address: string): Promise<Coordinates | undefined> {
  const { Geocoder } = await loadHostedMaps();
  const places = await resultOrTimeout<LocatedPlace[]>((answer) => new Geocoder().geocode({ address }, answer));
  return toCoordinates(places?.[0]);
}

interface LocatedPlace {
  geometry?: { location: { lat(): number; lng(): number } };
}

function toCoordinates(place: LocatedPlace | undefined): Coordinates | undefined {
  const location = place?.geometry?.location;
  return location && { latitude: location.lat(), longitude: location.lng() };
}
