/*
 * Checks a cart against the minimum of its vendor and builds the notice about what is still
 * missing.
 */
import type { MinimumOrderNotice } from '../../src/records/food-order.ts';
import { say, type LanguageId } from '../texts.ts';
import { subTotalOf, type FoodCart } from './food-carts.ts';
import { cents, convert, money, written } from './money.ts';

const belowMinimum = [
  '{0} takes orders from {1}. Add {2} more.',
  '{0} acepta pedidos desde {1}. Añade {2} más.',
  '{0} يقبل الطلبات ابتداءً من {1}. أضف {2} أخرى.',
] as const;

/** What to say about a cart that is too small for its vendor. `isAddition`: the customer has just added something. */
export function minimumOrderNotice(
  cart: FoodCart,
  currency: number | undefined,
  language: LanguageId,
  isAddition = false,
): MinimumOrderNotice {
  const vendor = cart.lines[0]?.dish.vendor;
  // The minimum is converted before the subtotal is subtracted. At a rate of 1, a minimum of 20
  // and a cart of 14.50 leave 5.50. An empty cart has no vendor, so nothing is missing.
  const missing = vendor ? cents(convert(vendor.minimum, currency) - subTotalOf(cart, currency)) : 0;
  const isBelow = missing > 0;
  const text = isBelow
    ? say(belowMinimum, language, vendor.name, money(vendor.minimum, currency), written(missing, currency))
    : '';
  // Both messages carry the same text; only the second flag depends on isAddition.
  return {
    HideShowMinimumOrderValue: isBelow,
    MinimumOrderValueMessage: text,
    ShowMinimumOrderNotAcceptMessage: isBelow && isAddition,
    MinimumOrderNotAcceptMessage: text,
  };
}
