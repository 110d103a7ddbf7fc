import { onAndroid, onDevice } from './device.ts';
import { timeoutsMs, request } from './request.ts';
import { showFile } from './viewer.ts';

const isGranted = ({ publicStorage }: { publicStorage: string }) => publicStorage === 'granted';

/** Asks for the permission to store files in the phone's download folder. Only Android requires it. */
export async function requestStoragePermission(): Promise<boolean> {
  if (!onAndroid()) return true;
  const { Filesystem } = await import('@capacitor/filesystem');
  return isGranted(await Filesystem.checkPermissions()) || isGranted(await Filesystem.requestPermissions());
}

/**
 * The folder for downloads, as the beginning of a path. It is empty on an iPhone, which stores downloads directly in
 * the application's documents.
 */
export async function downloadFolder(): Promise<string> {
  if (!onAndroid()) return '';
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  const folder = { path: 'Download/', directory: Directory.ExternalStorage };
  await Filesystem.stat(folder).catch(() => Filesystem.mkdir(folder).catch(() => undefined));
  return folder.path;
}

/**
 * Downloads a file into the phone's storage or the browser's downloads, and returns its path. If the phone can't store
 * the file, it opens the file instead and returns undefined. If the customer has left the page by then (`isInFront`
 * returns false), it throws the failure.
 */
export async function download(
  address: string,
  folder: string,
  name: string,
  isInFront = () => true,
): Promise<string | undefined> {
  if (!onDevice()) {
    await downloadInBrowser(address, name);
    return name;
  }
  const [{ Directory, Filesystem }, { FileTransfer }] = await Promise.all([
    import('@capacitor/filesystem'),
    import('@capacitor/file-transfer'),
  ]);
  const directory = onAndroid() ? Directory.ExternalStorage : Directory.Documents;
  const { uri } = await Filesystem.getUri({ path: folder + name, directory });
  try {
    await FileTransfer.downloadFile({ url: address, path: uri });
    return uri;
  } catch (failure) {
    if (!isInFront()) throw failure;
    await showFile(address);
    return undefined;
  }
}

export async function downloadInBrowser(address: string, name: string): Promise<void> {
  const reply = await request(address, { signal: AbortSignal.timeout(timeoutsMs.file) });
  if (!reply.ok) throw new Error(`The server answered ${reply.status}.`);
  const link = document.createElement('a');
  link.href = URL.createObjectURL(await reply.blob());
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}
