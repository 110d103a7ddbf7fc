import type { WishlistEntry } from '../../records/shop.ts';

/** Whether an entry is that of a product. Older ones name it in another way, or as a text. */
export const isEntryOf = ({ ProductId, productId }: WishlistEntry, id: number | string) =>
  [ProductId, productId].some((named) => named != null && Number(named) === Number(id));
