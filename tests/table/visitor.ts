import type { Page } from '@playwright/test';
import { labels } from '../../server/data/labels.ts';
import { type LanguageId, languages } from '../../server/texts.ts';
import { localstorageKeys } from '../../src/common/app-constant.ts';
import { Demo, openWith } from '../fixtures.ts';
import { choice, type Kept, login, sealed } from '../kept.ts';
import type { Line } from './lines.ts';
import { readScreen, type Screen } from './screen.ts';
import { watch, type Watched } from './watch.ts';

type Storage = Record<string, string>;

/** What a browser writes for files that did not come, and for scripts that the framework takes out of a text. */
const expected = /^(Failed to load resource|Executing inline event handler)/;

const labelTexts = languages
  .map(({ Id }) => labels(Id).map(({ value }) => value))
  .reduce<string[][]>((rows, texts) => texts.map((text, at) => [...(rows[at] ?? []), text]), []);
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
      if (line.type() === 'error' && !expected.test(line.text())) this.errors.push(line.text());
    });
  }

  static async arrive(page: Page, address: string): Promise<Visitor> {
    await page.addInitScript(watch);
    await page.goto(`${address}/outbox`);
    await page.evaluate(() => sessionStorage.setItem('phone', 'ios'));
    return new Visitor(page, new Demo(address));
  }

  /** Starts the application for a customer who has been there before. */
  async start(customerId: number, language: LanguageId = 1): Promise<void> {
    const signedIn: Kept & { loginToken?: string } = customerId ? await login(this.demo, customerId) : {};
    // The server writes to customers in the language that they have chosen.
    await this.demo.ask('POST Common/SetLanguage', { r: language }, signedIn.loginToken);
    await this.begin({ ...(await this.storage(signedIn, language)), ...sealed(signedIn) });
  }

  private async begin(storage: Storage): Promise<void> {
    await this.demo.do('operator', 'changes configuration', {
      keys: { CustomerAppFirstPagePath: doorstep, CustomerAppFirstPagePathWithTab: doorstep },
    });
    await this.restart(doorstep, storage);
    await this.page.waitForSelector('app-no-access');
  }

  /** Opens an address with another storage: the application that still runs can't add to it any more. */
  private async restart(path: string, storage: Storage): Promise<void> {
    await this.page.evaluate((kept) => {
      localStorage.clear();
      Object.assign(localStorage, kept);
      Storage.prototype.setItem = Storage.prototype.removeItem = () => undefined;
    }, storage);
    await this.page.goto(path, { waitUntil: 'commit' });
  }

  /** What the first start leaves for a customer who has chosen an address and a kind of shop. */
  private async storage(signedIn: Kept, language: LanguageId): Promise<Storage> {
    const name = `${signedIn.customerId} ${language}`;
    const known = this.storages.get(name);
    if (known) return known;
    await this.begin({ ...(await this.before(signedIn, language)), ...sealed(signedIn) });
    await this.quiet();
    const storage = await this.page.evaluate(() => ({ ...localStorage }) as Storage);
    this.storages.set(name, storage);
    return storage;
  }

  private async before(signedIn: Kept, language: LanguageId): Promise<Storage> {
    if (language !== 1) {
      const { [`KORVALO_1${localstorageKeys.languageLabels}`]: _english, ...rest } = await this.storage(signedIn, 1);
      return { ...rest, ...sealed({ selectedLanguageId: language }) };
    }
    return signedIn.loginToken ? sealed(await choice(this.demo, signedIn.loginToken as string)) : {};
  }

  /** Waits until the application has asked for nothing for a moment. */
  async quiet(): Promise<void> {
    // A page that has just come, such as one in a tab, may be about to ask.
    await this.page.evaluate(() => ((globalThis as unknown as Watched).calls.at = performance.now()));
    await this.page.waitForFunction(() => {
      const { calls } = globalThis as unknown as Watched;
      return !calls.running && performance.now() - calls.at > 80;
    });
  }

  /** Opens a page, or what its buttons lead to; `prepare` runs before the last step. */
  async open({ at, leadsTo, state = {}, taps = [] }: Line, prepare: () => Promise<unknown>): Promise<void> {
    const steps = [() => openWith(this.page, `/${at}`, state), ...taps.map((name) => () => this.tap(name))];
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
        return front() !== before || document.querySelector('ion-toast'); // it may be back already, with a word why
      });
      await this.quiet();
    }
    if (leadsTo) await this.page.waitForURL(({ pathname }) => pathname === `/${leadsTo}`);
  }

  private async tap(name: string | RegExp): Promise<void> {
    const wanted = typeof name === 'string' ? inAnyLanguage(name) : name;
    await this.page.getByRole('button', { name: wanted }).first().click();
  }

  /** Steps back to where the visit began; false when the page has led elsewhere. */
  async leave(): Promise<boolean> {
    await this.page.evaluate(async (start) => {
      const open = [...document.querySelectorAll('ion-toast, ion-modal, ion-alert, ion-action-sheet')];
      for (const one of open.reverse()) await (one as HTMLIonModalElement).dismiss();
      if (location.pathname !== start) history.back();
    }, doorstep);
    const isBack = this.page.waitForSelector('app-no-access', { timeout: 500 });
    return isBack.then(
      () => true,
      () => false,
    );
  }

  /** As somebody sees the page who has set the letters of their device so many times as large. */
  async enlarge(times: number): Promise<void> {
    await this.page.evaluate((size) => (document.documentElement.style.fontSize = size), `${times * 100}%`);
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
