import { createHash } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import sharp from 'sharp';
import { portrait } from '../data/portrait.mjs';
import { stillLife } from '../data/still-life.mjs';
import { textToPath } from './text-to-path.ts';

export type PictureKind = 'shop' | 'dish' | 'category' | 'brand' | 'app' | 'banner' | 'scene' | 'portrait';

/**
 * What a picture shows. `things` are the code points of emojis, the most important one first. `background` is one of
 * the `backgrounds` in still-life.mjs.
 */
export interface Drawing {
  things: string[];
  background: string;
  title?: string;
  /** The text below the title. */
  line?: string;
  rtl?: boolean;
}

const pathInNodeModules = (path: string) => fileURLToPath(new URL(`../../node_modules/${path}`, import.meta.url));
const emojiFolder = pathInNodeModules('@lobehub/fluent-emoji-3d/assets/');
/** After a change in portrait.mjs, delete this folder: it still contains the old portraits. */
const cacheFolder = pathInNodeModules('.cache/korvalo-pictures/');

const pngByEmojiCode = new Map<string, Promise<string>>();

/** Returns the picture of an emoji as a PNG data URL, because `sharp` can't read WebP images inside an SVG. */
function emojiAsPng(code: string): Promise<string> {
  const cached = pngByEmojiCode.get(code);
  if (cached) return cached;
  const possibleNames = [code, code.replace(/-fe0f$/, ''), `${code}-fe0f`];
  const file = possibleNames.map((name) => `${emojiFolder}${name}.webp`).find((path) => existsSync(path));
  const png = sharp(file ?? `${emojiFolder}1f4e6.webp`)
    .resize(512)
    .png()
    .toBuffer()
    .then((png) => `data:image/png;base64,${png.toString('base64')}`);
  pngByEmojiCode.set(code, png);
  return png;
}

const pictures = new Map<string, Promise<Buffer>>();
/** Part of each cache key, so that all pictures are drawn again after a change in still-life.mjs. */
const stillLifeSource = readFileSync(new URL('../data/still-life.mjs', import.meta.url), 'utf8');

/** Returns a picture as WebP. It is drawn on first use and then cached. */
export function getPicture(kind: PictureKind, drawing: Drawing): Promise<Buffer> {
  const cacheKey = createHash('sha1')
    .update(JSON.stringify([kind, drawing, stillLifeSource]))
    .digest('hex');
  const cached = pictures.get(cacheKey);
  if (cached) return cached;
  const webp = loadOrDraw(kind, drawing, `${cacheFolder}${cacheKey}.webp`);
  pictures.set(cacheKey, webp);
  return webp;
}

async function loadOrDraw(kind: PictureKind, drawing: Drawing, file: string): Promise<Buffer> {
  const stored = await readFile(file).catch(() => undefined);
  if (stored) return stored;
  const pngs = await Promise.all(drawing.things.map(async (code) => [code, await emojiAsPng(code)] as const));
  const loadedPngByEmojiCode = new Map(pngs);
  const pngOf = (code: string) => loadedPngByEmojiCode.get(code);
  const svg =
    kind === 'portrait' ? portrait(drawing, pngOf) : stillLife(kind, { ...drawing, write: textToPath }, pngOf);
  const webp = await sharp(Buffer.from(svg)).webp({ quality: 80 }).toBuffer();
  await mkdir(cacheFolder, { recursive: true });
  await writeFile(file, webp);
  return webp;
}

let blankWebp: Promise<Buffer> | undefined;

/** A single-coloured picture, which tests get instead of the drawn ones. */
export function blankPicture(): Promise<Buffer> {
  const plainImage = { width: 400, height: 300, channels: 3, background: '#e9dfd2' } as const;
  return (blankWebp ??= sharp({ create: plainImage }).webp().toBuffer());
}
