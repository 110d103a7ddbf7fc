import { onDevice } from './device.ts';

let userId: Promise<string | undefined> | undefined;

/** Registers this device for notifications. The answer to the question for permission changes nothing here. */
export function registerForPush(): Promise<string | undefined> {
  return (userId ??= register().catch(() => undefined));
}

/** What the push service calls this device; undefined in a browser and while nothing is registered. */
export const pushUserId = () => userId ?? Promise.resolve(undefined);

async function register(): Promise<string | undefined> {
  if (!onDevice()) return undefined;
  const { PushNotifications } = await import('@capacitor/push-notifications');
  const id = new Promise<string | undefined>((resolve) => {
    void PushNotifications.addListener('registration', ({ value }) => resolve(value));
    void PushNotifications.addListener('registrationError', () => resolve(undefined));
  });
  await PushNotifications.requestPermissions();
  await PushNotifications.register();
  return id;
}
