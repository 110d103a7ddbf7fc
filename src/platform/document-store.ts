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

export interface StoreFailure extends Error {
  /** Of the site's own database: the reply's. */
  status?: number;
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
  add(collection: string, data: Fields): Promise<string>;
  set(path: string, data: Fields): Promise<void>;
  update(path: string, data: Fields): Promise<void>;
  remove(path: string): Promise<void>;
  /**
   * Tells of the present result at once, and of every later one, until it has failed. Documents that have not changed are
   * the same objects as before. Returns the way to stop listening.
   */
  watch(
    collection: string,
    query: Query,
    next: (found: StoredDocument[]) => void,
    failed?: (failure: unknown) => void,
  ): () => void;
}

/** Nobody else gets the same one. Also for a site without a certificate, to which browsers give less. */
export function newDocumentId(): string {
  return Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, '0')).join('');
}

let store: Promise<DocumentStore> | undefined;

/** The cloud project's database when its settings are given, the site's own otherwise. `token` gives the present login. */
export async function documentStore(token: () => string): Promise<DocumentStore> {
  store ??= environment.chatProject.apiKey
    ? import('./cloud-document-store.ts').then(({ openCloudStore }) => openCloudStore(token))
    : import('./hosted-document-store.ts').then(({ HostedStore }) => new HostedStore(token));
  try {
    return await store;
  } catch (failure) {
    store = undefined; // its code has not come: the next one asks again
    throw failure;
  }
}
