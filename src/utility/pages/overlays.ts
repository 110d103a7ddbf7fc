import { EnvironmentInjector, Service, createEnvironmentInjector, inject, type Type } from '@angular/core';
import { messages } from '../messages/messages.ts';
import { loadNow, loadOnce, wait } from './load-code.ts';
import { PendingOverlays } from './pending-overlays.ts';
import type * as controllers from './overlay-controllers.ts';

type Controllers = typeof controllers;
type Overlay =
  HTMLIonActionSheetElement | HTMLIonAlertElement | HTMLIonLoadingElement | HTMLIonModalElement | HTMLIonPopoverElement;

/** Selects the overlays that wait for the customer's answer. */
const dialogSelector = 'ion-action-sheet, ion-alert, ion-modal, ion-popover';
const overlaySelector = `ion-loading, ${dialogSelector}`;

/**
 * Gives access to Ionic's alerts, lists, modals and toasts. Their code loads after the first screen, or earlier if one
 * of them opens.
 */
@Service()
export class Overlays {
  private readonly environment = inject(EnvironmentInjector);
  private readonly pendingOverlays = inject(PendingOverlays);

  /**
   * True after `closeAll` until the customer taps something other than an input field. Until then no modal can open,
   * because it could still belong to the previous page.
   */
  blocksModalsUntilTap = false;

  constructor() {
    document.addEventListener(
      'click',
      ({ target }) => (this.blocksModalsUntilTap &&= target instanceof HTMLInputElement),
      true,
    );
    for (const kind of ['ActionSheet', 'Alert', 'Loading', 'Modal', 'Popover']) {
      document.addEventListener(`ion${kind}DidDismiss`, () => queueMicrotask(revealPage));
    }
  }

  readonly loadControllers = loadOnce(async () => {
    const controllers = await import('./overlay-controllers.ts');
    const providers = [controllers.ModalController, controllers.PopoverController];
    return { controllers, injector: createEnvironmentInjector(providers, this.environment) };
  });

  async get<Controller>(pick: (controllers: Controllers) => Type<Controller>): Promise<Controller> {
    const { controllers, injector } = await loadNow(this.loadControllers);
    return injector.get(pick(controllers));
  }

  /** Closes every overlay and message, also those that are still opening, so that nothing covers the next page. */
  closeAll(): void {
    messages.newest?.close();
    this.closeOpenOverlays();
    this.blocksModalsUntilTap = true;
  }

  /** Does the same as `closeAll`, but the message at the bottom stays, and modals can open again at once. */
  closeOpenOverlays(): void {
    this.pendingOverlays.cancelAll();
    for (const overlay of document.querySelectorAll<Overlay>(overlaySelector)) void close(overlay);
  }
}

/**
 * Makes the page usable again when the last overlay has closed. If two overlays close at the same time, Ionic believes
 * that one is still open, and leaves the page hidden from screen readers and unable to scroll.
 */
function revealPage(): void {
  if (topOverlay()) return;
  document.querySelector('ion-router-outlet')?.removeAttribute('aria-hidden');
  document.body.classList.remove('backdrop-no-scroll');
}

async function close(overlay: Overlay): Promise<void> {
  const isClosed = await overlay.dismiss();
  if (!isClosed) overlay.addEventListener('didPresent', () => void overlay.dismiss(), { once: true });
}

/**
 * The topmost open overlay of the given kinds. An overlay that is closing doesn't count, though it is still visible.
 */
export function topOverlay(selector = overlaySelector): Overlay | undefined {
  return [...document.querySelectorAll<Overlay & { presented?: boolean }>(selector)]
    .filter(({ classList, presented }) => presented && !classList.contains('overlay-hidden'))
    .sort((one, other) => Number(one.style.zIndex) - Number(other.style.zIndex))
    .at(-1);
}

export async function waitUntilDialogsClose(): Promise<void> {
  for (let dialog = topDialog(); dialog; dialog = topDialog()) await dialog.onDidDismiss();
}

export const topDialog = () => topOverlay(dialogSelector);

const findOpenMenu = () => document.querySelector<HTMLIonMenuElement>('ion-menu.show-menu');

/** Tries until the menu is closed, because Ionic refuses to close it during its animation. */
async function closeMenu(menu: HTMLIonMenuElement): Promise<boolean> {
  while (findOpenMenu() && !(await menu.close())) await wait(50);
  return true;
}

/** Closes the topmost overlay, or the side menu if there is no overlay. Returns undefined if nothing is open. */
export function closeTopOverlay(): Promise<boolean> | undefined {
  const menu = findOpenMenu();
  return topOverlay()?.dismiss(undefined, 'backdrop') ?? (menu ? closeMenu(menu) : undefined);
}
