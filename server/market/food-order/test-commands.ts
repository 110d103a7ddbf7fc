import type { TestCommands, CommandInput } from '../test-command.ts';
import { changeDemoData } from '../demo-data.ts';
import type { Market } from '../market.ts';
import { allPaymentMethods, cash, wallet } from './payment-methods.ts';
import { deliveryDays } from './slots.ts';

function fillCart({ catalogue, foodCarts }: Market, customerId: number, dishes: Record<string, number>): number[] {
  foodCarts.clear(customerId);
  const cartLines = Object.entries(dishes).map(([id, quantity]) =>
    foodCarts.add(customerId, catalogue.dish(Number(id))!, quantity),
  );
  return cartLines.map(({ id }) => id);
}

/** Orders the given dishes, to the customer's first address, for the first time slot that can be chosen. */
function placeOrder(market: Market, { customerId, deliveryMethod, dishes, method }: CommandInput) {
  const paymentMethod: string = method ?? cash.name;
  const customer = market.customers.byId(customerId)!;
  fillCart(market, customerId, dishes);
  const cart = market.foodCarts.ofCustomer(customerId);
  const [address] = market.addressBook.ofCustomer(customer);
  Object.assign(cart, { addressId: address.Id, deliveryMethod });
  const slots = deliveryDays(cart.lines[0].dish.vendor, address, market.clock.now(), 1).flatMap(
    ({ Date: day, DeliveryTimeSlots }) => DeliveryTimeSlots.map((slot) => ({ ...slot, day: day.slice(0, 10) })),
  );
  const slot = slots.find(({ DisableSlot }) => !DisableSlot);
  const order = market.foodCheckout.placeOrder(customer, '', {
    paymentMethod,
    usesWallet: paymentMethod === wallet.name,
    deliveryDay: slot?.day ?? '',
    deliveryWindow: slot ? `${slot.FromTime}-${slot.ToTime}` : '',
    note: '',
    documentPath: '',
    seen: {},
  });
  return 'id' in order ? order.id : order.paymentToken;
}

export const foodOrderTestCommands: TestCommands = {
  /** Replaces the content of the cart with the given dishes and quantities. */
  'customer fills cart': (market, { customerId, dishes }) => fillCart(market, customerId, dishes),
  'customer adds dish': ({ catalogue, foodCarts }, { customerId, dishId }) => {
    foodCarts.add(customerId, catalogue.dish(dishId)!, 1);
  },
  /**
   * Changes what the customer has chosen, such as `addressId` or `deliveryMethod`, as if it were done on another
   * device.
   */
  'customer changes cart': ({ foodCarts }, { customerId, ...choices }) => {
    Object.assign(foodCarts.ofCustomer(customerId), choices);
  },
  'customer orders': placeOrder,
  'vendor changes shop': ({ catalogue }, { keys, vendorId }) => changeDemoData(catalogue.vendor(vendorId)!, keys),
  'vendor changes dish': ({ catalogue }, { dishId, keys }) => changeDemoData(catalogue.dish(dishId)!, keys),
  'operator changes coupon': ({ coupons, goodsCoupons }, { code, keys }) =>
    changeDemoData((coupons.find(code) ?? goodsCoupons.find(code))!, keys),
  /** `name` is the name that requests use, such as "Payments.CashOnDelivery". */
  'operator stops payment method': (_market, { name }) =>
    changeDemoData(
      allPaymentMethods.find((method) => method.name === name)!,
      { isOff: true },
    ),
};
