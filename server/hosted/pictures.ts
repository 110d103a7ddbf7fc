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

const packageFolder = (path: string) => fileURLToPath(new URL(`../../node_modules/${path}`, import.meta.url));
const emojiFolder = packageFolder('@lobehub/fluent-emoji-3d/assets/');
const cacheFolder = packageFolder('.cache/korvalo-pictures/');

const pngByCode = new Map<string, Promise<string>>();

/** Returns the picture of an emoji as a PNG data URL, because the converter can't read WebP images inside an SVG. */
function emojiAsPng(code: string): Promise<string> {
  const cached = pngByCode.get(code);
  if (cached) return cached;
  const file = [code, code.replace(/-fe0f$/, ''), `${code}-fe0f`]
    .map((name) => `${emojiFolder}${name}.webp`)
    .find((path) => existsSync(path));
  const png = sharp(file ?? `${emojiFolder}1f4e6.webp`)
    .resize(512)
    .png()
    .toBuffer()
    .then((png) => `data:image/png;base64,${png.toString('base64')}`);
  pngByCode.set(code, png);
  return png;
}

const pictures = new Map<string, Promise<Buffer>>();
/**
 * The source code of still-life.mjs. It is part of the cache key, so all pictures are drawn again after a change in
 * that file. After a change in portrait.mjs, the cache has to be deleted by hand.
 */
const stillLifeSource = readFileSync(new URL('../data/still-life.mjs', import.meta.url), 'utf8');

/** Returns a picture as WebP. It is drawn on first use and then cached. */
export function picture(kind: PictureKind, drawing: Drawing): Promise<Buffer> {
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
  const loadedPngByCode = new Map(pngs);
  const pngOf = (code: string) => loadedPngByCode.get(code);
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
