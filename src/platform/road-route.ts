/*
 * Finds a driving route between two positions, from Google or from a route service, and returns it
 * as a list of coordinates in the application's own form. Both ways give an empty list if the
 * answer has no route, whereas a failed request or script load rejects.
 */
import { environment } from '../environments/environment.ts';
import { loadGoogleMaps } from './hosted-maps.ts';
import type { Coordinates } from './position.ts';
import { request } from './request.ts';

interface RouteReply {
  routes?: { geometry: { coordinates: [longitude: number, latitude: number][] } }[];
}

/** The route along the streets; empty if none is found. */
export async function roadRoute(from: Coordinates, to: Coordinates, usesGoogle: boolean): Promise<Coordinates[]> {
  return usesGoogle ? askGoogle(from, to) : askRouteService(from, to);
}

async function askRouteService(...startAndEnd: Coordinates[]): Promise<Coordinates[]> {
  // The service expects the longitude first: latitude 52.5 and longitude 13.4 become "13.4,52.5",
  // and a semicolon separates start and end. Its reply has the same order, so the pairs are
  // swapped back below.
  const points = startAndEnd.map(({ latitude, longitude }) => `${longitude},${latitude}`).join(';');
  const reply = await request(`${environment.map.routes}${points}?overview=full&geometries=geojson`);
  const { routes: [route] = [] } = (await reply.json()) as RouteReply;
  return route?.geometry.coordinates.map(([longitude, latitude]) => ({ latitude, longitude })) ?? [];
}

async function askGoogle(from: Coordinates, to: Coordinates): Promise<Coordinates[]> {
  const { DirectionsService } = await loadGoogleMaps();
  const toPoint = ({ latitude: lat, longitude: lng }: Coordinates) => ({ lat, lng });
  const options = {
    origin: toPoint(from),
    destination: toPoint(to),
    travelMode: 'DRIVING',
    drivingOptions: { departureTime: new Date(), trafficModel: 'bestguess' },
  };
  return new Promise((resolve) => {
    void new DirectionsService().route(options, (found, status) => {
      // Any status other than "OK" resolves with an empty list instead of rejecting.
      const path = status === 'OK' ? (found?.routes[0]?.overview_path ?? []) : [];
      resolve(path.map((place) => ({ latitude: place.lat(), longitude: place.lng() })));
    });
  });
}
