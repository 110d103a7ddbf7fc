import { isOnDevice } from './device.ts';

type Bridge = { Capacitor?: { convertFileSrc?(path: string): string } };

/** A file that the customer has chosen. `path` is its path on the phone, or a "blob:" URL in a browser. */
export interface ChosenFile {
  path: string;
  name: string;
  /** The media type, such as "image/png". */
  type: string;
}

/** Reads a file by its path on the phone, or by a "blob:" URL. */
export async function readFile(uri: string): Promise<Blob> {
  const { Capacitor: bridge } = globalThis as Bridge;
  const reply = await fetch(bridge?.convertFileSrc?.(uri) ?? uri);
  if (!reply.ok) throw new Error(`There is no file at ${uri}.`);
  return reply.blob();
}

/** The size in bytes. A phone can usually tell it without reading the file, which can be a very large video. */
export async function fileSize(uri: string): Promise<number> {
  if (!isOnDevice() || uri.startsWith('blob:')) return (await readFile(uri)).size;
  const { Filesystem } = await import('@capacitor/filesystem');
  // If the phone can't tell the size, for example without a permission, the file is read.
  const { size } = await Filesystem.stat({ path: uri }).catch(() => readFile(uri));
  return size;
}

/** The content of a file as a "data:" URL; empty if the file is empty. */
export function toDataUrl(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(file.size ? (reader.result as string) : '');
    reader.onerror = () => reject(reader.error ?? new Error('The file does not open.'));
    reader.readAsDataURL(file);
  });
}

/**
 * Lets the customer choose a file in the system's file dialog. If `source` is given, browsers on phones open the camera
 * instead. Returns undefined if the customer cancels. `accept` lists media types or file extensions.
 */
export function chooseFile(accept: string, source?: 'camera'): Promise<ChosenFile | undefined> {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = accept;
  input.hidden = true;
  if (source) input.capture = 'environment';
  document.body.append(input); // some browsers ignore an input that isn't part of the page
  const chosen = new Promise<File | undefined>((resolve) => {
    input.onchange = () => resolve(input.files?.[0]);
    input.oncancel = () => resolve(undefined);
  });
  input.click();
  return chosen.then((file) => {
    input.remove();
    return file && { path: URL.createObjectURL(file), name: file.name, type: file.type };
  });
}
