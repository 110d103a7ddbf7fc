import { orderSums } from './order-sums.ts';

const plain = { OrderSubtotal: '$ 40.00', OrderShipping: '$ 0.00', Tax: null, OrderTotal: '$ 40.00' };
const ends = ['Order.SubTotal', 'Total'];

it.each([
  ['nothing for the parcel', {}, ends],
  ['a free parcel with a blank that does not break', { OrderShipping: '$\u00a00.00' }, ends],
  ['a parcel that costs something', { OrderShipping: '$ 5.00' }, [ends[0], 'Order.Shipping', ends[1]]],
  ['a text in place of an amount', { OrderShipping: 'Free' }, [ends[0], 'Order.Shipping', ends[1]]],
  ['tax of nothing', { Tax: '$ 0.00' }, [ends[0], 'Order.Tax', ends[1]]],
])('the sums of an order with %s', (_name, order, labels) => {
  expect(orderSums({ ...plain, ...order }).map(({ label }) => label)).toEqual(labels);
});
