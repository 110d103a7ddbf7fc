import { environment } from '../environments/environment.ts';

type Command = (() => unknown) | [method: string, ...given: unknown[]];

/** The push service's client. Until its script has loaded, a plain list collects the commands. */
interface PushClient {
  push(command: Command): unknown;
  on(event: 'subscriptionChange', listener: () => void): void;
  getUserId(): Promise<string | null>;
}

const { application: appId, client } = environment.webPush;
const settings = {
  appId,
  allowLocalhostAsSecureOrigin: true,
  notifyButton: { enable: true },
  serviceWorkerParam: { scope: '/push/onesignal/' },
  serviceWorkerPath: 'push/onesignal/OneSignalSDKWorker.js',
};

/**
 * Registers this browser for notifications. `saveId` is called with the browser's id at the service whenever that
 * changes.
 */
export function registerBrowser(saveId: (id: string) => void): void {
  if (!client) return;
  const page = globalThis as unknown as { OneSignal?: Pick<PushClient, 'push'> };
  page.OneSignal ??= [] as Command[];
  const queue = (command: Command) => page.OneSignal!.push(command); // the client replaces the list when it has loaded
  queue(['init', settings]);
  queue(() => queue(['registerForPushNotifications']));
  queue(() => {
    const service = page.OneSignal as PushClient;
    service.on('subscriptionChange', () => void service.getUserId().then((id) => id && saveId(id)));
  });
  const script = document.createElement('script');
  Object.assign(script, { async: true, src: client });
  document.head.append(script);
}
