import { Location } from '@angular/common';
import { inject, signal, untracked, type Signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { IonModalToken } from '@ionic/angular/ion-modal-token';

/**
 * The state that a page is opened with; a living page that is opened again gets the new one, even if it says the same.
 * On the way back the browser hands over its copy of the old state, which is no news: what was chosen on the page since
 * stays.
 */
export function navigationState<T extends object>(): Signal<T | undefined> {
  const router = inject(Router);
  const isModal = !!inject(IonModalToken, { optional: true });
  const state = signal<T | undefined>(undefined);
  let opened = ''; // as it was then: pages may change the record that they were given
  const take = () => {
    const { extras, trigger } = untracked(router.currentNavigation) ?? {};
    const given = extras?.state as T | undefined;
    if (!given || given === untracked(state)) return;
    const text = JSON.stringify(given);
    if (trigger === 'popstate' && text === opened) return;
    opened = text;
    state.set(given);
  };
  take();
  // A page in a tab may be built when the move that leads to it is over. The history still has what it was given.
  if (!isModal && !untracked(router.currentNavigation)) state.set(stateInHistory<T>(inject(Location)));
  inject(ActivatedRoute).queryParams.pipe(takeUntilDestroyed()).subscribe(take);
  return state.asReadonly();
}

function stateInHistory<T extends object>(location: Location): T | undefined {
  const given = { ...(location.getState() as T) };
  for (const ofRouter of ['navigationId', 'ɵrouterPageId']) Reflect.deleteProperty(given, ofRouter);
  return Object.keys(given).length ? given : undefined;
}
