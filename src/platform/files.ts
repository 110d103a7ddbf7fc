import { onDevice } from './device.ts';

type Bridge = { Capacitor?: { convertFileSrc?(path: string): string } };

/** A file that the customer has chosen. `path` is its address on the phone, or within the page ("blob:…"). */
export interface ChosenFile {
  path: string;
  name: string;
  /** Media type. */
  type: string;
}

/** The content of a file on the phone or in the page. */
export async function readFile(uri: string): Promise<Blob> {
  const { Capacitor: bridge } = globalThis as Bridge;
  const reply = await fetch(bridge?.convertFileSrc?.(uri) ?? uri);
  if (!reply.ok) throw new Error(`There is no file at ${uri}.`);
  return reply.blob();
}

/** The size in bytes; on a phone without reading the file, since a video may be huge. */
export async function fileSize(uri: string): Promise<number> {
  if (!onDevice() || uri.startsWith('blob:')) return (await readFile(uri)).size;
  const { Filesystem } = await import('@capacitor/filesystem');
  const { size } = await Filesystem.stat({ path: uri }).catch(() => readFile(uri)); // some ask for a permission first
  return size;
}

/** The whole file as a "data:" address; empty when it has no content. */
export function dataAddress(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(file.size ? (reader.result as string) : '');
    reader.onerror = () => reject(reader.error ?? new Error('The file does not open.'));
    reader.readAsDataURL(file);
  });
}

/**
 * Opens the system's chooser, in the browser and on the phone. It hands over the one file that the customer picks, so it
 * needs no permission. Undefined when it is closed without a choice. `accept` lists media types or endings.
 */
export function chooseFile(accept: string, source?: 'camera'): Promise<ChosenFile | undefined> {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = accept;
  input.hidden = true;
  if (source) input.capture = 'environment';
  document.body.append(input); // some browsers forget an input that stands nowhere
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
