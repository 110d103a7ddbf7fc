import type { Page } from '@playwright/test';
import { labels } from '../../server/data/labels.ts';
import { type LanguageId, languages } from '../../server/texts.ts';
import { localstorageKeys } from '../../src/common/app-constant.ts';
import { Demo, openWithState } from '../fixtures.ts';
import { storedChoices, type StoredValues, storedLogin, encryptStored } from '../stored-values.ts';
import type { PageCase } from './page-cases.ts';
import { readScreen, type Screen } from './screen.ts';
import { watchRequests, type BrowserState } from './watch.ts';

type Storage = Record<string, string>;

/** Console messages to ignore: for failed requests, and for scripts that Angular has removed from a text. */
const ignoredMessages = /^(Failed to load resource|Executing inline event handler)/;

/** The texts of each label in all languages. */
const labelTexts = languages
  .map(({ Id }) => labels(Id).map(({ value }) => value))
  .reduce<string[][]>((rows, texts) => texts.map((text, index) => [...(rows[index] ?? []), text]), []);
/** The page on which each visit begins, and to which pages without a previous page return. It sends no requests. */
const startPath = '/no-access;before=visit';

/** Opens one page after the other in the running application, as if a link had led there. */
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
      if (line.type() === 'error' && !ignoredMessages.test(line.text())) this.errors.push(line.text());
    });
  }

  static async create(page: Page, address: string): Promise<Visitor> {
    await page.addInitScript(watchRequests);
    await page.goto(`${address}/outbox`);
    await page.evaluate(() => sessionStorage.setItem('phone', 'ios'));
    return new Visitor(page, new Demo(address));
  }

  /** Starts the application as a customer who has used it before. */
  async start(customerId: number, language: LanguageId = 1): Promise<void> {
    const signedIn: StoredValues & { loginToken?: string } = customerId ? await storedLogin(this.demo, customerId) : {};
    // Tells the server the customer's language, in which it writes messages.
    await this.demo.sendRequest('POST Common/SetLanguage', { r: language }, signedIn.loginToken);
    await this.openStartPage({ ...(await this.storage(signedIn, language)), ...encryptStored(signedIn) });
  }

  private async openStartPage(storage: Storage): Promise<void> {
    await this.demo.runCommand('operator', 'changes configuration', {
      keys: { CustomerAppFirstPagePath: startPath, CustomerAppFirstPagePathWithTab: startPath },
    });
    await this.restart(startPath, storage);
    await this.page.waitForSelector('app-no-access');
  }

  /**
   * Opens an address with another content of the storage, and keeps the application that is still running from changing
   * it.
   */
  private async restart(path: string, storage: Storage): Promise<void> {
    await this.page.evaluate((kept) => {
      localStorage.clear();
      Object.assign(localStorage, kept);
      Storage.prototype.setItem = Storage.prototype.removeItem = () => undefined;
    }, storage);
    await this.page.goto(path, { waitUntil: 'commit' });
  }

  /**
   * Returns what the application stores at its first start for a customer who has chosen an address and a shop type.
   */
  private async storage(signedIn: StoredValues, language: LanguageId): Promise<Storage> {
    const name = `${signedIn.customerId} ${language}`;
    const knownStorage = this.storages.get(name);
    if (knownStorage) return knownStorage;
    await this.openStartPage({ ...(await this.initialStorage(signedIn, language)), ...encryptStored(signedIn) });
    await this.waitForRequests();
    const storage = await this.page.evaluate(() => ({ ...localStorage }) as Storage);
    this.storages.set(name, storage);
    return storage;
  }

  private async initialStorage(signedIn: StoredValues, language: LanguageId): Promise<Storage> {
    if (language !== 1) {
      const { [`KORVALO_1${localstorageKeys.languageLabels}`]: _english, ...rest } = await this.storage(signedIn, 1);
      return { ...rest, ...encryptStored({ selectedLanguageId: language }) };
    }
    return signedIn.loginToken ? encryptStored(await storedChoices(this.demo, signedIn.loginToken as string)) : {};
  }

  /** Waits until the application has sent no requests for a moment. */
  async waitForRequests(): Promise<void> {
    // A page that has just opened may be about to send its first request.
    await this.page.evaluate(() => ((globalThis as unknown as BrowserState).calls.at = performance.now()));
    await this.page.waitForFunction(() => {
      const { calls } = globalThis as unknown as BrowserState;
      return !calls.running && performance.now() - calls.at > 80;
    });
  }

  /** Opens a page, and taps the given buttons. `prepare` runs before the last step. */
  async open({ pagePath, leadsTo, state = {}, taps = [] }: PageCase, prepare: () => Promise<unknown>): Promise<void> {
    const steps = [() => openWithState(this.page, `/${pagePath}`, state), ...taps.map((name) => () => this.tap(name))];
    for (const step of steps) {
      if (step === steps.at(-1)) await prepare();
      this.errors = [];
      await this.page.evaluate(() => {
        const watched = globalThis as unknown as BrowserState;
        watched.before = watched.front();
        watched.calls.actions = [];
      });
      await step();
      await this.page.waitForFunction(() => {
        const { before, front } = globalThis as unknown as BrowserState;
        // The page may have closed again with a message.
        return front() !== before || document.querySelector('ion-toast');
      });
      await this.waitForRequests();
    }
    if (leadsTo) await this.page.waitForURL(({ pathname }) => pathname === `/${leadsTo}`);
  }

  private async tap(name: string | RegExp): Promise<void> {
    const wanted = typeof name === 'string' ? inAnyLanguage(name) : name;
    await this.page.getByRole('button', { name: wanted }).first().click();
  }

  /** Goes back to the page on which the visit began. Returns false if that fails. */
  async leave(): Promise<boolean> {
    await this.page.evaluate(async (start) => {
      const open = [...document.querySelectorAll('ion-toast, ion-modal, ion-alert, ion-action-sheet')];
      for (const item of open.reverse()) await (item as HTMLIonModalElement).dismiss();
      if (location.pathname !== start) history.back();
    }, startPath);
    const isBack = this.page.waitForSelector('app-no-access', { timeout: 500 });
    return isBack.then(
      () => true,
      () => false,
    );
  }

  /** Makes all texts larger, as the device's settings can do. */
  async enlarge(times: number): Promise<void> {
    await this.page.evaluate((size) => (document.documentElement.style.fontSize = size), `${times * 100}%`);
  }

  /** Changes the window's height, until the returned function is called. */
  async lower(height: number): Promise<() => Promise<void>> {
    const size = this.page.viewportSize()!;
    await this.page.setViewportSize({ ...size, height });
    return () => this.page.setViewportSize(size);
  }

  async look(): Promise<PageFacts> {
    const screen = await this.page.evaluate(readScreen);
    const calls = await this.page.evaluate(() => (globalThis as unknown as BrowserState).calls.actions);
    return { ...screen, errors: this.errors, calls };
  }
}

export type PageFacts = Screen & { errors: string[]; calls: string[] };

/** Matches the beginning of a button's name in any language. */
function inAnyLanguage(name: string): RegExp {
  const texts = labelTexts.filter((item) => item.includes(name)).flat();
  return new RegExp(`^(${[name, ...texts].map((text) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')).join('|')})`);
}
