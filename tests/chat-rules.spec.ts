/*
 * Checks `tools/chat.rules` by running them in a local Firestore emulator and using the
 * application's own database client against it. The test finds and starts the emulator, signs the
 * client in with made-up tokens, and then tries a table of reads and writes as four different
 * people. The client asks for its user through a callback, so the test changes the person by
 * setting one variable. For each attempt, the names of those who succeeded are compared with the
 * names in the table. The emulator is stopped at the end, even after a failure. Without an
 * emulator or Java, the test is skipped.
 */
import { expect, test } from '@playwright/test';
import { spawn, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, realpathSync } from 'node:fs';
import { createServer, type AddressInfo } from 'node:net';
import path from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { environment } from '../src/environments/environment.ts';
import type { DocumentStore, Query, StoredDocument } from '../src/platform/document-store.ts';

const howToInstall =
  'tools/chat.rules was not tested, because the Firestore emulator or Java is missing. To install the emulator, run ' +
  '"gcloud components install cloud-firestore-emulator" or "apt install google-cloud-cli-firestore-emulator".';

function findEmulator(): string | undefined {
  const folders = (process.env['PATH'] ?? '').split(path.delimiter);
  const gcloud = folders.map((folder) => path.join(folder, 'gcloud')).find(existsSync);
  // If Java can't be started at all, `status` is null, which also counts as missing.
  if (!gcloud || spawnSync('java', ['-version']).status !== 0) return undefined;
  // `gcloud` in the search path may be a link, so its real place is needed. The first `..` removes
  // the file name and the second its folder: `/opt/sdk/bin/gcloud` leads to
  // `/opt/sdk/platform/cloud-firestore-emulator`.
  const folder = path.join(realpathSync(gcloud), '../../platform/cloud-firestore-emulator');
  return [path.join(folder, 'cloud_firestore_emulator')].find(existsSync);
}

async function findFreePort(): Promise<number> {
  // Port 0 lets the system pick a free port. The server closes again so that the emulator can
  // listen there.
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  server.close();
  return port;
}

/** Starts the emulator with the rules, and returns its port and a function that stops it. */
async function startEmulator(emulator: string) {
  const port = await findFreePort();
  // The shell receives the emulator's path as `$0` and these options as `$@`, so spaces in them
  // need no escaping.
  const options = ['start', '--host=127.0.0.1', `--port=${port}`, '--rules=tools/chat.rules'];
  // `cat` waits until its input is closed. This also happens if the test process is killed, so the emulator always ends.
  const shell = spawn('sh', ['-c', '"$0" "$@" & cat; kill 0', emulator, ...options], {
    detached: true, // makes a process group, which `kill 0` ends
    stdio: ['pipe', 'ignore', 'pipe'],
  });
  // Kept for the error message below. Reading the output also prevents a full pipe, which would
  // block the emulator.
  let log = '';
  shell.stderr.on('data', (text) => (log += text));
  /** Ends when the emulator has closed its output, too. */
  const stop = async () => {
    // Closing the input ends `cat`, and `kill 0` then ends the whole group. The wait for `close`
    // is set up before that, so the event can't be missed. A second call finds the input ended and
    // does nothing.
    if (!shell.stdin.writableEnded) await Promise.all([once(shell, 'close'), shell.stdin.end()]);
  };
  // Until the emulator listens, `fetch` fails, and `toPass` tries again every 100 ms for up to 30
  // seconds.
  const isReady = () => fetch(`http://127.0.0.1:${port}`).then(({ ok }) => ok);
  await expect(async () => expect(await isReady()).toBe(true))
    .toPass({ intervals: [100], timeout: 30_000 })
    .catch(async () => {
      // Stopping first lets the rest of the output arrive in `log`.
      await stop();
      throw new Error(`The emulator has not started. ${log}`);
    });
  return { port, stop };
}

/**
 * Encodes one part of a JSON Web Token. `createToken` joins a header and a payload and leaves the
 * signature after the last dot empty.
 */
const encodePart = (part: object) => Buffer.from(JSON.stringify(part)).toString('base64url');
/** A login token as the operator's server creates it for the cloud project. The emulator checks no signature. */
const createToken = (id: number) =>
  `${encodePart({ alg: 'none' })}.${encodePart({ uid: `${id}`, sub: `${id}`, iat: 1, exp: 4e9 })}.`;

/** Answers like the login service of a cloud project, which accepts every token. */
async function answerLogin(_url: unknown, { body }: { body: string }): Promise<Response> {
  const { idToken, token } = JSON.parse(body) as { idToken?: string; token: string };
  // A request without `idToken` is a sign-in. The token it brings is handed back as the login
  // token, so the emulator later sees the id that `createToken` put there.
  if (!idToken) return Response.json({ idToken: token, refreshToken: 'refresh', expiresIn: '3600' });
  // Otherwise the client asks whose login it is. The answer is in the payload, the middle part of
  // the token.
  const { uid } = JSON.parse(Buffer.from(idToken.split('.')[1], 'base64url').toString()) as { uid: string };
  return Response.json({ users: [{ localId: uid }] });
}

/** Opens the application's database client. It is signed in as the customer whose id `getId` returns; 0 is a guest. */
async function openStore(port: number, getId: () => number): Promise<DocumentStore> {
  // The project's name has to be the same as in the address that `writeAsOwner` uses, or the two
  // would work on different data.
  Object.assign(environment.chatProject, { apiKey: 'key', projectId: 'chats', appId: 'app' });
  const { fetch } = globalThis;
  Object.assign(globalThis, { fetch: answerLogin });
  await import('@firebase/auth'); // it keeps the `fetch` that it finds when it loads
  // The real `fetch` must be back before `writeAsOwner` sends its request to the emulator.
  Object.assign(globalThis, { fetch });
  const { connectFirestoreEmulator, getFirestore, setLogLevel } = await import('@firebase/firestore');
  const { chatProject } = await import('../src/platform/cloud-login.ts');
  const { openCloudStore } = await import('../src/platform/cloud-document-store.ts');
  setLogLevel('silent');
  // Firestore accepts this call only before the first use of the database, so it comes before the
  // store is opened.
  connectFirestoreEmulator(getFirestore(chatProject()), '127.0.0.1', port);
  return openCloudStore(() => (getId() ? createToken(getId()) : ''));
}

/** Writes a document without asking the rules. */
async function writeAsOwner(port: number, document: string, ids: Record<string, number>): Promise<void> {
  // Firestore's web interface wants the type with each value: `{ CustomerId: 1001 }` becomes `{
  // CustomerId: { integerValue: 1001 } }`.
  const fields = Object.fromEntries(Object.entries(ids).map(([name, id]) => [name, { integerValue: id }]));
  const url = `http://127.0.0.1:${port}/v1/projects/chats/databases/(default)/documents/${document}`;
  const headers = { Authorization: 'Bearer owner' };
  expect((await fetch(url, { method: 'PATCH', headers, body: JSON.stringify({ fields }) })).ok).toBe(true);
}

/**
 * The keys are the names used in the table of cases. Their order counts: successes are collected
 * in this order and compared with lists, so a row must name people in the same order.
 */
const people = { customer: 1001, provider: 1010, stranger: 1002, guest: 0 };
const { customer, provider, stranger } = people;
const ids = { CustomerId: customer, PartnerId: provider };
const conversations = 'User_Topic/7/ConversationWithUsers';
/**
 * The id joins customer and provider. In the path of the messages, the topic comes first:
 * `7_1001_1010`.
 */
const conversation = `${conversations}/1001_1010`;
const messages = 'Conversations/7_1001_1010/Messages';
const newConversation = { ...ids, ConversationId: '7_1001_1010', CustomerUnReadCount: 0, PartnerUnReadCount: 0 };
// An earlier version has stored conversations with ids that don't contain the ids of the two people.
const oldConversations = 'User_Topic/8/ConversationWithUsers';
/**
 * This id names nobody. The table therefore expects that anyone who is signed in can read and
 * write here, but not a guest.
 */
const oldMessages = 'Conversations/k3JxQ/Messages';

test('the rules for a cloud project let only the two people of a conversation read and write it', async () => {
  const emulator = findEmulator();
  if (!emulator) console.log(howToInstall);
  // Ends the test here if there is no emulator, so `emulator!` below holds.
  test.skip(!emulator, howToInstall);
  const { port, stop } = await startEmulator(emulator!);
  try {
    // The store reads this variable through the callback, and several attempts below use it too.
    // Setting it switches the person.
    let me = customer;
    const store = await openStore(port, () => me);
    // Turns a watch into a single read: the first result stops the watch and resolves the promise.
    // The callback uses `stopWatching`, so it must not run before `watch` has returned.
    const find = (collection: string, query: Query = {}) =>
      new Promise<StoredDocument[]>((resolve, reject) => {
        const stopWatching = store.watch(collection, query, (found) => (stopWatching(), resolve(found)), reject);
      });
    const byTime = { orderBy: 'SendDateTime' };
    // Unless given, the receiver is the other side: the customer if the provider writes, and the
    // provider for anybody else.
    const write = (collection: string, SenderId: number, ReceiverId = me === provider ? customer : provider) =>
      store.add(collection, { SenderId, ReceiverId, SendDateTime: new Date() });

    // Two devices open the same chat for the first time.
    const attempts = [1, 2].map(() => store.create(conversation, newConversation));
    const outcomes = (await Promise.allSettled(attempts)).map(({ status }) => status);
    // Either attempt may win, so the outcomes are sorted before the comparison.
    expect(outcomes.sort()).toEqual(['fulfilled', 'rejected']);
    // The rows that change and remove a message need this one.
    await store.set(`${messages}/first`, { SenderId: customer, ReceiverId: provider, SendDateTime: new Date() });
    await writeAsOwner(port, `${oldConversations}/Zt81b`, ids);

    // A row holds a label, an attempt and the people who may succeed; a row without names must
    // fail for everybody. The order matters: the message `first` is changed before the last row
    // removes it, and the count of 2 is checked after the loop. The attempts are functions, so
    // they use the person set at the time of the call.
    const cases: [what: string, attempt: () => Promise<unknown>, ...allowed: (keyof typeof people)[]][] = [
      ['read the conversation of two people', () => find(conversations, { where: ids }), 'customer', 'provider'],
      ['list a provider’s chats', () => find(conversations, { where: { PartnerId: provider } }), 'provider'],
      ['list a customer’s chats', () => find(conversations, { where: { CustomerId: customer } }), 'customer'],
      ['list all chats', () => find(conversations)],
      ['count messages', () => store.update(conversation, { CustomerUnReadCount: 2 }), 'customer', 'provider'],
      ['create it again', () => store.create(conversation, newConversation)],
      ['hand it to others', () => store.update(conversation, { PartnerId: stranger })],
      ['create it elsewhere', () => store.create(`${conversations}/${me}_1`, newConversation)],
      ['remove it', () => store.remove(conversation)],
      ['read messages', () => find(messages, byTime), 'customer', 'provider'],
      ['write a message', () => write(messages, me), 'customer', 'provider'],
      ['write in the provider’s name', () => write(messages, provider, customer), 'provider'],
      ['write to a stranger', () => write(messages, me, stranger)],
      ['change a message', () => store.update(`${messages}/first`, { Content: 'Hello' }), 'customer'],
      ['read an old conversation', () => find(oldConversations, { where: ids }), 'customer', 'provider'],
      ['write an old message', () => write(oldMessages, me), 'customer', 'provider', 'stranger'],
      ['read old messages', () => find(oldMessages, byTime), 'customer', 'provider', 'stranger'],
      ['remove a message', () => store.remove(`${messages}/first`), 'customer'],
    ];
    for (const [what, attempt, ...allowed] of cases) {
      const successful: string[] = [];
      // One person after the other, because they share `me`.
      for (const [name, id] of Object.entries(people)) {
        me = id;
        // A failure has to look like a refusal. Others, such as a lost connection, fail the test
        // instead of passing as a denied attempt.
        await attempt().then(
          () => successful.push(name),
          (failure: Error) => expect(`${failure}`).toMatch(/permission|for '\w+' @|exists already/i),
        );
      }
      // A soft check lets the remaining rows run, so one run shows the wrong ones together.
      expect.soft(successful, what).toEqual(allowed);
    }
    me = customer;
    // Apart from the count, the conversation is as it was created, so the refused attempts left no
    // trace.
    expect((await find(conversations, { where: ids }))[0].data).toEqual({ ...newConversation, CustomerUnReadCount: 2 });

    // Without a connection, the client must not report that there is no conversation, or a second one is created.
    await stop();
    // Nothing has been read from topic 9 before, so the client has no earlier result to offer.
    const found = find('User_Topic/9/ConversationWithUsers', { where: ids });
    // The timer resolves to `no answer` after half a second. An empty list from `find` would win
    // the race and fail the test.
    expect(await Promise.race([found, setTimeout(500, 'no answer')])).toBe('no answer');
  } finally {
    // Needed if a check fails before the stop above; after that one, it does nothing.
    await stop();
  }
});
