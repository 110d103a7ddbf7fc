import type { EnvironmentInjector } from '@angular/core';
import { concat, concatMap, map, switchMap, timer } from 'rxjs';
import { ConnectionLostPage } from '../pages/shell/connection-lost/connection-lost.page.ts';
import { NetworkService } from '../services/start/network.service.ts';
import { AppVariables } from '../utility/app-variables.ts';
import { Overlays } from '../utility/pages/overlays.ts';

/** The message appears only after this time, because connections often fail for a moment, for example in a lift. */
const minOfflineMs = 2000;

/**
 * Covers the page with a message while the device is offline. The page itself doesn't change, so that nothing typed is
 * lost.
 */
export function watchConnection(injector: EnvironmentInjector): void {
  const network = injector.get(NetworkService);
  let openModal: HTMLIonModalElement | undefined;

  async function showOrCloseMessage(isOnline: boolean): Promise<void> {
    if (isOnline) await openModal?.dismiss();
    else if (!openModal?.isConnected) openModal = await showMessage(injector);
  }

  concat(network.isOnline(), network.getNetworkStatus())
    .pipe(
      switchMap((online) => timer(online ? 0 : minOfflineMs).pipe(map(() => online))),
      concatMap(showOrCloseMessage),
    )
    .subscribe();
}

async function showMessage(injector: EnvironmentInjector): Promise<HTMLIonModalElement> {
  const modalController = await injector.get(Overlays).get((all) => all.ModalController);
  const modal = await modalController.create({
    component: ConnectionLostPage,
    animated: false,
    backdropDismiss: false,
    // Keeps the modal open when the customer presses the back button, which passes "backdrop" as the role.
    canDismiss: async (_data, role) => role !== 'backdrop',
    htmlAttributes: { 'aria-label': injector.get(AppVariables).NoInternet },
  });
  await modal.present();
  return modal;
}
