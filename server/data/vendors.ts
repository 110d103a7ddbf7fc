import { readFileSync } from 'node:fs';
import type { AttributeControlType, DeliveryMethod, DiscountType, VendorSubType } from '../../src/common/enums.ts';

/** The starting data of the food vendors, as it lies in the files beside. Enumerations stand there as member names. */

export interface Vendor {
  id: number;
  name: string;
  shopType: number;
  kitchen: string;
  diet: keyof typeof VendorSubType;
  verified: boolean;
  position: [number, number];
  /** Kilometres; absent for a vendor that does not deliver. */
  reach: number;
  delivery: (keyof typeof DeliveryMethod)[];
  hours: [string, string][];
  closedDays?: string[];
  /** Delivery windows, where the vendor has its own. */
  slots?: [string, string][];
  /** Days from today, each with the indexes of its full windows. */
  fullSlots?: Record<string, number[]>;
  /** Minutes. */
  preparation: number | null;
  minimum: number;
  /** Per cent. */
  tax: number;
  packaging?: number;
  deposit?: number;
  offers: string[];
  phone: string;
  picture: string;
  beside?: string;
  ground?: string;
  photos: Photo[];
  description: string;
  /** The text that closes the vendor: it takes no orders now. */
  closed?: string;
  /** How a cart that holds another vendor's dishes is refused: "error" stands for HTTP 400. */
  mixedCart?: string;
  hidesAddress?: boolean;
  hidesMap?: boolean;
}

export interface Photo {
  picture: string;
  beside?: string;
  ground: string;
}

export interface OptionValue {
  name: string;
  plus?: number;
  preselected?: boolean;
  colour?: string;
  picture?: string;
}

export interface Option {
  name: string;
  control: keyof typeof AttributeControlType;
  values: OptionValue[];
}

/** An option of one product, by the ids that requests name it with. */
export interface NumberedOption extends Option {
  id: number;
  values: (OptionValue & { id: number })[];
}

export interface Dish extends Photo {
  id: number;
  /** Its menu category. */
  in: number;
  name: string;
  text: string;
  price: number;
  was?: number;
  veg?: boolean;
  /** Keys of the menu's options, in the order shown. */
  options?: string[];
  /** Absent: plenty. */
  stock?: number;
  star?: boolean;
  brand?: number;
  kind?: number;
  note?: string;
  shelfLife?: number;
  plan?: boolean;
  planOnly?: boolean;
  trial?: number;
  published?: boolean;
  buyable?: boolean;
}

export interface Menu {
  vendor: number;
  categories: { id: number; name: string; kind: number }[];
  options: Record<string, Option>;
  products: Dish[];
}

export interface Category {
  id: number;
  name: string;
  shopType: number;
  picture: string;
  ground: string;
  parent?: number;
  featured?: boolean;
  listed?: boolean;
  shelf?: boolean;
}

export interface Coupon {
  id: number;
  code: string;
  name: string;
  scope: keyof typeof DiscountType;
  amount?: number;
  percent?: number;
  cap?: number;
  minimum?: number;
  /** Days from today. */
  ends?: number;
  vendors?: number[];
  delivery?: keyof typeof DeliveryMethod;
  firstOrder?: boolean;
  subscription?: boolean;
  /** What the vendor's card says, where the name lacks the figure. */
  offer?: string;
  /** Why it never applies, in each language. */
  refused?: [string, string, string];
}

export interface Home {
  banners: (Photo & {
    id: number;
    shopType: number;
    title: string;
    line: string;
    redirection: number;
    vendor?: number;
    url?: string;
  })[];
  categories: Category[];
  brands: (Photo & { id: number; name: string; home?: boolean })[];
  apps: (Photo & { name: string; on: boolean; android: string; ios: string })[];
  coupons: Coupon[];
}

export interface Review {
  name: string;
  days: number;
  at: string;
  /** 0: not given. */
  quality: number;
  price: number;
  text: string | null;
}

/** As the starting data names them, from 0 on. */
export const weekdays = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];

const readJson = <T>(file: string) =>
  JSON.parse(readFileSync(new URL(`./vendors/${file}`, import.meta.url), 'utf8')) as T;

export const vendors = readJson<Vendor[]>('vendors.json');
export const menus = new Map(vendors.map(({ id }) => [id, readJson<Menu>(`menus/${id}.json`)]));
export const home = readJson<Home>('home.json');
export const reviews = readJson<Record<string, Review[]>>('reviews.json');
