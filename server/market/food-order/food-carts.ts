import type { DeliveryMethod } from '../../../src/common/enums.ts';
import type { Coupon } from '../../data/vendors.ts';
import { BadRequest } from '../../refusal.ts';
import { cents } from '../money.ts';
import { areSameChoices, priceWithChoices, type Choice } from '../options.ts';
import type { DishInfo } from '../vendor/catalogue.ts';

export interface CartLine {
  id: number;
  dish: DishInfo;
  quantity: number;
  choices: Choice[];
}

/** One vendor's dishes in one customer's cart, and what the customer has decided about them. */
export interface FoodCart {
  lines: CartLine[];
  /** The saved address that it goes to. */
  addressId?: number;
  deliveryMethod?: DeliveryMethod;
  /** System name. */
  paymentMethod?: string;
  coupon?: Coupon;
  /** Path of the document that the shop asks for, below the site address. */
  document?: string;
}

/** In the customer's currency. */
export const unitPrice = ({ dish, choices }: Pick<CartLine, 'dish' | 'choices'>, currency?: number) =>
  priceWithChoices(dish.price, choices, currency);
export const linePrice = (line: CartLine, currency?: number) => cents(unitPrice(line, currency) * line.quantity);
export const subTotalOf = ({ lines }: FoodCart, currency?: number) =>
  cents(lines.reduce((sum, line) => sum + linePrice(line, currency), 0));

/** Together. */
export const countUnits = (lines: readonly CartLine[]) => lines.reduce((sum, { quantity }) => sum + quantity, 0);

/** Nobody buys a third of a dish. */
export function checkQuantity(quantity: number): void {
  if (!Number.isInteger(quantity) || quantity < 1) throw new BadRequest('A quantity is a whole number.');
}

/** Counts the lines of all carts, food and general. */
export class LineIds {
  private last = 500_000;
  next = () => ++this.last;
}

/** Every customer's cart of one kind. A food cart holds the dishes of one vendor at a time. */
export class Carts<Cart extends FoodCart = FoodCart> {
  private readonly carts = new Map<number, Cart>();
  private readonly ids: LineIds;

  constructor(ids: LineIds) {
    this.ids = ids;
  }

  ofCustomer(customerId: number | undefined): Cart {
    const cart = this.carts.get(customerId ?? 0) ?? ({ lines: [] as CartLine[] } as Cart);
    if (customerId) this.carts.set(customerId, cart);
    return cart;
  }

  vendorId(customerId: number): number | undefined {
    return this.ofCustomer(customerId).lines[0]?.dish.vendor.id;
  }

  countCartUnits(customerId: number | undefined): number {
    return countUnits(this.ofCustomer(customerId).lines);
  }

  linesOfDish(customerId: number | undefined, dishId: number): CartLine[] {
    return this.ofCustomer(customerId).lines.filter(({ dish }) => dish.id === dishId);
  }

  /** Adds units to the line with the same choices, or begins a new one. */
  add(customerId: number, dish: DishInfo, quantity: number, choices: Choice[] = []): CartLine {
    const { lines } = this.ofCustomer(customerId);
    const isSameChoice = (line: CartLine) => line.dish.id === dish.id && areSameChoices(line.choices, choices);
    const line = lines.find(isSameChoice) ?? { id: this.ids.next(), dish, quantity: 0, choices };
    if (!line.quantity) lines.push(line);
    line.quantity += quantity;
    return line;
  }

  /** Takes units of a dish away: from the given line, when it is there, else from another one. */
  removeUnits(customerId: number, dishId: number, lineId: number, quantity: number): CartLine | undefined {
    checkQuantity(quantity);
    const linesOfDish = this.linesOfDish(customerId, dishId);
    const line = linesOfDish.find(({ id }) => id === lineId) ?? linesOfDish.at(-1);
    if (!line) return undefined;
    line.quantity -= quantity;
    if (line.quantity <= 0) this.remove(customerId, line.id);
    return line;
  }

  /** A line that is gone already stays gone. */
  remove(customerId: number, lineId: number): void {
    const cart = this.ofCustomer(customerId);
    cart.lines = cart.lines.filter(({ id }) => id !== lineId);
    if (!cart.lines.length) delete cart.document; // it was for that shop
  }

  clear(customerId: number): void {
    this.carts.delete(customerId);
  }
}
