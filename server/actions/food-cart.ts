/*
 * Changes a member's food cart and reports the result, and also serves dish details and bookmarks.
 * Adding and removing share one action, where the sign of the quantity decides. A refusal because
 * of another vendor is kept apart from other refusals, because the client gets it in a field of
 * its own. The cart itself is kept by the market, so each action looks it up by the member's id.
 */
import type { AddToCartRequest, AddToCartResult, ProductAttributeSelection } from '../../src/records/food-order.ts';
import type { BookmarkRequest } from '../../src/records/storefront.ts';
import { encryptJson } from '../cipher.ts';
import { addToCart, OtherVendorRefusal, unknownDishText } from '../market/food-order/add-to-cart.ts';
import type { CartLine } from '../market/food-order/food-carts.ts';
import { minimumOrderNotice } from '../market/food-order/minimum-order.ts';
import { Http400Refusal, Refusal } from '../refusal.ts';
import { translate } from '../texts.ts';
import { success, type Actions, type Context } from './action.ts';

const addedText = ['{0} is in your cart.', '{0} está en tu carrito.', 'أُضيف {0} إلى سلتك.'] as const;

/**
 * The reply after a change of the cart. The application reads only the first cart line, so the changed one comes first.
 * If it was removed, another one with the same dish comes first.
 */
function cartResult({ language, market, member }: Context, changedLine: CartLine | undefined, isAddition: boolean) {
  const cart = market.foodCarts.ofCustomer(member.id);
  const notice = minimumOrderNotice(cart, member.currency, language, isAddition);
  // A lower rank comes first. If the lines hold dishes 5, 7 and 7 and the second one changed, the
  // ranks are 2, 0 and 1, so the order becomes second, third, first. With no changed line, all
  // ranks are 2 and the order stays. The sort works on a copy, so the cart keeps its own order.
  const rank = (line: CartLine) => (line === changedLine ? 0 : line.dish === changedLine?.dish ? 1 : 2);
  return {
    shoppingCart: cart.lines
      .toSorted((one, other) => rank(one) - rank(other))
      .map(({ dish, id }) => ({ ...notice, shoppingCartItemId: id, customerId: member.id, ProductId: dish.id })),
    ClearCartErrorMessage: null,
    ErrorMessage: null,
  } satisfies AddToCartResult;
}

function changeCart(request: AddToCartRequest, context: Context): AddToCartResult {
  const { market, member } = context;
  const { productId: dishId, quantity, ShoppingCartItemId: lineId = 0, ClearCart: clearsCart } = request;
  // A quantity of -2 means that two units are taken away. Zero counts as an addition and goes to
  // addToCart.
  const isRemoval = quantity < 0;
  // The sign is turned around for removeUnits, which gets the number of units as a positive value.
  // The returned line decides which entry comes first in the reply.
  const line = isRemoval
    ? market.foodCarts.removeUnits(member.id, dishId, lineId, -quantity)
    : addToCart(market, member.id, { dishId, quantity, lineId, clearsCart });
  return cartResult(context, line, !isRemoval);
}

export const foodCart: Actions = {
  'POST FoodDeliveryDetails/GetVendorMenuProductById': (
    { a: vendorId, p: dishId }: { a: number; p: number },
    context,
  ) => {
    const { catalogue } = context.market;
    const dish = catalogue.dish(dishId);
    // This covers two cases: a dish that belongs to another vendor, and an unknown dish, for which
    // the left side is undefined. The comparison is strict, so the vendor's id must arrive as a
    // number.
    if (dish?.vendor.id !== vendorId) throw new Refusal(unknownDishText);
    return { l: encryptJson(catalogue.overview(dish, context)) };
  },

  'POST FoodDeliveryShoppingCart/AddProductToCart_Catalog': ({ a }: { a: AddToCartRequest }, context) => {
    try {
      return changeCart(a, context);
    } catch (refusal) {
      if (!(refusal instanceof Refusal)) throw refusal;
      const text = translate(refusal.texts, context.language, ...refusal.values);
      const emptyResult: AddToCartResult = { shoppingCart: [], ClearCartErrorMessage: null, ErrorMessage: null };
      // Only a conflict with another vendor may fill ClearCartErrorMessage. All other refusals go
      // into ErrorMessage.
      if (!(refusal instanceof OtherVendorRefusal)) return { ...emptyResult, ErrorMessage: text };
      // The vendor of the dish being added decides how the conflict is reported, not the vendor
      // already in the cart. With mixedCart set to 'error' the refusal is thrown on, otherwise it
      // becomes a normal reply.
      const answersWithHttp400 = context.market.catalogue.dish(a.productId)?.vendor.mixedCart === 'error';
      if (answersWithHttp400) throw new Http400Refusal('VendorExistError', refusal.texts, refusal.values);
      return { ...emptyResult, ClearCartErrorMessage: text };
    }
  },

  'POST FoodDeliveryShoppingCart/FoodDeliveryAddProductToCartDetails': (
    { c, r, s: selections }: { c: string; r: string; s: ProductAttributeSelection[] },
    { language, market, member },
  ) => {
    try {
      // Here the numbers arrive as text and are converted. No line id is passed, and the chosen
      // selections go along instead.
      const line = addToCart(market, member.id, { dishId: Number(r), quantity: Number(c), selections });
      const notice = minimumOrderNotice(market.foodCarts.ofCustomer(member.id), member.currency, language, true);
      return {
        r: translate(addedText, language, line.dish.name),
        g: encryptJson({ shoppingCartItemId: line.id, ...notice }),
      };
    } catch (refusal) {
      // Only the conflict with another vendor is answered here, in h. Other refusals leave this
      // action as errors.
      if (!(refusal instanceof OtherVendorRefusal)) throw refusal;
      return { r: '', h: translate(refusal.texts, language, ...refusal.values) };
    }
  },

  'POST FoodDeliveryCheckout/ClearCart': (_request, { market, member }) => {
    market.foodCarts.clear(member.id);
    return success;
  },

  'POST FoodDeliveryHome/AddDeleteProductBookmark': (
    { r }: { r: Extract<BookmarkRequest, { ProductId: number }> },
    { market, member },
  ) => {
    // The dish is checked before Status is looked at, so an unknown dish is refused whatever the
    // requested change is.
    if (!market.catalogue.dish(r.ProductId)) throw new Refusal(unknownDishText);
    market.favourites.set(member.id, 'dishes', r.ProductId, r.Status);
    return {};
  },
};
