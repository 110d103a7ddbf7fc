import { mimeType } from '../../utility/texts/style-classes.ts';

const kilo = 1024;

/** Whether a file is above a limit in megabytes. Its size counts in whole megabytes, so that 15.4 pass a limit of 15. */
export function isAboveLimit(bytes: number, megabytes: number): boolean {
  const size = bytes / kilo ** 2;
  return size >= kilo || (size >= 1 && Math.round(size) > megabytes);
}

/** The same for a limit that the operator sets in bytes. */
export const isAboveExactly = (bytes: number, megabytes: number) => bytes > megabytes * kilo ** 2;

const further: Record<string, string> = {
  mov: 'video/quicktime',
  mp4: 'video/mp4',
  webm: 'video/webm',
  zip: 'application/zip',
};

/** The media type of files with this ending. */
export const typeOf = (ending: string) => mimeType(ending) ?? further[ending];

/** Whether a file is of one of the kinds, given by their endings. Some phones tell only its name, others only its type. */
export function isAccepted({ name, type }: { name: string; type: string }, kinds: readonly string[]): boolean {
  const ending = /\.([^.]+)$/.exec(name)?.[1].toLowerCase().replace('jpeg', 'jpg');
  return kinds.some((kind) => kind === ending || typeOf(kind) === type);
}

/** The type of a document for an order: the browser's, but ending as the file's name does. */
export function documentType({ name, type }: { name: string; type: string }): string {
  const [, ending] = /\.([^.]+)$/.exec(name) ?? [];
  return ending ? `${type.split('/')[0]}/${ending}` : type;
}

/** The name that a download keeps. */
export function fileName(address: string): string {
  const path = address.split(/[?#]/)[0];
  return path.slice(path.lastIndexOf('/') + 1);
}

/** The same for people. What is no encoded text stays as it is. */
export function readableName(address: string): string {
  const name = fileName(address);
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}

/** A text as a header can carry it; the server decodes what had to be escaped. */
export function headerText(text: string): string {
  return /^[\x20-\x24\x26-\x7e\xa0-\xff]*$/.test(text) ? text : encodeURIComponent(text);
}
