import type { EnvironmentInjector } from '@angular/core';
import { Router } from '@angular/router';
import { Platform } from '@ionic/angular/platform';
import { exitApp } from '../platform/device.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { Dialogs } from '../utility/messages/dialogs.ts';
import { PendingOverlays } from '../utility/pages/pending-overlays.ts';
import { closeTopOverlay } from '../utility/pages/overlays.ts';
import { Stack } from '../utility/pages/stack.ts';
import { isVisible } from './is-visible.ts';

/**
 * If one of these pages is open and there is no previous page, the phone's back button asks whether to leave the
 * application, even if the page has a back arrow.
 */
const exitPages = [
  '/app/tabs/food-delivery-home',
  '/app/tabs/appmenu',
  '/app/tabs/food-delivery-order-list',
  '/app/tabs/search',
  '/app/tabs/categories',
  '/app/tabs/profile',
  '/app/tabs/servicehome',
  '/select-top-category',
  '/sign-in',
];

export type BackAction = { do: 'ask to exit' | 'nothing' | 'tap the arrow' | 'go back' } | { do: 'open'; path: string };

/**
 * Decides what the phone's back button does on a page. `hasArrow` is also true if the page has a close button instead
 * of a back arrow.
 */
export function backAction(url: string, hasHistory: boolean, hasArrow: boolean): BackAction {
  const path = url.split(';')[0];
  if (!hasHistory) {
    if (exitPages.includes(url)) return { do: 'ask to exit' };
    if (path === '/food-delivery-order-details') return { do: 'open', path: '/app/tabs/food-delivery-order-list' };
    if (path === '/service-booking-history-details') return { do: 'open', path: '/service-booking-history' };
    if (path === '/subscription-success-page') {
      return { do: 'open', path: '/subscription-history;isBackButton=true' };
    }
    if (path === '/subscription-history') return { do: 'open', path: '/app/tabs/appmenu' };
    if (url === '/select-country') return { do: 'nothing' };
  }
  if (path === '/subscription-success-page') return { do: 'nothing' };
  if (hasArrow) return { do: 'tap the arrow' };
  return { do: hasHistory ? 'go back' : 'ask to exit' };
}

/** Handles the phone's back button, except when Ionic itself closes a menu or an overlay. */
export function handleBackButton(injector: EnvironmentInjector): void {
  injector.get(Platform).backButton.subscribeWithPriority(10, () => void goBack(injector));
}

async function goBack(injector: EnvironmentInjector): Promise<void> {
  const closing = closeTopOverlay(); // Ionic itself closes only overlays with `backdropDismiss`
  if (closing) return void (await closing);
  if (injector.get(PendingOverlays).cancelAll()) return;
  const stack = injector.get(Stack);
  await stack.waitForOpeningPage(); // if a page is still opening, the customer wants to leave that page
  const arrow = findBackArrow();
  const action = backAction(injector.get(Router).url, !!stack.outlet?.canGoBack(), !!arrow);
  switch (action.do) {
    case 'ask to exit':
      return askToExit(injector);
    case 'open':
      return stack.replacePage(action.path);
    case 'tap the arrow':
      return arrow!.click();
    case 'go back':
      return stack.goBack();
  }
}

const arrowSelectors = ['ion-router-outlet [name=arrow-back]', 'ion-router-outlet ion-header [name=close-outline]'];

/** The current page's own back arrow or close button. The page decides what a click on it does. */
function findBackArrow(): HTMLElement | null | undefined {
  return [...document.querySelectorAll(arrowSelectors.join())].findLast(isVisible)?.closest('button');
}

async function askToExit(injector: EnvironmentInjector): Promise<void> {
  const label = (key: string) => injector.get(CommonUtility).getLanguageResoureString(key);
  const answer = await injector.get(Dialogs).ask({
    mode: 'ios',
    cssClass: 'exit-alert-css',
    message: label('Common.DoYouWantToExitFromApp'),
    buttons: [
      { text: label('Common.Cancel'), role: 'cancel', cssClass: 'danger' },
      { text: label('Common.OK'), role: 'exit', cssClass: 'primary' },
    ],
  });
  if (answer === 'exit') await exitApp();
}
