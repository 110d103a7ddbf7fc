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
import { onDevice } from '../platform/device.ts';
import { LoginCurrency } from '../services/start/login-currency.ts';
import { NetworkService } from '../services/start/network.service.ts';
import { AppVariables } from '../utility/app-variables.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { Drawer } from '../utility/pages/drawer.ts';
import { loadInBackground, wait } from '../utility/pages/load-code.ts';
import { Overlays } from '../utility/pages/overlays.ts';
import { Stack } from '../utility/pages/stack.ts';
import { refreshOnReturn } from './coming-back.ts';
import { offerNewVersion } from './new-version.ts';

const offlineWorker = 'offline-worker.js';

/** What would only delay the first screen. */
export async function afterStart(application: EnvironmentInjector): Promise<void> {
  // Menus and toasts hang outside the page that opens them: their look stays for good.
  createComponent(ControlsLook, { environmentInjector: application });
  convertTypedDigits();
  const currency = application.get(LoginCurrency);
  currency.followTabs();
  void currency.resend();
  refreshOnReturn(application.get(Stack));
  const common = application.get(CommonUtility);
  const isUnderWay = (['bookingUnderWay', 'orderUnderWay', 'planUnderWay'] as const).some((key) => common.stored(key));
  if (isUnderWay && common.stored('isLogin')) {
    void loadInBackground(() => import('./last-purchases.ts')).then(({ reportLastPurchases }) =>
      reportLastPurchases(application),
    );
  }
  const rest = [
    application.get(Overlays).load,
    application.get(Drawer).load,
    async () => (await import('./lost-connection.ts')).watchConnection(application),
    async () =>
      (await import('./failed-pictures.ts')).reloadPictures(application.get(NetworkService).getNetworkStatus()),
    async () => runInInjectionContext(application, (await import('./keep-focus.ts')).keepFocus),
    // Where most customers go from the home page.
    () => import('./routes/areas.ts'),
    () => import('../pages/food-order/food-delivery-vendor-details/food-delivery-vendor-details.module.ts'),
    // What shows when nothing can be loaded any more.
    () => import('../pages/shell/service-down/service-down.module.ts'),
  ];
  // One by one, so that whoever taps finds the line free; but what doesn't come holds up nothing else.
  for (const load of rest) await Promise.race([loadInBackground<unknown>(load), wait(2000)]);
  if (environment.chatProject.apiKey) void followLogin(application);
  if (!isDevMode() && navigator.serviceWorker) startWorker(application);
  if (!onDevice()) {
    const { registerBrowser } = await loadInBackground(() => import('../platform/web-push.ts'));
    registerBrowser((id) => common.keep('OneSignalPushPlayerId', id));
  }
  for (const picture of ['no-connection.png', 'servicedown.gif']) new Image().src = `assets/${picture}`;
}

/** The cloud project of the chats takes a new login's token for one hour only; the first chat may be opened later. */
async function followLogin(application: EnvironmentInjector): Promise<void> {
  const { signInToProject } = await loadInBackground(() => import('../platform/cloud-login.ts'));
  const values = application.get(AppVariables);
  effect(() => void loadInBackground(() => signInToProject(values.loginToken)), { injector: application });
}

/** Lets the application start without a network, and offers its newer versions. */
function startWorker(application: EnvironmentInjector): void {
  createEnvironmentInjector([provideServiceWorker(offlineWorker)], application)
    .get(SwUpdate)
    .versionUpdates.pipe(filter(({ type }) => type === 'VERSION_READY'))
    .subscribe(offerNewVersion);
  navigator.serviceWorker.register(offlineWorker).catch((failure: unknown) => console.error(failure));
}
