import type { TestCommands } from '../test-command.ts';

/** Providers have a customer account too: `providerId` is its id. */
export const chatTestCommands: TestCommands = {
  'provider answers': ({ chats }, { customerId, providerId, topicId, ...content }) =>
    chats.sendAsProvider({ customerId, providerId, topicId }, content),
  'provider counts notices': ({ chats }, { providerId }) => chats.countNewMessages(providerId),
  'customer fills chat': ({ chats }, { customerId, providerId, texts, topicId }) =>
    chats.addMessages({ customerId, providerId, topicId }, texts),
};
