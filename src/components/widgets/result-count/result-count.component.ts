import { Component, input } from '@angular/core';
import { WithCountPipe } from '../../pipes/with-count.pipe.ts';

/**
 * Tells screen readers how many results a search has. It has to be on the page before the customer searches, because
 * screen readers read only what changes. `count` is undefined while there is no search.
 */
@Component({
  selector: 'app-result-count',
  template: `
    @if (count() !== undefined) {
      {{ count()! | withCount: 'name.results' }}
    }
  `,
  imports: [WithCountPipe],
  host: { class: 'unseen', role: 'status' },
})
export class ResultCountComponent {
  readonly count = input.required<number | undefined>();
}
