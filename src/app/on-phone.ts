import type { EnvironmentInjector } from '@angular/core';
import { keepStatusBarReadable } from '../platform/status-bar.ts';
import { handleBackButton } from './back-button.ts';

const viewEvents = ['ionViewDidEnter', 'ionModalDidPresent', 'ionModalDidDismiss'];
/** The status bar adapts to the colours of the page or modal, which can be read only after this time. */
const statusBarDelayMs = 100;

export function setUpPhone(injector: EnvironmentInjector): void {
  handleBackButton(injector);
  for (const viewEvent of viewEvents)
    document.addEventListener(viewEvent, () => setTimeout(keepStatusBarReadable, statusBarDelayMs), true);
}
