import type { Deeds } from '../deed.ts';

/** `providerId` is the provider's own customer id. */
export const chatDeeds: Deeds = {
  'provider answers': ({ chats }, { customerId, providerId, topicId, ...words }) =>
    chats.sendAsProvider({ customerId, providerId, topicId }, words),
  'provider has notices': ({ chats }, { providerId }) => chats.countNotices(providerId),
  'customer has talked': ({ chats }, { customerId, providerId, texts, topicId }) =>
    chats.addMessages({ customerId, providerId, topicId }, texts),
};
