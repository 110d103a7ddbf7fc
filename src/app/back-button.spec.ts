import { backAction, type BackAction } from './back-button.ts';

it.each<[address: string, hasHistory: boolean, BackAction]>([
  ['/app/tabs/food-delivery-home', false, { do: 'ask to exit' }],
  ['/app/tabs/food-delivery-home', true, { do: 'pop' }],
  ['/app/tabs/food-delivery-home;from=1', false, { do: 'pop' }],
  ['/food-delivery-order-details;id=42', false, { do: 'open', path: '/app/tabs/food-delivery-order-list' }],
  ['/food-delivery-order-details', true, { do: 'pop' }],
  ['/service-booking-history-details', false, { do: 'open', path: '/service-booking-history' }],
  ['/subscription-success-page', false, { do: 'open', path: '/subscription-history;isBackButton=true' }],
  ['/subscription-success-page', true, { do: 'dismiss alert' }],
  ['/select-country', false, { do: 'nothing' }],
])('back at %s with history %s', (address, hasHistory, action) => {
  expect(backAction(address, hasHistory)).toEqual(action);
});
