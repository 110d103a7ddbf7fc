/*
 * Stands in for the phone's native side while the app runs in a browser. `callPlugin` records a
 * call and runs the function in `answers` whose key is "Plugin.method", and `emitEvent` passes
 * events to the listeners that `addPluginListener` has stored. Chosen media is kept in `fileUrls`,
 * where `Filesystem.stat` and `Capacitor.convertFileSrc` find it by its phone path. Importing the
 * module already changes globals, so `Capacitor` must exist before, and code that waits for
 * "deviceready" must add its listener afterwards.
 */
import { downloadInBrowser } from './downloads.ts';
import { chooseFile } from './files.ts';
import { simulatedBrowser } from './scripted-browser.ts';

type Listener = (event: unknown) => void;
type PluginMethod = (options: never) => unknown;

const listeners = new Map<string, Set<Listener>>();
const calls: { plugin: string; method: string; options: unknown }[] = [];
/**
 * `phone.network()` replaces the whole object, so a status that was handed out earlier keeps its
 * old values.
 */
let network = { connected: true, connectionType: 'wifi' };
const permissions = { location: 'granted', coarseLocation: 'granted', publicStorage: 'granted' };

/** The files on the simulated phone: the key is the path on the phone, the value is the file's URL in the browser. */
const fileUrls = new Map<string, string>();
const { Capacitor } = globalThis as unknown as { Capacitor: { getPlatform(): string; convertFileSrc?: unknown } };
// A path that isn't in the map is returned unchanged, so ordinary URLs still work.
Capacitor.convertFileSrc = (path: string) => fileUrls.get(path) ?? path;
const fileFolder =
  Capacitor.getPlatform() === 'ios'
    ? 'file:///var/mobile/Containers/Data/Application/8E2F/tmp/'
    : '/data/user/0/example.korvalo.customer/cache/';

/** Opens the browser's file dialog instead of the camera or the photo library. */
async function chooseMedia(accept: string, errorCodeOnCancel: string) {
  const file = await chooseFile(accept);
  if (!file) throw Object.assign(new Error('The process was canceled.'), { code: errorCodeOnCancel });
  // The key contains only the folder and the file's name, so a second file with the same name
  // replaces the first.
  fileUrls.set(fileFolder + file.name, file.path);
  return { uri: fileFolder + file.name };
}

/** The simulated results of calls to the phone's plugins. All other calls succeed without a result. */
const answers: Record<string, PluginMethod> = {
  'App.exitApp': () => {
    if (Capacitor.getPlatform() === 'ios') throw Object.assign(new Error('not implemented'), { code: 'UNIMPLEMENTED' });
  },
  'App.getInfo': () => ({ name: 'Korvalo', id: 'example.korvalo.customer', version: '1.0.0', build: '1' }),
  'AppLauncher.openUrl': () => ({ completed: true }),
  'Camera.takePhoto': () => chooseMedia('image/*', 'OS-PLUG-CAMR-0006'),
  'Camera.chooseFromGallery': async ({ mediaType }: { mediaType?: number }) => ({
    results: [await chooseMedia(mediaType === 1 ? 'video/*' : 'image/*', 'OS-PLUG-CAMR-0020')],
  }),
  'Filesystem.checkPermissions': () => permissions,
  'Filesystem.requestPermissions': () => permissions,
  'Filesystem.getUri': ({ path }: { path: string }) => ({ uri: `file:///phone/${path}` }),
  'Filesystem.stat': async ({ path }: { path: string }) => {
    // The map holds only a URL, so the size comes from fetching the whole file.
    const fileUrl = fileUrls.get(path);
    if (!fileUrl) throw Object.assign(new Error('The file does not exist.'), { code: 'OS-PLUG-FILE-0008' });
    return { size: (await (await fetch(fileUrl)).blob()).size };
  },
  'FileTransfer.downloadFile': ({ url, path }: { url: string; path: string }) =>
    downloadInBrowser(url, path.slice(path.lastIndexOf('/') + 1)),
  'FileViewer.openDocumentFromUrl': ({ url }: { url: string }) => void window.open(url, '_blank', 'noopener'),
  'Geolocation.checkPermissions': () => permissions,
  'Geolocation.requestPermissions': () => permissions,
  'Geolocation.getCurrentPosition': () => ({ coords: { latitude: 12.971598, longitude: 77.594566 } }),
  'Network.getStatus': () => network,
  'OneSignalCapacitor.getPushSubscriptionId': () => ({ id: '00000000-0000-4000-8000-0000000000f1' }),
  'SpeechRecognition.requestPermissions': () => ({ speechRecognition: 'granted' }),
  'SpeechRecognition.start': ({ partialResults }: { partialResults?: boolean }) => {
    // `prompt` returns null on cancel; it becomes '', so `matches` has one text in either case.
    const result = { matches: [prompt('What do you say?') ?? ''] };
    if (partialResults) emitEvent('SpeechRecognition', 'partialResults', result);
    return result;
  },
};

export async function callPlugin(plugin: string, method: string, options: unknown): Promise<unknown> {
  calls.push({ plugin, method, options });
  // The answer is looked up at each call, so a test can replace an entry at any time. Because this
  // function is async, an answer that throws becomes a rejected promise.
  return answers[`${plugin}.${method}`]?.(options as never);
}

export function addPluginListener(plugin: string, _method: string, options: unknown, listener: Listener): string {
  const { eventName } = options as { eventName: string };
  const pluginEvent = `${plugin}.${eventName}`;
  listeners.set(pluginEvent, (listeners.get(pluginEvent) ?? new Set()).add(listener));
  return pluginEvent;
}

function emitEvent(plugin: string, event: string, data: unknown): void {
  // Listeners run synchronously, in the order in which they were added; without listeners, nothing
  // happens.
  listeners.get(`${plugin}.${event}`)?.forEach((listener) => listener(data));
}

/** The global variable `phone`. Tests, and developers in the browser's console, control the simulated phone with it. */
const controls = {
  calls,
  answers,
  tell: emitEvent,
  back: () => document.dispatchEvent(new Event('backbutton')),
  network: (connected: boolean) => {
    // The new state is stored before the event is sent, so a listener that calls
    // `Network.getStatus` already gets it.
    network = { connected, connectionType: connected ? 'wifi' : 'none' };
    emitEvent('Network', 'networkStatusChange', network);
  },
};
// `phone.calls` is the array that `callPlugin` fills. Empty it in place, because assigning a new
// array to `phone.calls` wouldn't redirect the recording.
Object.assign(globalThis, { phone: controls, cordova: { InAppBrowser: simulatedBrowser } });

/**
 * Saved before the replacement below, which would otherwise call itself; bound because the
 * browser's method needs `document` as `this`.
 */
const originalAddEventListener = document.addEventListener.bind(document);
/** Sends "deviceready" to each listener as soon as it is added, as a phone does. Ionic waits for this event. */
document.addEventListener = (type: string, listener: EventListener, options?: AddEventListenerOptions) => {
  // The microtask lets the code that adds the listener finish first.
  if (type === 'deviceready') queueMicrotask(() => listener(new Event(type)));
  else originalAddEventListener(type, listener, options);
};

export type SimulatedPhone = typeof controls;
