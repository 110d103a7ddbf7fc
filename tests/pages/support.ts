import type { Lines } from '../table/lines.ts';

const talk = new URLSearchParams({ topicId: '1921', partnerId: '1010', topicName: 'Shelves' });

export const lines: Lines = {
  'realtime-chat-orders-topics': {},
  'realtime-chat-screen': { at: `realtime-chat-screen?${talk}` },
  'realtime-chat-topics': { at: 'realtime-chat-topics?PartnerId=1010' },
};
