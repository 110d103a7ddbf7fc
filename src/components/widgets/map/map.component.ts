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
import { hasHostedMaps } from '../../../platform/hosted-maps.ts';
import { openMap, type MapMarker, type MapView } from '../../../platform/map.ts';
import type { Coordinates } from '../../../platform/position.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';

/** A map with pins, and a way between them. It looks at `points`, and again whenever they change. */
@Component({
  selector: 'app-map',
  template: '',
  styleUrls: ['../../../../node_modules/leaflet/dist/leaflet.css', './map.component.css'],
  encapsulation: ViewEncapsulation.None, // the map makes its own elements
  host: { dir: 'ltr' },
})
export class MapComponent {
  /** One place is shown with the streets around it; several are shown all at once. */
  readonly points = input.required<readonly Coordinates[]>();
  readonly markers = input<readonly MapMarker[]>([]);
  readonly route = input<readonly Coordinates[]>([]);
  /** The hosted map shows its buttons, as the map of tiles always does. */
  readonly hasControls = input(false);
  /** A marker that was dragged, and where it was let go. */
  readonly dropped = output<{ id: string; at: Coordinates }>();

  private readonly common = inject(CommonUtility);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly values = inject(AppVariables);
  private readonly view = signal<MapView | undefined>(undefined);
  private isGone = false;

  constructor() {
    afterNextRender(() => void this.open());
    inject(DestroyRef).onDestroy(() => {
      this.isGone = true;
      this.view()?.close();
    });
    effect(() => this.view()?.lookAt(this.points()));
    effect(() => this.view()?.showMarkers(this.markers()));
    effect(() => this.view()?.showRoute(this.route()));
  }

  private async open(): Promise<void> {
    const label = (key: string) => this.common.getLanguageResoureString(key);
    const view = await openMap(
      this.element,
      {
        points: this.points(),
        zoomIn: label('name.zoomin'),
        zoomOut: label('name.zoomout'),
        hasControls: this.hasControls(),
        dropped: (id, at) => this.dropped.emit({ id, at }),
      },
      this.values.IsGoogleMapEnabled && hasHostedMaps(),
    );
    if (this.isGone) view.close();
    else this.view.set(view);
  }
}
