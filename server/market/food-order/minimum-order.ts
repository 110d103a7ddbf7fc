import type { MinimumOrderNotice } from '../../../src/records/food-order.ts';
import { Refusal } from '../../refusal.ts';
import { say, type LanguageId } from '../../texts.ts';
import { cents, convert, money, written } from '../money.ts';
import { subTotalOf, type FoodCart } from './food-carts.ts';

const belowMinimum = [
  '{0} takes orders from {1}. Add {2} more.',
  '{0} acepta pedidos desde {1}. Añade {2} más.',
  '{0} يقبل الطلبات ابتداءً من {1}. أضف {2} أخرى.',
] as const;

/** Why a cart is too small for its vendor. */
export function shortfall(cart: FoodCart, currency: number | undefined): Refusal | undefined {
  const vendor = cart.lines[0]?.dish.vendor;
  const missing = vendor ? cents(convert(vendor.minimum, currency) - subTotalOf(cart, currency)) : 0;
  if (missing <= 0) return undefined;
  return new Refusal(belowMinimum, [vendor.name, money(vendor.minimum, currency), written(missing, currency)]);
}

/** What to say about a cart that is too small for its vendor. `isAddition`: the customer has just added something. */
export function minimumOrderNotice(
  cart: FoodCart,
  currency: number | undefined,
  language: LanguageId,
  isAddition = false,
): MinimumOrderNotice {
  const short = shortfall(cart, currency);
  const text = short ? say(short.texts, language, ...short.values) : '';
  return {
    HideShowMinimumOrderValue: !!short,
    MinimumOrderValueMessage: text,
    ShowMinimumOrderNotAcceptMessage: !!short && isAddition,
    MinimumOrderNotAcceptMessage: text,
  };
}
