import { onDevice } from './device.ts';

/** Shows a file of the server: in the phone's own viewer, or in a new window of the browser. */
export async function showFile(address: string): Promise<void> {
  if (!onDevice()) return void window.open(address, '_blank', 'noopener');
  await (await import('@capacitor/file-viewer')).FileViewer.openDocumentFromUrl({ url: address });
}
