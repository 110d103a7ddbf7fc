import { mimeType } from '../../utility/texts/style-classes.ts';

const bytesPerMegabyte = 1024 ** 2;

/**
 * Whether a file is larger than the limit. Its size is rounded to whole megabytes first, so 15.4 MB are within a limit
 * of 15. Files below 1 MB are always allowed, files from 1 GB on never.
 */
export function isAboveLimit(bytes: number, maxMegabytes: number): boolean {
  const megabytes = bytes / bytesPerMegabyte;
  return megabytes >= 1024 || (megabytes >= 1 && Math.round(megabytes) > maxMegabytes);
}

export const isAboveExactLimit = (bytes: number, maxMegabytes: number) => bytes > maxMegabytes * bytesPerMegabyte;

const mediaTypesByExtension: Record<string, string> = {
  mov: 'video/quicktime',
  mp4: 'video/mp4',
  webm: 'video/webm',
  zip: 'application/zip',
};

/** The media type for a file extension: "application/pdf" for "pdf". */
export const mediaTypeOf = (extension: string) => mimeType(extension) ?? mediaTypesByExtension[extension];

/**
 * Whether a file has one of the allowed extensions or their media types. Some phones tell only a file's name, others
 * only its type.
 */
export function isAccepted({ name, type }: { name: string; type: string }, extensions: readonly string[]): boolean {
  const extension = /\.([^.]+)$/.exec(name)?.[1].toLowerCase().replace('jpeg', 'jpg');
  return extensions.some((allowed) => allowed === extension || mediaTypeOf(allowed) === type);
}

/**
 * What is sent as the `Extension` of an order's document: its media type, but with the file's own extension after the
 * slash, such as "image/jpg" for "photo.jpg".
 */
export function documentMediaType({ name, type }: { name: string; type: string }): string {
  const [, extension] = /\.([^.]+)$/.exec(name) ?? [];
  return extension ? `${type.split('/')[0]}/${extension}` : type;
}

export function fileName(url: string): string {
  const path = url.split(/[?#]/)[0];
  return path.slice(path.lastIndexOf('/') + 1);
}

export function readableFileName(url: string): string {
  const name = fileName(url);
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}

/** Encodes a text for an HTTP header, unless it can stay as it is. The server decodes it. */
export function encodeHeader(text: string): string {
  return /^[\x20-\x24\x26-\x7e\xa0-\xff]*$/.test(text) ? text : encodeURIComponent(text);
}
