import { Component, computed, input } from '@angular/core';

/** Five stars, of which a rating fills as many as it says, halves included. */
@Component({
  selector: 'app-stars',
  template: `
    ★★★★★
    <span [style.width.%]="filled()">★★★★★</span>
  `,
  styles: `
    :host {
      position: relative;
      color: var(--line);
      font-size: 1.25rem;
      line-height: 1;
      letter-spacing: 2px;
      white-space: nowrap;
    }
    span {
      position: absolute;
      inset-block: 0;
      inset-inline-start: 0;
      overflow: hidden;
      color: var(--star);
    }
  `,
  host: { role: 'img', '[attr.aria-label]': "rating() + ' / 5'" },
})
export class StarsComponent {
  readonly rating = input.required<number>();
  protected readonly filled = computed(() => (Math.floor(this.rating() * 2) / 2) * 20);
}
