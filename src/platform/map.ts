import type { Coordinates } from './position.ts';

export interface MapMarker {
  id: string;
  at: Coordinates;
  /** The URL of a square picture. The middle of its lower edge is at the position. */
  picture: string;
  /** The name that screen readers read. */
  name: string;
  isDraggable?: boolean;
  /** Shows the marker in front of all others. */
  isInFront?: boolean;
}

export interface MapOptions {
  /** The positions that are visible at first. */
  points: readonly Coordinates[];
  /** The names of the buttons that zoom in and out. */
  zoomIn: string;
  zoomOut: string;
  /** True if the hosted map shows its buttons for zoom and full screen. The other map always shows its zoom buttons. */
  hasControls: boolean;
  /** Is called when the customer has moved a marker to a new position. */
  markerMoved(id: string, at: Coordinates): void;
}

/** A map with markers and a route. */
export interface MapView {
  /** Shows exactly these markers. Those that are already on the map move to their new positions. */
  showMarkers(markers: readonly MapMarker[]): void;
  showRoute(line: readonly Coordinates[]): void;
  /** Moves the map to a position with the streets around it, or to an area with all the given positions. */
  lookAt(points: readonly Coordinates[]): void;
  close(): void;
}

export async function openMap(element: HTMLElement, options: MapOptions, isHosted: boolean): Promise<MapView> {
  if (isHosted) return (await import('./hosted-map.ts')).openHostedMap(element, options);
  return (await import('./tile-map.ts')).openTileMap(element, options);
}
