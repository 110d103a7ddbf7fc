import type { CartReply } from '../../src/records/food-order.ts';
import { cartModel } from '../market/cart-model.ts';
import { amountsOf } from '../market/totals.ts';
import type { Actions } from './action.ts';

export const foodCheckout: Actions = {
  'GET FoodDeliveryShoppingCart/FoodeDeliveryCart': (_request, { customer, language, market }) => {
    const cart = market.foodCarts.of(customer?.id);
    const amounts = amountsOf(cart, customer?.currency ?? 1);
    return { shoppingCartModel: [cartModel(cart, amounts, language)] } satisfies CartReply;
  },
};
