/*
 * Turns the folder and name in a picture's URL into a description of what to draw. findDrawing
 * looks up the folder in pictureFolders, which gives the kind of picture and a function that
 * searches the demo data by the name. The result goes to getPicture, which draws and caches it.
 * Whatever can't be found becomes undefined on the way, so a caller has one case to check.
 * drawFirstPictures sends the ids of the first pages down the same path ahead of time.
 */
import people from '../data/life/people.json' with { type: 'json' };
import { bookableServices, promotions, providers, serviceCategories } from '../data/services.ts';
import { banners, categories, makers, products, stores } from '../data/shop.ts';
import { demoText } from '../data/translations.ts';
import { home, menus, vendors, type Photo } from '../data/vendors.ts';
import shopTypes from '../data/vendors/shop-types.json' with { type: 'json' };
import { languages } from '../texts.ts';
import { getPicture, type Drawing, type PictureKind } from './pictures.ts';

/**
 * Missing pictures are dropped, so `things` can be empty. A record without a background gets
 * 'sand'.
 */
const toDrawing = ({ picture, secondPicture, background }: Partial<Photo>): Drawing => ({
  things: [picture, secondPicture].filter((thing): thing is string => !!thing),
  background: background ?? 'sand',
});

/** What the picture of a vendor shows: up to four of the things that it sells. */
function vendorDrawing(id: number): Drawing | undefined {
  const vendor = [...vendors, ...stores].find((one) => one.id === id);
  if (!vendor) return undefined;
  // The set drops repeated things but keeps their order, so the vendor's own two pictures stay in
  // front and survive the cut to four.
  const things = new Set([vendor.picture, vendor.secondPicture, ...vendor.photos.map(({ picture }) => picture)]);
  return {
    things: [...things].filter((thing): thing is string => !!thing).slice(0, 4),
    background: vendor.background ?? 'sand',
  };
}

const findDrawingById = (list: readonly (Partial<Photo> & { id: number })[], id: number) => {
  const found = list.find((one) => one.id === id);
  return found && toDrawing(found);
};

/**
 * The id of a dish contains its menu: 103002 gives floor(3002 / 1000) = 3, so menu 3 is searched.
 * If there is no such menu, the one stored under the number of vendors is taken. The shop's
 * products are searched last, so a dish wins if both have the same id.
 */
function dishDrawing(id: string): Drawing | undefined {
  const menu = menus.get(Math.floor((Number(id) - 100_000) / 1000)) ?? menus.get(vendors.length);
  return findDrawingById([...(menu?.products ?? []), ...products], Number(id));
}

/**
 * For each folder in the URLs of pictures, such as "vendor" in "pictures/vendor/12.webp": the kind of its pictures, and
 * a function that finds what a picture shows.
 */
const pictureFolders: Record<string, [PictureKind, (name: string) => Drawing | undefined]> = {
  vendor: ['shop', (id) => vendorDrawing(Number(id))],
  photo: [
    'shop',
    (name) => {
      // The name "12-0" means the first photo of vendor 12, because the index counts from 0.
      const [vendor, index] = name.split('-').map(Number);
      const photo = vendors.find(({ id }) => id === vendor)?.photos[index];
      return photo && toDrawing(photo);
    },
  ],
  dish: ['dish', dishDrawing],
  'wide-dish': ['shop', dishDrawing],
  category: ['category', (id) => findDrawingById(home.categories, Number(id))],
  brand: ['brand', (id) => findDrawingById(home.brands, Number(id))],
  app: ['app', (index) => home.apps[Number(index)] && toDrawing(home.apps[Number(index)])],
  banner: [
    'banner',
    (name) => {
      const [id, code] = name.split('-');
      const banner = [...home.banners, ...banners, ...promotions].find((one) => one.id === Number(id));
      // The name is "7-es" or just "7". Without a known language code, the first language is used.
      const language = languages.find((one) => one.code === code) ?? languages[0];
      const [title, line] = [banner?.title, banner?.line].map((text) => demoText(text ?? '', language.Id));
      // The title and line are part of the drawing, and so of its cache key. Each language
      // therefore gets a picture of its own.
      return banner && { ...toDrawing(banner), title, line, ...(language.Rtl && { rtl: true }) };
    },
  ],
  'goods-category': ['category', (id) => findDrawingById(categories, Number(id))],
  maker: ['brand', (id) => findDrawingById(makers, Number(id))],
  service: ['dish', (id) => findDrawingById(bookableServices, Number(id))],
  'service-category': ['category', (id) => findDrawingById(serviceCategories, Number(id))],
  provider: ['portrait', (id) => findDrawingById(providers, Number(id))],
  'shop-type': [
    'shop',
    (id) => {
      const shopType = shopTypes.find(({ Id }) => Id === Number(id));
      return shopType && toDrawing(shopType);
    },
  ],
  customer: [
    'dish',
    (id) => {
      const person = people.people.find((one) => one.id === Number(id)) as Partial<Photo> | undefined;
      // Without this check, a person who has no picture would get a drawing with no things in it.
      return person?.picture ? toDrawing(person) : undefined;
    },
  ],
  thing: ['dish', (code) => ({ things: [code], background: 'sand' })],
};

export function findDrawing(folder: string, name: string): [PictureKind, Drawing] | undefined {
  // The empty array lets an unknown folder end as undefined instead of failing when it is taken
  // apart.
  const [kind, drawingOf] = pictureFolders[folder] ?? [];
  const drawing = drawingOf?.(name);
  return kind && drawing && [kind, drawing];
}

/** Draws the pictures of the first pages in advance, so that the first visitor doesn't have to wait. */
export async function drawFirstPictures(): Promise<void> {
  const idsByFolder = {
    'shop-type': shopTypes.map(({ Id }) => Id),
    banner: home.banners.map(({ id }) => id),
    category: home.categories.map(({ id }) => id),
    vendor: vendors.map(({ id }) => id),
    brand: home.brands.map(({ id }) => id),
  };
  // The pictures are drawn one after the other. The banners have no language code here, so they
  // are drawn in the first language alone.
  for (const [folder, ids] of Object.entries(idsByFolder)) {
    for (const id of ids) {
      const found = findDrawing(folder, String(id));
      if (found) await getPicture(...found);
    }
  }
}
