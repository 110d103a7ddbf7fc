/*
 * Shows a Google map in a given element and keeps its markers and route in step with what the
 * caller passes. Opening it waits for the shared API from `loadGoogleMaps`, so the view's methods
 * can then work synchronously. The view remembers its markers by id and has at most one route
 * line, so repeated calls update these objects instead of adding more. Dragging a marker goes the
 * other way, through `onMarkerMoved`.
 */
import {
  loadGoogleMaps,
  type GoogleMap,
  type GoogleMapsApi,
  type GoogleMarker,
  type GooglePolyline,
} from './hosted-maps.ts';
import type { MapMarker, MapOptions, MapView } from './map.ts';
import type { Coordinates } from './position.ts';

const streetZoom = 15;
const pinSizeInPixels = 64;

const toPoint = ({ latitude: lat, longitude: lng }: Coordinates) => ({ lat, lng });

export async function openGoogleMap(element: HTMLElement, options: MapOptions): Promise<MapView> {
  return new GoogleMapView(await loadGoogleMaps(), element, options);
}

class GoogleMapView implements MapView {
  private readonly api: GoogleMapsApi;
  private readonly map: GoogleMap;
  private readonly markers = new Map<string, GoogleMarker>();
  private readonly options: MapOptions;
  private route?: GooglePolyline;

  constructor(api: GoogleMapsApi, element: HTMLElement, options: MapOptions) {
    this.api = api;
    this.options = options;
    const { hasControls } = options;
    this.map = new api.Map(element, {
      mapTypeId: 'roadmap',
      disableDefaultUI: true,
      zoomControl: hasControls,
      fullscreenControl: hasControls,
    });
    this.lookAt(options.points);
  }

  showMarkers(markers: readonly MapMarker[]): void {
    for (const marker of markers) {
      const existing = this.markers.get(marker.id);
      // A marker that is already shown only gets its new position. Its picture, name and other
      // options stay as they were when it was added.
      if (existing) existing.setPosition(toPoint(marker.position));
      else this.markers.set(marker.id, this.addMarker(marker));
    }
    // Removes what the new list lacks: if a and b are shown and the list has b and c, then b has
    // moved, c was added above, and a goes here.
    for (const [id, marker] of this.markers) {
      if (markers.some((one) => one.id === id)) continue;
      marker.setMap(null);
      this.markers.delete(id);
    }
  }

  private addMarker({ position, id, isDraggable, isAboveOtherMarkers, name, picture }: MapMarker): GoogleMarker {
    const marker = new this.api.Marker({
      map: this.map,
      position: toPoint(position),
      title: name,
      icon: { url: picture, scaledSize: new this.api.Size(pinSizeInPixels, pinSizeInPixels) },
      draggable: isDraggable,
      zIndex: isAboveOtherMarkers ? 1000 : undefined,
      animation: this.api.Animation.DROP,
    });
    marker.addListener('dragend', () => {
      const newPosition = marker.getPosition();
      this.options.onMarkerMoved(id, { latitude: newPosition.lat(), longitude: newPosition.lng() });
    });
    return marker;
  }

  showRoute(points: readonly Coordinates[]): void {
    // Without a route line, an empty list has nothing to clear. With one, it empties the path and
    // keeps the line for the next route.
    if (!points.length && !this.route) return;
    this.route ??= new this.api.Polyline({ map: this.map, strokeWeight: 5, clickable: false });
    this.route.setPath(points.map(toPoint));
  }

  lookAt(points: readonly Coordinates[]): void {
    // An empty list leaves the view as it is. A single point gets a fixed zoom, because an area
    // without size gives no useful scale.
    if (points.length > 1) {
      const bounds = new this.api.LatLngBounds();
      points.forEach((position) => bounds.extend(toPoint(position)));
      this.map.fitBounds(bounds, pinSizeInPixels);
    } else if (points.length) {
      this.map.setZoom(streetZoom);
      this.map.setCenter(toPoint(points[0]));
    }
  }

  close(): void {
    this.showMarkers([]);
  }
}
