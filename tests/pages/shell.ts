import type { Lines } from '../table/lines.ts';

const aboutDeletion = { PageKey: 'appmenu.deleteaccount', PageName: 'appmenu.deleteaccount' };
const terms = new URLSearchParams({ pageName: '"Terms"', externalLinkUrl: '"https://korvalo.example/"' });
const dot = 'R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';

export const lines: Lines = {
  'about-terms-privacy': { state: aboutDeletion },
  'app/tabs/appmenu': { asksAhead: true }, // how much is in the cart
  'app-setup': { leadsTo: 'no-access;before=visit' },
  'award-details': {},
  'comming-soon': {},
  'connection-lost': {},
  dashboard: {},
  'external-link': { at: `external-link?${terms}` },
  folder: { at: 'folder/Inbox', fixed: ['Explore'] },
  'no-access': {},
  notification: {},
  'on-boarding-screen': { isScenery: true },
  'pop-up-model': {},
  'select-currency': { at: 'app/tabs/appmenu', taps: ['Choose your currency'], asksAhead: true },
  'select-language': { at: 'app/tabs/appmenu', taps: ['Choose your language'] },
  'select-country': {
    fixed: ['Continue'],
    state: {
      CountryList: [
        { Id: 1, Name: 'Ondaria' },
        { Id: 3, Name: 'Sahrania' },
      ],
    },
  },
  'service-down': {},
  'splash-screen': { isScenery: true },
  'update-app': {},
  'view-image': { state: { imageBase64: dot } },
};
