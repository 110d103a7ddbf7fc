import { test as base, expect, type Locator, type Page } from '@playwright/test';
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createInterface } from 'node:readline';
import type { JournalEntry } from '../server/api.ts';
import { decipher, encipher, encipherJson } from '../server/cipher.ts';
import { contract, type ActionName } from '../server/contract.ts';
import type { Message } from '../server/market/outbox.ts';
import type { Completeness } from '../server/reply-completeness.ts';
import type { PreparedAnswer } from '../server/testing.ts';
import { CalendarDay } from '../src/common/calendar-day.ts';
import { choice, type Kept, login, sealed } from './kept.ts';

/*
 * The demo server sends more than other operators' servers have to. Journeys get what every server sends and no more, without
 * what is empty. `ANSWERS=null npx playwright test checkout` has null there, `ANSWERS=all` sends everything;
 * `ANSWERS=least npm start` is for trying it by hand.
 */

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
  journal = () => this.call<JournalEntry[]>('journal');
  /** Everything that the market keeps, line by line. */
  state = () => this.call<string[]>('state');
  codes = () => this.call<Message[]>('codes');
  clock = (minutes: number) => this.call('clock', { minutes });
  /** Sets the clock, which still shows the real time, to a moment: "2027-03-01T23:30". */
  begin = (moment: string) => this.clock((Date.parse(moment) - Date.now()) / 60_000);
  /** The next calls of an action answer so, or only later. */
  answers = (action: string, answer: Omit<PreparedAnswer, 'action'>) => this.call('answers', { action, ...answer });
  /** All calls answer as usual again. */
  forget = () => this.call('forget');
  /** Until the next reset, answers hold as much as this says. */
  completeness = (completeness: Completeness = 'all') => this.call('completeness', { completeness });
  people = () => this.call<{ id: number; userName: string; password: string }[]>('people');
  answersWithNulls = () => this.call<number>('answers-with-nulls');
  do = <Result>(as: string, what: string, given: object = {}) => this.call<Result>('do', { as, what, ...given });

  signIn = (customerId: number) => this.do<string>('customer', 'signs in', { customerId });

  /** Sends a request without the application, each key in the form that the action demands. */
  async ask(action: ActionName, request: Record<string, unknown>, token = ''): Promise<{ status: number; body: Body }> {
    const [method, path] = action.split(' ');
    const marks = new Map(contract[action].split(' ').map((part) => [/^\w*/.exec(part)![0], part]));
    const sealed = Object.entries(request).map(([key, value]) => {
      const mark = marks.get(key) ?? '';
      return [key, mark.includes('*{') ? encipherJson(value) : mark.includes('*') ? encipher(String(value)) : value];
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

  /** What has arrived for an action as a whole, oldest first. */
  async requests(action: string): Promise<JournalEntry[]> {
    return (await this.journal()).filter((entry) => entry.action === action && (entry.request || entry.status));
  }
}

/** The server that a page talks to. */
const demos = new WeakMap<Page, Demo>();

export const test = base.extend<{ demo: Demo; animated: boolean }, { server: string }>({
  /** Pages and sheets move in and out, as customers have it. */
  animated: [true, { option: true }],
  server: [
    // eslint-disable-next-line no-empty-pattern -- the test tool reads what a fixture needs from this pattern
    async ({}, use) => {
      const environment = { ANSWERS: 'least', ...process.env, PORT: '0' };
      const child = spawn('node', ['server/main.ts', '--testing', '--plain'], {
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
  page: async ({ animated, page, demo }, use) => {
    demos.set(page, demo);
    await page.addInitScript((config) => Object.assign(globalThis, { Ionic: { config } }), { animated });
    // Else the phone application would be offered over the first menu, between any two steps.
    await page.addInitScript((texts) => Object.assign(localStorage, texts), sealed({ isAppOffered: true }));
    await use(page);
  },
});

export { expect };

/** The page in front. The kit keeps covered pages in the document. */
export const front = (page: Page): Locator =>
  page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden, .ion-page-invisible)').last();

/** A button of that page, by its whole name; an expression describes it otherwise. */
export const button = (page: Page, name: string | RegExp): Locator =>
  front(page).getByRole('button', { name, exact: true });

/** The same digits, typed on an Arabic keyboard. */
export const inArabic = (digits: string): string => digits.replace(/\d/g, (digit) => '٠١٢٣٤٥٦٧٨٩'[Number(digit)]);

/** The newest message. */
export const toast = (page: Page): Locator => page.locator('ion-toast').last();

/** Scrolls on until a list is so long. Entries that come while the key is pressed move its end away. */
export const readOn = (page: Page, entries: Locator, length: number) =>
  expect(async () => {
    await front(page).locator('main').press('End');
    await expect(entries).toHaveCount(length, { timeout: 1000 });
  }).toPass();

/** The modal on top. */
export const modal = (page: Page): Locator => page.locator('ion-modal').last();

/** Chooses a day in the calendar that a field of the page opens, or one of a sheet. */
export async function chooseDay(page: Page, field: string | Locator, day: CalendarDay): Promise<void> {
  await (typeof field === 'string' ? front(page).getByRole('button', { name: field }) : field).click();
  await modal(page)
    .locator('ion-datetime')
    .evaluate((calendar, value) => {
      Object.assign(calendar, { value });
    }, `${day}`);
  await modal(page).getByRole('button', { name: 'OK' }).click();
}

/** Noon of the next day, for the server and for the open page, which sees it when somebody looks at it again. */
export async function passDay(page: Page, demo: Demo): Promise<void> {
  const noon = `${CalendarDay.today().plus(1)}T12:00`;
  await demo.begin(noon);
  await page.clock.setFixedTime(Date.parse(noon));
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
}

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

/** Opens a path for a customer who has signed in before. `kept` lies in the application's storage beside the login. */
export async function returnAs(page: Page, demo: Demo, customerId: number, path: string, kept: Kept = {}) {
  await open(page, path, { customerId, isLogin: true, loginToken: await demo.signIn(customerId), ...kept });
}

/** Opens the home page for a customer who is served at a saved address from a kind of shop. */
export async function enter(page: Page, userName: string, address?: string, shopType?: string): Promise<void> {
  const demo = demos.get(page)!;
  const { id } = (await demo.people()).find((one) => one.userName === userName)!;
  const signedIn = await login(demo, id);
  const chosen = await choice(demo, signedIn.loginToken, address, shopType);
  await open(page, '/', { ...signedIn, ...chosen });
  await page.waitForURL(/food-delivery-home/);
}

/** Opens an entry of the member menu, which lies in one of its sections. */
export async function openFromMenu(page: Page, section: string, name: string): Promise<void> {
  await page.goto('/app/tabs/appmenu');
  await button(page, section).click();
  await front(page).getByRole('button', { name }).click();
}

/** Opens a path in the running application, with what another page would hand over. */
export async function openWith(page: Page, path: string, state: object = {}): Promise<void> {
  await front(page).waitFor(); // the start would open its own page afterwards
  await page.evaluate(
    ([address, given]) => {
      history.pushState(given, '', address);
      dispatchEvent(new PopStateEvent('popstate', { state: given }));
    },
    [path, state] as const,
  );
}

async function open(page: Page, path: string, kept: Kept): Promise<void> {
  const seeding = await page.addInitScript((texts) => Object.assign(localStorage, texts), sealed(kept));
  await page.goto(path);
  await seeding.dispose(); // from now on the application's storage is its own
}
