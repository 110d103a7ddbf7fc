import { isOnAndroid, isOnDevice } from './device.ts';
import { timeoutsMs, request } from './request.ts';
import { showFile } from './viewer.ts';

const isGranted = ({ publicStorage }: { publicStorage: string }) => publicStorage === 'granted';

/** Asks for the permission to store files in the phone's download folder. Only Android requires it. */
export async function requestStoragePermission(): Promise<boolean> {
  if (!isOnAndroid()) return true;
  const { Filesystem } = await import('@capacitor/filesystem');
  return isGranted(await Filesystem.checkPermissions()) || isGranted(await Filesystem.requestPermissions());
}

/**
 * Creates the download folder if it is missing, and returns its path with a slash at the end. The path is empty in a
 * browser, and on an iPhone, which stores downloads directly in the application's documents.
 */
export async function prepareDownloadFolder(): Promise<string> {
  if (!isOnAndroid()) return '';
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  const folder = { path: 'Download/', directory: Directory.ExternalStorage };
  await Filesystem.stat(folder).catch(() => Filesystem.mkdir(folder).catch(() => undefined));
  return folder.path;
}

/**
 * Downloads a file and returns its path on the phone, or its name in a browser. If the download fails on a phone, the
 * file is opened by its URL instead, and the result is undefined. But if the customer has left the page by then
 * (`isInFront` returns false), nothing opens, and the promise is rejected.
 */
export async function download(
  url: string,
  folder: string,
  name: string,
  isInFront = () => true,
): Promise<string | undefined> {
  if (!isOnDevice()) {
    await downloadInBrowser(url, name);
    return name;
  }
  const [{ Directory, Filesystem }, { FileTransfer }] = await Promise.all([
    import('@capacitor/filesystem'),
    import('@capacitor/file-transfer'),
  ]);
  const directory = isOnAndroid() ? Directory.ExternalStorage : Directory.Documents;
  const { uri } = await Filesystem.getUri({ path: folder + name, directory });
  try {
    await FileTransfer.downloadFile({ url, path: uri });
    return uri;
  } catch (failure) {
    if (!isInFront()) throw failure;
    await showFile(url);
    return undefined;
  }
}

export async function downloadInBrowser(url: string, name: string): Promise<void> {
  const reply = await request(url, { signal: AbortSignal.timeout(timeoutsMs.file) });
  if (!reply.ok) throw new Error(`The server answered ${reply.status}.`);
  const link = document.createElement('a');
  link.href = URL.createObjectURL(await reply.blob());
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}
