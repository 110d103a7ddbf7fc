/*
 * Ties worded steps to the order stores: listing a customer's order ids, moving an order to a
 * named status, and holding all order kinds listed here.
 */
import { OrderStatus } from '../../../src/utility/enums.ts';
import type { Deeds } from '../deed.ts';

export const orderDeeds: Deeds = {
  'customer lists orders': ({ customers, orderBook }, { customerId }) =>
    orderBook.of(customers.byId(customerId)!).map(({ order }) => order.id),
  'vendor moves order': ({ deliveries, foodOrders }, { orderId, reason, status }) => {
    // An id that is not a food order's is looked up among the deliveries.
    const orders = foodOrders.byId(orderId) ? foodOrders : deliveries;
    orders.move(orders.byId(orderId)!, OrderStatus[status as keyof typeof OrderStatus], reason);
  },
  'operator holds orders': ({ deliveries, foodOrders }) => {
    foodOrders.hold();
    deliveries.hold();
  },
};
