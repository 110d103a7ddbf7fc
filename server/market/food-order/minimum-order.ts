import type { MinimumOrderNotice } from '../../../src/records/food-order.ts';
import { Refusal } from '../../refusal.ts';
import { translate, type LanguageId } from '../../texts.ts';
import { roundToCents, fromDollars, formatDollars, formatAmount } from '../money.ts';
import { subTotalOf, type FoodCart } from './food-carts.ts';

const belowMinimum = [
  '{0} takes orders from {1}. Add {2} more.',
  '{0} acepta pedidos desde {1}. Añade {2} más.',
  '{0} يقبل الطلبات ابتداءً من {1}. أضف {2} أخرى.',
] as const;

export function minimumOrderRefusal(cart: FoodCart, currency: number | undefined): Refusal | undefined {
  const vendor = cart.lines[0]?.dish.vendor;
  const missingAmount = vendor ? roundToCents(fromDollars(vendor.minimum, currency) - subTotalOf(cart, currency)) : 0;
  if (missingAmount <= 0) return undefined;
  return new Refusal(belowMinimum, [
    vendor.name,
    formatDollars(vendor.minimum, currency),
    formatAmount(missingAmount, currency),
  ]);
}

/** `hasJustAdded` is true right after the customer has added something to the cart. */
export function minimumOrderNotice(
  cart: FoodCart,
  currency: number | undefined,
  language: LanguageId,
  hasJustAdded = false,
): MinimumOrderNotice {
  const refusal = minimumOrderRefusal(cart, currency);
  const text = refusal ? translate(refusal.texts, language, ...refusal.values) : '';
  return {
    HideShowMinimumOrderValue: !!refusal,
    MinimumOrderValueMessage: text,
    ShowMinimumOrderNotAcceptMessage: !!refusal && hasJustAdded,
    MinimumOrderNotAcceptMessage: text,
  };
}
