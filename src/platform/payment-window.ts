/// <reference types="cordova-plugin-inappbrowser" />
import { deviceStore } from './device-store.ts';
import { isOnDevice } from './device.ts';

export interface PaymentWindow {
  /**
   * Reads a text from the local storage of the payment page. Returns null if there is none, and on a phone also if the
   * window is closed.
   */
  read(key: string): Promise<string | null>;
  forget(keys: readonly string[]): void;
  close(): void;
}

interface Events {
  /**
   * On a phone, this is called after each page that loads in the window. In a browser, it is called once, at the start.
   */
  onLoaded: () => void;
  /** Is called when the window has closed, whether the customer or the application has closed it. */
  onClosed: () => void;
}

/**
 * Opens the payment page in a window. Call this directly in the handler of a tap: otherwise browsers block the window,
 * and the result is undefined.
 */
export const openPaymentWindow = (url: string, events: Events) =>
  isOnDevice() ? openOnPhone(url, events) : openInBrowser(url, events);

const windowOptions = [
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

function openOnPhone(url: string, { onClosed: closed, onLoaded: loaded }: Events): PaymentWindow | undefined {
  const paymentWindow = (globalThis as { cordova?: Cordova }).cordova?.InAppBrowser.open(
    url,
    '_blank',
    windowOptions.join(),
  );
  if (!paymentWindow) return undefined;
  let isOpen = true;
  const runInWindow = (code: string) =>
    new Promise<unknown[]>((resolve) => (isOpen ? paymentWindow.executeScript({ code }, resolve) : resolve([])));
  paymentWindow.addEventListener('loadstop', loaded);
  paymentWindow.addEventListener('exit', () => {
    isOpen = false;
    closed();
  });
  return {
    read: async (key) => ((await runInWindow(`localStorage.getItem('${key}')`))[0] as string | undefined) ?? null,
    forget: (keys) => void runInWindow(keys.map((key) => `localStorage.removeItem('${key}')`).join(';')),
    close: () => paymentWindow.close(),
  };
}

const checkIntervalMs = 500;

/**
 * Opens a new browser window. There the payment page has the same origin as the application, so both use the same local
 * storage.
 */
function openInBrowser(url: string, { onClosed: closed, onLoaded: loaded }: Events): PaymentWindow | undefined {
  const paymentWindow = window.open(url, '_blank');
  if (!paymentWindow) return undefined;
  paymentWindow.opener = null;
  queueMicrotask(loaded);
  const timer = setInterval(() => {
    if (!paymentWindow.closed) return;
    clearInterval(timer);
    closed();
  }, checkIntervalMs);
  return {
    read: async (key) => deviceStore.read(key),
    forget: (keys) => keys.forEach((key) => deviceStore.remove(key)),
    close: () => paymentWindow.close(),
  };
}
