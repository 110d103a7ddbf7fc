import {
  Timestamp,
  collection,
  doc,
  getFirestore,
  onSnapshot,
  orderBy,
  query,
  runTransaction,
  where,
  type DocumentReference,
  type Transaction,
} from '@firebase/firestore';
import { chatProject, signInToProject } from './cloud-login.ts';
import { newDocumentId, type DocumentStore, type Fields, type StoredDocument } from './document-store.ts';

const convertTimestamps = (data: Fields): Fields =>
  Object.fromEntries(
    Object.entries(data).map(([name, value]) => [name, value instanceof Timestamp ? value.toDate() : value]),
  );

export function openCloudStore(getToken: () => string): DocumentStore {
  const database = getFirestore(chatProject());
  /**
   * Changes a document in a transaction, so that the caller gets an error when the device is offline. A plain write
   * would wait silently.
   */
  const write = async (path: string, change: (transaction: Transaction, target: DocumentReference) => unknown) => {
    await signInToProject(getToken());
    await runTransaction(database, async (transaction) => void (await change(transaction, doc(database, path))));
  };
  const set = (path: string, data: Fields) => write(path, (transaction, target) => transaction.set(target, data));
  return {
    set,
    create: (path, data) =>
      write(path, async (transaction, target) => {
        if ((await transaction.get(target)).exists()) throw new Error('This document exists already.');
        transaction.set(target, data);
      }),
    async add(path, data) {
      const id = newDocumentId();
      await set(`${path}/${id}`, data);
      return id;
    },
    update: (path, data) => write(path, (transaction, target) => transaction.update(target, data)),
    remove: (path) => write(path, (transaction, target) => transaction.delete(target)),
    watch(path, { where: fields = {}, orderBy: order }, onResult, onFailure) {
      const conditions = Object.entries(fields).map(([name, value]) => where(name, '==', value));
      const documentsQuery = query(collection(database, path), ...conditions, ...(order ? [orderBy(order)] : []));
      const documentsById = new Map<string, StoredDocument>();
      const listen = () =>
        onSnapshot(
          documentsQuery,
          { includeMetadataChanges: true }, // also reports when the server confirms a cached result
          (found) => {
            for (const { doc: changed } of found.docChanges()) {
              documentsById.set(changed.id, { id: changed.id, data: convertTimestamps(changed.data()) });
            }
            // Without a connection, the SDK reports what it has cached, often nothing. The server's result follows later.
            if (!found.metadata.fromCache) onResult(found.docs.map(({ id }) => documentsById.get(id)!));
          },
          onFailure,
        );
      let stopListening: (() => void) | undefined = () => undefined; // set to undefined when the caller stops watching
      signInToProject(getToken())
        .then(() => (stopListening &&= listen()))
        .catch((failure: unknown) => onFailure?.(failure));
      return () => {
        stopListening?.();
        stopListening = undefined;
      };
    },
  };
}
