import services from '../../data/life/services.json' with { type: 'json' };
import type { Change, DocumentDatabase, Fields, LiveQuery } from '../../hosted/documents.ts';
import { BadRequest } from '../../refusal.ts';

// The path of each chat document has the ids of its two people, first the customer, then the provider:
//   User_Topic/TOPIC/ConversationWithUsers/1001_1201
//   Conversations/TOPIC_1001_1201/Messages/ID
// So two people have one conversation for each topic, and the path alone tells who can read it.
const conversationPattern = /^User_Topic\/([1-9]\d*)\/ConversationWithUsers\/([1-9]\d*)_([1-9]\d*)$/;
const messagePattern = /^Conversations\/([1-9]\d*)_([1-9]\d*)_([1-9]\d*)\/Messages\/[\w-]+$/;

export interface Conversation {
  topicId: number;
  customerId: number;
  /** Providers have a customer account too. This is its id. */
  providerId: number;
}

export const conversationsPath = (topicId: number) => `User_Topic/${topicId}/ConversationWithUsers`;

export function pathsOf({ customerId, providerId, topicId }: Conversation) {
  const personIds = `${customerId}_${providerId}`;
  const id = `${topicId}_${personIds}`;
  return {
    id,
    conversationPath: `${conversationsPath(topicId)}/${personIds}`,
    messagesPath: `Conversations/${id}/Messages`,
  };
}

const providerIds = new Set(services.providers.map(({ account: providerId }) => providerId));

const personIdsOf = (path: string): number[] =>
  (conversationPattern.exec(path) ?? messagePattern.exec(path) ?? []).slice(2).map(Number);

export const canRead = (readerId: number, path: string): boolean => personIdsOf(path).includes(readerId);

/** Clients expect that a field has a plain value or a date. */
const isPlainOrDate = (value: unknown) =>
  typeof value !== 'object' || value === null || /^\{"\$date":-?\d+\}$/.test(JSON.stringify(value));

/**
 * Reads the queries of a request. They are checked here, because a broken query would fail later, whenever anybody
 * changes a document.
 */
export function parseQueries(text: string): LiveQuery[] {
  const queries: unknown = JSON.parse(text);
  const isQuery = (one: Partial<LiveQuery> | null) =>
    typeof one?.collection === 'string' && one.where instanceof Object;
  if (!Array.isArray(queries) || !queries.every(isQuery)) throw new BadRequest('These are no queries.');
  return queries as LiveQuery[];
}

/**
 * Checks a change of a document. The ids of the people and of the conversation in it are always overwritten with the
 * right ones, so that nobody can write in the name of somebody else.
 */
export function checkChange(documents: DocumentDatabase, writerId: number, change: Change): Change {
  const { data, isNew, isPartial, path } = change;
  const [customerId, providerId] = personIdsOf(path);
  if (!Object.values(data ?? {}).every(isPlainOrDate)) throw new BadRequest('A field has a strange value.');
  const isAllowed =
    [customerId, providerId].includes(writerId) && customerId !== providerId && providerIds.has(providerId);
  if (!isAllowed) throw new BadRequest('There is no such conversation.');
  const existing = documents.get(path);
  const withFields = (fields: Fields): Change => ({ ...change, data: data && { ...data, ...fields } });

  const [, topic] = conversationPattern.exec(path) ?? [];
  if (topic) {
    if (!data || !(isNew || isPartial)) throw new BadRequest('A conversation can’t be replaced or removed.');
    const ConversationId = `${topic}_${customerId}_${providerId}`;
    return withFields({ CustomerId: customerId, PartnerId: providerId, ConversationId });
  }
  if (existing && existing['SenderId'] !== writerId) throw new BadRequest('Only its sender may change a message.');
  return withFields({ SenderId: writerId, ReceiverId: writerId === customerId ? providerId : customerId });
}
