import { environment } from '../environments/environment.ts';

type Command = (() => unknown) | [method: string, ...values: unknown[]];

interface PushClient {
  push(command: Command): unknown;
  on(event: 'subscriptionChange', listener: () => void): void;
  getUserId(): Promise<string | null>;
}

const { application: appId, client: scriptUrl } = environment.webPush;
const settings = {
  appId,
  allowLocalhostAsSecureOrigin: true,
  notifyButton: { enable: true },
  serviceWorkerParam: { scope: '/push/onesignal/' },
  serviceWorkerPath: 'push/onesignal/OneSignalSDKWorker.js',
};

/**
 * Registers this browser for notifications. Whenever the registration changes, `saveId` is called with the browser's id
 * at the push service.
 */
export function registerBrowser(saveId: (id: string) => void): void {
  if (!scriptUrl) return;
  const globalScope = globalThis as unknown as { OneSignal?: Pick<PushClient, 'push'> };
  globalScope.OneSignal ??= [] as Command[];
  // The service's script replaces the list in `OneSignal` by an object, so each command must read `OneSignal` again.
  const addCommand = (command: Command) => globalScope.OneSignal!.push(command);
  addCommand(['init', settings]);
  addCommand(() => addCommand(['registerForPushNotifications']));
  addCommand(() => {
    const service = globalScope.OneSignal as PushClient;
    service.on('subscriptionChange', () => void service.getUserId().then((id) => id && saveId(id)));
  });
  const script = document.createElement('script');
  Object.assign(script, { async: true, src: scriptUrl });
  document.head.append(script);
}
