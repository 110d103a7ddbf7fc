/** Pages on which the phone's back button asks whether to leave the application. */
const roots = [
  '/app/tabs/food-delivery-home',
  '/app/tabs/appmenu',
  '/app/tabs/food-delivery-order-list',
  '/app/tabs/search',
  '/app/tabs/categories',
  '/app/tabs/profile',
  '/app/tabs/servicehome',
  '/select-top-category',
  '/sign-in',
];

export type BackAction = { do: 'ask to exit' | 'nothing' | 'dismiss alert' | 'pop' } | { do: 'open'; path: string };

/** What the phone's back button does at an address, with or without a page below. */
export function backAction(address: string, hasHistory: boolean, device: boolean): BackAction {
  const path = address.split(';')[0];
  if (!hasHistory) {
    if (roots.includes(address)) return { do: 'ask to exit' };
    if (path === '/food-delivery-order-details') return { do: 'open', path: '/app/tabs/food-delivery-order-list' };
    if (path === '/subscription-success-page') {
      return { do: 'open', path: `/subscription-history;isBackButton=${device}` };
    }
    if (path === '/subscription-history') return { do: 'open', path: '/app/tabs/appmenu' };
    if (address === '/select-country') return { do: 'nothing' };
  }
  return { do: path === '/subscription-success-page' ? 'dismiss alert' : 'pop' };
}
