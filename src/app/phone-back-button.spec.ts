import { backAction, type BackAction } from './phone-back-button.ts';

const orderListPath = '/app/tabs/food-delivery-order-list';

it.each<[url: string, page: 'first' | 'second', arrow: 'arrow' | 'none', BackAction]>([
  ['/app/tabs/food-delivery-home', 'first', 'none', { do: 'ask to exit' }],
  ['/app/tabs/food-delivery-home', 'second', 'none', { do: 'go back' }],
  ['/sign-in', 'first', 'arrow', { do: 'ask to exit' }],
  ['/location-detection', 'first', 'none', { do: 'ask to exit' }],
  ['/food-delivery-shopping-cart', 'first', 'arrow', { do: 'tap the arrow' }],
  ['/food-delivery-order-details;id=42', 'first', 'arrow', { do: 'open', path: orderListPath }],
  ['/food-delivery-order-details', 'second', 'arrow', { do: 'tap the arrow' }],
  ['/service-booking-history-details', 'first', 'arrow', { do: 'open', path: '/service-booking-history' }],
  ['/subscription-success-page', 'first', 'none', { do: 'open', path: '/subscription-history;isBackButton=true' }],
  ['/subscription-success-page', 'second', 'none', { do: 'nothing' }],
  ['/select-country', 'first', 'none', { do: 'nothing' }],
])('back at %s as the %s page, arrow: %s', (url, page, arrow, action) => {
  expect(backAction(url, page === 'second', arrow === 'arrow')).toEqual(action);
});
