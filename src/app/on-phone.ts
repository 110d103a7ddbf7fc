import type { EnvironmentInjector } from '@angular/core';
import { keepStatusBarReadable } from '../platform/status-bar.ts';
import { answerBackButton } from './back-button.ts';

const changes = ['ionViewDidEnter', 'ionModalDidPresent', 'ionModalDidDismiss'];
/** The time until a change is visible. */
const delayMs = 100;

/** Handles the phone's back button, and keeps the status bar readable above each page. */
export function setUpPhone(application: EnvironmentInjector): void {
  answerBackButton(application);
  for (const change of changes)
    document.addEventListener(change, () => setTimeout(keepStatusBarReadable, delayMs), true);
}
