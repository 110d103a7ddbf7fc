import { getApps, initializeApp, type FirebaseOptions } from '@firebase/app';
import {
  Timestamp,
  addDoc,
  collection,
  deleteDoc,
  doc,
  getFirestore,
  onSnapshot,
  orderBy,
  query,
  setDoc,
  updateDoc,
  where,
} from '@firebase/firestore';
import type { DocumentStore, Fields } from './document-store.ts';

const withDates = (data: Fields): Fields =>
  Object.fromEntries(
    Object.entries(data).map(([name, value]) => [name, value instanceof Timestamp ? value.toDate() : value]),
  );

export function openCloudStore(project: FirebaseOptions): DocumentStore {
  const app = getApps().find(({ name }) => name === 'chat') ?? initializeApp(project, 'chat');
  const database = getFirestore(app);
  return {
    newId: () => doc(collection(database, 'ids')).id,
    add: async (path, data) => (await addDoc(collection(database, path), data)).id,
    set: (path, data) => setDoc(doc(database, path), data),
    update: (path, data) => updateDoc(doc(database, path), data),
    remove: (path) => deleteDoc(doc(database, path)),
    watch: (path, { where: fields = {}, orderBy: order }, next, failed) => {
      const conditions = Object.entries(fields).map(([name, value]) => where(name, '==', value));
      const wanted = query(collection(database, path), ...conditions, ...(order ? [orderBy(order)] : []));
      const tell = (found: { docs: { id: string; data(): Fields }[] }) =>
        next(found.docs.map((one) => ({ id: one.id, data: withDates(one.data()) })));
      return onSnapshot(wanted, tell, failed);
    },
  };
}
