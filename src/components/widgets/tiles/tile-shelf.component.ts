import { Component, input, output } from '@angular/core';
import type { PagedList } from '../../../utility/lists/paged-list.ts';
import { SHARED } from '../../shared.ts';
import { ShelfHeadComponent } from '../shelf-head/shelf-head.component.ts';
import type { Tile } from './tile-grid.component.ts';

@Component({
  selector: 'app-tile-shelf',
  template: `
    <look-front />
    <app-shelf-head [shelf]="shelf" (seeAll)="seeAll.emit()"><ng-content /></app-shelf-head>
    <div #shelf class="shelf kinds">
      @for (tile of list().items(); track tile.Id) {
        <button class="tile pressable" (click)="choose.emit(tile)">
          <img [src]="picture()(tile)" width="96" height="96" alt="" loading="lazy" />
          <bdi>{{ tile.Name | truncate: maxNameLetters }}</bdi>
        </button>
      } @empty {
        @for (place of [1, 2, 3, 4, 5]; track place) {
          <div class="tile">
            <div class="ghost picture"></div>
            <div class="ghost"></div>
          </div>
        }
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    .ghost:not(.picture) {
      width: 70%;
      margin: 6px auto 0;
    }
    .picture {
      aspect-ratio: 1;
    }
  `,
  imports: [SHARED, ShelfHeadComponent],
  host: { class: 'section' },
})
export class TileShelfComponent<T extends Tile> {
  readonly list = input.required<PagedList<T>>();
  readonly picture = input.required<(tile: T) => string | undefined>();
  readonly choose = output<T>();
  readonly seeAll = output();

  protected readonly maxNameLetters = 15;
}
