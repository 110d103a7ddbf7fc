import type { Lines } from '../table/lines.ts';

export const lines: Lines = {
  'app/tabs/appmenu': {},
  'app-setup': { leadsTo: 'no-access;before=visit' },
  'comming-soon': {},
  'connection-lost': {},
  'no-access': {},
  notification: {},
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
  'update-app': {},
};
