import { booleanAttribute, Component, input, output } from '@angular/core';
import type { PagedList } from '../../../utility/lists/paged-list.ts';
import { SHARED } from '../../shared.ts';

export interface Tile {
  Id: number;
  Name: string;
}

@Component({
  selector: 'app-tile-grid',
  template: `
    <look-front />
    <div class="kinds">
      @for (tile of list().items(); track tile.Id) {
        <button class="tile pressable" (click)="chosen.emit(tile)">
          <img [src]="picture()(tile)" width="96" height="96" alt="" loading="lazy" />
          {{ capitalizesWords() ? (tile.Name | titlecase) : tile.Name }}
        </button>
      }
      <app-list-end [list]="list()">
        <ng-template>
          <div class="tile">
            <div class="ghost picture"></div>
            <div class="ghost"></div>
          </div>
        </ng-template>
      </app-list-end>
    </div>
  `,
  imports: [SHARED],
})
export class TileGridComponent<T extends Tile> {
  readonly list = input.required<PagedList<T, unknown>>();
  readonly picture = input.required<(tile: T) => string | undefined>();
  readonly capitalizesWords = input(false, { transform: booleanAttribute });
  readonly chosen = output<T>();
}
