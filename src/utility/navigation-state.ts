import { inject, signal, untracked, type Signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';

/** The state that a page is opened with; a living page that is opened again gets the new one. */
export function navigationState<T extends object>(): Signal<T | undefined> {
  const router = inject(Router);
  const given = () => untracked(router.currentNavigation)?.extras.state as T | undefined;
  const state = signal(given());
  inject(ActivatedRoute)
    .queryParams.pipe(takeUntilDestroyed())
    .subscribe(() => state.update((old) => given() ?? old));
  return state.asReadonly();
}
