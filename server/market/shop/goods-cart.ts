import { checkAddition, type CartRequest } from '../food-order/add-to-cart.ts';
import type { CartLine, FoodCart } from '../food-order/food-carts.ts';
import type { Market } from '../market.ts';

/** Goods of any sellers, and what the customer has decided about them. `addressId` is where they go. */
export interface GoodsCart extends FoodCart {
  billingId?: number;
  /** System name. */
  shippingMethod?: string;
  usesPoints?: boolean;
  /** The customer pays for this cart now, not for the food cart: the payment step is the same for both. */
  isInCheckout?: boolean;
}

/** Puts units of a product into the general shop's cart. Without a line or choices it becomes more of what is there. */
export function addGoods({ catalogue, goods, goodsCarts }: Market, customerId: number, request: CartRequest): CartLine {
  const { id } = goods.find(request.dishId);
  const { lines } = goodsCarts.ofCustomer(customerId);
  const existingLineId = request.selections ? undefined : lines.findLast(({ dish }) => dish.id === id)?.id;
  const { choices, dish } = checkAddition(catalogue, lines, { ...request, lineId: request.lineId || existingLineId });
  return goodsCarts.add(customerId, dish, request.quantity, choices);
}
