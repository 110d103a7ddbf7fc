import type { Deeds } from '../deed.ts';

export const shopDeeds: Deeds = {
  /** Starts a new cart of the general shop with these units of products, as they are without a choice. */
  'customer picks goods': ({ catalogue, goodsCarts }, { customerId, goods }) => {
    goodsCarts.clear(customerId);
    return Object.entries<number>(goods).map(
      ([id, units]) => goodsCarts.add(customerId, catalogue.dish(Number(id))!, units).id,
    );
  },
  /** On another device: `shippingMethod`, `paymentMethod` … */
  'customer decides on goods': ({ goodsCarts }, { customerId, ...choices }) => {
    Object.assign(goodsCarts.of(customerId), choices);
  },
  'seller has left': ({ goods }, { productId, units }) => goods.take(productId, goods.left(productId) - units),
};
