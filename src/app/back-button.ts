import type { EnvironmentInjector } from '@angular/core';
import { Router } from '@angular/router';
import { Platform } from '@ionic/angular/platform';
import { exitApp } from '../platform/device.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { Dialogs } from '../utility/dialogs.ts';
import { topOverlay } from '../utility/overlays.ts';
import { Stack } from '../utility/stack.ts';

/** Pages on which the phone's back button asks whether to leave the application. */
const roots = [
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

export type BackAction = { do: 'ask to exit' | 'nothing' | 'dismiss alert' | 'pop' } | { do: 'open'; path: string };

/** What the phone's back button does at an address, with or without a page below. */
export function backAction(address: string, hasHistory: boolean): BackAction {
  const path = address.split(';')[0];
  if (!hasHistory) {
    if (roots.includes(address)) return { do: 'ask to exit' };
    if (path === '/food-delivery-order-details') return { do: 'open', path: '/app/tabs/food-delivery-order-list' };
    if (path === '/service-booking-history-details') return { do: 'open', path: '/service-booking-history' };
    if (path === '/subscription-success-page') {
      return { do: 'open', path: '/subscription-history;isBackButton=true' };
    }
    if (path === '/subscription-history') return { do: 'open', path: '/app/tabs/appmenu' };
    if (address === '/select-country') return { do: 'nothing' };
  }
  return { do: path === '/subscription-success-page' ? 'dismiss alert' : 'pop' };
}

/** The phone's back button, where nothing more important takes it. */
export function answerBackButton(application: EnvironmentInjector): void {
  application.get(Platform).backButton.subscribeWithPriority(10, () => void goBack(application));
}

async function goBack(application: EnvironmentInjector): Promise<void> {
  // The kit leaves out modals that a tap beside them does not close. Without this the page below them would go.
  if (topOverlay('ion-modal')) return void (await topOverlay()?.dismiss(undefined, 'backdrop'));
  const stack = application.get(Stack);
  const action = backAction(application.get(Router).url, !!stack.outlet?.canGoBack());
  switch (action.do) {
    case 'ask to exit':
      return askToExit(application);
    case 'open':
      return stack.finish(action.path);
    case 'pop':
      await stack.goBack();
  }
  if (action.do !== 'nothing') await topOverlay('ion-alert')?.dismiss();
}

async function askToExit(application: EnvironmentInjector): Promise<void> {
  const label = (key: string) => application.get(CommonUtility).getLanguageResoureString(key);
  const answer = await application.get(Dialogs).ask({
    mode: 'ios',
    cssClass: 'exit-alert-css',
    message: label('Common.DoYouWantToExitFromApp'),
    buttons: [
      { text: label('Common.OK'), role: 'exit', cssClass: 'primary' },
      { text: label('Common.Cancel'), role: 'cancel', cssClass: 'danger' },
    ],
  });
  if (answer === 'exit') await exitApp();
}
