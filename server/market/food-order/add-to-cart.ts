import { Refusal } from '../../refusal.ts';
import type { Market } from '../market.ts';
import { findChoices, type Choice, type Selection } from '../options.ts';
import type { Catalogue, DishInfo } from '../vendor/catalogue.ts';
import { checkQuantity, countUnits, type CartLine } from './food-carts.ts';

export const unknownDishText = [
  'This dish is no longer on the menu.',
  'Este plato ya no está en la carta.',
  'هذا الطبق لم يعد في القائمة.',
] as const;
const notForSaleText = [
  '{0} can’t be ordered at the moment.',
  '{0} no se puede pedir en este momento.',
  'لا يمكن طلب {0} حاليًا.',
] as const;
const outOfStockText = ['{0} is sold out.', '{0} está agotado.', 'نفدت كمية {0}.'] as const;
const tooFewLeftText = [
  'There are no more than {1} of {0} today.',
  'Hoy no hay más de {1} de {0}.',
  'لا يتوفر من {0} اليوم أكثر من {1}.',
] as const;
const otherVendorText = [
  'Your cart holds dishes from {0}. Clear it to order from {1}?',
  'Tu carrito tiene platos de {0}. ¿Lo vaciamos para pedir en {1}?',
  'سلتك تحتوي على أطباق من {0}. هل نفرغها للطلب من {1}؟',
] as const;

/** Thrown if the cart has dishes of another vendor. The message asks the customer whether to clear the cart. */
export class OtherVendorRefusal extends Refusal {}

export interface CartRequest {
  dishId: number;
  quantity: number;
  /**
   * Set if the customer wants more of a dish that is in the cart: the id of its cart line. The choices of that line are
   * used again.
   */
  lineId?: number;
  selections?: readonly Selection[];
}

export interface CartAddition extends CartRequest {
  clearsCart?: boolean;
}

/** Adds a dish to the customer's cart. If it can't be added, the cart doesn't change. */
export function addToCart({ catalogue, foodCarts }: Market, customerId: number, addition: CartAddition): CartLine {
  const { clearsCart = false, quantity } = addition;
  const { lines } = foodCarts.ofCustomer(customerId);
  const { choices, dish } = checkAddition(catalogue, clearsCart ? [] : lines, addition);
  const otherVendor = lines.find(({ dish: { vendor } }) => vendor.id !== dish.vendor.id)?.dish.vendor;
  if (clearsCart) foodCarts.clear(customerId);
  else if (otherVendor) throw new OtherVendorRefusal(otherVendorText, [otherVendor.name, dish.vendor.name]);
  return foodCarts.add(customerId, dish, quantity, choices);
}

/**
 * Returns the dish and the customer's choices. Refuses if the dish can't be ordered, if a choice is missing, or if
 * fewer units are left than the cart would then have.
 */
export function checkAddition(
  catalogue: Catalogue,
  lines: readonly CartLine[],
  { dishId, quantity, lineId, selections = [] }: CartRequest,
): { dish: DishInfo; choices: Choice[] } {
  checkQuantity(quantity);
  const dish = catalogue.dish(dishId);
  if (!dish) throw new Refusal(unknownDishText);
  const linesOfDish = lines.filter((line) => line.dish.id === dishId);
  checkAvailable(dish, catalogue.unitsLeft(dishId), countUnits(linesOfDish) + quantity);
  const line = linesOfDish.find(({ id }) => id === lineId);
  return { dish, choices: line?.choices ?? findChoices(dish.options, selections) };
}

export function checkAvailable(
  { vendor, name, planOnly, buyable }: DishInfo,
  unitsLeft: number,
  quantity: number,
): void {
  if (vendor.closed) throw new Refusal([vendor.closed, vendor.closed, vendor.closed]);
  if (planOnly || buyable === false) throw new Refusal(notForSaleText, [name]);
  if (unitsLeft <= 0) throw new Refusal(outOfStockText, [name]);
  if (quantity > unitsLeft) throw new Refusal(tooFewLeftText, [name, unitsLeft]);
}
