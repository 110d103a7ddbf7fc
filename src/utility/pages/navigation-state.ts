import { Location } from '@angular/common';
import { inject, signal, untracked, type Signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { IonModalToken } from '@ionic/angular/ion-modal-token';

/**
 * The state that a page was opened with. If the page is opened again while it still exists, the signal gets the new
 * state. A step back to the page only brings a copy of the old state. That copy is ignored, so that the page keeps what
 * the customer has chosen on it.
 */
export function navigationState<T extends object>(): Signal<T | undefined> {
  const router = inject(Router);
  const isModal = !!inject(IonModalToken, { optional: true });
  const state = signal<T | undefined>(undefined);
  let lastStateText = ''; // kept as text, because pages may change the state that they receive
  const update = () => {
    const { extras, trigger } = untracked(router.currentNavigation) ?? {};
    const newState = extras?.state as T | undefined;
    if (!newState || newState === untracked(state)) return;
    const text = JSON.stringify(newState);
    if (trigger === 'popstate' && text === lastStateText) return;
    lastStateText = text;
    state.set(newState);
  };
  update();
  // A page of the tab bar can be created after the navigation has ended. Then the browser's history has its state.
  if (!isModal && !untracked(router.currentNavigation)) state.set(stateInHistory<T>(inject(Location)));
  inject(ActivatedRoute).queryParams.pipe(takeUntilDestroyed()).subscribe(update);
  return state.asReadonly();
}

function stateInHistory<T extends object>(location: Location): T | undefined {
  const state = { ...(location.getState() as T) };
  for (const routerField of ['navigationId', 'ɵrouterPageId']) Reflect.deleteProperty(state, routerField);
  return Object.keys(state).length ? state : undefined;
}
