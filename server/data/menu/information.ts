import { menuItem, everybody } from './entry.ts';

const page = (name: string, path: string, iconName: string) =>
  menuItem(everybody, { key: `appmenu.information.${name}`, description: '', url: path, iconName });

export const information = menuItem(everybody, {
  key: 'appmenu.information',
  iconName: 'information-circle-outline',
  subCategory: [
    page('aboutkorvalo', '/about-korvalo', 'storefront-outline'),
    page('career', '/career', 'briefcase-outline'),
    page('downloadapp', '/download-app', 'phone-portrait-outline'),
    page('termsofservice', '/terms-of-service', 'document-text-outline'),
    page('privacypolicy', '/privacy-policy', 'lock-closed-outline'),
    page('cookiespolicy', '/cookies-policy', 'server-outline'),
    page('cancellationpolicy', '/cancelation-and-refund-policy', 'arrow-undo-outline'),
  ],
});
