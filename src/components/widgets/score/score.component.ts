import { Component, booleanAttribute, computed, input } from '@angular/core';

/**
 * Shows a rating as five small stars. Half stars are shown for a single rating, but an average is rounded down. The
 * page must contain `<look-lists />`, whose styles draw the stars.
 */
@Component({
  selector: 'app-score',
  template: '',
  host: {
    class: 'score',
    role: 'img',
    '[hidden]': '!value()',
    '[attr.aria-label]': 'value() + " / 5"',
    '[style.--score]': 'stars()',
  },
})
export class ScoreComponent {
  readonly value = input.required<number>();
  readonly isAverage = input(false, { transform: booleanAttribute });
  protected readonly stars = computed(() => {
    const value = this.value() || 0;
    return Number.isInteger(value * 2) && !this.isAverage() ? value : Math.floor(value);
  });
}
