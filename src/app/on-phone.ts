import type { EnvironmentInjector } from '@angular/core';
import { keepStatusBarReadable } from '../platform/status-bar.ts';
import { handleBackButton } from './back-button.ts';

const viewEvents = ['ionViewDidEnter', 'ionModalDidPresent', 'ionModalDidDismiss'];
/** A page or modal is visible after this time. Only then can the status bar adapt to its colours. */
const statusBarDelayMs = 100;

export function setUpPhone(injector: EnvironmentInjector): void {
  handleBackButton(injector);
  for (const viewEvent of viewEvents)
    document.addEventListener(viewEvent, () => setTimeout(keepStatusBarReadable, statusBarDelayMs), true);
}
