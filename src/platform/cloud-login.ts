import { getApps, initializeApp, type FirebaseApp } from '@firebase/app';
import {
  browserLocalPersistence,
  indexedDBLocalPersistence,
  initializeAuth,
  signInWithCustomToken,
  signOut,
} from '@firebase/auth';
import { environment } from '../environments/environment.ts';

/** The cloud project that holds the chats. */
export const chatProject = (): FirebaseApp =>
  getApps().find(({ name }) => name === 'chat') ?? initializeApp(environment.chatProject, 'chat');

/** `getAuth()` would also load what sign-in windows need, and on some phones wait for it in vain. */
const projectAuth = () =>
  initializeAuth(chatProject(), { persistence: [indexedDBLocalPersistence, browserLocalPersistence] });

/**
 * Makes the customer known to the cloud project, by a login token that is a custom token of that project. Such a token is
 * good for one hour, its user for good. With any other token the project's settings have to do. Rejects only when the
 * project could not be reached.
 */
export async function signInToProject(token: string): Promise<void> {
  const auth = projectAuth();
  await auth.authStateReady();
  const uid = userOf(token);
  if (auth.currentUser && auth.currentUser.uid !== uid) await signOut(auth);
  if (!uid || auth.currentUser) return;
  await signInWithCustomToken(auth, token).catch((failure: { code?: string }) => {
    if (failure.code === 'auth/network-request-failed') throw failure;
  });
}

/** Whom a custom token names; undefined for any other token. */
function userOf(token: string): string | undefined {
  try {
    const content = atob(token.split('.')[1].replaceAll('-', '+').replaceAll('_', '/'));
    return (JSON.parse(content) as { uid?: string }).uid;
  } catch {
    return undefined;
  }
}
