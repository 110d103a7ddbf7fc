import type { DeliveryMethod } from '../../../src/common/enums.ts';
import type { Coupon } from '../../data/vendors.ts';
import { BadRequest } from '../../refusal.ts';
import { roundToCents } from '../money.ts';
import { areSameChoices, priceWithChoices, type Choice } from '../options.ts';
import type { DishInfo } from '../vendor/catalogue.ts';

export interface CartLine {
  id: number;
  dish: DishInfo;
  quantity: number;
  choices: Choice[];
}

/** A customer's cart with dishes of one vendor, and the customer's choices for the checkout. */
export interface FoodCart {
  lines: CartLine[];
  addressId?: number;
  deliveryMethod?: DeliveryMethod;
  /** For example "Payments.CashOnDelivery". */
  paymentMethod?: string;
  coupon?: Coupon;
  /** The path of an uploaded document that the shop needs, relative to the site's URL. */
  document?: string;
}

/** The price of one unit with its choices; in dollars if no currency is given. */
export const unitPrice = ({ dish, choices }: Pick<CartLine, 'dish' | 'choices'>, currency?: number) =>
  priceWithChoices(dish.price, choices, currency);
export const linePrice = (line: CartLine, currency?: number) => roundToCents(unitPrice(line, currency) * line.quantity);
export const cartSubTotal = ({ lines }: FoodCart, currency?: number) =>
  roundToCents(lines.reduce((sum, line) => sum + linePrice(line, currency), 0));

export const countUnits = (lines: readonly CartLine[]) => lines.reduce((sum, { quantity }) => sum + quantity, 0);

export function checkQuantity(quantity: number): void {
  if (!Number.isInteger(quantity) || quantity < 1) throw new BadRequest('A quantity is a whole number.');
}

/**
 * Creates the ids for the lines of carts. Food carts and shop carts use the same object, so that no id is used twice.
 */
export class CartLineIds {
  private lastId = 500_000;
  next = () => ++this.lastId;
}

/** The carts of all customers. One object of this class has the food carts, another one those of the general shop. */
export class Carts<Cart extends FoodCart = FoodCart> {
  private readonly carts = new Map<number, Cart>();
  private readonly ids: CartLineIds;

  constructor(ids: CartLineIds) {
    this.ids = ids;
  }

  ofCustomer(customerId: number | undefined): Cart {
    const cart = this.carts.get(customerId ?? 0) ?? ({ lines: [] as CartLine[] } as Cart);
    if (customerId) this.carts.set(customerId, cart);
    return cart;
  }

  countCartUnits(customerId: number | undefined): number {
    return countUnits(this.ofCustomer(customerId).lines);
  }

  linesOfDish(customerId: number | undefined, dishId: number): CartLine[] {
    return this.ofCustomer(customerId).lines.filter(({ dish }) => dish.id === dishId);
  }

  add(customerId: number, dish: DishInfo, quantity: number, choices: Choice[] = []): CartLine {
    const { lines } = this.ofCustomer(customerId);
    const hasSameContent = (line: CartLine) => line.dish.id === dish.id && areSameChoices(line.choices, choices);
    const line = lines.find(hasSameContent) ?? { id: this.ids.next(), dish, quantity: 0, choices };
    if (!line.quantity) lines.push(line);
    line.quantity += quantity;
    return line;
  }

  /**
   * Removes units of a dish from the given line, or from another line with the same dish if the given line is gone.
   * Returns undefined if no line has the dish.
   */
  removeUnits(customerId: number, dishId: number, lineId: number, quantity: number): CartLine | undefined {
    checkQuantity(quantity);
    const linesOfDish = this.linesOfDish(customerId, dishId);
    const line = linesOfDish.find(({ id }) => id === lineId) ?? linesOfDish.at(-1);
    if (!line) return undefined;
    line.quantity -= quantity;
    if (line.quantity <= 0) this.remove(customerId, line.id);
    return line;
  }

  remove(customerId: number, lineId: number): void {
    const cart = this.ofCustomer(customerId);
    cart.lines = cart.lines.filter(({ id }) => id !== lineId);
    if (!cart.lines.length) delete cart.document; // a prescription, for example, belongs to the removed products
  }

  clear(customerId: number): void {
    this.carts.delete(customerId);
  }
}
