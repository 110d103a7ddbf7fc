/*
 * Compares a cart's subtotal with its vendor's minimum and words the shortfall. The notice is
 * built from the same refusal, so both quote the same amounts.
 */
import type { MinimumOrderNotice } from '../../../src/records/food-order.ts';
import { Refusal } from '../../refusal.ts';
import { translate, type LanguageId } from '../../texts.ts';
import { roundToCents, fromDollars, formatDollars, formatAmount } from '../money.ts';
import { cartSubTotal, type FoodCart } from './food-carts.ts';

const belowMinimumText = [
  '{0} takes orders from {1}. Add {2} more.',
  '{0} acepta pedidos desde {1}. Añade {2} más.',
  '{0} يقبل الطلبات ابتداءً من {1}. أضف {2} أخرى.',
] as const;

export function minimumOrderRefusal(cart: FoodCart, currency: number | undefined): Refusal | undefined {
  // The vendor of the first line sets the minimum, so an empty cart is not refused. If the
  // converted minimum is 20 and the subtotal 15.5, 4.5 is missing; a subtotal of exactly 20
  // passes.
  const vendor = cart.lines[0]?.dish.vendor;
  const missingAmount = vendor ? roundToCents(fromDollars(vendor.minimum, currency) - cartSubTotal(cart, currency)) : 0;
  if (missingAmount <= 0) return undefined;
  return new Refusal(belowMinimumText, [
    vendor.name,
    formatDollars(vendor.minimum, currency),
    formatAmount(missingAmount, currency),
  ]);
}

export function minimumOrderNotice(
  cart: FoodCart,
  currency: number | undefined,
  language: LanguageId,
  hasJustAddedDish = false,
): MinimumOrderNotice {
  const refusal = minimumOrderRefusal(cart, currency);
  const text = refusal ? translate(refusal.texts, language, ...refusal.values) : '';
  // Without a refusal, both flags are false and both messages empty.
  return {
    HideShowMinimumOrderValue: !!refusal,
    MinimumOrderValueMessage: text,
    ShowMinimumOrderNotAcceptMessage: !!refusal && hasJustAddedDish,
    MinimumOrderNotAcceptMessage: text,
  };
}
