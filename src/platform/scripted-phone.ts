type Listener = (event: unknown) => void;
type Answer = (options: never) => unknown;

const listeners = new Map<string, Set<Listener>>();
const calls: { plugin: string; method: string; options: unknown }[] = [];
let network = { connected: true, connectionType: 'wifi' };
const permitted = { location: 'granted', coarseLocation: 'granted' };

/** How the phone answers its plugins. Whatever is not here succeeds without a result. */
const answers: Record<string, Answer> = {
  'App.getInfo': () => ({ name: 'Korvalo', id: 'example.korvalo.customer', version: '1.0.0', build: '1' }),
  'AppLauncher.openUrl': () => ({ completed: true }),
  'Geolocation.checkPermissions': () => permitted,
  'Geolocation.requestPermissions': () => permitted,
  'Geolocation.getCurrentPosition': () => ({ coords: { latitude: 12.971598, longitude: 77.594566 } }),
  'Network.getStatus': () => network,
  'PushNotifications.requestPermissions': () => ({ receive: 'granted' }),
  'PushNotifications.register': () => {
    tell('PushNotifications', 'registration', { value: 'scripted-phone' });
  },
};

export async function answer(plugin: string, method: string, options: unknown): Promise<unknown> {
  calls.push({ plugin, method, options });
  return answers[`${plugin}.${method}`]?.(options as never);
}

export function listen(plugin: string, _method: string, options: unknown, next: Listener): string {
  const { eventName } = options as { eventName: string };
  const name = `${plugin}.${eventName}`;
  listeners.set(name, (listeners.get(name) ?? new Set()).add(next));
  return name;
}

function tell(plugin: string, event: string, data: unknown): void {
  listeners.get(`${plugin}.${event}`)?.forEach((listener) => listener(data));
}

/** Tests and curious people play the phone through `phone` in the browser's console. */
const script = {
  calls,
  answers,
  tell,
  back: () => document.dispatchEvent(new Event('backbutton')),
  network: (connected: boolean) => {
    network = { connected, connectionType: connected ? 'wifi' : 'none' };
    tell('Network', 'networkStatusChange', network);
  },
};
Object.assign(globalThis, { phone: script });
export type ScriptedPhone = typeof script;
