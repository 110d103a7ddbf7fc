import { Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { locationOutline } from 'ionicons/icons';
import type { PlaceEntry } from '../../../platform/place-search.ts';
import type { PlaceFinder } from '../../../services/place/place-finder.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';
import { ResultCountComponent } from '../result-count/result-count.component.ts';

addIcons({ locationOutline });

@Component({
  selector: 'app-place-results',
  template: `
    <app-result-count [count]="finder().found()?.length" />
    @for (place of finder().found(); track $index) {
      <button type="button" class="row choice" (click)="chosen.emit(place)">
        <ion-icon name="location-outline" aria-hidden="true" />
        <span
          ><bdi>{{ place.description }}</bdi></span
        >
      </button>
    } @empty {
      @if (finder().found()) {
        <p>{{ 'place.none' | labelname }}</p>
      }
    }
  `,
  styles: `
    :host {
      display: block;
      background: var(--paper);
    }
    :host:not(:has(button, p)) {
      position: absolute;
      padding: 0;
    }
    .choice:last-child {
      border: 0;
    }
    p {
      padding-block: var(--s4);
      color: var(--ink-2);
    }
  `,
  imports: [IonIcon, LabelnamePipe, ResultCountComponent],
})
export class PlaceResultsComponent {
  readonly finder = input.required<PlaceFinder>();
  readonly chosen = output<PlaceEntry>();
}
