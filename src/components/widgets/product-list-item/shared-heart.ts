import { untracked } from '@angular/core';
import type { ProductOverview } from '../../../records/storefront.ts';
import { makeReactive } from '../../../utility/reactive-record.ts';

const hearts = new Map<number, Pick<ProductOverview, 'IsFavourite'>>();
const sharedProducts = new WeakSet<ProductOverview>();

/**
 * Gives all records of a product the same `IsFavourite`, so that its heart changes in every list at once. The newest
 * record sets the value.
 */
export function sharedHeart(product: ProductOverview): ProductOverview {
  if (sharedProducts.has(product)) return product;
  sharedProducts.add(product);
  const { Id, IsFavourite } = product;
  const heart = hearts.get(Id) ?? makeReactive({ IsFavourite }, 'IsFavourite');
  hearts.set(Id, heart);
  untracked(() => (heart.IsFavourite = IsFavourite));
  const set = (value: boolean) => (heart.IsFavourite = value);
  return Object.defineProperty(product, 'IsFavourite', { get: () => heart.IsFavourite, set, enumerable: true });
}
