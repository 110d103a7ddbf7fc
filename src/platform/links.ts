import { onDevice } from './device.ts';

/**
 * The whole address of a page or file of the web; undefined for anything else. What the server hands on may come from
 * other people, and an address can also be a script, a file of the device or a command to another application.
 */
export function webAddress(address: string | null | undefined, base?: string): string | undefined {
  const url = address ? URL.parse(address, base) : undefined;
  return url && /^https?:$/.test(url.protocol) ? url.href : undefined;
}

/**
 * Opens a page of the web outside the application: in the phone's browser or the application that it belongs to, or in a
 * new window. False when there is nothing to open.
 */
export async function openOutside(address: string | null | undefined): Promise<boolean> {
  const page = webAddress(address);
  return !!page && openApplication(page);
}

/**
 * Opens whatever belongs to an address of our own making: a message, a mail, a store page, the phone's settings. False
 * when nothing on the phone does. Addresses from outside go through `openOutside`.
 */
export async function openApplication(address: string): Promise<boolean> {
  if (onDevice()) {
    const { AppLauncher } = await import('@capacitor/app-launcher');
    return (await AppLauncher.openUrl({ url: address })).completed;
  }
  if (webAddress(address)) window.open(address, '_blank', 'noopener');
  else location.assign(address); // a mail or a message: the page stays
  return true;
}
