import { onDevice } from './device.ts';
import { webAddress } from './links.ts';

/** Shows a file of the web: in the phone's own viewer, or in a new window of the browser. */
export async function showFile(address: string): Promise<void> {
  const url = webAddress(address, location.href);
  if (!url) return;
  if (!onDevice()) return void window.open(url, '_blank', 'noopener');
  await (await import('@capacitor/file-viewer')).FileViewer.openDocumentFromUrl({ url });
}

/** Shows a file that the phone keeps, in whichever application opens it. */
export async function showKeptFile(path: string): Promise<void> {
  await (await import('@capacitor/file-viewer')).FileViewer.openDocumentFromLocalPath({ path });
}
