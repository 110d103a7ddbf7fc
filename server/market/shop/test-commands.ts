import { shippingMethods } from '../../data/shop.ts';
import { sameInAllLanguages } from '../../texts.ts';
import { changeDemoData } from '../demo-data.ts';
import type { TestCommands } from '../test-command.ts';

export const shopTestCommands: TestCommands = {
  /** Replaces the content of the shop cart with the given products and quantities. */
  'customer fills goods cart': ({ catalogue, goodsCarts }, { customerId, goods }) => {
    goodsCarts.clear(customerId);
    return Object.entries<number>(goods).map(
      ([id, units]) => goodsCarts.add(customerId, catalogue.dish(Number(id))!, units).id,
    );
  },
  /**
   * Changes what the customer has chosen, such as `shippingMethod` or `paymentMethod`, as if it were done on another
   * device.
   */
  'customer changes goods cart': ({ goodsCarts }, { customerId, ...choices }) => {
    Object.assign(goodsCarts.ofCustomer(customerId), choices);
  },
  /** Like an order on another device that was paid with reward points. */
  'customer spends points': ({ rewardPoints }, { customerId, points }) =>
    rewardPoints.addPoints(customerId, -points, sameInAllLanguages('Spent elsewhere')),
  /** `goes` is "leaves" or "arrives"; `parcel` is the index of the parcel in the order. */
  'courier moves parcel': ({ goodsOrders }, { goes, orderId, parcel }) => {
    const order = goodsOrders.byId(orderId)!;
    goodsOrders.moveParcel(order, order.parcels![parcel], goes);
  },
  /** `name` is the name that requests use, such as "Shipping.Evening". `{ isOff: true }` stops the method. */
  'operator changes shipping': (_market, { keys, name }) =>
    changeDemoData(
      shippingMethods.find(({ system }) => system === name)!,
      keys,
    ),
  'operator accepts return': ({ returns }, { note, returnId }) => returns.accept(returns.byId(returnId)!, note),
  'operator refuses return': ({ returns }, { note, returnId }) => returns.refuse(returns.byId(returnId)!, note),
  'seller sets stock': ({ goods }, { productId, units }) =>
    goods.reduceStock(productId, goods.unitsLeft(productId) - units),
};
