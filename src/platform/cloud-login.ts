import { getApps, initializeApp, type FirebaseApp } from '@firebase/app';
import {
  browserLocalPersistence,
  indexedDBLocalPersistence,
  initializeAuth,
  signInWithCustomToken,
  signOut,
} from '@firebase/auth';
import { environment } from '../environments/environment.ts';

/** The last token that the project has refused. It isn't tried again, although the chats ask for a login repeatedly. */
let refusedToken = '';

/** The cloud project that stores the chats. */
export const chatProject = (): FirebaseApp =>
  getApps().find(({ name }) => name === 'chat') ?? initializeApp(environment.chatProject, 'chat');

/**
 * Returns the project's login service. `getAuth()` isn't used here: it also loads code for sign-in windows, and never
 * finishes on some phones.
 */
const projectAuth = () =>
  initializeAuth(chatProject(), { persistence: [indexedDBLocalPersistence, browserLocalPersistence] });

/**
 * Signs the customer in to the project, if the login token is a "custom token" that the operator's server has created
 * for the project. With any other token nobody is signed in, so the project must allow access without a sign-in.
 * Rejects only if the project can't be reached.
 */
export async function signInToProject(token: string): Promise<void> {
  const auth = projectAuth();
  await auth.authStateReady();
  const uid = userIdOf(token);
  if (auth.currentUser && auth.currentUser.uid !== uid) await signOut(auth);
  if (!uid || auth.currentUser || token === refusedToken) return;
  await signInWithCustomToken(auth, token).catch((failure: { code?: string }) => {
    if (failure.code === 'auth/network-request-failed') throw failure;
    refusedToken = token;
  });
}

/** The user id in a custom token; undefined for any other token. */
function userIdOf(token: string): string | undefined {
  try {
    const content = atob(token.split('.')[1].replaceAll('-', '+').replaceAll('_', '/'));
    return (JSON.parse(content) as { uid?: string }).uid;
  } catch {
    return undefined;
  }
}
