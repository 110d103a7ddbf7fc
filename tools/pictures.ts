// Compresses the pictures of the built application. If a WebP file is smaller, the picture gets its content and keeps
// its name, because browsers recognise the content. Icons are not changed, because operating systems show them too, and
// may not read WebP.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, readdirSync, writeFileSync } from 'node:fs';
import sharp from 'sharp';

const cache = 'node_modules/.cache/pictures/';
const quality = 80;

/** Compresses the pictures in a folder. Returns the new contents by file name. */
export async function shrinkPictures(folder: string): Promise<Map<string, Buffer>> {
  mkdirSync(cache, { recursive: true });
  const names = readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((name) => name.replaceAll('\\', '/'));
  const shrunkPictures = new Map<string, Buffer>();
  await Promise.all(
    names
      .filter((name) => /\.(gif|jpe?g|png)$/.test(name) && !/^icons?\//.test(name))
      .map(async (name) => {
        const picture = readFileSync(folder + name);
        const webp = await toWebp(picture);
        if (webp.length >= picture.length) return;
        writeFileSync(folder + name, webp);
        shrunkPictures.set(name, webp);
      }),
  );
  return shrunkPictures;
}

async function toWebp(picture: Buffer): Promise<Buffer> {
  const cachedFile = `${cache}${createHash('sha1').update(picture).digest('hex')}-${quality}.webp`;
  if (existsSync(cachedFile)) return readFileSync(cachedFile);
  const webp = await sharp(picture, { animated: true }).webp({ quality }).toBuffer();
  writeFileSync(cachedFile, webp);
  return webp;
}
