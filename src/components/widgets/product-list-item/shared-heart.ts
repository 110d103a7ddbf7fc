import { untracked } from '@angular/core';
import type { ProductOverview } from '../../../records/storefront.ts';
import { makeReactive } from '../../../utility/reactive-record.ts';

const heartsByProductId = new Map<number, Pick<ProductOverview, 'IsFavourite'>>();
const productsWithSharedHeart = new WeakSet<ProductOverview>();

/**
 * Makes all records of the same product share one `IsFavourite`, so that the heart icon changes in every list at once.
 * The newest record sets the value.
 */
export function shareHeart(product: ProductOverview): ProductOverview {
  if (productsWithSharedHeart.has(product)) return product;
  productsWithSharedHeart.add(product);
  const { Id, IsFavourite } = product;
  const heart = heartsByProductId.get(Id) ?? makeReactive({ IsFavourite }, 'IsFavourite');
  heartsByProductId.set(Id, heart);
  untracked(() => (heart.IsFavourite = IsFavourite));
  const set = (value: boolean) => (heart.IsFavourite = value);
  return Object.defineProperty(product, 'IsFavourite', { get: () => heart.IsFavourite, set, enumerable: true });
}
