import type { Page } from '@playwright/test';
import { encipher } from '../../server/cipher.ts';
import { labels } from '../../server/data/labels.ts';
import { type LanguageId, languages } from '../../server/texts.ts';
import { Demo, enter, expect } from '../fixtures.ts';
import type { Line } from './lines.ts';
import { readScreen, type Screen } from './screen.ts';
import { watch, type Watched } from './watch.ts';

type Storage = Record<string, string>;

const labelTexts = languages
  .map(({ Id }) => labels(Id).map(({ value }) => value))
  .reduce<string[][]>((rows, texts) => texts.map((text, at) => [...(rows[at] ?? []), text]), []);
const prefix = 'KORVALO_1';
/** Where each visit begins, and where a page leads that has none before it: it asks the server for nothing. */
const doorstep = '/no-access;before=visit';

/** Goes from page to page in a running application, as if another page had led to each. */
export class Visitor {
  readonly page: Page;
  private readonly demo: Demo;
  private errors: string[] = [];
  private readonly storages = new Map<string, Storage>();

  private constructor(page: Page, demo: Demo) {
    page.setDefaultTimeout(15_000);
    this.page = page;
    this.demo = demo;
    page.on('pageerror', ({ message }) => this.errors.push(message));
    page.on('console', (line) => {
      if (line.type() === 'error' && !line.text().startsWith('Failed to load resource')) this.errors.push(line.text());
    });
  }

  static async arrive(page: Page, address: string): Promise<Visitor> {
    await page.addInitScript(watch);
    return new Visitor(page, new Demo(address));
  }

  /** Starts the application for a customer who has been there before. */
  async start(customerId: number, language: LanguageId = 1): Promise<void> {
    const storage = await this.storage(customerId, language);
    const token = customerId && (await this.demo.do<string>('customer', 'signs in', { customerId }));
    await this.begin({ ...storage, ...(token && { [`${prefix}_loginToken`]: encipher(token) }) });
  }

  private async begin(storage: Storage): Promise<void> {
    await this.demo.do('operator', 'configures', { keys: { CustomerAppFirstPagePath: doorstep } });
    await this.store(storage);
    await this.page.goto(doorstep, { waitUntil: 'commit' });
    await this.page.waitForSelector('app-no-access');
  }

  /** Replaces what the browser has stored, from a page without the application: it would write on. */
  private async store(storage: Storage): Promise<void> {
    await this.page.goto('/outbox');
    await this.page.evaluate((kept) => {
      localStorage.clear();
      Object.assign(localStorage, kept);
    }, storage);
  }

  /** What the application has stored for a customer, from the first start on. */
  private async storage(customerId: number, language: LanguageId): Promise<Storage> {
    const name = `${customerId} ${language}`;
    const known = this.storages.get(name);
    if (known) return known;
    if (language !== 1) {
      const { [`${prefix}_languageLabels`]: _labels, ...rest } = await this.storage(customerId, 1);
      await this.begin({ ...rest, [`${prefix}_selectedLanguageId`]: encipher(String(language)) });
    } else {
      await this.enter(customerId);
      await this.begin(await this.readStorage());
    }
    await this.quiet();
    const storage = await this.readStorage();
    this.storages.set(name, storage);
    return storage;
  }

  private async enter(customerId: number): Promise<void> {
    await this.store({});
    const person = (await this.demo.people()).find(({ id }) => id === customerId);
    if (person) return enter(this.page, person.userName);
    await this.page.goto('/');
    await this.page.waitForURL('/sign-in');
  }

  /** Without what the home page showed last: a first visit shows more of a failure. */
  private async readStorage(): Promise<Storage> {
    await this.quiet();
    const { [`${prefix}_lastHomePage`]: _shown, ...kept } = await this.page.evaluate(
      () => ({ ...localStorage }) as Storage,
    );
    return kept;
  }

  /** Waits until the application has asked for nothing for a moment. */
  async quiet(): Promise<void> {
    await this.page.waitForFunction(() => {
      const { calls } = globalThis as unknown as Watched;
      return !calls.running && performance.now() - calls.at > 80;
    });
  }

  /** Opens a page, or what its buttons lead to; `prepare` runs before the last step. */
  async open(path: string, { state = {}, taps = [] }: Line, prepare: () => Promise<unknown>): Promise<void> {
    const steps = [() => this.push(path, state), ...taps.map((name) => () => this.tap(name))];
    for (const step of steps) {
      if (step === steps.at(-1)) await prepare();
      this.errors = [];
      await this.page.evaluate(() => {
        const watched = globalThis as unknown as Watched;
        watched.before = watched.front();
        watched.calls.made = [];
      });
      await step();
      await this.page.waitForFunction(() => {
        const { before, front } = globalThis as unknown as Watched;
        return front() !== before;
      });
      await this.quiet();
    }
  }

  private async push(path: string, state: object): Promise<void> {
    await this.page.evaluate(
      ([address, given]) => {
        history.pushState(given, '', address);
        dispatchEvent(new PopStateEvent('popstate', { state: given }));
      },
      [`/${path}`, state] as const,
    );
  }

  private async tap(name: string | RegExp): Promise<void> {
    const wanted = typeof name === 'string' ? inAnyLanguage(name) : name;
    await this.page.getByRole('button', { name: wanted }).first().click();
  }

  /** Steps back to where the visit began; false when the page has led elsewhere. */
  async leave(): Promise<boolean> {
    const open = this.page.locator('ion-modal, ion-alert, ion-action-sheet');
    for (let left = await open.count(); left > 0; left--) {
      await this.page.evaluate(() => history.back());
      await expect(open).toHaveCount(left - 1);
    }
    await this.page.evaluate(async (start) => {
      await Promise.all([...document.querySelectorAll('ion-toast')].map((toast) => toast.dismiss()));
      if (location.pathname !== start) history.back();
    }, doorstep);
    const isBack = this.page.waitForSelector('app-no-access', { timeout: 500 });
    return isBack.then(
      () => true,
      () => false,
    );
  }

  async look(): Promise<Seen> {
    const screen = await this.page.evaluate(readScreen);
    const calls = await this.page.evaluate(() => (globalThis as unknown as Watched).calls.made);
    return { ...screen, errors: this.errors, calls };
  }
}

export type Seen = Screen & { errors: string[]; calls: string[] };

/** How a button's name begins in any language. */
function inAnyLanguage(name: string): RegExp {
  const texts = labelTexts.filter((one) => one.includes(name)).flat();
  return new RegExp(`^(${[name, ...texts].map((text) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')).join('|')})`);
}
