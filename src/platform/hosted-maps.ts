/*
 * Loads Google's map script when it is first needed and gives callers its API, typed by the
 * hand-written interfaces here. An API that is already on the global object is returned at once.
 * Otherwise callers share the promise in `loading`, so simultaneous calls add a single script
 * element. A failed or late load rejects for those who wait and clears `loading`.
 */
import { environment } from '../environments/environment.ts';
import { timeoutsMs } from './request.ts';

export interface GooglePosition {
  lat(): number;
  lng(): number;
}
export interface GooglePoint {
  lat: number;
  lng: number;
}
interface PlaceResult {
  geometry?: { location: GooglePosition };
}

export interface GoogleMarker {
  setPosition(point: GooglePoint): void;
  getPosition(): GooglePosition;
  setMap(map: GoogleMap | null): void;
  addListener(event: 'dragend', listener: () => void): void;
}
export interface GoogleMap {
  setCenter(point: GooglePoint): void;
  setZoom(zoom: number): void;
  fitBounds(bounds: object, padding?: number): void;
}
export interface GooglePolyline {
  setPath(points: GooglePoint[]): void;
}

/** The parts of Google's map script that the application uses. */
export interface GoogleMapsApi {
  Map: new (element: HTMLElement, options: object) => GoogleMap;
  Marker: new (options: object) => GoogleMarker;
  Polyline: new (options: object) => GooglePolyline;
  LatLngBounds: new () => { extend(point: GooglePoint): void };
  Size: new (width: number, height: number) => object;
  Animation: { DROP: unknown };
  Geocoder: new () => { geocode(request: { address: string }, next: (found: PlaceResult[] | null) => void): void };
  DirectionsService: new () => {
    route(
      request: object,
      next: (found: { routes: { overview_path: GooglePosition[] }[] } | null, status: string) => void,
    ): unknown;
  };
  places: {
    AutocompleteService: new () => {
      getPlacePredictions(
        request: { input: string },
        next: (found: { description: string; place_id: string }[] | null) => void,
      ): void;
    };
    PlacesService: new (element: HTMLElement) => {
      getDetails(request: { placeId: string; fields: string[] }, next: (found: PlaceResult | null) => void): void;
    };
  };
}

const { key, script: scriptUrl } = environment.map.google;
/**
 * Reads the global object on each call, because the script puts its API there only after this
 * module has run.
 */
const loadedMaps = () => (globalThis as { google?: { maps?: GoogleMapsApi } }).google?.maps;
let loading: Promise<GoogleMapsApi> | undefined;

/** True if Google's map script is loaded, or can be loaded because a key for it is set. */
export const hasGoogleMaps = () => !!loadedMaps() || !!key;

export async function loadGoogleMaps(): Promise<GoogleMapsApi> {
  // `loading` is set before anything is awaited, so a second call finds the promise of the first.
  return loadedMaps() ?? (loading ??= loadScript());
}

function loadScript(): Promise<GoogleMapsApi> {
  return new Promise((resolve, reject) => {
    const callbackName = 'hostedMapsReady';
    // The script calls this function by the name in its `callback` parameter, so it must exist
    // before the element is added to the page. `loadedMaps` is read only inside it, when the API
    // is there.
    Object.assign(globalThis, { [callbackName]: () => resolve(loadedMaps()!) });
    const element = document.createElement('script');
    const query = { key, libraries: 'places', loading: 'async', callback: callbackName };
    element.src = `${scriptUrl}?${new URLSearchParams(query)}`;
    const giveUp = () => {
      loading = undefined; // the next map tries again
      reject(new Error('The map does not load.'));
    };
    element.onerror = giveUp;
    // The timer isn't cancelled after a successful load. Its `reject` then has no effect on the
    // settled promise, and `loadGoogleMaps` finds the loaded API before it looks at `loading`.
    setTimeout(giveUp, timeoutsMs.service);
    document.head.append(element);
  });
}
