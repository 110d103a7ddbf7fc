/// <reference types="cordova-plugin-inappbrowser" />
import { deviceStore } from './device-store.ts';
import { onDevice } from './device.ts';

export interface PaymentWindow {
  /**
   * Reads a text from the local storage of the provider's page. Returns null if there is none, and on a phone also if
   * the window is closed.
   */
  read(key: string): Promise<string | null>;
  forget(keys: readonly string[]): void;
  close(): void;
}

interface Events {
  /**
   * On a phone, this is called after each page that loads in the window. In a browser, it is called once, at the start.
   */
  loaded: () => void;
  /** Is called when the window has closed, whether the customer or the application has closed it. */
  closed: () => void;
}

/**
 * Must be called directly in the handler of a tap. Otherwise browsers block the window, and the result is undefined.
 */
export const openPaymentWindow = (address: string, events: Events) =>
  onDevice() ? openOnPhone(address, events) : openInBrowser(address, events);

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

function openOnPhone(address: string, { closed, loaded }: Events): PaymentWindow | undefined {
  const paymentWindow = (globalThis as { cordova?: Cordova }).cordova?.InAppBrowser.open(
    address,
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

/** In a browser the payment page has the same origin as the application, so both use the same local storage. */
function openInBrowser(address: string, { closed, loaded }: Events): PaymentWindow | undefined {
  const paymentWindow = window.open(address, '_blank');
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
