import type { ProductOverview } from '../../../records/storefront.ts';
import { sharedHeart } from './shared-heart.ts';

const dish = (IsFavourite: boolean) => sharedHeart({ Id: 7, IsFavourite } as ProductOverview);

it('keeps the heart of a dish in step in all lists, and takes over what a newer reply says', () => {
  const [shelf, menu] = [dish(false), dish(false)];
  menu.IsFavourite = true;
  expect(shelf.IsFavourite).toBe(true);
  dish(false);
  expect([shelf.IsFavourite, menu.IsFavourite]).toEqual([false, false]);
});
