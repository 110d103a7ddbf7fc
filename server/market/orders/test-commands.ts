import { OrderStatus } from '../../../src/common/enums.ts';
import type { TestCommands } from '../test-command.ts';

export const orderTestCommands: TestCommands = {
  /** Returns the ids of the orders that the customer has placed, without the deliveries of meal plans. */
  'customer lists orders': ({ foodOrders, goodsOrders }, { customerId }) =>
    [foodOrders, goodsOrders].flatMap((orders) => orders.ofCustomer(customerId).map(({ id }) => id)),
  /** Returns the ids of all that the customer has bought: orders, bookings and meal plans. */
  'customer lists purchases': ({ bookings, customers, foodOrders, goodsOrders, subscriptions }, { customerId }) => {
    const customer = customers.byId(customerId)!;
    const orders = [foodOrders, goodsOrders].flatMap((all) => all.ofCustomer(customerId));
    return [...orders, ...bookings.ofCustomer(customer), ...subscriptions.ofCustomer(customer)].map(({ id }) => id);
  },
  'vendor sets order status': ({ planDeliveries, foodOrders }, { orderId, reason, status }) => {
    const orders = foodOrders.byId(orderId) ? foodOrders : planDeliveries;
    orders.setStatus(orders.byId(orderId)!, OrderStatus[status as keyof typeof OrderStatus], reason);
  },
  'operator freezes orders': ({ planDeliveries, foodOrders }) => {
    foodOrders.freezeStages();
    planDeliveries.freezeStages();
  },
};
