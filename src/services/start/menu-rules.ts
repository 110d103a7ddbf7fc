import type { AppMenuItem, MenuEntry, SubMenuEntry } from '../../records/shell.ts';

export interface MenuFacts {
  device: boolean;
  isLoggedIn: boolean;
  hasSupportNumber: boolean;
  label: (key: string) => string;
}

/** The configured menu as this customer sees it. `entries` are changed, so they have to be parsed afresh each time. */
export function buildMenu(entries: MenuEntry[], facts: MenuFacts): MenuEntry[] {
  const { label } = facts;
  const isShown = (entry: AppMenuItem | MenuEntry) =>
    entry.isEnabled && (entry.alwaysShow || !!entry.requireSignIn === facts.isLoggedIn);

  const withoutUse = [!facts.device && 'appmenu.share', !facts.hasSupportNumber && 'appmenu.whatsapp.support'];
  const menu = entries.filter(({ key }) => !withoutUse.includes(key));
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

/** The operator's settings that may arrive when the menu stands already. */
export interface MenuSettings {
  placeOrderFromWebEnabled: boolean;
  allowCustomerToPauseIndividualSubscription: boolean;
  offersServices: boolean;
}

const providersPage = '/service-booking-dashboard';
/** Something that only those need who offer services. */
export const isForProviders = ({ url }: Pick<AppMenuItem, 'url'>) => url === providersPage;

/** What stands below an entry of the menu, without what is of no use to this customer. */
export function entriesBelow({ key: above, subCategory }: MenuEntry, settings: MenuSettings): SubMenuEntry[] {
  const withoutUse: string[] = [];
  if (above === 'appmenu.ecommerce' && !settings.placeOrderFromWebEnabled) {
    withoutUse.push('appmenu.ecommerce.cart', 'appmenu.ecommerce.orders');
  }
  if (above === 'appmenu.subscription' && settings.allowCustomerToPauseIndividualSubscription) {
    withoutUse.push('appmenu.vacation');
  }
  return (subCategory ?? []).filter(
    (entry) => !withoutUse.includes(entry.key) && (settings.offersServices || !isForProviders(entry)),
  );
}

export type MenuStep =
  | { do: 'nothing' | 'sign out' | 'share' | 'support chat' }
  | { do: 'root' | 'forward'; path: string; state?: Record<string, unknown> };

const topics = [
  'appmenu.aboutus',
  'appmenu.privacypolicy',
  'appmenu.termsconditions',
  'appmenu.ecommerce.orders',
  'appmenu.deleteaccount',
];
const reachedByKey = ['about-terms-privacy', '/about-terms-privacy', 'share-app', '/share-app'];

/** Tabs that a browser shows as pages of their own, where the page has another name. */
const webPaths: Record<string, string> = {
  '/search': '/food-delivery-search',
  '/categories': '/food-delivery-category-list',
  '/profile': '/edit-profile',
  '/appmenu': '/app/tabs/appmenu',
  '/servicehome': '/app/tabs/servicehome',
};

/** What choosing an entry does. */
export function menuStep({ key, name, url, isTab }: Partial<AppMenuItem>, device: boolean): MenuStep {
  if (isTab && url) {
    if (device) return { do: 'root', path: url };
    const path = url.replace('/app/tabs/', '/');
    return { do: path === '/food-delivery-order-list' ? 'forward' : 'root', path: webPaths[path] ?? path };
  }
  if (key === 'appmenu.signout') return { do: 'sign out' };
  if (key === 'appmenu.share') return { do: 'share' };
  if (key === 'appmenu.whatsapp.support') return { do: 'support chat' };
  if (!url) return { do: 'nothing' };
  if (topics.includes(key ?? '')) {
    return { do: 'forward', path: url, state: { PageKey: key, PageName: name, showBack: true } };
  }
  if (url === '/subscription-history') return { do: 'root', path: `${url};isBackButton=${device}` };
  if (reachedByKey.includes(url)) return { do: 'nothing' };
  const [path, flag] = url.split('?');
  const productListing = flag !== undefined && flag !== '' && Number(flag) !== 1;
  return { do: 'forward', path, state: { showBack: true, productListing } };
}
