/// <reference types="cordova-plugin-inappbrowser" />
import { deviceStore } from './device-store.ts';
import { isOnDevice } from './device.ts';
import { openWindow } from './windows.ts';

export interface PaymentWindow {
  /** Reads a text from the local storage of the payment page; null if there is none. */
  read(key: string): Promise<string | null>;
  removeFromStorage(keys: readonly string[]): void;
  close(): void;
}

interface WindowListeners {
  /**
   * Is called whenever a page has loaded in the window. In a browser it is called only once, when the window opens,
   * because browsers don't report loaded pages.
   */
  onLoaded: () => void;
  /** Is called when the window has closed, whether the customer or the application has closed it. */
  onClosed: () => void;
}

/**
 * Opens the payment page in a window. Call this directly in the handler of a tap: otherwise browsers block the window,
 * and the result is undefined. The customer is then told.
 */
export const openPaymentWindow = (url: string, listeners: WindowListeners) =>
  isOnDevice() ? openOnPhone(url, listeners) : openInBrowser(url, listeners);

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

function openOnPhone(url: string, { onClosed, onLoaded }: WindowListeners): PaymentWindow | undefined {
  const paymentWindow = (globalThis as { cordova?: Cordova }).cordova?.InAppBrowser.open(
    url,
    '_blank',
    windowOptions.join(),
  );
  if (!paymentWindow) return undefined;
  let isOpen = true;
  const runInWindow = (code: string) =>
    new Promise<unknown[]>((resolve) => (isOpen ? paymentWindow.executeScript({ code }, resolve) : resolve([])));
  paymentWindow.addEventListener('loadstop', onLoaded);
  paymentWindow.addEventListener('exit', () => {
    isOpen = false;
    onClosed();
  });
  return {
    read: async (key) => ((await runInWindow(`localStorage.getItem('${key}')`))[0] as string | undefined) ?? null,
    removeFromStorage: (keys) => void runInWindow(keys.map((key) => `localStorage.removeItem('${key}')`).join(';')),
    close: () => paymentWindow.close(),
  };
}

const closedCheckIntervalMs = 500;

/**
 * Opens a new browser window. In a browser, the payment page comes from the same site as the application, so both use
 * the same local storage.
 */
function openInBrowser(url: string, { onClosed, onLoaded }: WindowListeners): PaymentWindow | undefined {
  const paymentWindow = openWindow(url);
  if (!paymentWindow) return undefined;
  queueMicrotask(onLoaded);
  const timer = setInterval(() => {
    if (!paymentWindow.closed) return;
    clearInterval(timer);
    onClosed();
  }, closedCheckIntervalMs);
  return {
    read: async (key) => deviceStore.read(key),
    removeFromStorage: (keys) => keys.forEach((key) => deviceStore.remove(key)),
    close: () => paymentWindow.close(),
  };
}
