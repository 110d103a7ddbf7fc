import { test as base, expect, type Locator, type Page } from '@playwright/test';
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createInterface } from 'node:readline';
import type { JournalEntry } from '../server/api.ts';
import { decrypt, encrypt, encryptJson } from '../server/cipher.ts';
import { contract, type ActionName } from '../server/contract.ts';
import type { Message } from '../server/market/outbox.ts';
import type { ReplyCompleteness } from '../server/reply-completeness.ts';
import type { PreparedAnswer } from '../server/testing.ts';
import { CalendarDay } from '../src/common/calendar-day.ts';
import { storedChoices, type StoredValues, storedLogin, encryptStored } from './stored-values.ts';

/*
 * The demo server can send more than other operators' servers do. The browser tests receive only the fields that every
 * server sends, and no empty ones. `ANSWERS=null npx playwright test checkout` sends null for missing fields, and
 * `ANSWERS=all` sends everything. `ANSWERS=least npm start` starts the demo with few fields, to try it by hand.
 */

type Body = Record<string, string>;

/**
 * The test controls of the demo server. They prepare data and replies, and return the requests that the server has
 * received.
 */
export class Demo {
  readonly address: string;

  constructor(address: string) {
    this.address = address;
  }

  private async call<Reply>(control: string, input: object = {}): Promise<Reply> {
    const reply = await fetch(`${this.address}/testing/${control}`, { method: 'POST', body: JSON.stringify(input) });
    return (await reply.json()) as Reply;
  }

  reset = () => this.call('reset');
  journal = () => this.call<JournalEntry[]>('journal');
  /** All data of the demo server, as lines of text. */
  marketState = () => this.call<string[]>('state');
  sentMessages = () => this.call<Message[]>('codes');
  advanceClock = (minutes: number) => this.call('clock', { minutes });
  /** Sets the server's clock to a time such as "2027-03-01T23:30". */
  setClock = (moment: string) => this.call('set-clock', { moment });
  /** Sets the reply to the next requests of an action, or delays it. */
  prepareAnswer = (action: string, answer: Omit<PreparedAnswer, 'action'>) =>
    this.call('answers', { action, ...answer });
  /** Removes all prepared replies. */
  clearAnswers = () => this.call('forget');
  /** Sets how many of the optional fields the replies have, until the next reset. */
  setCompleteness = (completeness: ReplyCompleteness = 'all') => this.call('completeness', { completeness });
  people = () => this.call<{ id: number; userName: string; password: string }[]>('people');
  answersWithNulls = () => this.call<number>('answers-with-nulls');
  runCommand = <Result>(as: string, what: string, input: object = {}) =>
    this.call<Result>('do', { as, what, ...input });

  signIn = (customerId: number) => this.runCommand<string>('customer', 'signs in', { customerId });

  /** Sends a request directly, without the application. Values are encrypted as the action requires. */
  async sendRequest(
    action: ActionName,
    request: Record<string, unknown>,
    token = '',
  ): Promise<{ status: number; body: Body }> {
    const [method, path] = action.split(' ');
    const keyFormats = new Map(contract[action].split(' ').map((part) => [/^\w*/.exec(part)![0], part]));
    const encrypted = Object.entries(request).map(([key, value]) => {
      const format = keyFormats.get(key) ?? '';
      return [key, format.includes('*{') ? encryptJson(value) : format.includes('*') ? encrypt(String(value)) : value];
    });
    const isGet = method === 'GET';
    const query = isGet ? `?${new URLSearchParams(encrypted as [string, string][])}` : '';
    const reply = await fetch(`${this.address}/c1/api/${path}${query}`, {
      method,
      headers: { Authorization: `Basic ${token}` },
      body: isGet ? undefined : JSON.stringify(Object.fromEntries(encrypted)),
    });
    return { status: reply.status, body: JSON.parse((await reply.text()) || 'null') as Body };
  }

  /** The requests of an action that the server has received, the oldest first. */
  async requests(action: string): Promise<JournalEntry[]> {
    return (await this.journal()).filter((entry) => entry.action === action && (entry.request || entry.status));
  }
}

/** The demo server of each page. */
const demos = new WeakMap<Page, Demo>();

/**
 * Lets the page open windows and file dialogs only while it handles a tap. Safari refuses them soon afterwards, the
 * browser of these tests only after seconds. The simulated phone may always open them.
 */
function openOnlyDuringTaps(): void {
  let isRefused = false;
  const refuses = () => isRefused && !('phone' in globalThis);
  addEventListener(
    'click',
    ({ isTrusted: isTap }) => {
      if (!isTap) return;
      isRefused = false;
      setTimeout(() => (isRefused = true));
    },
    true,
  );
  const { open } = window;
  window.open = (...values) => (refuses() ? null : open.apply(window, values));
  const { click } = HTMLInputElement.prototype;
  HTMLInputElement.prototype.click = function () {
    if (this.type !== 'file' || !refuses()) click.call(this);
  };
}

export const test = base.extend<{ demo: Demo; animated: boolean }, { server: string }>({
  /** Whether pages and modals are animated, as they are for customers. */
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
    await page.addInitScript(openOnlyDuringTaps);
    // Prevents the banner that offers the phone application, as it could cover buttons at any time.
    await page.addInitScript((texts) => Object.assign(localStorage, texts), encryptStored({ isAppOffered: true }));
    await use(page);
  },
});

export { expect };

/** The visible page. Ionic also keeps covered pages in the document, and the bar of tabs is a page around others. */
export const frontPage = (page: Page): Locator =>
  page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden, .ion-page-invisible, app-tabs)').last();

/** A button of the visible page, by its full name or a regular expression. */
export const button = (page: Page, name: string | RegExp): Locator =>
  frontPage(page).getByRole('button', { name, exact: true });

/** Converts digits to Arabic ones, as an Arabic keyboard types them. */
export const inArabicDigits = (digits: string): string => digits.replace(/\d/g, (digit) => '٠١٢٣٤٥٦٧٨٩'[Number(digit)]);

/** Waits as long as a customer needs to read what has changed on a page. A tap before that buys nothing. */
export const readChanges = (page: Page): Promise<void> => page.waitForTimeout(1000);

/** The newest short message. */
export const toast = (page: Page): Locator => page.locator('ion-toast').last();

/** Scrolls to the end until a list has `length` entries. It tries again, as new entries move the end down. */
export const scrollUntilLoaded = (page: Page, entries: Locator, length: number) =>
  expect(async () => {
    await frontPage(page).locator('main').press('End');
    await expect(entries).toHaveCount(length, { timeout: 1000 });
  }).toPass();

/** The topmost modal. */
export const modal = (page: Page): Locator => page.locator('ion-modal').last();

/** Chooses a day in the calendar that a field opens. The field is a label of the visible page, or an element. */
export async function chooseDay(page: Page, field: string | Locator, day: CalendarDay): Promise<void> {
  await (typeof field === 'string' ? frontPage(page).getByRole('button', { name: field }) : field).click();
  await chooseDayInCalendar(page, day);
}

/** Chooses a day in the calendar that is open. */
export async function chooseDayInCalendar(page: Page, day: CalendarDay): Promise<void> {
  await modal(page)
    .locator('ion-datetime')
    .evaluate((calendar, value) => {
      Object.assign(calendar, { value });
    }, `${day}`);
  await modal(page).getByRole('button', { name: 'OK' }).click();
}

/** Moves the server and the page to noon, and returns the day. An open page notices it when it becomes visible. */
export async function goToNoon(page: Page, demo: Demo, when: 'today' | 'tomorrow'): Promise<CalendarDay> {
  const day = CalendarDay.today().plus(when === 'today' ? 0 : 1);
  const noon = `${day}T12:00`;
  await demo.setClock(noon);
  await page.clock.setFixedTime(Date.parse(noon));
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  return day;
}

/** Reads a value from the application's storage, decrypted. */
export const stored = (page: Page, key: string): Promise<string | undefined> =>
  page
    .evaluate((name) => localStorage.getItem(name), `KORVALO_1${key}`)
    .then((text) => (text === null ? undefined : decrypt(text)));

/** Fills in the sign-in page and sends it. */
export async function signIn(page: Page, userName: string, password = 'dinner-at-7'): Promise<void> {
  await frontPage(page).getByPlaceholder('Email or username').fill(userName);
  await frontPage(page).getByPlaceholder('Password').fill(password);
  await frontPage(page).getByRole('button', { name: 'Continue' }).click();
}

/** Opens a path as a customer who is already signed in. `kept` are further values in the application's storage. */
export async function openAsCustomer(
  page: Page,
  demo: Demo,
  customerId: number,
  path: string,
  kept: StoredValues = {},
) {
  const login = { customerId, lastCustomerId: customerId, isLogin: true, loginToken: await demo.signIn(customerId) };
  await open(page, path, { ...login, ...kept });
}

/** Opens the home page as a customer who has chosen a saved address and a shop type. */
export async function openHomePage(page: Page, userName: string, address?: string, shopType?: string): Promise<void> {
  const demo = demos.get(page)!;
  const { id } = (await demo.people()).find((item) => item.userName === userName)!;
  const signedIn = await storedLogin(demo, id);
  const chosen = await storedChoices(demo, signedIn.loginToken, address, shopType);
  await open(page, '/', { ...signedIn, ...chosen });
  await page.waitForURL(/food-delivery-home/);
}

/** Opens an entry of the menu, which is inside a section. */
export async function openFromMenu(page: Page, section: string, name: string): Promise<void> {
  await page.goto('/app/tabs/appmenu');
  await button(page, section).click();
  await frontPage(page).getByRole('button', { name }).click();
}

/** Fills the fields of a new address that the form requires. */
export async function fillNewAddress(page: Page, street: string, phoneNumber: string): Promise<void> {
  const form = modal(page);
  const texts = { 'First name': 'Theo', 'Last name': 'Lindqvist', 'Phone number': phoneNumber };
  for (const [name, text] of Object.entries({ ...texts, 'Street and building': street }))
    await form.getByLabel(name).fill(text);
  const choices = { 'State or province': 'Merovan', City: 'Talvenna', 'Postal code': '460002' };
  for (const [name, option] of Object.entries(choices)) {
    await form.getByRole('button', { name }).click();
    await modal(page).getByRole('button', { name: option, exact: true }).click();
  }
}

/** Opens a path in the running application, with the navigation state that another page would hand over. */
export async function openWithState(page: Page, path: string, state: object = {}): Promise<void> {
  await frontPage(page).waitFor(); // waits for the start, which would open its own page afterwards
  await page.evaluate(
    ([address, given]) => {
      history.pushState(given, '', address);
      dispatchEvent(new PopStateEvent('popstate', { state: given }));
    },
    [path, state] as const,
  );
}

async function open(page: Page, path: string, kept: StoredValues): Promise<void> {
  const seeding = await page.addInitScript((texts) => Object.assign(localStorage, texts), encryptStored(kept));
  await page.goto(path);
  await seeding.dispose(); // later page loads keep the storage as the application has changed it
}
