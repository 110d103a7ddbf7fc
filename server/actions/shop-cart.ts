/*
 * Handles the general shop's cart, its coupons and the product wishlist; the unit counts and the
 * removal of lines cover the food cart too. Handlers change the stores in `market` first and then
 * compute the reply from them. Totals are never kept here: `encryptedTotals()` makes a new quote
 * whenever it is called, so it has to run after the change that it should reflect.
 */
import type { AddToCartRequest, AddToCartResult, ShoppingCartItem } from '../../src/records/food-order.ts';
import type { GoodsOptionChoice } from '../../src/records/shop.ts';
import { encryptJson } from '../cipher.ts';
import { formatDollars } from '../market/money.ts';
import { addGoods } from '../market/shop/goods-cart.ts';
import { goodsCartModel, goodsTotals } from '../market/shop/goods-model.ts';
import { makeGoodsQuote } from '../market/shop/goods-quote.ts';
import { pictureOf } from '../market/shop/goods.ts';
import { Http400Refusal, Refusal } from '../refusal.ts';
import { sameInAllLanguages, translate } from '../texts.ts';
import type { Actions, Context } from './action.ts';
import { applyCoupon } from './coupon-reply.ts';

/**
 * `{0}` stands for the name of the product.
 */
const addedText = ['{0} is in your cart.', '{0} está en tu carrito.', 'أُضيف {0} إلى سلتك.'] as const;
const noWishlistText = sameInAllLanguages('Wishlist is disabled'); // the application looks for this English text

const encryptedTotals = ({ language, market, member }: Context) => {
  // The totals need to know whether a shipping method has been chosen yet, because the quote alone
  // is passed without that information.
  const isShippingChosen = !!market.goodsCarts.ofCustomer(member.id).shippingMethod;
  return encryptJson(goodsTotals(makeGoodsQuote(market, member), isShippingChosen, language));
};

/**
 * Adds or removes units of a product in the cart, or adds the product to the wishlist. Returns the id of the changed
 * cart line, or 0 if there is none.
 */
function changeCart(request: AddToCartRequest, { market, member }: Context): number {
  const { productId, quantity, ShoppingCartItemId: lineId, shoppingCartTypeId: type } = request;
  if (type === 2) {
    // Compares with `false` on purpose: a product that doesn't define `wishlist` can be saved.
    if (market.goods.find(productId).wishlist === false) throw new Http400Refusal('Product', noWishlistText);
    market.favourites.set(member.id, 'products', productId, true);
    return 0;
  }
  // The sign of the quantity decides the direction. With -2, `removeUnits()` receives 2; zero and
  // positive numbers go to `addGoods()`. A missing line id is passed as 0 when removing, but left
  // undefined when adding.
  const line =
    quantity < 0
      ? market.goodsCarts.removeUnits(member.id, productId, lineId ?? 0, -quantity)
      : addGoods(market, member.id, { dishId: productId, quantity, lineId });
  return line?.id ?? 0;
}

/**
 * Adds up the units of both carts, since two actions with different names share this one number.
 * `customer` can be missing here, so visitors can ask for the count.
 */
const countUnits = (_request: unknown, { customer, market: { foodCarts, goodsCarts } }: Context) =>
  foodCarts.countCartUnits(customer?.id) + goodsCarts.countCartUnits(customer?.id);

/**
 * One caller passes a number and the other a text from the query. `Number()` makes them the same
 * key, and setting `false` has no further effect if it is repeated.
 */
const removeFromWishlist = (productId: unknown, { market, member }: Context) =>
  market.favourites.set(member.id, 'products', Number(productId), false);

export const shopCart: Actions = {
  'GET ShoppingCart/Cart': (_request, { language, market, member, site }) => ({
    shoppingCartModel: [goodsCartModel(market, member, { language, site })],
  }),

  'POST ShoppingCart/AddProductToCart_Catalog': ({ a }: { a: AddToCartRequest }, context): AddToCartResult => {
    try {
      // The application expects these fields with the cart line, and here they say that no minimum
      // applies.
      const noMinimumOrder = {
        HideShowMinimumOrderValue: false,
        MinimumOrderValueMessage: '',
        ShowMinimumOrderNotAcceptMessage: false,
        MinimumOrderNotAcceptMessage: '',
      };
      const line = {
        shoppingCartItemId: changeCart(a, context),
        customerId: context.member.id,
        ProductId: a.productId,
      };
      return { shoppingCart: [{ ...line, ...noMinimumOrder }], ClearCartErrorMessage: null, ErrorMessage: null };
    } catch (refusal) {
      // Errors that aren't refusals must go on unchanged. So must an `Http400Refusal`, or the
      // 'Product' set in `changeCart()` would be replaced by 'Error'.
      if (!(refusal instanceof Refusal) || refusal instanceof Http400Refusal) throw refusal;
      // Keeps the texts and their values, so the message can still be translated later.
      throw new Http400Refusal('Error', refusal.texts, refusal.values);
    }
  },

  'POST ShoppingCart/AddProductToCart_Details': (
    { c, r, s: selections }: { c: string; r: string; s: GoodsOptionChoice[] },
    { language, market, member },
  ) => {
    // The product id and the quantity arrive as text. No line id is passed, in contrast to the
    // catalog action; the chosen options go along instead.
    const line = addGoods(market, member.id, { dishId: Number(r), quantity: Number(c), selections });
    return { r: translate(addedText, language, line.dish.name) };
  },

  /** Removes a line from the food cart or the general shop's cart. No two lines in these carts have the same id. */
  'GET ShoppingCart/RemoveProductFromCart': ({ shoppingCartItemModelId: lineId }, { market, member }) => {
    // The request doesn't say which cart is meant, so both are tried. This relies on `remove()`
    // accepting an id that its cart doesn't contain.
    for (const carts of [market.foodCarts, market.goodsCarts]) carts.remove(member.id, Number(lineId));
    return {};
  },

  'GET FoodDeliveryShoppingCart/ShoppingCartlistCount': countUnits,
  'GET ShoppingCart/ShoppingCartlistCount': countUnits,

  'POST ShoppingCart/ApplyDiscountCouponCode': ({ a: code }: { a: string }, context) =>
    applyCoupon(context.market.goodsCoupons, code, context, () => encryptedTotals(context)),

  'POST ShoppingCart/RemoveDiscountCoupon': (_request, context) => {
    // The coupon has to go before the totals are computed in the next statement, or they would
    // still include the discount.
    context.market.goodsCoupons.removeFromCart(context.member);
    return { r: encryptJson(true), l: encryptedTotals(context) };
  },

  // ---- wishlist

  'GET ShoppingCart/WishlistCount': (_request, { customer, market }) =>
    market.favourites.list(customer?.id, 'products').length,

  'POST ShoppingCart/GetWishlist': (_request, { market: { favourites, goods }, member, site }) => ({
    r: encryptJson({
      Items: favourites
        .list(member.id, 'products')
        .map((id) => goods.find(id))
        .map((product): Partial<ShoppingCartItem> => ({
          Id: product.id,
          ProductId: product.id,
          ProductName: product.name,
          Picture: pictureOf(product, site),
          Quantity: 1,
          UnitPrice: formatDollars(product.price, member.currency),
        })),
    }),
  }),

  'POST ShoppingCart/UpdateWishList': ({ s }: { s: { ProductItemId: number } }, context) => {
    removeFromWishlist(s.ProductItemId, context);
    return { r: encryptJson(true) };
  },

  'GET ShoppingCart/UpdateWishlistItem': ({ productId }: { productId: string }, context) => {
    removeFromWishlist(productId, context);
    return {};
  },
};
