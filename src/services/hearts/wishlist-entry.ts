import type { WishlistEntry } from '../../records/shop.ts';

/** Whether a wishlist entry belongs to a product. Older entries have the id in another field, or as a text. */
export const isEntryOf = ({ ProductId, productId }: WishlistEntry, id: number | string) =>
  [ProductId, productId].some((storedId) => storedId != null && Number(storedId) === Number(id));
