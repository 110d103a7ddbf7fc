import type { MinimumOrderNotice } from '../../src/records/food-order.ts';
import { say, type LanguageId } from '../texts.ts';
import type { Customer } from './customers.ts';
import { linePrice, type FoodCart } from './food-carts.ts';
import { cents, money } from './money.ts';

const belowMinimum = [
  '{0} takes orders from {1}. Add {2} more.',
  '{0} acepta pedidos desde {1}. Añade {2} más.',
  '{0} يقبل الطلبات ابتداءً من {1}. أضف {2} أخرى.',
] as const;

/** What to say about a cart that is too small for its vendor. `isAddition`: the customer has just added something. */
export function minimumOrderNotice(
  { lines }: FoodCart,
  { currency }: Customer,
  language: LanguageId,
  isAddition = false,
): MinimumOrderNotice {
  const vendor = lines[0]?.dish.vendor;
  const missing = vendor ? cents(vendor.minimum - lines.reduce((sum, line) => sum + linePrice(line), 0)) : 0;
  const isBelow = missing > 0;
  const [minimum, more] = [vendor?.minimum ?? 0, missing].map((amount) => money(amount, currency));
  const text = isBelow ? say(belowMinimum, language, vendor.name, minimum, more) : '';
  return {
    HideShowMinimumOrderValue: isBelow,
    MinimumOrderValueMessage: text,
    ShowMinimumOrderNotAcceptMessage: isBelow && isAddition,
    MinimumOrderNotAcceptMessage: text,
  };
}
