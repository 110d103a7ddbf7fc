/*
 * Turns a food cart into the model that the client shows. `cartModel` makes an item of each line,
 * with its amounts as formatted text, and adds the totals, the coupon, the delivery methods and
 * the vendor. `toOrderLine` keeps amounts as numbers instead, and the items reuse it to describe
 * their choices. The vendor is read from the first line, which relies on a cart holding one
 * vendor's dishes. The cart itself is only read.
 */
import { DeliveryMethod, DiscountType } from '../../../src/common/enums.ts';
import type { AppliedDiscount, ShoppingCartItem, ShoppingCartModel } from '../../../src/records/food-order.ts';
import type { Coupon } from '../../data/vendors.ts';
import { escapeHtml, translate, type LanguageId, type Texts } from '../../texts.ts';
import { roundToCents, fromDollars, formatAmount } from '../money.ts';
import { linePrice, unitPrice, type CartLine, type FoodCart } from './food-carts.ts';
import type { OrderAmounts, OrderLine } from './food-orders.ts';
import { minimumOrderNotice } from './minimum-order.ts';
import { orderTotals } from './totals.ts';

export const deliveryTexts: Record<DeliveryMethod, Texts> = {
  [DeliveryMethod.HomeDelivery]: ['Delivery', 'A domicilio', 'توصيل'],
  [DeliveryMethod.TakeAway]: ['Pick up', 'Recoger en el local', 'استلام من المتجر'],
};

/** Returns the chosen delivery method, or the vendor's first method if the vendor doesn't offer the chosen one. */
export function selectedDeliveryMethod({ lines, deliveryMethod }: FoodCart): DeliveryMethod {
  // The vendor lists its methods by enum name, so they are turned into enum values before the
  // comparison. An empty cart has no vendor and gives an empty list.
  const offered = lines[0]?.dish.vendor.delivery.map((name) => DeliveryMethod[name]) ?? [];
  // Home delivery is the last resort, for an empty cart or a vendor that lists no methods.
  return offered.find((method) => method === deliveryMethod) ?? offered[0] ?? DeliveryMethod.HomeDelivery;
}

/**
 * The result holds names and amounts but no reference to the dish, with the surcharges already
 * converted to the currency.
 */
export function toOrderLine(line: CartLine, currency: number): OrderLine {
  const { choices, dish, quantity } = line;
  // A choice knows its option only by id. If the dish has no such option, the name stays empty.
  const optionName = (id: number) => dish.options.find((one) => one.id === id)?.name ?? '';
  return {
    dishId: dish.id,
    name: dish.name,
    quantity,
    unitPrice: unitPrice(line, currency),
    choices: choices.map(({ attributeId: option, name, surcharge }) => ({
      option: optionName(option),
      value: name,
      surcharge: fromDollars(surcharge, currency),
    })),
  };
}

/** One text for each choice: "Size: Large [+$ 2.50]". */
export const choicesAsText = ({ choices }: OrderLine, currency: number): string[] =>
  choices.map(
    ({ option, value, surcharge }) =>
      `${option}: ${value}${surcharge ? ` [+${formatAmount(surcharge, currency)}]` : ''}`,
  );

function cartItem(line: CartLine, currency: number): ShoppingCartItem {
  const { dish, id, quantity } = line;
  // Both prices are converted before the subtraction, and the rounding comes last. If the currency
  // leaves dollars as they are, an old price of 10, a price of 8 and a quantity of 3 give 6. An
  // old price below the present one gives a negative number, which the item shows as null.
  const discount = dish.oldPrice
    ? roundToCents((fromDollars(dish.oldPrice, currency) - fromDollars(dish.price, currency)) * quantity)
    : 0;
  // `ProductUnitPrice` is the price of the dish alone, without choices. Each choice is escaped
  // before the joining, because escaping afterwards would turn the line breaks into visible text.
  // Without choices, `AttributeInfo` is null.
  return {
    Id: id,
    ProductId: dish.id,
    ProductName: dish.name,
    Quantity: quantity,
    UnitPrice: formatAmount(unitPrice(line, currency), currency),
    ProductUnitPrice: formatAmount(fromDollars(dish.price, currency), currency),
    SubTotal: formatAmount(linePrice(line, currency), currency),
    Discount: discount > 0 ? formatAmount(discount, currency) : null,
    AttributeInfo: choicesAsText(toOrderLine(line, currency), currency).map(escapeHtml).join('<br />') || null,
  };
}

export const appliedDiscount = ({ code, id, scope }: Coupon): AppliedDiscount => ({
  CouponCode: code,
  Id: id,
  DiscountTypeId: DiscountType[scope],
});

/**
 * The items come from `cart` but the totals from `amounts`, so both must describe the same state
 * of the same cart.
 */
export function cartModel(cart: FoodCart, amounts: OrderAmounts, language: LanguageId): ShoppingCartModel {
  const vendor = cart.lines[0]?.dish.vendor;
  const selectedMethod = selectedDeliveryMethod(cart);
  const { coupon } = cart;
  return {
    Items: cart.lines.map((line) => cartItem(line, amounts.currency)),
    OrderTotals: orderTotals(amounts, language),
    DiscountBox: {
      Display: cart.lines.length > 0,
      IsApplied: !!coupon,
      AppliedDiscountsWithCodes: coupon ? [appliedDiscount(coupon)] : [],
      Messages: [],
    },
    DeliveryMethods: (vendor?.delivery ?? []).map((name) => ({
      Text: translate(deliveryTexts[DeliveryMethod[name]], language),
      Value: String(DeliveryMethod[name]),
      Selected: DeliveryMethod[name] === selectedMethod,
    })),
    VendorId: vendor?.id ?? 0,
    vendorName: vendor?.name ?? '',
    ...minimumOrderNotice(cart, amounts.currency, language),
  };
}
