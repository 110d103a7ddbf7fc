import type { EnvironmentInjector } from '@angular/core';
import { keepStatusBarReadable } from '../platform/status-bar.ts';
import { handleBackButton } from './phone-back-button.ts';

const viewEvents = ['ionViewDidEnter', 'ionModalDidPresent', 'ionModalDidDismiss'];
/** The time from one of these events until the new colours are visible. Only then can the status bar adapt to them. */
const statusBarDelayMs = 100;

export function setUpPhone(injector: EnvironmentInjector): void {
  handleBackButton(injector);
  for (const viewEvent of viewEvents)
    document.addEventListener(viewEvent, () => setTimeout(keepStatusBarReadable, statusBarDelayMs), true);
}
