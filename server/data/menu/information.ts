/*
 * Defines the information branch of the menu, a group of plain pages that are visible with or
 * without a login. `pageItem` holds what these pages share, so each row gives only a name, a path
 * and an icon.
 */
import { menuItem, everybody } from './entry.ts';

/**
 * The name becomes the end of the label key: `career` gives `appmenu.information.career`. The
 * empty description is passed on purpose: `menuItem` spreads the given properties last, so it
 * replaces the `.hint` key that an entry with a url would otherwise get. Without it, each page
 * would refer to a hint label.
 */
const pageItem = (name: string, path: string, iconName: string) =>
  menuItem(everybody, { key: `appmenu.information.${name}`, description: '', url: path, iconName });

/**
 * Built with `menuItem` directly, because `pageItem` takes no children. Without a url, the group
 * gets an empty description by default.
 */
export const information = menuItem(everybody, {
  key: 'appmenu.information',
  iconName: 'information-circle-outline',
  subCategory: [
    pageItem('aboutkorvalo', '/about-korvalo', 'storefront-outline'),
    pageItem('career', '/career', 'briefcase-outline'),
    pageItem('downloadapp', '/download-app', 'phone-portrait-outline'),
    pageItem('termsofservice', '/terms-of-service', 'document-text-outline'),
    pageItem('privacypolicy', '/privacy-policy', 'lock-closed-outline'),
    pageItem('cookiespolicy', '/cookies-policy', 'server-outline'),
    pageItem('cancellationpolicy', '/cancelation-and-refund-policy', 'arrow-undo-outline'),
  ],
});
