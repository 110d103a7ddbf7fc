/*
 * Draws a Leaflet map with pins and one route line. `openTileMap` waits for a visible element and
 * then creates the `TileMap`, which follows the element's size until `close()`. Callers pass the
 * complete list of markers each time, and the class compares it with the pins it keeps by id.
 * Moves by dragging or by arrow keys go back through `options.onMarkerMoved`.
 */
import leaflet, { type LatLngTuple, type Marker } from 'leaflet';
import { environment } from '../environments/environment.ts';
import type { MapMarker, MapOptions, MapView } from './map.ts';
import type { Coordinates } from './position.ts';

const { credit: attribution, tiles: tilesUrl } = environment.map;
const streetZoom = 13;
const pinSizeInPixels = 64;
const keyStepInPixels = 12;
/**
 * Pixel steps as [x, y]; y grows downwards, so ArrowUp is negative.
 */
const stepByKey: Partial<Record<string, [x: number, y: number]>> = {
  ArrowUp: [0, -keyStepInPixels],
  ArrowDown: [0, keyStepInPixels],
  ArrowLeft: [-keyStepInPixels, 0],
  ArrowRight: [keyStepInPixels, 0],
};

const toLatLng = ({ latitude, longitude }: Coordinates): LatLngTuple => [latitude, longitude];

/** Opens the map as soon as the element has a height, because the map needs to know its size. */
export async function openTileMap(element: HTMLElement, options: MapOptions): Promise<MapView> {
  await new Promise<void>((resolve) => {
    // The observer also reports once right after `observe()`, so an element that already has a
    // height needs no resize. Without a height, the promise stays pending.
    const observer = new ResizeObserver(() => {
      if (!element.offsetHeight) return;
      observer.disconnect();
      resolve();
    });
    observer.observe(element);
  });
  return new TileMap(element, options);
}

class TileMap implements MapView {
  private readonly map: leaflet.Map;
  private readonly markers = new Map<string, Marker>();
  private readonly options: MapOptions;
  private readonly resizeObserver: ResizeObserver;
  private route?: leaflet.Polyline;

  constructor(element: HTMLElement, options: MapOptions) {
    this.options = options;
    this.map = leaflet.map(element, { zoomControl: false });
    this.lookAt(options.points);
    const { zoomInLabel: zoomInTitle, zoomOutLabel: zoomOutTitle } = options;
    leaflet.control.zoom({ zoomInTitle, zoomOutTitle }).addTo(this.map);
    // Zoom level 19 shows the tiles of level 18 enlarged.
    leaflet.tileLayer(tilesUrl, { attribution, maxNativeZoom: 18, maxZoom: 19 }).addTo(this.map);
    this.map.attributionControl.setPrefix(false);
    // Leaflet remembers the container's size, so it must be told about each change.
    this.resizeObserver = new ResizeObserver(() => this.map.invalidateSize());
    this.resizeObserver.observe(element);
  }

  showMarkers(markers: readonly MapMarker[]): void {
    for (const marker of markers) {
      const existing = this.markers.get(marker.id);
      // An existing pin only moves; a changed name or picture has no effect while its id stays in
      // the list.
      if (existing) existing.setLatLng(toLatLng(marker.position));
      else this.markers.set(marker.id, this.addMarker(marker));
    }
    // With pins a and b and the new list b and c, the loop above moves b and adds c, and this one
    // removes a.
    for (const [id, marker] of this.markers) {
      if (markers.some((one) => one.id === id)) continue;
      marker.remove();
      this.markers.delete(id);
    }
  }

  private addMarker({ position, id, isDraggable, isAboveOtherMarkers, name, picture }: MapMarker): Marker {
    const icon = leaflet.icon({
      iconUrl: picture,
      iconSize: [pinSizeInPixels, pinSizeInPixels],
      iconAnchor: [pinSizeInPixels / 2, pinSizeInPixels],
      className: 'pin',
    });
    const marker = leaflet.marker(toLatLng(position), {
      icon,
      alt: name,
      draggable: isDraggable,
      autoPan: true,
      zIndexOffset: isAboveOtherMarkers ? 1000 : 0,
    });
    marker.addTo(this.map);
    const reportMove = () => {
      const { lat: latitude, lng: longitude } = marker.getLatLng();
      this.options.onMarkerMoved(id, { latitude, longitude });
    };
    marker.on('dragend', reportMove);
    if (isDraggable) this.makeMovableByKeys(marker, reportMove);
    return marker;
  }

  private makeMovableByKeys(marker: Marker, reportMove: () => void): void {
    // The element exists only once the pin is on a map with a view, so `addMarker` calls `addTo`
    // first.
    const element = marker.getElement()!;
    element.addEventListener('keydown', (event) => {
      const step = stepByKey[event.key];
      if (!step) return;
      event.preventDefault();
      event.stopPropagation(); // otherwise the map would move too
      // The step is added in pixels, so it looks equally long at every zoom: ArrowRight moves a
      // pin from x = 100 to x = 112.
      marker.setLatLng(this.map.layerPointToLatLng(this.map.latLngToLayerPoint(marker.getLatLng()).add(step)));
    });
    // A held key repeats "keydown", so the move is reported only on release.
    element.addEventListener('keyup', (event) => event.key in stepByKey && reportMove());
  }

  showRoute(points: readonly Coordinates[]): void {
    // An empty list clears an existing line but keeps it for reuse, with the colour it was created
    // with.
    if (!points.length && !this.route) return;
    const color = getComputedStyle(this.map.getContainer()).getPropertyValue('--accent-text');
    this.route ??= leaflet.polyline([], { color, weight: 5, interactive: false }).addTo(this.map);
    this.route.setLatLngs(points.map(toLatLng));
  }

  lookAt(points: readonly Coordinates[]): void {
    // Several points are fitted with a margin of one pin size. A single point is centred at zoom
    // 13 or closer: from 10 the map goes to 13, but 16 stays 16. Before the first view the zoom is
    // undefined and counts as 0. An empty list changes nothing.
    const bounds = leaflet.latLngBounds(points.map(toLatLng));
    if (points.length > 1) this.map.fitBounds(bounds, { padding: [pinSizeInPixels, pinSizeInPixels] });
    else if (points.length) this.map.setView(bounds.getCenter(), Math.max(streetZoom, this.map.getZoom() || 0));
  }

  close(): void {
    // Disconnected first, so that no resize reaches a removed map.
    this.resizeObserver.disconnect();
    this.map.remove();
  }
}
