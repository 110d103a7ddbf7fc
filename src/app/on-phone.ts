import type { EnvironmentInjector } from '@angular/core';
import { keepStatusBarReadable } from '../platform/status-bar.ts';
import { answerBackButton } from './back-button.ts';

const viewEvents = ['ionViewDidEnter', 'ionModalDidPresent', 'ionModalDidDismiss'];
/** The time after which the new page or modal is visible, so that its colours can be read. */
const delayMs = 100;

export function setUpPhone(injector: EnvironmentInjector): void {
  answerBackButton(injector);
  for (const viewEvent of viewEvents)
    document.addEventListener(viewEvent, () => setTimeout(keepStatusBarReadable, delayMs), true);
}
