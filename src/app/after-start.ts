import {
  createComponent,
  createEnvironmentInjector,
  effect,
  isDevMode,
  runInInjectionContext,
  type EnvironmentInjector,
} from '@angular/core';
import { SwUpdate, provideServiceWorker } from '@angular/service-worker';
import { filter } from 'rxjs';
import { convertTypedDigits } from '../common/typed-numbers.ts';
import { ControlsLook } from '../components/looks/controls.look.ts';
import { environment } from '../environments/environment.ts';
import { isOnDevice } from '../platform/device.ts';
import { onRefusedWindow } from '../platform/windows.ts';
import { LoginCurrency } from '../services/start/login-currency.ts';
import { NetworkService } from '../services/start/network.service.ts';
import { AppVariables } from '../utility/app-variables.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { Drawer } from '../utility/pages/drawer.ts';
import { loadInBackground, wait } from '../utility/pages/load-code.ts';
import { Overlays } from '../utility/pages/overlays.ts';
import { Stack } from '../utility/pages/stack.ts';
import { refreshAfterPause } from './refresh-after-pause.ts';
import { offerRestart, restartQuestions } from './new-version.ts';
import { UnfinishedWork } from './unfinished-work.ts';

const offlineWorker = 'offline-worker.js';

/** Starts what the first screen doesn't need, and loads code that the customer will probably need next. */
export async function finishStart(injector: EnvironmentInjector): Promise<void> {
  // The styles of menus and messages must always be there, because these open outside the pages.
  createComponent(ControlsLook, { environmentInjector: injector });
  convertTypedDigits();
  const currency = injector.get(LoginCurrency);
  currency.followOtherTabs();
  void currency.resendShownCurrency();
  refreshAfterPause(injector.get(Stack));
  const common = injector.get(CommonUtility);
  onRefusedWindow(() => common.showErrorToast(common.getLanguageResoureString('window.refused')));
  if (common.stored('sentPurchases') && common.stored('isLogin')) {
    const load = async () => (await import('../services/purchases/late-purchases.ts')).LatePurchases;
    void loadInBackground(load).then((service) => injector.get(service).watchAll());
  }
  const loaders = [
    injector.get(Overlays).loadControllers,
    injector.get(Drawer).load,
    async () => (await import('./lost-connection.ts')).watchConnection(injector),
    async () => (await import('./failed-pictures.ts')).reloadPictures(injector.get(NetworkService).getNetworkStatus()),
    async () => runInInjectionContext(injector, (await import('./keep-focus.ts')).keepFocus),
    // The routes that aren't in `routes/start.ts`, and the page that most customers open from the home page.
    () => import('./routes/areas.ts'),
    () => import('../pages/food-order/food-delivery-vendor-details/food-delivery-vendor-details.module.ts'),
    // The page that opens when the server is down. Its code could not be loaded then.
    () => import('../pages/shell/service-down/service-down.module.ts'),
  ];
  // The parts load one after the other, because many downloads at once would slow down what the customer opens. If a
  // part takes longer than two seconds, the next one begins anyway.
  for (const load of loaders) await Promise.race([loadInBackground<unknown>(load, true), wait(2000)]);
  if (environment.chatProject.apiKey) void signInToChats(injector);
  if (isOnDevice()) void removeWorker();
  else {
    if (!isDevMode() && navigator.serviceWorker) startWorker(injector);
    const { registerBrowser } = await loadInBackground(() => import('../platform/web-push.ts'), true);
    registerBrowser((id) => common.keep('OneSignalPushPlayerId', id));
  }
  for (const picture of ['no-connection.png', 'servicedown.gif']) new Image().src = `assets/${picture}`;
}

/**
 * Signs in to the cloud project that stores the chats, whenever the login changes. Doing this only when the customer
 * opens a chat could be too late, because the project accepts a new login token for only one hour.
 */
async function signInToChats(injector: EnvironmentInjector): Promise<void> {
  const { signInToProject } = await loadInBackground(() => import('../platform/cloud-login.ts'), true);
  const values = injector.get(AppVariables);
  effect(() => void loadInBackground(() => signInToProject(values.loginToken), true), { injector });
}

/**
 * Starts the service worker, which lets the application open offline. When it has loaded a new version of the site, the
 * customer is asked whether to use it, but not in the middle of something. The next start uses it in any case.
 */
function startWorker(injector: EnvironmentInjector): void {
  createEnvironmentInjector([provideServiceWorker(offlineWorker)], injector)
    .get(SwUpdate)
    .versionUpdates.pipe(filter(({ type }) => type === 'VERSION_READY'))
    .subscribe(async () => {
      await injector.get(UnfinishedWork).waitUntilFinished();
      offerRestart(injector.get(CommonUtility), restartQuestions.newVersion);
    });
  navigator.serviceWorker.register(offlineWorker).catch((failure: unknown) => console.error(failure));
}

/**
 * Removes the service worker that earlier versions have started on phones. Phones have the files of the version from the
 * store, and after an update the worker would first show the old ones.
 */
async function removeWorker(): Promise<void> {
  const workers = await navigator.serviceWorker?.getRegistrations();
  if (!workers?.length) return;
  for (const worker of workers) await worker.unregister();
  for (const name of await caches.keys()) await caches.delete(name);
}
