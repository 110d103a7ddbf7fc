import type { ProductOverview } from '../../../records/storefront.ts';
import { shareHeart } from './shared-heart.ts';

const dish = (IsFavourite: boolean) => shareHeart({ Id: 7, IsFavourite } as ProductOverview);

it('shows the same heart for a dish in all lists, as the newest reply has it', () => {
  const [shelf, menu] = [dish(false), dish(false)];
  menu.IsFavourite = true;
  expect(shelf.IsFavourite).toBe(true);
  dish(false);
  expect([shelf.IsFavourite, menu.IsFavourite]).toEqual([false, false]);
});
