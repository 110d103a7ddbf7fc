import type OneSignal from '@onesignal/capacitor-plugin';
import { isOnDevice } from './device.ts';

type PushService = typeof OneSignal;

const timeoutMs = 1000;

let service: Promise<PushService> | undefined;

/**
 * Registers this phone with the push service, where our application has the id `applicationId`. Whenever the
 * registration changes, `saveId` is called with the phone's id. Never rejects. In a browser nothing happens.
 */
export async function registerForPush(applicationId: string, saveId: (id: string) => void): Promise<void> {
  if (!isOnDevice() || !applicationId) return;
  service ??= register(applicationId, saveId);
  await service.catch(() => undefined);
}

async function register(applicationId: string, saveId: (id: string) => void): Promise<PushService> {
  const { default: push } = await import('@onesignal/capacitor-plugin');
  push.User.pushSubscription.addEventListener('change', ({ current: { id } }) => id && saveId(id));
  // Without a listener, the plugin would store every notification that the customer taps.
  push.Notifications.addEventListener('click', () => undefined);
  await push.initialize(applicationId);
  // The customer's answer isn't awaited, because the phone gets an id even without the permission.
  push.Notifications.requestPermission(false).catch(() => undefined);
  return push;
}

/** The phone's id at the push service. Undefined in a browser, or if the service returns no id within a second. */
export async function getPushId(): Promise<string | undefined> {
  if (!service) return undefined;
  const timeout = new Promise<undefined>((resolve) => setTimeout(() => resolve(undefined), timeoutMs));
  return Promise.race([askForId(service).catch(() => undefined), timeout]);
}

/** Waits for the id: after a new installation, the push service needs a moment to assign the first one. */
async function askForId(pushService: Promise<PushService>): Promise<string> {
  const { pushSubscription } = (await pushService).User;
  const firstId = new Promise<string>((resolve) =>
    pushSubscription.addEventListener('change', ({ current: { id } }) => id && resolve(id)),
  );
  return (await pushSubscription.getIdAsync()) || firstId;
}
