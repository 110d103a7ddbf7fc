import { OrderStatus } from '../../../src/utility/enums.ts';
import type { Deeds } from '../deed.ts';

export const orderDeeds: Deeds = {
  'customer lists orders': ({ orders }, { customerId }) => orders.of(customerId).map(({ id }) => id),
  'vendor moves order': ({ orders }, { orderId, reason, status }) =>
    orders.move(orders.byId(orderId)!, OrderStatus[status as keyof typeof OrderStatus], reason),
  'operator holds orders': ({ orders }) => orders.hold(),
};
