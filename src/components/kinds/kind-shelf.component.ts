/*
 * Shows the entries of a paged list as a row of picture tiles, and reports taps to the parent
 * instead of navigating itself. Both kinds of tile, button and plain `div`, draw their inside from
 * the one `tile` template. While `items()` is empty, five ghost tiles hold the row's place.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, input, output } from '@angular/core';
import type { PagedList } from '../../utility/paged-list.ts';
import { SHARED } from '../shared.ts';
import { ShelfHeadComponent } from '../shelf-head/shelf-head.component.ts';
import type { Kind } from './kinds.component.ts';

/** A row of categories or manufacturers under its heading, which leads to all of them. */
@Component({
  selector: 'app-kind-shelf',
  template: `
    <look-front />
    <app-shelf-head [shelf]="shelf" (seeAll)="seeAll.emit()"><ng-content /></app-shelf-head>
    <div #shelf class="shelf kinds" [attr.tabindex]="opens() ? null : 0">
      @for (kind of list().items(); track kind.Id) {
        @if (opens()) {
          <button class="tile pressable" (click)="choose.emit(kind)">
            <ng-container [ngTemplateOutlet]="tile" [ngTemplateOutletContext]="{ $implicit: kind }" />
          </button>
        } @else {
          <div class="tile">
            <ng-container [ngTemplateOutlet]="tile" [ngTemplateOutletContext]="{ $implicit: kind }" />
          </div>
        }
      } @empty {
        @for (place of [1, 2, 3, 4, 5]; track place) {
          <div class="tile">
            <div class="ghost picture"></div>
            <div class="ghost"></div>
          </div>
        }
      }
    </div>
    <ng-template #tile let-kind>
      <img [src]="picture()(kind)" width="96" height="96" alt="" loading="lazy" />
      <bdi>{{ kind.Name | truncate: longestName }}</bdi>
    </ng-template>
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
  imports: [NgTemplateOutlet, SHARED, ShelfHeadComponent],
  host: { class: 'section' },
})
export class KindShelfComponent<T extends Kind> {
  /**
   * Tiles are tracked by `Id`, so each `Id` has to be unique within the list.
   */
  readonly list = input.required<PagedList<T>>();
  /**
   * Called from the template for each tile whenever the view is refreshed, so it should be quick
   * and change nothing.
   */
  readonly picture = input.required<(kind: T) => string | undefined>();
  /** A tap on one leads somewhere. */
  readonly opens = input(true);
  /**
   * Stays silent while `opens` is false: the tiles are then no buttons, and the row itself takes
   * the keyboard focus.
   */
  readonly choose = output<T>();
  readonly seeAll = output();

  protected readonly longestName = 15;
}
