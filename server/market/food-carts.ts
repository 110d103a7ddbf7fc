import type { DishInfo } from './catalogue.ts';
import { cents } from './money.ts';

/** A chosen value of a dish's option. */
export interface Choice {
  attributeId: number;
  valueId: number;
  name: string;
  plus: number;
}

export interface CartLine {
  id: number;
  dish: DishInfo;
  quantity: number;
  choices: Choice[];
}

/** One vendor's dishes in one customer's cart. */
export interface FoodCart {
  lines: CartLine[];
}

export const unitPrice = ({ dish, choices }: CartLine) =>
  cents(dish.price + choices.reduce((sum, { plus }) => sum + plus, 0));
export const linePrice = (line: CartLine) => cents(unitPrice(line) * line.quantity);

/** Counts the lines of all carts, food and general. */
export class LineIds {
  private last = 500_000;
  next = () => ++this.last;
}

/** Every customer's food cart. It holds the dishes of one vendor at a time. */
export class FoodCarts {
  private readonly carts = new Map<number, FoodCart>();
  private readonly ids: LineIds;

  constructor(ids: LineIds) {
    this.ids = ids;
  }

  of(customerId: number | undefined): FoodCart {
    const cart = this.carts.get(customerId ?? 0) ?? { lines: [] };
    if (customerId) this.carts.set(customerId, cart);
    return cart;
  }

  vendorId(customerId: number): number | undefined {
    return this.of(customerId).lines[0]?.dish.vendor.id;
  }

  units(customerId: number | undefined): number {
    return this.of(customerId).lines.reduce((sum, { quantity }) => sum + quantity, 0);
  }

  linesOfDish(customerId: number | undefined, dishId: number): CartLine[] {
    return this.of(customerId).lines.filter(({ dish }) => dish.id === dishId);
  }

  /** Adds units to the line with the same choices, or begins a new one. The changed line stands first. */
  add(customerId: number, dish: DishInfo, quantity: number, choices: Choice[] = []): CartLine {
    const cart = this.of(customerId);
    const same = (line: CartLine) =>
      line.dish.id === dish.id &&
      line.choices.length === choices.length &&
      choices.every(({ valueId }) => line.choices.some((choice) => choice.valueId === valueId));
    const line = cart.lines.find(same) ?? { id: this.ids.next(), dish, quantity: 0, choices };
    line.quantity += quantity;
    cart.lines = [line, ...cart.lines.filter((one) => one !== line)].filter((one) => one.quantity > 0);
    return line;
  }

  /** A line that is gone already stays gone. */
  remove(customerId: number, lineId: number): void {
    const cart = this.of(customerId);
    cart.lines = cart.lines.filter(({ id }) => id !== lineId);
  }

  clear(customerId: number): void {
    this.of(customerId).lines = [];
  }
}
