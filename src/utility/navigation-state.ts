import { inject, signal, untracked, type Signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';

/**
 * The state that a page is opened with; a living page that is opened again gets the new one. On the way back the browser
 * hands over its copy of the old state, which is no news: what was chosen on the page since stays.
 */
export function navigationState<T extends object>(): Signal<T | undefined> {
  const router = inject(Router);
  const given = () => untracked(router.currentNavigation)?.extras.state as T | undefined;
  const state = signal(given());
  let opened = JSON.stringify(state()); // as it was then: pages may change the record that they were given
  inject(ActivatedRoute)
    .queryParams.pipe(takeUntilDestroyed())
    .subscribe(() => {
      const next = given();
      const text = JSON.stringify(next);
      if (!next || text === opened) return;
      opened = text;
      state.set(next);
    });
  return state.asReadonly();
}
