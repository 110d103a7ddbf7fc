/*
 * Serves files from the folders of built applications, with compression and caching. serveBuild
 * maps the path to a file, reads it, compresses it if the browser accepts that, and compares the
 * result with what the browser has stored. Compressed files stay in memory and are shared by later
 * requests. The file's name decides how long a browser may keep it.
 */
import { createHash } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, normalize } from 'node:path';
import { fileURLToPath } from 'node:url';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import { options } from '../port.ts';
import { contentSecurityPolicy } from './content-policy.ts';

const buildsFolder = fileURLToPath(new URL('../../dist/', import.meta.url));

const contentTypeByExtension: Record<string, string> = {
  '.css': 'text/css',
  '.gif': 'image/gif',
  '.html': 'text/html; charset=utf-8',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.mp4': 'video/mp4',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.webmanifest': 'application/manifest+json',
  '.woff2': 'font/woff2',
};
/**
 * Pictures, videos and WOFF2 fonts are missing here because their formats are compressed already.
 */
const compressibleExtensions = new Set(['.css', '.html', '.js', '.json', '.svg', '.webmanifest']);
/**
 * Matches names such as "main-AB12CD34.js". The content behind such a name must never change,
 * because browsers and compressedFiles keep it without checking again.
 */
const hasHashInName = (path: string) => /[.-][A-Za-z0-9_-]{8}\.(js|css|woff2)$/.test(path);

/**
 * The content type of a file. The build converts pictures to WebP without changing their names, so a ".png" file can
 * contain WebP.
 */
const contentType = (extension: string, content: Buffer) =>
  content.toString('latin1', 8, 12) === 'WEBP'
    ? 'image/webp'
    : (contentTypeByExtension[extension] ?? 'application/octet-stream');

/**
 * A name with a hash is kept for a year, and other assets for a day. With "no-cache", the browser
 * may store index.html but has to ask each time whether it has changed.
 */
function cacheControl(path: string): string {
  if (hasHashInName(path)) return 'public, max-age=31536000, immutable';
  return path.startsWith('/assets/') ? 'public, max-age=86400' : 'no-cache';
}

/** Finds out whether the browser has stored this content before. If so, it only needs to hear that nothing has changed. */
export function compareWithStored(
  { headers }: IncomingMessage,
  content: string | Buffer,
): { ETag: string; isUnchanged: boolean } {
  const ETag = `"${createHash('sha1').update(content).digest('base64url')}"`;
  return { ETag, isUnchanged: headers['if-none-match'] === ETag };
}

/**
 * Holds promises rather than finished buffers, so that requests which arrive during a compression
 * wait for it instead of starting another.
 */
const compressedFiles = new Map<string, Promise<Buffer>>();
const compressBrotli = promisify(brotliCompress);
const compressGzip = promisify(gzip);

function compress(path: string, content: Buffer, encoding: string): Promise<Buffer> {
  // A hashed name stands for its content. Other files are identified by a hash of the content, so
  // a changed file is compressed anew.
  const cacheKey = `${encoding} ${hasHashInName(path) ? path : createHash('sha1').update(content).digest('hex')}`;
  const cached = compressedFiles.get(cacheKey);
  if (cached) return cached;
  const compressed =
    encoding === 'br'
      ? compressBrotli(content, { params: { [constants.BROTLI_PARAM_QUALITY]: 10 } })
      : compressGzip(content, { level: 9 });
  compressedFiles.set(cacheKey, compressed);
  return compressed;
}

/** Serves the built application. A path without a file extension is a page of the application and gets index.html. */
export const serveFile = (request: IncomingMessage, response: ServerResponse, path: string) =>
  serveBuild('korvalo', request, response, path);

export async function serveBuild(
  buildName: string,
  request: IncomingMessage,
  response: ServerResponse,
  path: string,
): Promise<void> {
  // Decoding comes first, so that an encoded ".." is resolved as well. In a path that begins with
  // a slash, ".." can't lead above the root.
  const requestedPath = normalize(decodeURIComponent(path));
  const file = extname(requestedPath) ? requestedPath : '/index.html';
  const extension = extname(file);
  // Any failure to read, for example because the path is a folder, ends as 404.
  const content = await readFile(join(buildsFolder, buildName, 'browser', file)).catch(() => undefined);
  if (!content) return void response.writeHead(404, { 'Content-Type': 'text/plain' }).end('Not found');

  const acceptedEncodings = String(request.headers['accept-encoding'] ?? '');
  // Brotli is first in the list, so it wins if the browser accepts both.
  const encoding =
    compressibleExtensions.has(extension) && !options.plain
      ? ['br', 'gzip'].find((one) => acceptedEncodings.includes(one))
      : undefined;
  const body = encoding ? await compress(file, content, encoding) : content;
  // The tag is made from the compressed body, so the same file has a different tag for each
  // encoding.
  const { ETag, isUnchanged } = compareWithStored(request, body);
  response.writeHead(isUnchanged ? 304 : 200, {
    ETag,
    'Content-Type': contentType(extension, content),
    'Content-Length': body.length,
    'Cache-Control': cacheControl(file),
    ...(extension === '.html' && { 'Content-Security-Policy': contentSecurityPolicy }),
    ...(encoding && { 'Content-Encoding': encoding, Vary: 'Accept-Encoding' }),
  });
  // A HEAD request gets the same headers, including the length, but no body.
  response.end(isUnchanged || request.method === 'HEAD' ? undefined : body);
}
