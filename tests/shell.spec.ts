/*
 * Exercises the start of the application, its behaviour when the connection, the store or its own
 * code fails, and its use by keyboard. A test sets up a condition by an operator's command, a
 * prepared answer, a route, an init script or an offline context, and then checks what the page
 * shows. What reached the server is read from the demo's journal, what was kept from the browser's
 * store. Routes and init scripts must be in place before the load or click they are to affect.
 * Several tests wait with isPrepared before they cut the connection or block scripts, so that the
 * background loading is over by then.
 */
import type { Locator, Page } from '@playwright/test';
import { decrypt, encrypt } from '../server/cipher.ts';
import { labelText } from '../server/data/labels.ts';
import type { SimulatedPhone } from '../src/platform/scripted-phone.ts';
import {
  button,
  openHomePage,
  expect,
  frontPage,
  modal,
  openAsCustomer,
  openWithState,
  signIn,
  stored,
  test,
  toast,
} from './fixtures.ts';
import { foodOrder, openStartPage } from './purchase-list.ts';

/**
 * Exists as a global in the browser, not in the test process, so it may be used only inside
 * functions given to page.evaluate.
 */
declare const phone: SimulatedPhone;

/**
 * Written out here, as it is expected on starts that have no labels yet. The three texts below are
 * looked up in the server's label data.
 */
const noLabelsYet = 'No Internet Access';
const noConnection = labelText('Connection.NoInternet', 1);
const checkConnection = labelText('Connection.NoInternet.Message', 1);
const retry = labelText('Connection.Retry', 1);

/** Whether the files for use without a connection have been loaded. The pictures are loaded last. */
const isPrepared = (page: Page) =>
  page.waitForFunction(() => performance.getEntriesByName(`${location.origin}/assets/servicedown.gif`).length > 0);

test('a first start in one country fetches each thing once and stores it under the configured prefix', async ({
  demo,
  page,
}) => {
  await page.goto('/');
  await expect(frontPage(page).getByRole('heading', { name: 'Sign in or sign up' })).toBeVisible();
  await expect(page).toHaveURL('/sign-in');
  await expect(frontPage(page).getByPlaceholder('Email or username')).toBeVisible();
  await expect.poll(() => demo.requests('Common/GetAppLoadInformation')).toHaveLength(1);

  // The first two requests may come in either order: slice takes two entries, and arrayContaining
  // demands both without regard to their places.
  const journal = await demo.journal();
  expect(journal.map(({ action, request }) => [action, request]).slice(0, 2)).toEqual(
    expect.arrayContaining([
      ['Common/FetchLocaleResources', { l: '1' }],
      ['Common/SetLanguage', { r: 1 }],
    ]),
  );
  expect(journal.every(({ token }) => token === '')).toBe(true);

  // This key is awaited before the store is copied, since a copy taken earlier could lack entries
  // that are still being written.
  await expect.poll(() => page.evaluate(() => Object.keys(localStorage))).toContain('KORVALO_1shopTypeListLength');
  const stored = await page.evaluate(() => ({ ...localStorage }) as Record<string, string>);
  // The prefix is compared without a following underscore, because KORVALO_1shopTypeListLength has
  // none. The configuration is the one key outside the prefix.
  expect(Object.keys(stored).filter((key) => !key.startsWith('KORVALO_1'))).toEqual(['configuration LIVE']);
  // Takes the entries that are not to be decrypted out of the copy, and the rest goes through
  // decrypt below. A new entry stored as plain text has to be named here too.
  const {
    'configuration LIVE': _configuration,
    KORVALO_1_languageLabels: labels,
    KORVALO_1_fetchedLanguageId: _language,
    KORVALO_1_memberMenu: _menu,
    KORVALO_1_ownLabels: _ownLabels,
    ...encrypted
  } = stored;
  expect(JSON.parse(labels)).toContainEqual({ key: 'Common.Continue', value: 'Continue' });
  expect(Object.values(encrypted).map(decrypt)).toContain('1');

  // A reload asks for the labels again although they are stored, so the journal then holds the
  // same request twice.
  await page.reload();
  await expect(page).toHaveURL('/sign-in');
  await expect(frontPage(page).getByRole('button', { name: 'Continue' })).toBeVisible();
  await expect
    .poll(async () => (await demo.requests('Common/FetchLocaleResources')).map(({ request }) => request))
    .toEqual([{ l: '1' }, { l: '1' }]);
});

test('a browser that is too old reads so, and nothing starts', async ({ demo, page }) => {
  // An unknown property in the condition makes this browser an old one.
  await page.route('**/styles-*.css', async (route) => {
    // The real stylesheet is fetched and passed on with one change. A string pattern makes replace
    // change just the first match.
    const reply = await route.fetch();
    await route.fulfill({ response: reply, body: (await reply.text()).replace('(contain-intrinsic-size', '(unknown') });
  });
  await page.goto('/');
  for (const text of ['This browser is too old', 'Este navegador es demasiado antiguo', 'هذا المتصفح قديم'])
    await expect(page.getByText(text)).toBeVisible();
  await expect(page.getByAltText('loading...')).toBeHidden();
  // An empty root and an empty journal would also be seen if one looked too early, so the page
  // first gets time to finish its requests.
  await page.waitForLoadState('networkidle');
  await expect(page.locator('app-root')).toBeEmpty();
  expect(await demo.journal()).toEqual([]);
});

test('a deeper address opens after the whole start-up; an unknown one leads to the first screen', async ({ page }) => {
  await page.goto('/no-access');
  await expect(frontPage(page).getByRole('heading', { name: labelText('NoAccess', 1) })).toBeVisible();
  await expect(frontPage(page).getByRole('button', { name: 'Refresh' })).toBeVisible();
  // The expected address is compared as a whole, so the unknown path and its query must both be
  // gone.
  await page.goto('/nobody-serves-this?x=1');
  await expect(page).toHaveURL('/sign-in');
});

test('of several countries the customer chooses one, and its server, language and direction follow', async ({
  demo,
  page,
}) => {
  // The list of several countries is borrowed from the UAT configuration and given to the one
  // under test.
  const { CountryEnum } = (await (await page.request.get('/hosted/configuration/UAT')).json()) as {
    CountryEnum: object;
  };
  await demo.runCommand('operator', 'changes configuration', { keys: { CountryEnum } });
  await page.goto('/');
  await expect(frontPage(page).getByRole('heading', { name: 'Select Country' })).toBeVisible();
  // Until a country is chosen no labels may be requested, as the choice decides both the language
  // and the country sent with that request.
  expect(await demo.requests('Common/FetchLocaleResources')).toEqual([]);

  await frontPage(page).getByRole('radio', { name: 'Sahrania' }).click();
  await frontPage(page).getByRole('button', { name: 'Continue' }).click();
  await expect(frontPage(page).getByRole('button', { name: 'متابعة' })).toBeVisible();
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
  expect(await demo.requests('Common/FetchLocaleResources')).toMatchObject([{ request: { l: '3' }, countryId: 3 }]);

  // The second start shows no selection: the stored choice leads straight to the Arabic page, and
  // the newest request again carries country 3.
  await page.goto('/');
  await expect(frontPage(page).getByRole('button', { name: 'متابعة' })).toBeVisible();
  expect((await demo.requests('Common/FetchLocaleResources')).at(-1)).toMatchObject({
    request: { l: '3' },
    countryId: 3,
  });
  // this request has no language, so the header decides
  await expect.poll(() => stored(page, '_ShopTypeList')).toContain('المطاعم');

  // Two ways to make a stored choice useless. The first round drops country 3, the one chosen
  // above, from the list. The second restores the full list but changes CustomerAppId, so the
  // choices stored under the old prefix no longer count. Each round must ask again.
  const left = (CountryEnum as { Id: number }[]).filter(({ Id }) => Id !== 3);
  const select = frontPage(page).getByRole('heading', { name: 'Select Country' });
  for (const keys of [{ CountryEnum: left }, { CountryEnum, CustomerAppId: 'KORVALO_2' }]) {
    await demo.runCommand('operator', 'changes configuration', { keys });
    await page.goto('/');
    await expect(select).toBeVisible();
    await frontPage(page).getByRole('radio', { name: 'Ondaria' }).click();
    await frontPage(page).getByRole('button', { name: 'Continue' }).click();
    await expect(frontPage(page).getByPlaceholder('Password')).toBeVisible();
  }
});

// The entries differ in which fields they have, so the cast gives them one type in which each
// field is optional. The loop applies just what an entry contains.
for (const [name, prepare] of Object.entries({
  'a document without countries': { configuration: { CountryEnum: [] } },
  'a service that is closed on Android': {
    configuration: { CustomerAppAndroidServiceStatus: 'false' },
    phone: 'android',
  },
  'a service that is closed on iPhones': { configuration: { CustomerAppAppleServiceStatus: 'false' }, phone: 'ios' },
  'labels that are refused': { answer: { status: 500 } },
  'labels that do not decrypt': { answer: { body: { e: '', r: 'nonsense' } } },
} as Record<string, { configuration?: object; answer?: { status?: number; body?: unknown }; phone?: string }>)) {
  test(`${name}: a clear screen and a way on`, async ({ demo, page }) => {
    if (prepare.configuration)
      await demo.runCommand('operator', 'changes configuration', { keys: prepare.configuration });
    if (prepare.answer) await demo.prepareAnswer('Common/FetchLocaleResources', prepare.answer);
    await page.goto(prepare.phone ? `/?phone=${prepare.phone}` : '/');
    // One pattern covers both screens, so an entry needn't say which of the two it leads to.
    await expect(frontPage(page).getByRole('heading', { name: /tidying up|maintenance/ })).toBeVisible();
    // On Android the way on is to close the app, which is seen as a call recorded by the simulated
    // phone. The test ends there, while the other entries go on with Refresh.
    if (prepare.phone === 'android') {
      await frontPage(page).getByRole('button', { name: 'Close App' }).click();
      await expect.poll(() => page.evaluate(() => phone.calls.map(({ method }) => method))).toContain('exitApp');
      return;
    }
    // Takes the fault away before Refresh is tapped. With the fault still in place the same screen
    // would come back.
    await demo.reset();
    await frontPage(page).getByRole('button', { name: 'Refresh' }).click();
    await expect(page).toHaveURL('/sign-in');
  });
}

for (const [name, keys] of Object.entries({
  'that does not exist': { CustomerAppFirstPagePathWithTab: '/app/tabs/no-such-page', TemplateId: 9 },
  'without a name': { CustomerAppFirstPagePathWithTab: '', TemplateId: '' },
})) {
  test(`a first page ${name} in the operator’s settings leaves the built-in one, with its tabs`, async ({
    demo,
    page,
  }) => {
    await demo.runCommand('operator', 'changes configuration', { keys });
    // The init script runs before the page's own scripts at each load. It stands in for the phone
    // parameter of the address, since openHomePage is given no address here.
    await page.addInitScript(() => sessionStorage.setItem('phone', 'ios'));
    await openHomePage(page, 'maren.oduya@example.com');
    await expect(page.getByRole('tab', { name: 'Home' })).toHaveAttribute('aria-selected', 'true');
    await expect(frontPage(page).getByText('Hi Maren Oduya')).toBeVisible();
  });
}

// The second answer looks like a success by its status, but its body is a web page and not a
// configuration. Both must be treated as no news.
for (const [name, answer] of Object.entries({
  'without news of the configuration': { status: 500 },
  'behind a hotel’s own login page': { status: 200, contentType: 'text/html', body: '<h1>Welcome to our hotel</h1>' },
})) {
  test(`a start ${name} goes on with the last one`, async ({ page }) => {
    // This first visit runs without the route, so that there is a last configuration to go on
    // with.
    await page.goto('/');
    await expect(page).toHaveURL('/sign-in');
    await page.route('**/hosted/configuration/*', (route) => route.fulfill(answer));
    // The third start shows that the failed request of the second has not spoilt what was stored.
    for (const _start of ['second', 'third']) {
      await page.goto('/');
      await expect(frontPage(page).getByRole('button', { name: 'Continue' })).toBeVisible();
      await page.waitForTimeout(500); // gives the reply time to come
      await expect(page).toHaveURL('/sign-in');
    }
  });
}

for (const store of ['full', 'forbidden']) {
  test(`a store that is ${store} lasts for the visit`, async ({ page }) => {
    // The function is sent to the browser as text and can't see the variable store, so the flag is
    // passed as its argument.
    await page.addInitScript((isFull) => {
      const refuse = () => {
        throw new DOMException('No.');
      };
      // A full store can still be read, and just setItem throws. The patch on the prototype covers
      // localStorage and sessionStorage alike, and the return skips the loop below.
      if (isFull) return void Object.assign(Storage.prototype, { setItem: refuse });
      // In a forbidden store the mere access to the property throws, before any method can be
      // called.
      for (const name of ['localStorage', 'sessionStorage']) Object.defineProperty(globalThis, name, { get: refuse });
    }, store === 'full');
    await page.goto('/');
    await signIn(page, 'maren.oduya@example.com');
    // From here on the test stays in the same document. It makes no further page load, as the
    // title promises the values just for the visit.
    await modal(page).getByRole('button', { name: 'Home,' }).click();
    await frontPage(page).getByRole('button', { name: 'Restaurants' }).click();
    await expect(frontPage(page).locator('app-food-delivery-vendor-component').first()).toBeVisible();
  });
}

test('a damaged store counts as an empty one', async ({ page }) => {
  await page.goto('/');
  await expect(page).toHaveURL('/sign-in');
  // Damages each stored entry, the configuration included. The text is not valid JSON, and the
  // next start must do without all of them.
  await page.evaluate(() => Object.keys(localStorage).forEach((key) => localStorage.setItem(key, '{damaged')));
  await page.goto('/');
  await expect(frontPage(page).getByRole('button', { name: 'Continue' })).toBeVisible();
});

test('what the last visit has left breaks a start only once', async ({ page }) => {
  const faults: string[] = [];
  // Gathers the console's errors for the whole test. The loop below empties the list between a
  // start that may fail and one that must not.
  page.on('console', (message) => void (message.type() === 'error' && faults.push(message.text())));
  const read = (key: string) => page.evaluate((name) => localStorage.getItem(name), key);
  const [home, languages] = ['KORVALO_1_lastHomePage', 'KORVALO_1_allAvailableLanguages'];
  // Loads the home page and waits until it has been stored again with its categories. The
  // replacement below needs that text, and so does the proof that a bad entry was overwritten.
  const begin = async () => {
    await page.goto('/');
    await expect(frontPage(page).locator('app-food-delivery-vendor-component').first()).toBeVisible();
    await expect.poll(() => read(home)).toContain('"categories"');
  };
  await openHomePage(page, 'maren.oduya@example.com');
  await begin();
  // Puts null before the first category, so "categories":[{…}] becomes "categories":[null,{…}].
  // The text is still valid JSON, and the fault shows when the page is drawn. This entry is edited
  // as plain text, while the languages are encrypted.
  const odd = (await read(home))!.replace('"categories":[', '"categories":[null,');
  for (const [key, text] of [
    [languages, encrypt('[null]')], // with this value no page opens
    [home, odd], // with this value a row of the page is missing
  ]) {
    await page.goto('/ngsw.json'); // a page on which the application isn't running
    // Written while the application isn't running, so that it can't overwrite the value before the
    // next start reads it.
    await page.evaluate(([name, value]) => localStorage.setItem(name, value), [key, text]);
    await page.goto('/');
    await expect(frontPage(page).locator('app-food-delivery-vendor-component').first()).toBeVisible();
    // Proves that the odd home page really caused an error. For the languages no error in the
    // console is demanded.
    if (key === home) await expect.poll(() => faults.length).toBeGreaterThan(0);
    // Leaves the application before the list is emptied, so that late errors of the first start
    // aren't counted against the second.
    await page.goto('/ngsw.json');
    faults.length = 0;
    await begin();
    expect(faults).toEqual([]);
  }
});

test('a lost connection is waited out, then said over what stands, and nothing typed is lost', async ({
  context,
  demo,
  page,
}) => {
  await openAsCustomer(page, demo, 1001, '/my-address');
  // The background loading must be over, or going offline would break it as well.
  await isPrepared(page);
  const edit = frontPage(page).getByRole('button', { name: 'Edit' }).first();
  await context.setOffline(true);
  await edit.click(); // the code of the form has not been loaded yet
  await expect(toast(page)).toContainText(checkConnection);
  await context.setOffline(false);
  await edit.click();
  const message = page.getByRole('dialog', { name: noConnection });
  // Looks in the first modal, which is the form. The message about the connection later stands
  // over it as another one.
  const field = page.locator('ion-modal').first().getByRole('textbox').first();
  await field.fill('Half');
  // The first cut ends after about a second, and the typing goes on in the same field. The second
  // cut lasts until the message appears.
  await context.setOffline(true);
  await page.waitForTimeout(1000);
  await context.setOffline(false);
  await field.pressSequentially(' typed');
  await context.setOffline(true);
  await expect(message).toBeVisible();
  // Going back must close neither the message nor the form under it: Retry is still there to be
  // tapped, and the field keeps its text to the end.
  await page.goBack();
  await modal(page).getByRole('button', { name: retry }).click();
  await expect(toast(page)).toContainText(checkConnection);
  await context.setOffline(false);
  await expect(message).toHaveCount(0);
  await expect(field).toBeFocused();
  await expect(field).toHaveValue('Half typed');
});

test('a tap counts while code fails to load: it opens once, and not for whoever has gone on', async ({ page }) => {
  // Scripts requested before this moment are aborted. cutOff(600) called at 10000 blocks them
  // until 10600, and later attempts pass. The test taps once, so the application itself has to try
  // again.
  let cutUntil = 0;
  const cutOff = (time: number) => (cutUntil = Date.now() + time);
  await page.route('**/*.js', (route) => (Date.now() < cutUntil ? route.abort() : route.continue()));
  const tap = (name: string | RegExp) => button(page, name).click();
  const modals = page.locator('ion-modal');
  await openHomePage(page, 'maren.oduya@example.com');

  cutOff(600);
  await tap('Menu');
  const menu = page.locator('ion-menu');
  await menu.getByRole('button', { name: 'Help' }).click();
  cutOff(600);
  await menu.getByRole('button', { name: 'Support tickets' }).click();
  await expect(page).toHaveURL('/tickets-list');
  await tap('New ticket');
  await modal(page).getByRole('textbox').first().fill('Late');
  // Going back once closes the ticket form, though its code came late. The next step back then
  // leaves the list.
  await page.goBack();
  await expect(modals).toHaveCount(0);
  await page.goBack();

  // The cut is long enough for the sign of waiting to be seen. The double click must still give a
  // single modal, which one step back closes.
  cutOff(4000);
  await frontPage(page).locator('.place').dblclick();
  await expect(page.locator('.awaited')).toBeVisible();
  await expect(modal(page).getByRole('heading', { name: 'Work' })).toBeVisible();
  await expect(modals).toHaveCount(1);
  await page.goBack();
  await expect(modals).toHaveCount(0);

  cutOff(600);
  // The code for this tap is still held up when the next tap leads to the notifications, so its
  // modal must not open there.
  await tap('Change');
  await tap(/^Notifications/);
  await expect(frontPage(page).locator('.letter').first()).toBeVisible();
  // A count of zero holds at first in any case, so a late modal gets time to appear.
  await page.waitForTimeout(500);
  await expect(modals).toHaveCount(0);
});

test('code that does not load is explained: by the line, by the server, or by a new version, which is offered', async ({
  demo,
  page,
}) => {
  await openAsCustomer(page, demo, 1001, '/my-address');
  await isPrepared(page);
  const index = await (await page.request.get('/')).text();
  // Steers both routes, which read it anew at each request. While it holds a text, scripts get a
  // 404 and the start page gets that text. The hotel's page stands for a bad line, the unchanged
  // index for a server in trouble, and an index naming another main script for a new version.
  let answer: string | undefined = '<h1>Welcome to our hotel</h1>';
  await page.route('**/*.js', (route) => (answer ? route.fulfill({ status: 404 }) : route.continue()));
  await page.route('/?*', (route) => route.fulfill({ contentType: 'text/html', body: answer }));
  const edit = frontPage(page).getByRole('button', { name: 'Edit' }).first();
  await edit.click();
  await expect(toast(page)).toContainText(checkConnection);
  answer = index;
  await edit.click();
  await expect(toast(page)).toContainText(labelText('server.is.busy', 1));

  // A name such as main-AB12.js becomes main-NEXT.js, so the index no longer names the script that
  // is running.
  answer = index.replace(/main-\w+/, 'main-NEXT');
  const offers: string[] = [];
  page.once('dialog', (offer) => {
    offers.push(offer.message());
    // Lets the scripts through before the offer is accepted, because the page loads again at once
    // and needs them.
    answer = undefined;
    void offer.accept();
  });
  await edit.click();
  await expect(page).toHaveURL('/location-detection');
  expect(offers).toEqual(['A new version is available, do you want to load it?']);
});

const questions = {
  newVersion: 'A new version is available, do you want to load it?',
  missingPart: 'Part of this page couldn’t be loaded. Do you want to load the page again?',
};

for (const [name, question] of Object.entries(questions)) {
  const isNewVersion = question === questions.newVersion;
  const cause = isNewVersion ? 'has gone with the old version' : 'the browser never loads again';
  test(`code that ${cause} is asked about at once, and the order goes on where it was`, async ({ demo, page }) => {
    await openStartPage(page, demo, foodOrder);
    await isPrepared(page);
    await foodOrder.open(page);
    const note = frontPage(page).getByRole('textbox', { name: 'A note' });
    const laterDay = frontPage(page).locator('.day:enabled').last();
    await note.fill('Ring twice');
    await laterDay.click();

    const index = await (await page.request.get('/')).text();
    // The index decides which question comes: another main script means a new version, while the
    // same one means that just a part is missing.
    const answer = isNewVersion ? index.replace(/main-\w+/, 'main-NEXT') : index;
    await page.route('/?*', (route) => route.fulfill({ contentType: 'text/html', body: answer }));
    // Firefox refuses to run code that has failed once, although the server has it.
    const isMissing = (kind: string) => isNewVersion || kind === 'script';
    // For a new version each script file is gone. Otherwise only requests made by script loading
    // fail, while other requests for the same file reach the server, which shows that the file
    // exists.
    await page.route('**/*.js', (route) =>
      isMissing(route.request().resourceType()) ? route.fulfill({ status: 404 }) : route.fallback(),
    );
    // The wait begins before the click, so that a dialog that comes quickly isn't missed.
    const asked = page.waitForEvent('dialog');
    await button(page, 'Apply').click();
    const dialog = await asked;
    expect(dialog.message(), name).toBe(question);
    // The block must be lifted before the dialog is accepted, or the page loaded anew would lack
    // its code too.
    await page.unroute('**/*.js');
    await dialog.accept();

    await expect(frontPage(page).locator('app-near-by-vendors')).toBeVisible();
    // The order is opened again from its start. The note and the day must then come from what was
    // kept across the reload.
    await page.goto(`/${foodOrder.startPath}`);
    await foodOrder.open(page);
    await expect(note).toHaveValue('Ring twice');
    await expect(laterDay).toHaveAttribute('aria-pressed', 'true');
  });
}

test('the question for a new version waits until neither a purchase nor a typed text would be lost', async ({
  demo,
  page,
}) => {
  const asked: string[] = [];
  // Each dialog is recorded and dismissed, so the page stays as it is and the next offer can be
  // made.
  page.on('dialog', (dialog) => {
    asked.push(dialog.message());
    void dialog.dismiss();
  });
  // Imitates the message by which Angular's service worker reports a new version, so no second
  // version has to be built or served.
  const offerVersion = () =>
    page.evaluate(() => {
      const version = { hash: '' };
      const data = { type: 'VERSION_READY', currentVersion: version, latestVersion: version };
      navigator.serviceWorker.dispatchEvent(new MessageEvent('message', { data }));
    });
  // Offers a version, checks for two seconds that nothing is asked, and then leaves the place. The
  // way out is passed as a function because it must not run before that silence is checked. The
  // list must end with exactly one question.
  const expectQuestionOnlyAfter = async (leave: () => Promise<unknown>) => {
    asked.length = 0;
    await offerVersion();
    await page.waitForTimeout(2000);
    expect(asked).toEqual([]);
    await leave();
    await expect.poll(() => asked).toEqual([questions.newVersion]);
  };
  await openStartPage(page, demo, foodOrder);
  await isPrepared(page);
  await foodOrder.open(page);
  await button(page, 'Apply').waitFor();
  await expectQuestionOnlyAfter(async () => {
    await page.goBack();
    // Waits until the first step back is done before taking the second, which leaves the purchase.
    await expect(button(page, 'Next')).toBeVisible();
    await page.goBack();
  });
  await openWithState(page, '/tickets-new');
  await frontPage(page).getByRole('textbox').last().fill('The soup was cold');
  await expectQuestionOnlyAfter(() => page.goBack());
});

test('signing out without a connection ends on the sign-in page, which says what is missing', async ({
  context,
  demo,
  page,
}) => {
  await openAsCustomer(page, demo, 1001, '/app/tabs/appmenu');
  await isPrepared(page);
  await context.setOffline(true);
  await button(page, 'Sign out').click();
  await expect(frontPage(page)).toContainText('That didn’t load');
  // The page itself says what is missing, so no toast may stand beside it. One comes after Retry
  // has failed.
  await expect(toast(page)).toHaveCount(0);
  await button(page, retry).click();
  await expect(toast(page)).toContainText(checkConnection);
});

test('a phone that starts without a connection goes on with it; its back button does not leave the message', async ({
  page,
}) => {
  type Phone = { phone: { network(connected: boolean): void } };
  const connect = (connected: boolean) =>
    page.evaluate((on) => (globalThis as unknown as Phone).phone.network(on), connected);
  const goBack = () => page.evaluate(() => document.dispatchEvent(new Event('backbutton')));
  // The init script runs before the application has set up the simulated phone. It therefore looks
  // again and again until the global exists, and then reports the lost connection at once.
  await page.addInitScript(() => {
    const wait = setInterval(() => {
      if (!('phone' in globalThis)) return;
      clearInterval(wait);
      (globalThis as unknown as Phone).phone.network(false);
    });
  });
  await page.goto('/?phone=android');
  await expect(frontPage(page).getByText(noLabelsYet)).toBeVisible();
  await frontPage(page).getByRole('button', { name: 'Retry' }).click();
  await expect(toast(page)).toBeVisible();
  await connect(true);
  await expect(frontPage(page).getByRole('button', { name: 'Continue' })).toBeVisible();

  // Lets the start finish, so that the next loss hits a running application and brings up the
  // message instead of the start screen.
  await page.waitForLoadState('networkidle');
  await connect(false);
  await expect(modal(page).getByText(noConnection)).toBeVisible();
  // The back button is pressed while the message is up. Once the connection returns, neither the
  // message nor a question about closing may be left. The same button asks that question when
  // nothing stands over the page.
  await goBack();
  await connect(true);
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await goBack();
  await expect(page.getByRole('alertdialog')).toContainText('Do you want to close the app?');
});

test('a browser starts from its own store when the network is cut, and a phone has no such store', async ({
  browser,
  demo,
  server,
}) => {
  await demo.reset();
  // Service workers must be allowed here, so the test makes its own context with the server's
  // address and closes it at the end.
  const context = await browser.newContext({ serviceWorkers: 'allow', baseURL: server });
  const page = await context.newPage();
  await page.goto('/');
  await expect(page).toHaveURL('/sign-in');
  // A worker that is ready may still be storing files. The loop looks every 100 ms for the cache
  // of the application's files, without which the offline start below would fail.
  await page.evaluate(async () => {
    await navigator.serviceWorker.ready;
    const isStored = async () => (await caches.keys()).some((name) => name.includes('assets:app:cache'));
    while (!(await isStored())) await new Promise((resolve) => setTimeout(resolve, 100));
  });
  await page.goto('/'); // the service worker now controls the page
  await expect(page).toHaveURL('/sign-in');
  // With the worker in control, these addresses must still show the server's pages and not the
  // application's index.
  for (const path of ['/outbox', '/providers', '/providers/1010']) {
    await page.goto(path); // pages of the demo server that don't belong to the application
    await expect(page.locator('app-root'), path).toHaveCount(0);
  }
  // The application's files come from the store but the labels don't, hence the built-in text.
  // Once online the start goes on without a tap.
  await context.setOffline(true);
  await page.goto('/');
  await expect(frontPage(page).getByText(noLabelsYet)).toBeVisible();
  await context.setOffline(false);
  await expect(page).toHaveURL('/sign-in');

  await page.goto('/?phone=android'); // an earlier version has stored its files there
  // Adds the registered workers and the caches. Neither number can be negative, so a sum of 0
  // means that both are gone.
  const countStores = async () =>
    (await navigator.serviceWorker.getRegistrations()).length + (await caches.keys()).length;
  await expect.poll(() => page.evaluate(countStores)).toBe(0);
  await context.close();
});

test('by keyboard one gets past the shelves, into a shop and back to where one was, whatever a toast says', async ({
  demo,
  page,
}) => {
  await openHomePage(page, 'maren.oduya@example.com');
  // A fresh load puts the focus back at the start of the document, so the first Tab must reach the
  // skip button.
  await page.goto('/');
  await expect(page).toHaveTitle('Restaurants');
  const skip = page.getByRole('button', { name: 'Skip to the content' });
  await expect(skip).toHaveCount(1);
  await page.keyboard.press('Tab');
  await expect(skip).toBeFocused();
  await page.keyboard.press('Enter');
  const [bookmark, shop] = [/^Bookmark/, /^Forno Lucciola/].map((name) =>
    frontPage(page).locator('app-near-by-vendors').getByRole('button', { name }).first(),
  );
  await expect(bookmark).toBeVisible();
  // Presses a key until the wanted element has the focus, at most 20 times. The focus is checked
  // before each press, so an element that has it already needs none, and the last line fails if it
  // was not reached.
  const press = async (key: string, until: Locator) => {
    for (
      let presses = 0;
      presses < 20 && !(await until.evaluate((item) => item === document.activeElement));
      presses++
    ) {
      await page.keyboard.press(key);
    }
    await expect(until).toBeFocused();
  };
  await press('Tab', bookmark);
  // The refused bookmark brings up a toast. The toast must not take the focus, and closing it by
  // keyboard must give the focus back to the bookmark.
  await demo.prepareAnswer('FoodDeliveryHome/AddDeleteVendorBookmark', { status: 500 });
  await page.keyboard.press('Enter');
  const close = toast(page).getByRole('button', { name: 'Close' });
  await expect(close).toBeVisible();
  await expect(bookmark).toBeFocused();
  await close.focus();
  await page.keyboard.press('Enter');
  await expect(bookmark).toBeFocused();

  await press('Tab', shop);
  await page.keyboard.press('Enter');
  // The new page puts the focus on its heading, and going back returns it to the shop's button, so
  // nobody has to start again from the top.
  await expect(frontPage(page).getByRole('heading', { name: 'Forno Lucciola' })).toBeFocused();
  await expect(page).toHaveTitle('Forno Lucciola');
  await page.goBack();
  await expect(shop).toBeFocused();
  await expect(page).toHaveTitle('Restaurants');
});
