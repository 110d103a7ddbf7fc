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

const withDates = (data: Fields): Fields =>
  Object.fromEntries(
    Object.entries(data).map(([name, value]) => [name, value instanceof Timestamp ? value.toDate() : value]),
  );

export function openCloudStore(token: () => string): DocumentStore {
  const database = getFirestore(chatProject());
  /** Writes in a transaction, because that fails without a connection. Any other write would wait without an error. */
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
      const wanted = query(collection(database, path), ...conditions, ...(order ? [orderBy(order)] : []));
      const known = new Map<string, StoredDocument>();
      const listen = () =>
        onSnapshot(
          wanted,
          (found) => {
            for (const { doc: one } of found.docChanges()) {
              known.set(one.id, { id: one.id, data: withDates(one.data()) });
            }
            next(found.docs.map(({ id }) => known.get(id)!));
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
