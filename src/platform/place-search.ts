/*
 * Finds places by text and turns a chosen one into coordinates, through two interchangeable
 * searches. The default search already puts the coordinates into each entry, so its `locate` makes
 * no request. Google's search gives only a description and an id, and its `locate` asks for the
 * position with that id. An entry must therefore go back to the search that found it.
 */
import { environment } from '../environments/environment.ts';
import type { FoundPlace } from '../records/location.ts';
import { loadGoogleMaps } from './hosted-maps.ts';
import type { Coordinates } from './position.ts';
import { timeoutsMs, request } from './request.ts';

export interface PlaceEntry {
  description: string;
  /** Only Google's search sets this id. `locate` needs it to request the position. */
  place_id?: string;
  Latitude?: number;
  Longitude?: number;
}

export interface PlaceSearch {
  find(text: string): Promise<PlaceEntry[]>;
  /** Returns the position of a place that `find` has found; undefined if the position is unknown. */
  locate(place: PlaceEntry): Promise<Coordinates | undefined>;
}

export const defaultPlaceSearch: PlaceSearch = {
  async find(text) {
    const query = new URLSearchParams({ q: text, format: 'json' });
    const reply = await request(`${environment.map.search}?${query}`);
    const places = (await reply.json()) as FoundPlace[];
    // The coordinates become numbers here, so a `lat` of "52.5" is stored as 52.5.
    return places.map(({ display_name: description, lat, lon }) => ({
      description,
      Latitude: Number(lat),
      Longitude: Number(lon),
    }));
  },
  async locate({ Latitude: latitude, Longitude: longitude }) {
    // Compares with `undefined` because 0 is a valid coordinate, on the equator or the prime
    // meridian.
    return latitude === undefined || longitude === undefined ? undefined : { latitude, longitude };
  },
};

/** Returns what Google's map service finds; undefined if it finds nothing or doesn't answer in time. */
const askGoogle = <Found>(ask: (onFound: (found: Found | null) => void) => void) =>
  new Promise<Found | undefined>((resolve) => {
    // Whichever comes first, timer or answer, settles the promise, and the other then has no
    // effect. This time limit doesn't include loading the script, whose failure rejects in the
    // callers.
    setTimeout(resolve, timeoutsMs.service);
    ask((found) => resolve(found ?? undefined));
  });

export const googlePlaceSearch: PlaceSearch = {
  async find(input) {
    const { places } = await loadGoogleMaps();
    const search = new places.AutocompleteService();
    return (await askGoogle<PlaceEntry[]>((onFound) => search.getPlacePredictions({ input }, onFound))) ?? [];
  },
  async locate({ place_id: placeId = '' }) {
    const { places } = await loadGoogleMaps();
    // The service's constructor requires an element, but this one is never added to the page.
    const service = new places.PlacesService(document.createElement('div'));
    return toCoordinates(
      await askGoogle<LocatedPlace>((onFound) => service.getDetails({ placeId, fields: ['geometry'] }, onFound)),
    );
  },
};

export async function positionOfAddress(address: string): Promise<Coordinates | undefined> {
  const { Geocoder } = await loadGoogleMaps();
  const places = await askGoogle<LocatedPlace[]>((onFound) => new Geocoder().geocode({ address }, onFound));
  // Only the first match counts. A missing list, an empty list or a place without geometry all
  // give undefined.
  return toCoordinates(places?.[0]);
}

interface LocatedPlace {
  geometry?: { location: { lat(): number; lng(): number } };
}

function toCoordinates(place: LocatedPlace | undefined): Coordinates | undefined {
  const location = place?.geometry?.location;
  return location && { latitude: location.lat(), longitude: location.lng() };
}
