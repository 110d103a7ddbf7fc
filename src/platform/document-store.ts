import { environment } from '../environments/environment.ts';

export type Fields = Record<string, unknown>;
export interface StoredDocument {
  id: string;
  data: Fields;
}

/** Finds the documents whose fields have the values in `where`, sorted by the field `orderBy`. */
export interface Query {
  where?: Fields;
  orderBy?: string;
}

export interface StoreFailure extends Error {
  /** The HTTP status of the reply. Missing if there was no reply, or if a cloud project stores the chats. */
  status?: number;
}

/**
 * The database of the chats. Dates in its documents are `Date` objects.
 * The conversation of a customer and a provider about a topic is the document
 * "User_Topic/TOPIC/ConversationWithUsers/CUSTOMER_PROVIDER". Its messages are the documents in
 * "Conversations/TOPIC_CUSTOMER_PROVIDER/Messages". The database must allow only this customer and this provider to
 * read and write them.
 */
export interface DocumentStore {
  add(collection: string, data: Fields): Promise<string>;
  /** Creates a document. Fails if it exists already, for example because another device has just created it. */
  create(path: string, data: Fields): Promise<void>;
  /** Creates a document or replaces it. */
  set(path: string, data: Fields): Promise<void>;
  update(path: string, data: Fields): Promise<void>;
  remove(path: string): Promise<void>;
  /**
   * Calls `onResult` with the found documents when they have loaded, and again after every change. After an error it
   * calls `onFailure` and stops watching. The returned function also stops watching.
   */
  watch(
    collection: string,
    query: Query,
    onResult: (found: StoredDocument[]) => void,
    onFailure?: (failure: unknown) => void,
  ): () => void;
}

/** Creates a unique id. `crypto.randomUUID` would not work on sites without HTTPS. */
export function newDocumentId(): string {
  return Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, '0')).join('');
}

let store: Promise<DocumentStore> | undefined;

/**
 * Opens the database in the cloud project `chatProject` if its `apiKey` is set, otherwise the one on the server at
 * `cloudSimulationPath`. `getToken` returns the customer's login token.
 */
export async function openDocumentStore(getToken: () => string): Promise<DocumentStore> {
  store ??= environment.chatProject.apiKey
    ? import('./cloud-document-store.ts').then(({ openCloudStore }) => openCloudStore(getToken))
    : import('./hosted-document-store.ts').then(({ HostedStore }) => new HostedStore(getToken));
  try {
    return await store;
  } catch (failure) {
    store = undefined; // the code of the store could not be loaded, so the next call tries again
    throw failure;
  }
}
