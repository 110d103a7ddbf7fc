/*
 * Builds the member menu as a tree of complete `AppMenuItem` records. Each entry states only what
 * differs from the defaults, and `entry` fills in the rest together with one of three visibility
 * settings. Nested entries are built by the same function before their parent, and nothing passes
 * from parent to child, so each one names its own visibility. The order in the array is the order
 * of the menu data.
 */
import type { AppMenuItem } from '../../src/records/shell.ts';

/** Who sees an entry. */
const everybody = { alwaysShow: true, requireSignIn: false };
/**
 * Also set on the entry inside "my account", because a child does not take over the flags of its
 * parent.
 */
const customers = { alwaysShow: false, requireSignIn: true };
/**
 * Differs from `everybody` only in `alwaysShow`, and from `customers` only in `requireSignIn`, so
 * both flags are needed to tell the three groups apart.
 */
const guests = { alwaysShow: false, requireSignIn: false };

/**
 * Only `key` is required, since the name and the description are derived from it. Everything else
 * may be left out and then gets its default in `entry`.
 */
type Entry = Partial<AppMenuItem> & Pick<AppMenuItem, 'key'>;

/**
 * The order of the spreads matters: `who` replaces defaults, and `more` comes last, so an entry
 * can override anything, even its visibility or the derived description. `appmenu.home` has a url
 * and gets the description `appmenu.home.hint`; `appmenu.myaccount` has none and gets an empty
 * one. A `subCategory` that is given suppresses the hint even if it is an empty list, because an
 * empty array is truthy. A property passed as `undefined` would replace its default, so leave it
 * out instead.
 */
const entry = (who: typeof everybody, { key, ...more }: Entry): AppMenuItem => ({
  key,
  name: key,
  description: more.url && !more.subCategory ? `${key}.hint` : '',
  url: '',
  isTab: false,
  isEnabled: true,
  iconName: '',
  subCategory: [],
  ...who,
  ...more,
});

/** The member menu. Its names are labels, and so are its second lines, where one exists. */
export const appMenu: AppMenuItem[] = [
  entry(guests, { key: 'appmenu.signin', url: '/sign-in', iconName: 'log-in-outline' }),
  entry(everybody, { key: 'appmenu.home', url: '/app/tabs/food-delivery-home', isTab: true, iconName: 'home-outline' }),
  entry(customers, {
    key: 'appmenu.orders',
    url: '/app/tabs/food-delivery-order-list',
    isTab: true,
    iconName: 'receipt-outline',
  }),
  entry(customers, {
    key: 'appmenu.myaccount',
    iconName: 'person-outline',
    subCategory: [
      entry(customers, { key: 'appmenu.myaccount.addresses', url: '/my-address', iconName: 'location-outline' }),
    ],
  }),
  entry(everybody, { key: 'appmenu.whatsapp.support', url: 'support', iconName: 'chatbubbles-outline' }),
  entry(everybody, { key: 'appmenu.share', url: 'share-app', iconName: 'share-social-outline' }),
  entry(customers, { key: 'appmenu.signout', url: 'sign-out', iconName: 'log-out-outline' }),
];
