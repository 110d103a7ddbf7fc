import type { Coordinates } from './position.ts';

export interface MapMarker {
  id: string;
  position: Coordinates;
  /** The URL of a square picture. The middle of its lower edge is at the position. */
  picture: string;
  /** The name for screen readers. */
  name: string;
  isDraggable?: boolean;
  isAboveOtherMarkers?: boolean;
}

export interface MapOptions {
  /** The positions that are visible at first. */
  points: readonly Coordinates[];
  /** The labels of the zoom buttons. Google's map doesn't use them. */
  zoomInLabel: string;
  zoomOutLabel: string;
  /**
   * True if Google's map shows its buttons for zoom and full screen. The map that is used without Google always has
   * zoom buttons.
   */
  hasControls: boolean;
  onMarkerMoved(id: string, at: Coordinates): void;
}

export interface MapView {
  /** Shows exactly these markers. Those that are already on the map move to their new positions. */
  showMarkers(markers: readonly MapMarker[]): void;
  showRoute(points: readonly Coordinates[]): void;
  /** Shows one position with the streets around it, or an area that contains all the given positions. */
  lookAt(points: readonly Coordinates[]): void;
  close(): void;
}

/** Opens Google's map if `usesGoogle` is true, otherwise a map of picture tiles. */
export async function openMap(element: HTMLElement, options: MapOptions, usesGoogle: boolean): Promise<MapView> {
  if (usesGoogle) return (await import('./hosted-map.ts')).openGoogleMap(element, options);
  return (await import('./tile-map.ts')).openTileMap(element, options);
}
