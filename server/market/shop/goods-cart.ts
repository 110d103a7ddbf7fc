import { checkAddition, type CartRequest } from '../food-order/add-to-cart.ts';
import type { CartLine, FoodCart } from '../food-order/food-carts.ts';
import type { Market } from '../market.ts';

/** The cart of the general shop. It can have products of several sellers. `addressId` is the shipping address. */
export interface GoodsCart extends FoodCart {
  billingId?: number; // the id of the billing address
  /** The system name of the shipping method. */
  shippingMethod?: string;
  usesPoints?: boolean;
  /**
   * True if the customer last opened the checkout of this cart, not that of the food cart. Both checkouts use the same
   * requests for payment methods, so the server has to remember which cart they are for.
   */
  isInCheckout?: boolean;
}

/**
 * Adds a product to the cart. If the request has no choices, but the cart already has the product, the choices from the
 * cart are used again.
 */
export function addGoods({ catalogue, goods, goodsCarts }: Market, customerId: number, request: CartRequest): CartLine {
  const { id } = goods.find(request.dishId);
  const { lines } = goodsCarts.ofCustomer(customerId);
  const existingLineId = request.selections ? undefined : lines.findLast(({ dish }) => dish.id === id)?.id;
  const { choices, dish } = checkAddition(catalogue, lines, { ...request, lineId: request.lineId || existingLineId });
  return goodsCarts.add(customerId, dish, request.quantity, choices);
}
