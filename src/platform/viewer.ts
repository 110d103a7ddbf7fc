import { isOnDevice } from './device.ts';
import { toHttpUrl } from './links.ts';
import { openWindow } from './windows.ts';

/** Shows a file from the web in the phone's viewer or in a new browser window. */
export async function showFile(url: string): Promise<void> {
  const fullUrl = toHttpUrl(url, location.href);
  if (!fullUrl) return;
  if (!isOnDevice()) return void openWindow(fullUrl);
  await (await import('@capacitor/file-viewer')).FileViewer.openDocumentFromUrl({ url: fullUrl });
}

export async function showStoredFile(path: string): Promise<void> {
  await (await import('@capacitor/file-viewer')).FileViewer.openDocumentFromLocalPath({ path });
}
