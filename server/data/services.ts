import type { OrderStatus } from '../../src/common/enums.ts';
import services from './life/services.json' with { type: 'json' };
import type { Photo } from './vendors.ts';

/** The demo data of the bookable services. Values of enumerations are written by name. */

export interface BookableService extends Photo {
  id: number;
  name: string;
  category: number;
  /** The service is offered at the customer's home. */
  home: boolean;
  /** The service is offered at the provider's place. */
  studio: boolean;
  /** Contains HTML. */
  short: string;
  /** Contains HTML. */
  text: string;
}

export interface ServiceCategory extends Photo {
  id: number;
  name: string;
  parent?: number;
  /** Contains HTML. */
  text: string;
  /** The names of the profession in the other languages, for the search. */
  trades?: string;
}

export interface Ratings {
  quality: number;
  /** Stars for punctuality. */
  time: number;
  price: number;
  communication: number;
  text: string;
}

export interface Provider {
  id: number;
  /** The customer id of the provider's own account, for chats and reviews. */
  account: number;
  name: string;
  text: string;
  picture?: string;
  secondPicture?: string;
  background?: string;
  verified: boolean;
  position: [number, number];
  home: boolean;
  studio: boolean;
  days: string[];
  /** Relative to the start of the server: "+12d" is twelve days later. */
  holidays?: string[];
  /** `from` is true if the price can be higher in the end. */
  services: { service: number; price: number; from?: boolean }[];
  reviews: (Ratings & { name: string; at: string })[];
}

export interface PastBooking {
  id: number;
  customer: number;
  provider: number;
  at: string;
  /** Relative to the start of the server: "+4d" is four days later. */
  day: string;
  status: keyof typeof OrderStatus;
  /** Missing if the customer goes to the provider. */
  address?: number;
  services: { service: number; name: string; price: number }[];
  total: number;
  note?: string;
  reason?: string;
  review?: Ratings;
}

export const bookableServices: BookableService[] = services.services;
export const serviceCategories: ServiceCategory[] = services.categories;
export const providers = services.providers as Provider[];
export const pastBookings = services.bookings as PastBooking[];
export const { promotions } = services;
