import { isOnDevice } from './device.ts';
import { openWindow } from './windows.ts';

/** Returns undefined if the text isn't a URL. (Safari 17 has no `URL.parse()`.) */
export function parseUrl(url: string, base?: string): URL | undefined {
  try {
    return new URL(url, base);
  } catch {
    return undefined;
  }
}

/**
 * Returns the full URL if it begins with "http:" or "https:", otherwise undefined. Any other URL could run a script,
 * open a local file or control another application.
 */
export function toHttpUrl(url: string | null | undefined, base?: string): string | undefined {
  const parsedUrl = url ? parseUrl(url, base) : undefined;
  return parsedUrl && /^https?:$/.test(parsedUrl.protocol) ? parsedUrl.href : undefined;
}

/**
 * Opens a web page in a new browser window. If the phone has an application for this page, the application opens
 * instead. Returns false if `url` isn't the URL of a web page, or if the phone or browser doesn't open it. Browsers open it
 * only during a tap, so call this in the tap's handler before any `await`.
 */
export async function openOutside(url: string | null | undefined): Promise<boolean> {
  const pageUrl = toHttpUrl(url);
  return !!pageUrl && openApplication(pageUrl);
}

/**
 * Opens the application that a URL belongs to: the mail application for "mailto:", the browser for a web page. For URLs
 * from the server, use `openOutside`, which opens only web pages. Returns false if the phone has no application for the
 * URL, or if the browser refuses to open a window.
 */
export async function openApplication(url: string): Promise<boolean> {
  if (isOnDevice()) {
    const { AppLauncher } = await import('@capacitor/app-launcher');
    return (await AppLauncher.openUrl({ url })).completed;
  }
  if (toHttpUrl(url)) return !!openWindow(url);
  location.assign(url); // "mailto:" and "sms:" URLs open another application, and the page stays
  return true;
}
