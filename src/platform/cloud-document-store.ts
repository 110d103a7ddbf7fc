import { getApps, initializeApp, type FirebaseOptions } from '@firebase/app';
import { getAuth, signInWithCustomToken, signOut, type Auth } from '@firebase/auth';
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
import { newDocumentId, type DocumentStore, type Fields, type StoredDocument } from './document-store.ts';

const withDates = (data: Fields): Fields =>
  Object.fromEntries(
    Object.entries(data).map(([name, value]) => [name, value instanceof Timestamp ? value.toDate() : value]),
  );

/** The login's token is one of the project's own, so that its rules know the customer. It is good for one hour, its user for good. */
async function signIn(auth: Auth, token: string): Promise<void> {
  await auth.authStateReady();
  if (!token) return signOut(auth);
  const { uid } = JSON.parse(atob(token.split('.')[1].replaceAll('-', '+').replaceAll('_', '/'))) as { uid: string };
  if (auth.currentUser?.uid !== uid) await signInWithCustomToken(auth, token);
}

export function openCloudStore(project: FirebaseOptions, token: () => string): DocumentStore {
  const app = getApps().find(({ name }) => name === 'chat') ?? initializeApp(project, 'chat');
  const database = getFirestore(app);
  const auth = getAuth(app);
  /** A transaction fails without a connection. Any other write would wait for one, and nobody would know. */
  const write = async (path: string, act: (transaction: Transaction, target: DocumentReference) => unknown) => {
    await signIn(auth, token());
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
      signIn(auth, token())
        .then(() => (stop &&= listen()))
        .catch(failed);
      return () => {
        stop?.();
        stop = undefined;
      };
    },
  };
}
