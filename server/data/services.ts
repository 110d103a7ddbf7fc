import type { OrderStatus } from '../../src/common/enums.ts';
import services from './life/services.json' with { type: 'json' };
import type { Photo } from './vendors.ts';

/** The starting data of the services that people book. Enumerations stand there as member names. */

export interface BookableService extends Photo {
  id: number;
  name: string;
  category: number;
  /** The provider comes to the customer. */
  home: boolean;
  /** The customer comes to the provider. */
  studio: boolean;
  /** HTML. */
  short: string;
  /** HTML. */
  text: string;
}

export interface ServiceCategory extends Photo {
  id: number;
  name: string;
  parent?: number;
  /** HTML. */
  text: string;
  /** Who does it, in the other languages. */
  trades?: string;
}

export interface Ratings {
  quality: number;
  /** Of being on time. */
  time: number;
  price: number;
  communication: number;
  text: string;
}

export interface Provider {
  id: number;
  /** The provider's own customer id, for chats and reviews. */
  account: number;
  name: string;
  text: string;
  picture?: string;
  beside?: string;
  ground?: string;
  verified: boolean;
  position: [number, number];
  home: boolean;
  studio: boolean;
  /** Names of the weekdays on which it works. */
  days: string[];
  /** As moments: "+12d". */
  holidays?: string[];
  services: { service: number; price: number; from?: boolean }[];
  reviews: (Ratings & { name: string; at: string })[];
}

/** A booking as if a customer had made it. */
export interface PastBooking {
  id: number;
  customer: number;
  provider: number;
  at: string;
  /** From today: "+4d". */
  day: string;
  status: keyof typeof OrderStatus;
  /** Absent where the customer comes to the provider. */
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
