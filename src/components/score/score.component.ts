import { Component, computed, input } from '@angular/core';

/** Five small stars to be read: whole ones, and a half where that is what was given. `lists.css` draws them. */
@Component({
  selector: 'app-score',
  template: '',
  host: { class: 'score', role: 'img', '[attr.aria-label]': 'value() + " / 5"', '[style.--score]': 'stars()' },
})
export class ScoreComponent {
  readonly value = input.required<number>();
  protected readonly stars = computed(() => {
    const value = this.value() || 0;
    return Number.isInteger(value * 2) ? value : Math.floor(value);
  });
}
