import { Component } from '@angular/core';

@Component({
  selector: 'app-shelf-placeholder',
  template: `
    @for (row of [1, 2, 3]; track row) {
      <section class="section">
        <div class="head"><div class="ghost title"></div></div>
        <div class="shelf dishes">
          @for (placeholder of placeholders; track placeholder) {
            <div class="dish-tile">
              <div class="ghost picture"></div>
              <h3><div class="ghost"></div></h3>
              <div class="price"><div class="ghost"></div></div>
              <div class="ghost add"></div>
            </div>
          }
        </div>
      </section>
    }
  `,
  styleUrls: ['./dishes.css', './shelf-placeholder.component.css'],
})
export class ShelfPlaceholderComponent {
  /** The placeholders in a row: as many as fit on the screen. */
  protected readonly placeholders = innerWidth < 820 ? [1, 2, 3] : [1, 2, 3, 4, 5, 6];
}
