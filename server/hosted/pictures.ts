import { createHash } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import sharp from 'sharp';
import { portrait } from '../data/portrait.mjs';
import { stillLife } from '../data/still-life.mjs';
import { write } from './lettering.ts';

export type PictureKind = 'shop' | 'dish' | 'category' | 'brand' | 'app' | 'banner' | 'scene' | 'portrait';

/** What a picture shows: things by their code points, the important one first, on a ground. */
export interface Drawing {
  things: string[];
  ground: string;
  title?: string;
  line?: string;
  rtl?: boolean;
}

const folder = (path: string) => fileURLToPath(new URL(`../../node_modules/${path}`, import.meta.url));
const thingsFolder = folder('@lobehub/fluent-emoji-3d/assets/');
const store = folder('.cache/korvalo-pictures/');

const things = new Map<string, Promise<string>>();

/** A thing as PNG: the converter cannot read WebP inside SVG. */
function thing(code: string): Promise<string> {
  const known = things.get(code);
  if (known) return known;
  const file = [code, code.replace(/-fe0f$/, ''), `${code}-fe0f`]
    .map((name) => `${thingsFolder}${name}.webp`)
    .find((path) => existsSync(path));
  const made = sharp(file ?? `${thingsFolder}1f4e6.webp`)
    .resize(512)
    .png()
    .toBuffer()
    .then((png) => `data:image/png;base64,${png.toString('base64')}`);
  things.set(code, made);
  return made;
}

const drawn = new Map<string, Promise<Buffer>>();
/** Pictures that an earlier version has drawn are not shown any more. */
const version = readFileSync(new URL('../data/still-life.mjs', import.meta.url), 'utf8');

/** A picture as WebP. It is drawn when it is first asked for, and kept. */
export function picture(kind: PictureKind, drawing: Drawing): Promise<Buffer> {
  const name = createHash('sha1')
    .update(JSON.stringify([kind, drawing, version]))
    .digest('hex');
  const known = drawn.get(name);
  if (known) return known;
  const made = draw(kind, drawing, `${store}${name}.webp`);
  drawn.set(name, made);
  return made;
}

async function draw(kind: PictureKind, drawing: Drawing, file: string): Promise<Buffer> {
  const stored = await readFile(file).catch(() => undefined);
  if (stored) return stored;
  const shown = new Map(await Promise.all(drawing.things.map(async (code) => [code, await thing(code)] as const)));
  const of = (code: string) => shown.get(code);
  const svg = kind === 'portrait' ? portrait(drawing, of) : stillLife(kind, { ...drawing, write }, of);
  const webp = await sharp(Buffer.from(svg)).webp({ quality: 80 }).toBuffer();
  await mkdir(store, { recursive: true });
  await writeFile(file, webp);
  return webp;
}

let blank: Promise<Buffer> | undefined;

/** A plain ground in the size of a small picture. */
export function blankPicture(): Promise<Buffer> {
  const ground = { width: 400, height: 300, channels: 3, background: '#e9dfd2' } as const;
  return (blank ??= sharp({ create: ground }).webp().toBuffer());
}
