import type { TestCommands } from '../test-command.ts';

/** `providerId` is the customer id of the provider's own account. */
export const chatTestCommands: TestCommands = {
  'provider answers': ({ chats }, { customerId, providerId, topicId, ...words }) =>
    chats.sendAsProvider({ customerId, providerId, topicId }, words),
  'provider counts notices': ({ chats }, { providerId }) => chats.countNotices(providerId),
  'customer fills chat': ({ chats }, { customerId, providerId, texts, topicId }) =>
    chats.addMessages({ customerId, providerId, topicId }, texts),
};
