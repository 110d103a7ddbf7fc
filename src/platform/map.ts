import type { Coordinates } from './position.ts';

export interface MapMarker {
  id: string;
  at: Coordinates;
  /** A square pin whose tip is the middle of its lower edge. */
  picture: string;
  /** What stands there, for those who cannot see the picture. */
  name: string;
  isDraggable?: boolean;
  /** Stands before all others. */
  isInFront?: boolean;
}

export interface MapOptions {
  /** What to look at first. */
  points: readonly Coordinates[];
  /** What the buttons that zoom are called. */
  zoomIn: string;
  zoomOut: string;
  /** The hosted map has buttons, too. */
  hasControls: boolean;
  /** Where a marker was let go. */
  dropped(id: string, at: Coordinates): void;
}

/** A map on the screen: pins, and the way between them. */
export interface MapView {
  /** Shows exactly these markers; known ones move. */
  showMarkers(markers: readonly MapMarker[]): void;
  showRoute(line: readonly Coordinates[]): void;
  /** Looks at one place with the streets around it, or at several places at once. */
  lookAt(points: readonly Coordinates[]): void;
  close(): void;
}

export async function openMap(element: HTMLElement, options: MapOptions, isHosted: boolean): Promise<MapView> {
  if (isHosted) return (await import('./hosted-map.ts')).openHostedMap(element, options);
  return (await import('./tile-map.ts')).openTileMap(element, options);
}
