import type { CustomerAddress } from '../../src/records/location.ts';
import type { DeliveryMethod } from '../../src/utility/enums.ts';
import people from '../data/life/people.json' with { type: 'json' };
import shop from '../data/life/shop.json' with { type: 'json' };
import type { Clock } from './clock.ts';
import { plan, stageAt, type Stage } from './deliveries.ts';

export interface OrderLine {
  dishId: number;
  name: string;
  quantity: number;
  /** Of one, with everything that was chosen, in the order's currency. */
  unitPrice: number;
  choices: { option: string; value: string; plus: number }[];
}

/** As the checkout worked them out, in the customer's currency. Nobody works them out again. */
export interface OrderAmounts {
  currency: number;
  subTotal: number;
  /** What a coupon takes off the sub-total. */
  subTotalDiscount: number;
  /** Per cent. */
  taxRate: number;
  tax: number;
  packaging: number;
  deposit: number;
  grandTotal: number;
  /** What a coupon takes off the grand total. */
  orderTotalDiscount: number;
}

export interface OrderPayment {
  /** System name of the payment method. */
  method: string;
  /** Nothing is left to pay. Cash is paid at the door. */
  isPaid: boolean;
  fromWallet: number;
  fromCashback: number;
  /** The cashback that this order earns. */
  earnedCashback: number;
}

export type OrderAddress = Pick<
  CustomerAddress,
  | 'FirstName'
  | 'LastName'
  | 'Email'
  | 'Address1'
  | 'Address2'
  | 'City'
  | 'StateProvinceName'
  | 'CountryName'
  | 'ZipPostalCode'
  | 'PhoneNumber'
  | 'FaxNumber'
  | 'Latitude'
  | 'Longitude'
>;

/** An order as a checkout hands it over: a copy of everything, for menus and addresses change. */
export interface OrderDraft {
  customerId: number;
  vendorId: number;
  lines: OrderLine[];
  amounts: OrderAmounts;
  delivery: DeliveryMethod;
  /** Absent when the customer fetches it. */
  address?: OrderAddress;
  payment: OrderPayment;
  /** The day as "YYYY-MM-DD", the window as the customer read it. */
  slot?: { day: string; window: string };
  note?: string;
  /** Path of the uploaded document, below the site address. */
  document?: string;
  coupon?: string;
}

export interface Order extends OrderDraft {
  id: number;
  placedAt: number;
  stages: Stage[];
}

/** Orders of all kinds share one row of numbers. */
const lastId = Math.max(...[...people.foodOrders, ...shop.orders].map(({ id }) => id));

/** What customers have ordered. */
export class Orders {
  private readonly all: Order[] = [];
  private readonly clock: Clock;
  private lastId = lastId;

  constructor(clock: Clock) {
    this.clock = clock;
  }

  place(draft: OrderDraft): Order {
    const now = this.clock.now();
    const order = { ...draft, id: ++this.lastId, placedAt: now, stages: plan(draft.delivery, now) };
    this.all.unshift(order);
    return order;
  }

  /** A customer's orders, newest first. */
  of(customerId: number): Order[] {
    return this.all.filter((order) => order.customerId === customerId);
  }

  stage(order: Order): Stage {
    return stageAt(order.stages, this.clock.now());
  }
}
