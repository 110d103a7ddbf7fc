import { environment } from '../environments/environment.ts';
import { timeoutsMs } from './request.ts';

export interface HostedPosition {
  lat(): number;
  lng(): number;
}
export interface HostedPoint {
  lat: number;
  lng: number;
}
interface PlaceResult {
  geometry?: { location: HostedPosition };
}

export interface HostedMarker {
  setPosition(point: HostedPoint): void;
  getPosition(): HostedPosition;
  setMap(map: HostedMap | null): void;
  addListener(event: 'dragend', listener: () => void): void;
}
export interface HostedMap {
  setCenter(point: HostedPoint): void;
  setZoom(zoom: number): void;
  fitBounds(bounds: object, padding?: number): void;
}
export interface HostedLine {
  setPath(line: HostedPoint[]): void;
}

/** The parts of the map provider's script that the application uses. */
export interface HostedMaps {
  Map: new (element: HTMLElement, options: object) => HostedMap;
  Marker: new (options: object) => HostedMarker;
  Polyline: new (options: object) => HostedLine;
  LatLngBounds: new () => { extend(point: HostedPoint): void };
  Size: new (width: number, height: number) => object;
  Animation: { DROP: unknown };
  Geocoder: new () => { geocode(request: { address: string }, next: (found: PlaceResult[] | null) => void): void };
  DirectionsService: new () => {
    route(
      request: object,
      next: (found: { routes: { overview_path: HostedPosition[] }[] } | null, status: string) => void,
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

const { key, script } = environment.map.hosted;
const loadedMaps = () => (globalThis as { google?: { maps?: HostedMaps } }).google?.maps;
let loading: Promise<HostedMaps> | undefined;

/** True if the map provider's script is loaded, or can be loaded because a key for it is set. */
export const hasHostedMaps = () => !!loadedMaps() || !!key;

export async function loadHostedMaps(): Promise<HostedMaps> {
  return loadedMaps() ?? (loading ??= loadScript());
}

function loadScript(): Promise<HostedMaps> {
  return new Promise((resolve, reject) => {
    const callback = 'hostedMapsReady';
    Object.assign(globalThis, { [callback]: () => resolve(loadedMaps()!) });
    const element = document.createElement('script');
    element.src = `${script}?${new URLSearchParams({ key, libraries: 'places', loading: 'async', callback })}`;
    const giveUp = () => {
      loading = undefined; // the next map tries again
      reject(new Error('The map does not load.'));
    };
    element.onerror = giveUp;
    setTimeout(giveUp, timeoutsMs.service);
    document.head.append(element);
  });
}
