import type { TestCommands } from '../test-command.ts';

/** Providers have a customer account too: `providerId` is its id. */
export const chatTestCommands: TestCommands = {
  'provider answers': ({ chats }, { customerId, providerId, topicId, ...words }) =>
    chats.sendAsProvider({ customerId, providerId, topicId }, words),
  'provider counts notices': ({ chats }, { providerId }) => chats.countNewMessages(providerId),
  'customer fills chat': ({ chats }, { customerId, providerId, texts, topicId }) =>
    chats.addMessages({ customerId, providerId, topicId }, texts),
};
