import { onAndroid, onDevice } from './device.ts';
import { timeoutsMs, request } from './request.ts';
import { showFile } from './viewer.ts';

const isGranted = ({ publicStorage }: { publicStorage: string }) => publicStorage === 'granted';

/** Asks for the permission to store files where the customer finds them. Only Android needs it. */
export async function mayKeepFiles(): Promise<boolean> {
  if (!onAndroid()) return true;
  const { Filesystem } = await import('@capacitor/filesystem');
  return isGranted(await Filesystem.checkPermissions()) || isGranted(await Filesystem.requestPermissions());
}

/** The folder for downloads: on Android in the phone's storage, on an iPhone the application's documents. */
export async function downloadFolder(): Promise<string> {
  if (!onAndroid()) return '';
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  const folder = { path: 'Download/', directory: Directory.ExternalStorage };
  await Filesystem.stat(folder).catch(() => Filesystem.mkdir(folder).catch(() => undefined));
  return folder.path;
}

/**
 * Downloads a file into the phone's storage or the browser's downloads, and returns where it is stored. From version 10
 * on Android may forbid that. The file is then only shown, if `inFront` returns true, and the result is undefined.
 */
export async function download(
  address: string,
  folder: string,
  name: string,
  inFront = () => true,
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
    if (!inFront()) throw failure;
    await showFile(address);
    return undefined;
  }
}

/** Downloads a file in the browser. */
export async function downloadInBrowser(address: string, name: string): Promise<void> {
  const reply = await request(address, { signal: AbortSignal.timeout(timeoutsMs.file) });
  if (!reply.ok) throw new Error(`The server answered ${reply.status}.`);
  const link = document.createElement('a');
  link.href = URL.createObjectURL(await reply.blob());
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}
