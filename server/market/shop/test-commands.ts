import type { TestCommands } from '../test-command.ts';

export const shopTestCommands: TestCommands = {
  /** Starts a new cart of the general shop with these units of products, as they are without a choice. */
  'customer fills goods cart': ({ catalogue, goodsCarts }, { customerId, goods }) => {
    goodsCarts.clear(customerId);
    return Object.entries<number>(goods).map(
      ([id, units]) => goodsCarts.add(customerId, catalogue.dish(Number(id))!, units).id,
    );
  },
  /** On another device: `shippingMethod`, `paymentMethod` … */
  'customer changes goods cart': ({ goodsCarts }, { customerId, ...choices }) => {
    Object.assign(goodsCarts.ofCustomer(customerId), choices);
  },
  /** It "leaves" or "arrives"; `parcel` is its position in the order. */
  'courier moves parcel': ({ goodsOrders }, { goes, orderId, parcel }) => {
    const order = goodsOrders.byId(orderId)!;
    goodsOrders.moveParcel(order, order.parcels![parcel], goes);
  },
  'operator accepts return': ({ returns }, { note, returnId }) => returns.accept(returns.byId(returnId)!, note),
  'operator refuses return': ({ returns }, { note, returnId }) => returns.refuse(returns.byId(returnId)!, note),
  'seller sets stock': ({ goods }, { productId, units }) =>
    goods.reduceStock(productId, goods.unitsLeft(productId) - units),
};
