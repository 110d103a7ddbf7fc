import { OrderStatus } from '../../../src/utility/enums.ts';
import type { Deeds } from '../deed.ts';

export const orderDeeds: Deeds = {
  'customer lists orders': ({ customers, orderBook }, { customerId }) =>
    orderBook.of(customers.byId(customerId)!).map(({ order }) => order.id),
  'vendor moves order': ({ foodOrders }, { orderId, reason, status }) =>
    foodOrders.move(foodOrders.byId(orderId)!, OrderStatus[status as keyof typeof OrderStatus], reason),
  'operator holds orders': ({ foodOrders }) => foodOrders.hold(),
};
