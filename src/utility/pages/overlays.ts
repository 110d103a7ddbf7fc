import { EnvironmentInjector, Service, createEnvironmentInjector, inject, type Type } from '@angular/core';
import { messages } from '../messages/messages.ts';
import { loadNow, loadOnce, wait } from './load-code.ts';
import { Openings } from './openings.ts';
import type * as controllers from './overlay-controllers.ts';

type Controllers = typeof controllers;
type Overlay =
  HTMLIonActionSheetElement | HTMLIonAlertElement | HTMLIonLoadingElement | HTMLIonModalElement | HTMLIonPopoverElement;

/** What waits for an answer. */
const dialogs = 'ion-action-sheet, ion-alert, ion-modal, ion-popover';
const overlays = `ion-loading, ${dialogs}`;

/** The kit's questions, sheets, modals and toasts. They are no part of the start: the first one to open loads them. */
@Service()
export class Overlays {
  private readonly environment = inject(EnvironmentInjector);
  private readonly openings = inject(Openings);

  /** Everything has been closed, and the customer has not asked for anything since. */
  isClosedUntilTap = false;

  constructor() {
    document.addEventListener(
      'click',
      ({ target }) => (this.isClosedUntilTap &&= target instanceof HTMLInputElement),
      true,
    );
    for (const kind of ['ActionSheet', 'Alert', 'Loading', 'Modal', 'Popover']) {
      document.addEventListener(`ion${kind}DidDismiss`, () => queueMicrotask(revealPage));
    }
  }

  readonly load = loadOnce(async () => {
    const controllers = await import('./overlay-controllers.ts');
    const providers = [controllers.ModalController, controllers.PopoverController];
    return { controllers, injector: createEnvironmentInjector(providers, this.environment) };
  });

  async get<Controller>(pick: (controllers: Controllers) => Type<Controller>): Promise<Controller> {
    const { controllers, injector } = await loadNow(this.load);
    return injector.get(pick(controllers));
  }

  /** Leaves nothing in front of the page that opens now: neither what is open or said nor what is only just opening. */
  closeAll(): void {
    messages.shown?.close();
    this.closeOpenOverlays();
    this.isClosedUntilTap = true;
  }

  /** What was asked on a page goes with it. */
  closeOpenOverlays(): void {
    this.openings.cancelAll();
    for (const overlay of document.querySelectorAll<Overlay>(overlays)) void close(overlay);
  }
}

/**
 * Of two that close at the same time, each takes the other for open, and the kit leaves the page below them hidden from
 * screen readers and unable to scroll.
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

/** The alert, sheet, loader or modal on top, if one is open. What is on its way out is none, though it can still be seen. */
export function topOverlay(wanted = overlays): Overlay | undefined {
  return [...document.querySelectorAll<Overlay & { presented?: boolean }>(wanted)]
    .filter(({ classList, presented }) => presented && !classList.contains('overlay-hidden'))
    .sort((one, other) => Number(one.style.zIndex) - Number(other.style.zIndex))
    .at(-1);
}

/** Ends when nothing waits for an answer any more. */
export async function waitForDialogs(): Promise<void> {
  for (let open = topDialog(); open; open = topDialog()) await open.onDidDismiss();
}

export const topDialog = () => topOverlay(dialogs);

const openMenu = () => document.querySelector<HTMLIonMenuElement>('ion-menu.show-menu');

/** The kit doesn't close the menu while it still moves. */
async function closeMenu(menu: HTMLIonMenuElement): Promise<boolean> {
  while (openMenu() && !(await menu.close())) await wait(50);
  return true;
}

/** Closes what lies on top, the side menu last; undefined when there is nothing to close. */
export function closeTopOverlay(): Promise<boolean> | undefined {
  const menu = openMenu();
  return topOverlay()?.dismiss(undefined, 'backdrop') ?? (menu ? closeMenu(menu) : undefined);
}
