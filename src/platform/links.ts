import { onDevice } from './device.ts';

/**
 * Opens an address outside the application: in the phone's browser or the app that it belongs to, or in a new window.
 * False when nothing on the phone opens it.
 */
export async function openOutside(address: string): Promise<boolean> {
  if (onDevice()) {
    const { AppLauncher } = await import('@capacitor/app-launcher');
    return (await AppLauncher.openUrl({ url: address })).completed;
  }
  if (/^https?:/.test(address)) window.open(address, '_blank', 'noopener');
  else location.assign(address); // a mail or a message: the page stays
  return true;
}
