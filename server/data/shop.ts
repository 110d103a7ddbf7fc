import shop from './life/shop.json' with { type: 'json' };
import type { Coupon, NumberedOption, Photo, Vendor } from './vendors.ts';

/** The demo data of the general shop. Values of enumerations are written by name. */

export interface Product extends Photo {
  id: number;
  name: string;
  category: number;
  maker: number;
  seller: number;
  price: number;
  oldPrice?: number;
  short: string;
  /** Contains HTML. */
  text: string;
  facts: Record<string, string>;
  options?: NumberedOption[];
  sku: string;
  stock: number;
  arrives: keyof typeof shop.arrivals;
  freeDelivery?: boolean;
  /** The key of a text about delivery, if the seller's usual text doesn't apply. */
  delivery?: keyof typeof shop.delivery;
  warranty?: string;
  dataSheet?: boolean;
  featured?: boolean;
  bestSeller?: boolean;
  wishlist?: boolean;
  shareable?: boolean;
  buyable?: boolean;
  reviewable?: boolean;
  related: number[];
  alsoBought: number[];
  reviews: { name: string; at: string; stars: number; text: string }[];
}

export interface GoodsCategory extends Photo {
  id: number;
  name: string;
  parent?: number;
  home?: boolean;
}

interface Seller extends Photo {
  id: number;
  name: string;
  shopType: number;
  phone: string;
  position: [number, number];
  /** Contains HTML. */
  delivery: string;
  /** Contains HTML. */
  returns: string;
}

export const products = shop.products as unknown as Product[];
export const categories: GoodsCategory[] = shop.categories;
export const sellers = shop.sellers as Seller[];

export interface ShippingMethod {
  name: string;
  es: string;
  ar: string;
  /** The name that requests use. */
  system: string;
  fee: number;
  /** From this sub-total on, shipping is free. */
  freeFrom?: number;
  /** True if the operator has switched this method off. */
  isOff?: boolean;
}

/** The sellers as vendors, so that the shop's products can use the same code for carts and orders as dishes. */
export const stores: Vendor[] = sellers.map(({ delivery: _delivery, returns, ...seller }) => ({
  ...seller,
  kitchen: '',
  diet: 'Not_Applicable',
  verified: true,
  deliveryRadiusKm: 40,
  delivery: ['HomeDelivery'],
  hours: [['08:00', '21:00']],
  preparation: null,
  minimum: 0,
  tax: 0,
  offers: [],
  photos: [],
  description: returns,
}));

export const coupons = shop.coupons as Coupon[];
export const { arrivals, banners, delivery, makers } = shop;
export const shippingMethods: ShippingMethod[] = shop.shippingMethods;
