import { test as base, expect, type Locator, type Page } from '@playwright/test';
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createInterface } from 'node:readline';
import type { Entry } from '../server/api.ts';
import { decipher, encipher, seal } from '../server/cipher.ts';
import { contract, type ActionName } from '../server/contract.ts';
import type { Message } from '../server/market/outbox.ts';
import type { Prepared } from '../server/testing.ts';
import { localstorageKeys } from '../src/utility/app-constant.ts';

type Body = Record<string, string>;

/** The controls of the demo server, for saying what exists and reading what arrived. */
export class Demo {
  readonly address: string;

  constructor(address: string) {
    this.address = address;
  }

  private async call<Reply>(control: string, given: object = {}): Promise<Reply> {
    const reply = await fetch(`${this.address}/testing/${control}`, { method: 'POST', body: JSON.stringify(given) });
    return (await reply.json()) as Reply;
  }

  reset = () => this.call('reset');
  journal = () => this.call<Entry[]>('journal');
  /** Everything that the market keeps, line by line. */
  state = () => this.call<string[]>('state');
  codes = () => this.call<Message[]>('codes');
  clock = (minutes: number) => this.call('clock', { minutes });
  /** The next calls of an action answer so, or only later. */
  answers = (action: string, answer: Omit<Prepared, 'action'>) => this.call('answers', { action, ...answer });
  /** All calls answer as usual again. */
  forget = () => this.call('forget');
  people = () => this.call<{ id: number; userName: string }[]>('people');
  hollowed = () => this.call<number>('hollowed');
  do = <Result>(as: string, what: string, given: object = {}) => this.call<Result>('do', { as, what, ...given });

  signIn = (customerId: number) => this.do<string>('customer', 'signs in', { customerId });

  /** Sends a request without the application, each key in the form that the action demands. */
  async ask(action: ActionName, request: Record<string, unknown>, token = ''): Promise<{ status: number; body: Body }> {
    const [method, path] = action.split(' ');
    const marks = new Map(contract[action].split(' ').map((part) => [/^\w*/.exec(part)![0], part]));
    const sealed = Object.entries(request).map(([key, value]) => {
      const mark = marks.get(key) ?? '';
      return [key, mark.includes('*{') ? seal(value) : mark.includes('*') ? encipher(String(value)) : value];
    });
    const isGet = method === 'GET';
    const query = isGet ? `?${new URLSearchParams(sealed as [string, string][])}` : '';
    const reply = await fetch(`${this.address}/c1/api/${path}${query}`, {
      method,
      headers: { Authorization: `Basic ${token}` },
      body: isGet ? undefined : JSON.stringify(Object.fromEntries(sealed)),
    });
    return { status: reply.status, body: JSON.parse((await reply.text()) || 'null') as Body };
  }

  /** What has arrived for an action, oldest first. */
  async requests(action: string): Promise<Entry[]> {
    return (await this.journal()).filter((entry) => entry.action === action);
  }
}

export const test = base.extend<{ demo: Demo }, { server: string }>({
  server: [
    // eslint-disable-next-line no-empty-pattern -- the test tool reads what a fixture needs from this pattern
    async ({}, use) => {
      const environment = { ...process.env, PORT: '0' };
      const child = spawn('node', ['server/main.ts', '--testing', '--blank-pictures'], {
        env: environment,
        stdio: ['ignore', 'pipe', 'inherit'],
      });
      const [address] = (await once(createInterface(child.stdout), 'line')) as [string];
      await use(address);
      child.kill();
    },
    { scope: 'worker' },
  ],
  baseURL: ({ server }, use) => use(server),
  demo: async ({ server }, use) => {
    const demo = new Demo(server);
    await demo.reset();
    await use(demo);
  },
  page: async ({ page, demo: _demo }, use) => {
    await page.addInitScript(() => Object.assign(globalThis, { Ionic: { config: { animated: false } } }));
    const offer = page.locator('app-app-download'); // opens when a menu has been read for a while
    await page.addLocatorHandler(offer, () => offer.getByRole('button', { name: 'Close' }).click());
    await use(page);
  },
});

export { expect };

/** The page in front. The kit keeps covered pages in the document. */
export const front = (page: Page): Locator =>
  page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden, .ion-page-invisible)').last();

/** The modal on top. */
export const modal = (page: Page): Locator => page.locator('ion-modal').last();

/** What the application keeps under a key, deciphered. */
export const stored = (page: Page, key: string): Promise<string | undefined> =>
  page
    .evaluate((name) => localStorage.getItem(name), `KORVALO_1${key}`)
    .then((text) => (text === null ? undefined : decipher(text)));

/** Fills in the sign-in page and sends it. */
export async function signIn(page: Page, userName: string, password = 'dinner-at-7'): Promise<void> {
  await front(page).getByPlaceholder('Email or username').fill(userName);
  await front(page).getByPlaceholder('Password').fill(password);
  await front(page).getByRole('button', { name: 'Continue' }).click();
}

/** Opens a path for a customer who has signed in before. `kept` are further texts of the application's storage. */
export async function returnAs(
  page: Page,
  demo: Demo,
  customerId: number,
  path: string,
  kept: Record<string, string> = {},
): Promise<void> {
  const { customerId: id, isLogin, loginToken } = localstorageKeys;
  const token = await demo.do<string>('customer', 'signs in', { customerId });
  const login = Object.entries({ [id]: String(customerId), [isLogin]: 'true', [loginToken]: token, ...kept });
  await page.addInitScript(
    (keys) => keys.forEach(([key, text]) => (localStorage[key] ??= text)),
    login.map(([key, text]) => [`KORVALO_1${key}`, encipher(text)]),
  );
  await page.goto(path);
}

/** Signs a customer in, who is served at a saved address from a kind of shop: the home page opens. */
export async function enter(page: Page, userName: string, address = 'Home', shopType = 'Restaurants'): Promise<void> {
  await page.goto('/');
  await signIn(page, userName);
  await modal(page)
    .getByRole('button', { name: new RegExp(`^${address},`) })
    .click();
  await front(page).getByRole('button', { name: shopType }).click();
  await page.waitForURL(/food-delivery-home/);
}
