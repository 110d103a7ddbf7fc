import { loadHostedMaps, type HostedLine, type HostedMap, type HostedMaps, type HostedMarker } from './hosted-maps.ts';
import type { MapMarker, MapOptions, MapView } from './map.ts';
import type { Coordinates } from './position.ts';

const streetZoom = 15;
const pinSizeInPixels = 64;

const toPoint = ({ latitude: lat, longitude: lng }: Coordinates) => ({ lat, lng });

export async function openHostedMap(element: HTMLElement, options: MapOptions): Promise<MapView> {
  return new HostedMapView(await loadHostedMaps(), element, options);
}

class HostedMapView implements MapView {
  private readonly api: HostedMaps;
  private readonly map: HostedMap;
  private readonly markers = new Map<string, HostedMarker>();
  private readonly options: MapOptions;
  private route?: HostedLine;

  constructor(api: HostedMaps, element: HTMLElement, options: MapOptions) {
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
      if (existing) existing.setPosition(toPoint(marker.position));
      else this.markers.set(marker.id, this.addMarker(marker));
    }
    for (const [id, marker] of this.markers) {
      if (markers.some((one) => one.id === id)) continue;
      marker.setMap(null);
      this.markers.delete(id);
    }
  }

  private addMarker({
    position: at,
    id,
    isDraggable,
    isAboveOtherMarkers: isInFront,
    name,
    picture,
  }: MapMarker): HostedMarker {
    const marker = new this.api.Marker({
      map: this.map,
      position: toPoint(at),
      title: name,
      icon: { url: picture, scaledSize: new this.api.Size(pinSizeInPixels, pinSizeInPixels) },
      draggable: isDraggable,
      zIndex: isInFront ? 1000 : undefined,
      animation: this.api.Animation.DROP,
    });
    marker.addListener('dragend', () => {
      const newPosition = marker.getPosition();
      this.options.markerMoved(id, { latitude: newPosition.lat(), longitude: newPosition.lng() });
    });
    return marker;
  }

  showRoute(line: readonly Coordinates[]): void {
    if (!line.length && !this.route) return;
    this.route ??= new this.api.Polyline({ map: this.map, strokeWeight: 5, clickable: false });
    this.route.setPath(line.map(toPoint));
  }

  lookAt(points: readonly Coordinates[]): void {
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
