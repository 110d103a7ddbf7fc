import { untracked } from '@angular/core';
import type { ProductOverview } from '../../records/storefront.ts';
import { live } from '../../utility/record.ts';

/** A product on a card: its record, and whether a change to its place in the cart is under way. */
export type CardProduct = ProductOverview & { addTocartSpinner?: boolean };

const keys = ['addTocartSpinner', 'CartQuantity', 'IsFavourite', 'shoppingCartItemId'] as const;
type State = Pick<CardProduct, (typeof keys)[number]>;

const states = new Map<number, State>();
const joined = new WeakSet<ProductOverview>();

/**
 * Every list brings its own record of a product. From here on they all have the same place in the cart and the same
 * heart, and cards follow them. The newest record knows best.
 */
export function cardProduct(product: CardProduct): CardProduct {
  if (joined.has(product)) return product;
  joined.add(product);
  const { addTocartSpinner = false, CartQuantity, Id, IsFavourite, shoppingCartItemId } = product;
  const known = states.get(Id);
  const state = known ?? live({ addTocartSpinner, CartQuantity, IsFavourite, shoppingCartItemId }, ...keys);
  states.set(Id, state);
  if (known) untracked(() => Object.assign(known, { CartQuantity, IsFavourite, shoppingCartItemId }));
  for (const key of keys) {
    const set = (value: never) => (state[key] = value);
    Object.defineProperty(product, key, { get: () => state[key], set, enumerable: true });
  }
  return product;
}
