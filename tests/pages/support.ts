import type { PageCases } from '../table/page-cases.ts';

const talk = new URLSearchParams({ topicId: '1921', partnerId: '1010', topicName: 'Shelves' });

export const cases: PageCases = {
  'add-support-page': {},
  'customer-support': {},
  'realtime-chat-orders-topics': {},
  'realtime-chat-screen': { at: `realtime-chat-screen?${talk}` },
  'realtime-chat-topics': { at: 'realtime-chat-topics?PartnerId=1010' },
  'tickets-details': { at: 'tickets-details;id=7007' },
  'tickets-list': {},
  'tickets-new': {},
  'tickets-response-add': { at: 'tickets-details;id=7007', taps: ['Reply'] },
};
