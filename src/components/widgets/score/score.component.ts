import { Component, booleanAttribute, computed, input } from '@angular/core';

/**
 * Five small stars to be read: whole ones, and a half where that is what was given. An average has whole ones only.
 * `lists.css` draws them.
 */
@Component({
  selector: 'app-score',
  template: '',
  host: { class: 'score', role: 'img', '[attr.aria-label]': 'value() + " / 5"', '[style.--score]': 'stars()' },
})
export class ScoreComponent {
  readonly value = input.required<number>();
  readonly isAverage = input(false, { transform: booleanAttribute });
  protected readonly stars = computed(() => {
    const value = this.value() || 0;
    return Number.isInteger(value * 2) && !this.isAverage() ? value : Math.floor(value);
  });
}
