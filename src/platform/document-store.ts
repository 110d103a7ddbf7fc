import { environment } from '../environments/environment.ts';

export type Fields = Record<string, unknown>;
export interface StoredDocument {
  id: string;
  data: Fields;
}

/** Fields that have to be equal, and the field that orders the result. */
export interface Query {
  where?: Fields;
  orderBy?: string;
}

/**
 * The hosted database with live results. Dates go in and come out as Date.
 *
 * It holds the chats. A conversation of a customer and a provider about a topic is the document
 * "User_Topic/TOPIC/ConversationWithUsers/CUSTOMER_PROVIDER", its messages lie in
 * "Conversations/TOPIC_CUSTOMER_PROVIDER/Messages": only these two may read and write them, and a conversation that
 * exists is not set again.
 */
export interface DocumentStore {
  newId(): string;
  add(collection: string, data: Fields): Promise<string>;
  set(path: string, data: Fields): Promise<void>;
  update(path: string, data: Fields): Promise<void>;
  remove(path: string): Promise<void>;
  /** Tells of the present result at once, and of every later one. Returns the way to stop listening. */
  watch(
    collection: string,
    query: Query,
    next: (found: StoredDocument[]) => void,
    failed?: (failure: unknown) => void,
  ): () => void;
}

let store: Promise<DocumentStore> | undefined;

/** The cloud project's database when its settings are given, the site's own otherwise. `token` gives the present login. */
export function documentStore(token: () => string): Promise<DocumentStore> {
  return (store ??= environment.chatProject.apiKey
    ? import('./cloud-document-store.ts').then(({ openCloudStore }) => openCloudStore(environment.chatProject))
    : import('./hosted-document-store.ts').then(({ HostedStore }) => new HostedStore(token)));
}
