/*
 * Entries for the pages around the shops: menu, start, notices and choices of language, currency
 * and country. Most need nothing but their key, which then also serves as the path.
 */
import type { PageCases } from '../table/page-cases.ts';

const aboutDeletion = { PageKey: 'appmenu.deleteaccount', PageName: 'appmenu.deleteaccount' };
/**
 * Both values keep their own double quotes, as JSON strings do. `URLSearchParams` escapes these
 * and the slashes of the address, so the template below can append the whole as one query.
 */
const terms = new URLSearchParams({ pageName: '"Terms"', externalLinkUrl: '"https://korvalo.example/"' });
/**
 * Goes to the page as bare base64, without a `data:` prefix.
 */
const dot = 'R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';

export const cases: PageCases = {
  'about-terms-privacy': { state: aboutDeletion },
  'app/tabs/appmenu': { loadsAhead: true }, // loads the number of products in the cart
  'app-setup': { leadsTo: 'no-access;before=visit' },
  'award-details': {},
  'comming-soon': {},
  'connection-lost': {},
  dashboard: {},
  'external-link': { pagePath: `external-link?${terms}` },
  folder: { pagePath: 'folder/Inbox', englishTexts: ['Explore'] },
  'no-access': {},
  notification: {},
  'on-boarding-screen': { hasNoButtons: true },
  'pop-up-model': {},
  'select-currency': { pagePath: 'app/tabs/appmenu', taps: ['Choose your currency'], loadsAhead: true },
  'select-language': { pagePath: 'app/tabs/appmenu', taps: ['Choose your language'] },
  'select-country': {
    englishTexts: ['Continue'],
    state: {
      CountryList: [
        { Id: 1, Name: 'Ondaria' },
        { Id: 3, Name: 'Sahrania' },
      ],
    },
  },
  'service-down': {},
  'splash-screen': { hasNoButtons: true },
  'update-app': {},
  'view-image': { state: { imageBase64: dot } },
};
