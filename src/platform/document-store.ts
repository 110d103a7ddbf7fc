import { environment } from '../environments/environment.ts';

export type Fields = Record<string, unknown>;
export interface StoredDocument {
  id: string;
  data: Fields;
}

/** Selects documents whose fields equal those in `where`, sorted by the field `orderBy`. */
export interface Query {
  where?: Fields;
  orderBy?: string;
}

export interface StoreFailure extends Error {
  /** The HTTP status of the reply. Only the site's own database sets it. */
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
   * Calls `next` with the present result at once and after every change, until an error occurs. Unchanged documents are
   * the same objects as before. Returns a function that stops this.
   */
  watch(
    collection: string,
    query: Query,
    next: (found: StoredDocument[]) => void,
    failed?: (failure: unknown) => void,
  ): () => void;
}

/** Creates a unique id. `crypto.randomUUID` would not work on sites without HTTPS. */
export function newDocumentId(): string {
  return Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, '0')).join('');
}

let store: Promise<DocumentStore> | undefined;

/**
 * The cloud project's database when its settings are given, the site's own otherwise. `token` gives the present login.
 */
export async function documentStore(token: () => string): Promise<DocumentStore> {
  store ??= environment.chatProject.apiKey
    ? import('./cloud-document-store.ts').then(({ openCloudStore }) => openCloudStore(token))
    : import('./hosted-document-store.ts').then(({ HostedStore }) => new HostedStore(token));
  try {
    return await store;
  } catch (failure) {
    store = undefined; // its code has failed to load, so the next call tries again
    throw failure;
  }
}
