import { onDevice } from './device.ts';
import { webAddress } from './links.ts';

/** Shows a file from the web in the phone's viewer or in a new browser window. */
export async function showFile(address: string): Promise<void> {
  const url = webAddress(address, location.href);
  if (!url) return;
  if (!onDevice()) return void window.open(url, '_blank', 'noopener');
  await (await import('@capacitor/file-viewer')).FileViewer.openDocumentFromUrl({ url });
}

export async function showStoredFile(path: string): Promise<void> {
  await (await import('@capacitor/file-viewer')).FileViewer.openDocumentFromLocalPath({ path });
}
