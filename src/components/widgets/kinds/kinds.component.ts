/*
 * Shows the entries of a `PagedList` as tiles and reports a tapped one through `chosen`, leaving
 * the reaction to the parent. The same list goes to `app-list-end`, which loads more entries near
 * the end, so the grid grows without any code here.
 */
import { booleanAttribute, Component, input, output } from '@angular/core';
import type { PagedList } from '../../../utility/lists/paged-list.ts';
import { SHARED } from '../../shared.ts';

export interface Kind {
  /**
   * Tiles are tracked by this number, so it must be unique within a list.
   */
  Id: number;
  Name: string;
}

/** A grid of categories or brands. */
@Component({
  selector: 'app-kinds',
  template: `
    <look-front />
    <div class="kinds">
      @for (kind of list().items(); track kind.Id) {
        <button class="tile pressable" (click)="chosen.emit(kind)">
          <img [src]="picture()(kind)" width="96" height="96" alt="" loading="lazy" />
          {{ isInCapitals() ? (kind.Name | titlecase) : kind.Name }}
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
export class KindsComponent<T extends Kind> {
  readonly list = input.required<PagedList<T, unknown>>();
  /**
   * The template calls this function for each tile whenever it is checked, so it should be quick
   * and free of side effects.
   */
  readonly picture = input.required<(kind: T) => string | undefined>();
  /** Begins each word of a name with a capital letter, as on the food's home page. */
  readonly isInCapitals = input(false, { transform: booleanAttribute });
  readonly chosen = output<T>();
}
