import {
  Component,
  DestroyRef,
  ElementRef,
  ViewEncapsulation,
  afterNextRender,
  effect,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { hasGoogleMaps } from '../../../platform/hosted-maps.ts';
import { openMap, type MapMarker, type MapView } from '../../../platform/map.ts';
import type { Coordinates } from '../../../platform/position.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';

/** A map with markers and a route. It shows the area around `points`, and moves there again when they change. */
@Component({
  selector: 'app-map',
  template: '',
  styleUrls: ['../../../../node_modules/leaflet/dist/leaflet.css', './map.component.css'],
  encapsulation: ViewEncapsulation.None, // the styles also apply to elements that the map library creates
  host: { dir: 'ltr' },
})
export class MapComponent {
  /** A single point is shown with the streets around it; for several points the map zooms out until all are visible. */
  readonly points = input.required<readonly Coordinates[]>();
  readonly markers = input<readonly MapMarker[]>([]);
  readonly route = input<readonly Coordinates[]>([]);
  /**
   * True if Google's map shows its buttons for zoom and full screen. The map that is used without Google always has
   * zoom buttons.
   */
  readonly hasControls = input(false);
  readonly dropped = output<{ id: string; at: Coordinates }>(); // emitted after the customer has dragged a marker

  private readonly common = inject(CommonUtility);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly values = inject(AppVariables);
  private readonly view = signal<MapView | undefined>(undefined);
  private isDestroyed = false;

  constructor() {
    afterNextRender(() => void this.open());
    inject(DestroyRef).onDestroy(() => {
      this.isDestroyed = true;
      this.view()?.close();
    });
    effect(() => this.view()?.lookAt(this.points()));
    effect(() => this.view()?.showMarkers(this.markers()));
    effect(() => this.view()?.showRoute(this.route()));
  }

  private async open(): Promise<void> {
    const findLabel = (key: string) => this.common.getLanguageResoureString(key);
    const view = await openMap(
      this.element,
      {
        points: this.points(),
        zoomInLabel: findLabel('name.zoomin'),
        zoomOutLabel: findLabel('name.zoomout'),
        hasControls: this.hasControls(),
        onMarkerMoved: (id, at) => this.dropped.emit({ id, at }),
      },
      this.values.IsGoogleMapEnabled && hasGoogleMaps(),
    );
    if (this.isDestroyed) view.close();
    else this.view.set(view);
  }
}
