/*
 * Renders each item of a list as a button with picture and name, and reports a click through
 * `choose`. Loading and navigation are left to the parent, which also supplies the layout, since
 * the host has no box of its own. Four empty tiles stand in during the first load.
 */
import { Component, input, output } from '@angular/core';
import { TruncatePipe } from '../../components/pipes/truncate.pipe.ts';
import type { PictureModel } from '../../records/storefront.ts';
import type { PagedList } from '../../utility/paged-list.ts';

/**
 * The least an item needs to be shown. The component is generic, so the parent gets back its own
 * full type from `choose`, not just these fields.
 */
interface Kind {
  Id: number;
  Name: string;
  PictureModel: PictureModel | null;
}

/** Categories or manufacturers as tiles, and their places while they load. They lie in a row or grid of `kinds`. */
@Component({
  selector: 'app-kinds',
  template: `
    @for (kind of list().items(); track kind.Id) {
      <button class="tile pressable" (click)="choose.emit(kind)">
        <img [src]="kind.PictureModel?.[picture()]" width="96" height="96" alt="" loading="lazy" />
        <bdi>{{ kind.Name | truncate: longestName() }}</bdi>
      </button>
    }
    @if (list().isFirstLoad()) {
      @for (place of [1, 2, 3, 4]; track place) {
        <div class="tile">
          <div class="ghost picture"></div>
          <div class="ghost"></div>
        </div>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }
    .ghost {
      width: 70%;
      margin: 0 auto 2px;
    }
    .picture {
      width: 100%;
      margin-bottom: 6px;
    }
  `,
  imports: [TruncatePipe],
})
export class KindsComponent<T extends Kind> {
  readonly list = input.required<PagedList<T, unknown>>();
  /**
   * No name can exceed the default, so names are only shortened if the parent sets a limit.
   */
  readonly longestName = input(Infinity);
  /**
   * Names the field of `PictureModel` that holds the address to show, so that a parent can pick
   * another size. An item without a `PictureModel` gets no address.
   */
  readonly picture = input<keyof PictureModel>('ImageUrl');
  readonly choose = output<T>();
}
