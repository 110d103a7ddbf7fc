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
  /** The labels of the zoom buttons. The map provider's own map doesn't use them. */
  zoomInLabel: string;
  zoomOutLabel: string;
  /**
   * True if the map provider's own map shows its buttons for zoom and full screen. The map of picture tiles always has
   * zoom buttons.
   */
  hasControls: boolean;
  markerMoved(id: string, at: Coordinates): void;
}

export interface MapView {
  /** Shows exactly these markers. Those that are already on the map move to their new positions. */
  showMarkers(markers: readonly MapMarker[]): void;
  showRoute(line: readonly Coordinates[]): void;
  /** Shows one position with the streets around it, or an area that contains all the given positions. */
  lookAt(points: readonly Coordinates[]): void;
  close(): void;
}

/** Opens the map provider's own map if `isHosted` is true, otherwise a map of picture tiles. */
export async function openMap(element: HTMLElement, options: MapOptions, isHosted: boolean): Promise<MapView> {
  if (isHosted) return (await import('./hosted-map.ts')).openHostedMap(element, options);
  return (await import('./tile-map.ts')).openTileMap(element, options);
}
