import { readFileSync } from 'node:fs';
import type { AttributeControlType, DeliveryMethod, DiscountType, VendorSubType } from '../../src/common/enums.ts';

/**
 * The demo data of the food vendors, read from the files in the folder "vendors". Values of enumerations are written by
 * name.
 */

export interface Vendor {
  id: number;
  name: string;
  shopType: number;
  kitchen: string;
  diet: keyof typeof VendorSubType;
  verified: boolean;
  position: [number, number];
  /** How far the vendor delivers, in kilometres. */
  deliveryRadiusKm: number;
  delivery: (keyof typeof DeliveryMethod)[];
  hours: [string, string][];
  closedDays?: string[];
  /** Start and end of each delivery window, if the vendor has fixed ones. */
  slots?: [string, string][];
  /** The delivery windows that are already full: their indexes, by the number of days from today. */
  fullSlots?: Record<string, number[]>;
  /** How many minutes the vendor needs to prepare an order; null if customers see no such time. */
  preparation: number | null;
  minimum: number;
  /** In per cent. */
  tax: number;
  packaging?: number;
  deposit?: number; // for boxes that customers return
  offers: string[];
  phone: string;
  picture: string;
  secondPicture?: string;
  background?: string;
  photos: Photo[];
  description: string;
  /** The message to customers while the vendor takes no orders. */
  closed?: string;
  /**
   * How the server answers if the cart already has dishes of another vendor: with HTTP 400 if this is "error",
   * otherwise with a normal reply that contains the message.
   */
  mixedCart?: string;
  hidesAddress?: boolean;
  hidesMap?: boolean;
}

export interface Photo {
  picture: string;
  secondPicture?: string;
  background: string;
}

export interface OptionValue {
  name: string;
  surcharge?: number;
  preselected?: boolean;
  colour?: string;
  picture?: string;
}

export interface Option {
  name: string;
  control: keyof typeof AttributeControlType;
  values: OptionValue[];
}

/** An option of one product, with the ids that requests use. */
export interface NumberedOption extends Option {
  id: number;
  values: (OptionValue & { id: number })[];
}

export interface Dish extends Photo {
  id: number;
  sectionId: number;
  name: string;
  text: string;
  price: number;
  oldPrice?: number;
  veg?: boolean;
  /** The keys of the menu's options, in the order in which they are shown. */
  options?: string[];
  /** The number of units left; unlimited if missing. */
  stock?: number;
  isRecommended?: boolean;
  brand?: number;
  categoryId?: number;
  note?: string;
  shelfLife?: number;
  /** True if customers can subscribe to the dish. */
  plan?: boolean;
  /** True if the dish can't be ordered without a subscription. */
  planOnly?: boolean;
  trial?: number;
  published?: boolean;
  buyable?: boolean;
}

export interface Menu {
  vendor: number;
  categories: { id: number; name: string; categoryId: number }[];
  options: Record<string, Option>;
  products: Dish[];
}

export interface Category {
  id: number;
  name: string;
  shopType: number;
  picture: string;
  background: string;
  parent?: number;
  /** True if the category is among the main ones on the home page. */
  featured?: boolean;
  /** True if the category is in the home page's list of product categories. */
  listed?: boolean;
  /** True if the home page shows the category with some of its dishes. */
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
  /** The last day on which the coupon is valid, as the number of days after the start of the server. */
  ends?: number;
  vendors?: number[];
  delivery?: keyof typeof DeliveryMethod;
  firstOrder?: boolean;
  subscription?: boolean;
  /** The text on the vendor's card, if the name doesn't say how much the customer saves. */
  offer?: string;
  /** If present, the coupon can never be used, and this message says why. */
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
  /** How many days ago the review was written. */
  days: number;
  /** The time of day: "18:40". */
  at: string;
  /** 0 if the customer gave no stars. */
  quality: number;
  price: number;
  text: string | null;
}

/** The names of the weekdays in the demo data. Sunday has the index 0. */
export const weekdays = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];

const readJson = <T>(file: string) =>
  JSON.parse(readFileSync(new URL(`./vendors/${file}`, import.meta.url), 'utf8')) as T;

export const vendors = readJson<Vendor[]>('vendors.json');
export const menus = new Map(vendors.map(({ id }) => [id, readJson<Menu>(`menus/${id}.json`)]));
export const home = readJson<Home>('home.json');
export const reviews = readJson<Record<string, Review[]>>('reviews.json');
