/*
 * Signs in with a series of tokens against a stubbed `fetch` and checks who is the current user
 * after each one. The steps depend on their order, because the signed-in user and the last refused
 * token carry over from one to the next.
 */
import { environment } from '../environments/environment.ts';

const part = (value: object) => btoa(JSON.stringify(value)).replace(/=+$/, '');
const customToken = (uid: string) => `${part({ alg: 'RS256' })}.${part({ uid })}.signed`;
const json = (value: object, status = 200) => Promise.resolve(new Response(JSON.stringify(value), { status }));

/**
 * A copy, because the test overwrites fields of the shared object itself.
 */
const settings = { ...environment.chatProject };
afterEach(() => {
  vi.unstubAllGlobals();
  Object.assign(environment.chatProject, settings);
});

it('makes a customer known to the project that has issued their token, and forgets the one before', async () => {
  let answer = (token: string) => json({ idToken: token, refreshToken: 'more', expiresIn: '3600' });
  vi.stubGlobal('fetch', (address: string, { body }: { body: string }) => {
    const { token, idToken } = JSON.parse(body) as { token: string; idToken: string };
    if (address.includes(':signInWithCustomToken')) return answer(token);
    // The stub hands the custom token back as the ID token, so the uid can be read from its middle
    // part.
    return json({ users: [{ localId: (JSON.parse(atob(idToken.split('.')[1])) as { uid: string }).uid }] });
  });
  Object.assign(environment.chatProject, { apiKey: 'key', projectId: 'chats', appId: 'app' });
  const { getAuth } = await import('@firebase/auth'); // from now on it uses this `fetch`
  const { chatProject, signInToProject } = await import('./cloud-login.ts');
  const known = async (token: string) => {
    await signInToProject(token);
    return getAuth(chatProject()).currentUser?.uid;
  };

  expect(await known(customToken('1001'))).toBe('1001');
  expect(await known(customToken('1002'))).toBe('1002');
  // Without dots there is no second part to decode, so customer 1002 is only signed out.
  expect(await known('a token of another kind')).toBeUndefined();
  answer = () => json({ error: { code: 400, message: 'INVALID_CUSTOM_TOKEN' } }, 400);
  expect(await known(customToken('1001'))).toBeUndefined();
  answer = () => Promise.reject(new TypeError('Failed to fetch'));
  // A request would now reject, so resolving shows that none was made.
  expect(await known(customToken('1001')), 'a refused token is not sent again').toBeUndefined();
  await expect(known(customToken('1002'))).rejects.toThrow('network-request-failed');
});
