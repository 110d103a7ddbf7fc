/*
 * Tests the menu rules with tables of cases. The first table runs `buildMenu` and
 * `visibleSubEntries` one after the other, as both decide what a customer sees. The second checks
 * what `menuAction` does with a chosen entry.
 */
import type { AppMenuItem, MenuEntry } from '../../records/shell.ts';
import { buildMenu, visibleSubEntries, menuAction, type MenuFacts, type MenuSettings } from './menu-rules.ts';

const entry = (key: string, more: Partial<AppMenuItem> = {}): AppMenuItem => ({
  key,
  name: key,
  description: '',
  url: `/${key}`,
  isTab: false,
  isEnabled: true,
  alwaysShow: false,
  requireSignIn: false,
  iconName: '',
  subCategory: [],
  ...more,
});

/**
 * A function rather than a constant, because `buildMenu` writes its marks into the entries and a
 * shared list would carry them into the next case.
 */
const configured = () => [
  entry('guest'),
  entry('customer', {
    requireSignIn: true,
    subCategory: [
      entry('everybody', { alwaysShow: true }),
      entry('guest2'),
      entry('provider', { requireSignIn: true, url: '/service-booking-dashboard' }),
    ],
  }),
  entry('off', { alwaysShow: true, isEnabled: false }),
  entry('appmenu.share', { alwaysShow: true }),
  entry('appmenu.whatsapp.support', { alwaysShow: true }),
  entry('appmenu.ecommerce', {
    alwaysShow: true,
    subCategory: [entry('appmenu.ecommerce.cart', { alwaysShow: true }), entry('shop', { alwaysShow: true })],
  }),
];

const facts: MenuFacts & MenuSettings = {
  isPhone: true,
  isLoggedIn: false,
  placeOrderFromWebEnabled: true,
  allowCustomerToPauseIndividualSubscription: false,
  hasSupportNumber: false,
  customerOffersServices: false,
  label: (key) => key.toUpperCase(),
};

/**
 * Lists each shown entry followed by its shown sub-entries, so the expected keys also fix the
 * order.
 */
function shownKeys(given: Partial<MenuFacts & MenuSettings>): string[] {
  const all = { ...facts, ...given };
  const keys = (entries: MenuEntry[]): string[] =>
    entries.filter(({ showMenu }) => showMenu).flatMap((entry) => [entry.key, ...keys(visibleSubEntries(entry, all))]);
  return keys(buildMenu(configured(), all));
}

// "guest2" is in no list: guests don't see its parent, and customers don't see entries for guests.
// "off" is missing because `alwaysShow` doesn't outweigh `isEnabled`. "provider" needs both a
// login and `customerOffersServices`.
it.each<[string, Partial<MenuFacts & MenuSettings>, string[]]>([
  ['a guest', {}, ['guest', 'appmenu.share', 'appmenu.ecommerce', 'appmenu.ecommerce.cart', 'shop']],
  [
    'a customer',
    { isLoggedIn: true },
    ['customer', 'everybody', 'appmenu.share', 'appmenu.ecommerce', 'appmenu.ecommerce.cart', 'shop'],
  ],
  [
    'a customer who offers services',
    { isLoggedIn: true, customerOffersServices: true },
    ['customer', 'everybody', 'provider', 'appmenu.share', 'appmenu.ecommerce', 'appmenu.ecommerce.cart', 'shop'],
  ],
  [
    'a browser that may not order',
    { isPhone: false, placeOrderFromWebEnabled: false },
    ['guest', 'appmenu.ecommerce', 'shop'],
  ],
  [
    'a guest who can ask for help',
    { isPhone: false, hasSupportNumber: true },
    ['guest', 'appmenu.whatsapp.support', 'appmenu.ecommerce', 'appmenu.ecommerce.cart', 'shop'],
  ],
])('the menu of %s', (_name, given, keys) => {
  expect(shownKeys(given)).toEqual(keys);
});

const state = (productListing: boolean) => ({ showBack: true, productListing });

// The first row shows that a tab's path takes precedence over the key for signing out. In the last
// rows, the part after "?" sets `productListing`: nothing or 1 gives false, and 0 gives true.
it.each<[Partial<AppMenuItem>, boolean, object]>([
  [{ isTab: true, url: '/app/tabs/search', key: 'appmenu.signout' }, true, { do: 'root', path: '/app/tabs/search' }],
  [{ isTab: true, url: '/app/tabs/search' }, false, { do: 'root', path: '/food-delivery-search' }],
  [
    { isTab: true, url: '/app/tabs/food-delivery-order-list' },
    false,
    { do: 'forward', path: '/food-delivery-order-list' },
  ],
  [{ key: 'appmenu.signout', url: '/x' }, false, { do: 'sign out' }],
  [{ url: '/subscription-history' }, false, { do: 'root', path: '/subscription-history;isBackButton=false' }],
  [{ url: '/about-terms-privacy' }, false, { do: 'nothing' }],
  [{}, false, { do: 'nothing' }],
  [{ url: 'list?' }, false, { do: 'forward', path: 'list', state: state(false) }],
  [{ url: 'list?1' }, false, { do: 'forward', path: 'list', state: state(false) }],
  [{ url: 'list?0' }, false, { do: 'forward', path: 'list', state: state(true) }],
])('choosing %j on a phone (%s)', (chosen, isPhone, action) => {
  expect(menuAction(chosen, isPhone)).toEqual(action);
});
