import { cardProduct, type CardProduct } from './card-product.ts';

const dish = (CartQuantity: number, IsFavourite = false) =>
  ({ Id: 7, CartQuantity, IsFavourite, shoppingCartItemId: 0 }) as CardProduct;

it('keeps the same dish of several lists in step, and takes over what a newer reply says', () => {
  const [shelf, menu] = [cardProduct(dish(0)), cardProduct(dish(0))];
  shelf.CartQuantity += 1;
  menu.IsFavourite = true;
  expect([menu.CartQuantity, shelf.IsFavourite]).toEqual([1, true]);
  cardProduct(dish(4));
  expect([shelf, menu]).toEqual([dish(4), dish(4)].map((one) => ({ ...one, addTocartSpinner: false })));
});
