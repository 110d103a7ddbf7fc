import { Component, effect, input, output, signal } from '@angular/core';
import { scrollBehavior } from '../../../utility/pages/motion.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';
import { IconComponent } from '../icon/icon.component.ts';

let shelfCount = 0;

/**
 * The heading of a row that scrolls sideways. If the row doesn't fit on the screen, there are arrows to scroll it with
 * a mouse.
 */
@Component({
  selector: 'app-shelf-head',
  template: `
    <h2 [id]="id"><ng-content /></h2>
    <ng-content select=".badge" />
    @if (hasArrows()) {
      <div class="arrows">
        <button
          class="round"
          [attr.aria-label]="'name.previous' | labelname"
          [attr.aria-describedby]="id"
          (click)="scrollShelf(-1)"
        >
          <svg icon="chevron-back" flip-rtl></svg>
        </button>
        <button
          class="round"
          [attr.aria-label]="'name.next' | labelname"
          [attr.aria-describedby]="id"
          (click)="scrollShelf(1)"
        >
          <svg icon="chevron-forward" flip-rtl></svg>
        </button>
      </div>
    }
    @if (hasSeeAll()) {
      <button class="link" [attr.aria-describedby]="id" (click)="seeAll.emit()">
        {{ 'homepage.product.seeall' | labelname }}
        <svg icon="arrow-forward" flip-rtl></svg>
      </button>
    }
  `,
  styles: `
    .arrows {
      align-self: center;
      margin-block: -6px;
    }
  `,
  imports: [IconComponent, LabelnamePipe],
  host: { class: 'head' },
})
export class ShelfHeadComponent {
  /** The row that the arrows scroll. */
  readonly shelf = input<HTMLElement>();
  readonly hasSeeAll = input(true); // whether there is a "See all" button
  readonly seeAll = output();

  protected readonly id = `shelf-${++shelfCount}`;
  protected readonly hasArrows = signal(false);

  constructor() {
    effect((onCleanup) => {
      const shelf = this.shelf();
      if (!shelf) return;
      const observer = new ResizeObserver(() => this.hasArrows.set(shelf.scrollWidth > shelf.clientWidth + 1));
      observer.observe(shelf);
      onCleanup(() => observer.disconnect());
    });
  }

  protected scrollShelf(step: 1 | -1): void {
    const shelf = this.shelf()!;
    const scrollSign = getComputedStyle(shelf).direction === 'rtl' ? -1 : 1;
    shelf.scrollBy({ left: step * scrollSign * shelf.clientWidth * 0.9, behavior: scrollBehavior() });
  }
}
