/*
 * Draws the empty outline of one product, two text bars and a square picture, and `display:
 * contents` removes the host's own box, so that the surrounding container lays out `.dish`
 * directly.
 */
import { Component } from '@angular/core';

@Component({
  selector: 'app-goods-placeholder',
  template: `
    <div class="dish">
      <div>
        <div class="ghost name"></div>
        <div class="ghost price"></div>
      </div>
      <div>
        <div class="stage"><div class="ghost picture"></div></div>
      </div>
    </div>
  `,
  styles: `
    :host {
      display: contents;
    }
    .picture {
      aspect-ratio: 1;
    }
    .name {
      width: 80%;
      margin-block: 12px 8px;
    }
    .price {
      width: 40%;
    }
  `,
})
export class GoodsPlaceholderComponent {}
