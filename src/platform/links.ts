import { onDevice } from './device.ts';

/**
 * Returns the full URL if it begins with http or https, and undefined otherwise. Some URLs from the server were entered
 * by other people. They could also run a script, open a local file or control another application.
 */
export function webAddress(address: string | null | undefined, base?: string): string | undefined {
  const url = address ? URL.parse(address, base) : undefined;
  return url && /^https?:$/.test(url.protocol) ? url.href : undefined;
}

/**
 * Opens a web page outside the application: in a new window, or on a phone in the browser or the page's own
 * application. Returns false if the URL is missing or not allowed.
 */
export async function openOutside(address: string | null | undefined): Promise<boolean> {
  const page = webAddress(address);
  return !!page && openApplication(page);
}

/**
 * Opens a URL that our own code has built, for a message, a mail, a store page or the phone's settings. Returns false
 * if the phone has no application for it. Use `openOutside` for URLs from the server.
 */
export async function openApplication(address: string): Promise<boolean> {
  if (onDevice()) {
    const { AppLauncher } = await import('@capacitor/app-launcher');
    return (await AppLauncher.openUrl({ url: address })).completed;
  }
  if (webAddress(address)) window.open(address, '_blank', 'noopener');
  else location.assign(address); // "mailto:" and "sms:" URLs open another application, and the page stays
  return true;
}
