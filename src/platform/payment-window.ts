/// <reference types="cordova-plugin-inappbrowser" />
import { deviceStore } from './device-store.ts';
import { onDevice } from './device.ts';

/** A window that shows the payment provider's page. */
export interface PaymentWindow {
  /** What the page has left in its own storage; null without it, or when the window can't be read any more. */
  read(key: string): Promise<string | null>;
  forget(keys: readonly string[]): void;
  close(): void;
}

interface Events {
  /** A page in the window is complete. */
  loaded: () => void;
  /** The window is closed, by whomever. */
  closed: () => void;
}

/** Opens the window at once: a browser allows that only while it handles the customer's tap. Undefined when it doesn't. */
export const openPaymentWindow = (address: string, events: Events) =>
  onDevice() ? openOnPhone(address, events) : openInBrowser(address, events);

const options = [
  'location=no',
  'clearcache=yes',
  'clearsessioncache=yes',
  'toolbar=yes',
  'toolbarcolor=#ffffff',
  'closebuttoncaption=←',
  'closebuttoncolor=#003264',
  'lefttoright=yes',
  'hidenavigationbuttons=yes',
];

function openOnPhone(address: string, { closed, loaded }: Events): PaymentWindow | undefined {
  const opened = (globalThis as { cordova?: Cordova }).cordova?.InAppBrowser.open(address, '_blank', options.join());
  if (!opened) return undefined;
  let isOpen = true;
  const run = (code: string) =>
    new Promise<unknown[]>((resolve) => (isOpen ? opened.executeScript({ code }, resolve) : resolve([])));
  opened.addEventListener('loadstop', loaded);
  opened.addEventListener('exit', () => {
    isOpen = false;
    closed();
  });
  return {
    read: async (key) => ((await run(`localStorage.getItem('${key}')`))[0] as string | undefined) ?? null,
    forget: (keys) => void run(keys.map((key) => `localStorage.removeItem('${key}')`).join(';')),
    close: () => opened.close(),
  };
}

const lookEveryMs = 500;

/** The provider's page and the application have one origin here, and so one storage. */
function openInBrowser(address: string, { closed, loaded }: Events): PaymentWindow | undefined {
  const opened = window.open(address, '_blank');
  if (!opened) return undefined;
  opened.opener = null;
  queueMicrotask(loaded);
  const watch = setInterval(() => {
    if (!opened.closed) return;
    clearInterval(watch);
    closed();
  }, lookEveryMs);
  return {
    read: async (key) => deviceStore.read(key),
    forget: (keys) => keys.forEach((key) => deviceStore.remove(key)),
    close: () => opened.close(),
  };
}
