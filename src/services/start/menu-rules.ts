import type { AppMenuItem, MenuEntry, SubMenuEntry } from '../../records/shell.ts';

export interface MenuFacts {
  isPhone: boolean;
  isLoggedIn: boolean;
  hasSupportNumber: boolean;
  label: (key: string) => string;
}

/**
 * Adds the texts to the operator's menu, and marks with `showMenu` what this customer sees. Marks of an earlier call
 * are not removed, so pass newly parsed entries each time.
 */
export function buildMenu(entries: MenuEntry[], facts: MenuFacts): MenuEntry[] {
  const { label } = facts;
  const isShown = (entry: AppMenuItem | MenuEntry) =>
    entry.isEnabled && (entry.alwaysShow || !!entry.requireSignIn === facts.isLoggedIn);

  const hiddenKeys = [!facts.isPhone && 'appmenu.share', !facts.hasSupportNumber && 'appmenu.whatsapp.support'];
  const menu = entries.filter(({ key }) => !hiddenKeys.includes(key));
  for (const entry of menu) {
    entry.subCategory ??= [];
    entry.MenuName = label(entry.name);
    entry.MenuDescription = label(entry.description);
    if (!isShown(entry)) continue;
    entry.showMenu = true;
    for (const sub of entry.subCategory) {
      sub.SubName = label(sub.name);
      sub.SubDescription = label(sub.description);
      if (isShown(sub)) sub.showMenu = true;
    }
  }
  return menu;
}

/** The settings that decide which sub-entries are shown. They can still change after the menu was built. */
export interface MenuSettings {
  placeOrderFromWebEnabled: boolean;
  allowCustomerToPauseIndividualSubscription: boolean;
  customerOffersServices: boolean;
}

const providerDashboardPath = '/service-booking-dashboard';
export const isForProviders = ({ url }: Pick<AppMenuItem, 'url'>) => url === providerDashboardPath;

/** Returns the sub-entries of a menu entry, without those that `settings` switch off. */
export function visibleSubEntries({ key: parentKey, subCategory }: MenuEntry, settings: MenuSettings): SubMenuEntry[] {
  const hiddenKeys: string[] = [];
  if (parentKey === 'appmenu.ecommerce' && !settings.placeOrderFromWebEnabled) {
    hiddenKeys.push('appmenu.ecommerce.cart', 'appmenu.ecommerce.orders');
  }
  if (parentKey === 'appmenu.subscription' && settings.allowCustomerToPauseIndividualSubscription) {
    hiddenKeys.push('appmenu.vacation');
  }
  return (subCategory ?? []).filter(
    (entry) => !hiddenKeys.includes(entry.key) && (settings.customerOffersServices || !isForProviders(entry)),
  );
}

export type MenuAction =
  | { do: 'nothing' | 'sign out' | 'share' | 'support chat' }
  | { do: 'root' | 'forward'; path: string; state?: Record<string, unknown> };

/** The pages that these menu entries open need the key of the entry. */
const keysPassedToPage = [
  'appmenu.aboutus',
  'appmenu.privacypolicy',
  'appmenu.termsconditions',
  'appmenu.ecommerce.orders',
  'appmenu.deleteaccount',
];
const pathsWithoutPage = ['about-terms-privacy', '/about-terms-privacy', 'share-app', '/share-app'];

/**
 * The paths at which a browser opens pages that are tabs on a phone. The keys are the paths of the tabs without
 * `/app/tabs`.
 */
const webPaths: Record<string, string> = {
  '/search': '/food-delivery-search',
  '/categories': '/food-delivery-category-list',
  '/profile': '/edit-profile',
  '/appmenu': '/app/tabs/appmenu',
  '/servicehome': '/app/tabs/servicehome',
};

export function menuAction({ key, name, url, isTab }: Partial<AppMenuItem>, isPhone: boolean): MenuAction {
  if (isTab && url) {
    if (isPhone) return { do: 'root', path: url };
    const path = url.replace('/app/tabs/', '/');
    return { do: path === '/food-delivery-order-list' ? 'forward' : 'root', path: webPaths[path] ?? path };
  }
  if (key === 'appmenu.signout') return { do: 'sign out' };
  if (key === 'appmenu.share') return { do: 'share' };
  if (key === 'appmenu.whatsapp.support') return { do: 'support chat' };
  if (!url) return { do: 'nothing' };
  if (keysPassedToPage.includes(key ?? '')) {
    return { do: 'forward', path: url, state: { PageKey: key, PageName: name, showBack: true } };
  }
  if (url === '/subscription-history') return { do: 'root', path: `${url};isBackButton=${isPhone}` };
  if (pathsWithoutPage.includes(url)) return { do: 'nothing' };
  const [path, query] = url.split('?');
  const isProductListing = query !== undefined && query !== '' && Number(query) !== 1;
  return { do: 'forward', path, state: { showBack: true, productListing: isProductListing } };
}
