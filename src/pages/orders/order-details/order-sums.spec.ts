import { orderSummaryRows } from './order-sums.ts';

const baseOrder = { OrderSubtotal: '$ 40.00', OrderShipping: '$ 0.00', Tax: null, OrderTotal: '$ 40.00' };
const firstAndLastLabel = ['Order.SubTotal', 'Total'];

it.each([
  ['nothing for the parcel', {}, firstAndLastLabel],
  ['a free parcel with a blank that does not break', { OrderShipping: '$\u00a00.00' }, firstAndLastLabel],
  [
    'a parcel that costs something',
    { OrderShipping: '$ 5.00' },
    [firstAndLastLabel[0], 'Order.Shipping', firstAndLastLabel[1]],
  ],
  [
    'a text in place of an amount',
    { OrderShipping: 'Free' },
    [firstAndLastLabel[0], 'Order.Shipping', firstAndLastLabel[1]],
  ],
  ['tax of nothing', { Tax: '$ 0.00' }, [firstAndLastLabel[0], 'Order.Tax', firstAndLastLabel[1]]],
])('the sums of an order with %s', (_name, order, labels) => {
  expect(orderSummaryRows({ ...baseOrder, ...order }).map(({ label }) => label)).toEqual(labels);
});
