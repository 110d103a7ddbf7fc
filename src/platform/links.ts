import { onDevice } from './device.ts';

/** Opens an address outside the application: in the phone's browser or the app that it belongs to, or in a new window. */
export async function openOutside(address: string): Promise<void> {
  if (!onDevice()) return void window.open(address, '_blank', 'noopener');
  await (await import('@capacitor/app-launcher')).AppLauncher.openUrl({ url: address });
}
