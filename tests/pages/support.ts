/*
 * Entries for tickets and chats. Depending on the page, ids travel as a query or as a parameter
 * after a semicolon.
 */
import type { PageCases } from '../table/page-cases.ts';

/**
 * The query of the chat; the template below turns it into text.
 */
const talk = new URLSearchParams({ topicId: '1921', partnerId: '1010', topicName: 'Shelves' });

export const cases: PageCases = {
  'add-support-page': {},
  'customer-support': {},
  'realtime-chat-orders-topics': {},
  'realtime-chat-screen': { pagePath: `realtime-chat-screen?${talk}` },
  'realtime-chat-topics': { pagePath: 'realtime-chat-topics?PartnerId=1010' },
  'tickets-details': { pagePath: 'tickets-details;id=7007' },
  'tickets-list': {},
  'tickets-new': {},
  'tickets-response-add': { pagePath: 'tickets-details;id=7007', taps: ['Reply'] },
};
