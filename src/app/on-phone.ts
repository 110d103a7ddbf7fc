import type { EnvironmentInjector } from '@angular/core';
import { keepStatusBarReadable } from '../platform/status-bar.ts';
import { answerBackButton } from './back-button.ts';

const changes = ['ionViewDidEnter', 'ionModalDidPresent', 'ionModalDidDismiss'];
/** Until what has changed can be seen. */
const delayMs = 100;

/** What only a phone has: a button that leads back, and a clock that lies over the page. */
export function setUpPhone(application: EnvironmentInjector): void {
  answerBackButton(application);
  for (const change of changes)
    document.addEventListener(change, () => setTimeout(keepStatusBarReadable, delayMs), true);
}
