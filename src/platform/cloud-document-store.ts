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

export function openCloudStore(token: () => string): DocumentStore {
  const database = getFirestore(chatProject());
  /**
   * Changes a document in a transaction, so that the caller gets an error when the device is offline. A plain write
   * would wait silently.
   */
  const write = async (path: string, act: (transaction: Transaction, target: DocumentReference) => unknown) => {
    await signInToProject(token());
    await runTransaction(database, async (transaction) => void act(transaction, doc(database, path)));
  };
  const set = (path: string, data: Fields) => write(path, (transaction, target) => transaction.set(target, data));
  return {
    set,
    async add(path, data) {
      const id = newDocumentId();
      await set(`${path}/${id}`, data);
      return id;
    },
    update: (path, data) => write(path, (transaction, target) => transaction.update(target, data)),
    remove: (path) => write(path, (transaction, target) => transaction.delete(target)),
    watch(path, { where: fields = {}, orderBy: order }, next, failed) {
      const conditions = Object.entries(fields).map(([name, value]) => where(name, '==', value));
      const selection = query(collection(database, path), ...conditions, ...(order ? [orderBy(order)] : []));
      const documentsById = new Map<string, StoredDocument>();
      const listen = () =>
        onSnapshot(
          selection,
          (found) => {
            for (const { doc: one } of found.docChanges()) {
              documentsById.set(one.id, { id: one.id, data: convertTimestamps(one.data()) });
            }
            next(found.docs.map(({ id }) => documentsById.get(id)!));
          },
          failed,
        );
      let stop: (() => void) | undefined = () => undefined;
      signInToProject(token())
        .then(() => (stop &&= listen()))
        .catch(failed);
      return () => {
        stop?.();
        stop = undefined;
      };
    },
  };
}
