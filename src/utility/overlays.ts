import { EnvironmentInjector, Service, createEnvironmentInjector, inject, type Type } from '@angular/core';
import type * as controllers from './overlay-controllers.ts';

type Controllers = typeof controllers;

/** The kit's questions, sheets, modals and toasts. They are no part of the start: the first one to open loads them. */
@Service()
export class Overlays {
  private readonly environment = inject(EnvironmentInjector);
  private loaded?: Promise<{ controllers: Controllers; injector: EnvironmentInjector }>;

  load() {
    return (this.loaded ??= import('./overlay-controllers.ts').then((controllers) => ({
      controllers,
      injector: createEnvironmentInjector([controllers.ModalController], this.environment),
    })));
  }

  async get<Controller>(pick: (controllers: Controllers) => Type<Controller>): Promise<Controller> {
    const { controllers, injector } = await this.load();
    return injector.get(pick(controllers));
  }
}

type Overlay = HTMLIonAlertElement | HTMLIonActionSheetElement | HTMLIonModalElement;

const openOverlays = (kinds = 'ion-alert, ion-action-sheet, ion-modal') =>
  [...document.querySelectorAll<Overlay>(kinds)].filter((overlay) => !overlay.classList.contains('overlay-hidden'));

/** The alert, sheet or modal on top, if one is open. */
export function topOverlay(kinds?: string): Overlay | undefined {
  return openOverlays(kinds)
    .sort((one, other) => Number(one.style.zIndex) - Number(other.style.zIndex))
    .at(-1);
}

/** Closes whatever is open without an answer, for a page that nothing may cover. */
export function closeOverlays(): void {
  for (const overlay of openOverlays()) void overlay.dismiss();
}
