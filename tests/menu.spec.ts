/*
 * Drives the app in a browser against a demo server and checks three sides of each step: what the
 * page shows, what the browser has stored, and which requests the server has recorded. Most tests
 * sign in through openHomePage, open the drawer and act in it or in a modal above it. A failure is
 * set up with prepareAnswer or a route before the tap that sends the request, as it would
 * otherwise come too late. Whatever arrives without a visible sign is polled for.
 */
import type { Page, Route } from '@playwright/test';
import { openHomePage, expect, frontPage, modal, openAsCustomer, stored, test, toast } from './fixtures.ts';

const drawer = (page: Page) => page.locator('ion-menu');
/**
 * Knows the button by its English and its Arabic name, because the language test opens the drawer
 * again after the texts have changed.
 */
const openDrawer = (page: Page) =>
  frontPage(page)
    .getByRole('button', { name: /^(Menu|القائمة)$/ })
    .click();

const maren = 'maren.oduya@example.com';

test('the menu is the customer’s own, and signing out ends the login on the server too', async ({ demo, page }) => {
  await openHomePage(page, maren);
  // Read before signing out, to be compared with the token that the logout request carries.
  const token = await stored(page, '_loginToken');
  await openDrawer(page);
  await expect(drawer(page).getByText('Maren Oduya')).toBeVisible();
  await drawer(page).getByRole('button', { name: 'My account' }).click();
  await expect(drawer(page).getByRole('button', { name: /My addresses/ })).toBeVisible();
  await drawer(page).getByRole('button', { name: 'Subscriptions' }).click();
  await expect(drawer(page).getByRole('button', { name: 'Our meal plans' })).toBeVisible();
  // The operator lets customers pause each delivery instead.
  await expect(drawer(page).getByRole('button', { name: 'Vacation' })).toHaveCount(0);
  await drawer(page).getByRole('button', { name: 'Sign out' }).click();
  await expect(page).toHaveURL('/sign-in');
  // The sign-in page may show before the request is recorded, hence the poll. The array must match
  // in length too, so a second logout request would fail the test.
  await expect.poll(() => demo.requests('Customer/Logout')).toMatchObject([{ token, action: 'Customer/Logout' }]);
  expect(await stored(page, '_isLogin')).toBe('false');
  expect(await stored(page, 'currentSelectedAddress')).toBeUndefined();
});

test('the menu keeps its open groups when the operator’s news say the same', async ({ demo, page }) => {
  await openHomePage(page, maren);
  // Waits until the app has stored a configuration, so that the page opened below has something to
  // start from while the server's reply is held back.
  await expect.poll(() => page.evaluate(() => Object.keys(localStorage))).toContain('configuration LIVE');
  await demo.runCommand('operator', 'changes configuration', { keys: { AppUpdateNote: 'New' } });
  const tapped = Promise.withResolvers<void>();
  // Holds the reply until the group has been tapped. If it came earlier, the menu would be drawn
  // before the group opens, and the test would prove nothing.
  await page.route('**/hosted/configuration/*', (route) => tapped.promise.then(() => route.continue()));
  await page.goto('/app/tabs/appmenu');
  const group = frontPage(page).getByRole('button', { name: 'My account' });
  await group.click();
  // Starts listening before the reply is released, since a response that has already passed would
  // never be seen.
  const news = page.waitForResponse('**/hosted/configuration/*');
  tapped.resolve();
  await (await news).finished();
  // The group is open already, so the check below would pass at once. The pause gives the page
  // time to draw the news and, if it did so wrongly, to close the group.
  await page.waitForTimeout(300);
  await expect(group).toHaveAttribute('aria-expanded', 'true');
});

test('a new language turns texts and direction at once, and stays', async ({ demo, page }) => {
  await openHomePage(page, maren);
  await openDrawer(page);
  await drawer(page).getByRole('button', { name: 'Choose your language' }).click();
  // Nothing can be saved until a language other than the present one is chosen.
  await expect(modal(page).getByRole('button', { name: 'Save' })).toBeDisabled();
  await modal(page).getByText('العربية').click();
  await modal(page).getByRole('button', { name: 'Save' }).click();
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
  await expect(page.locator('html')).toHaveAttribute('lang', 'ar');
  await expect(page).toHaveURL('/food-delivery-home');
  expect((await demo.requests('Common/SetLanguage')).at(-1)).toMatchObject({ customerId: 1001, request: { r: 3 } });
  await openDrawer(page);
  await expect(drawer(page).getByRole('button', { name: 'تسجيل الخروج' })).toBeVisible();
  await expect(drawer(page).getByRole('button', { name: 'اختر اللغة' })).toBeVisible();
  // Loads the app anew, which shows that the direction comes from what was kept and not from the
  // page that made the change. The texts are then asked for in language 3 as well.
  await page.goto('/');
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
  expect((await demo.requests('Common/FetchLocaleResources')).at(-1)?.request).toEqual({ l: '3' });
});

test('a language whose texts do not load is not announced: another try, or the last one goes on', async ({
  demo,
  page,
}) => {
  await openHomePage(page, maren);
  await openDrawer(page);
  // One failure is for Save and the other for "Try again", so the error must still be there after
  // the second try.
  await demo.prepareAnswer('Common/FetchLocaleResources', { status: 500, times: 2 });
  await demo.prepareAnswer('Common/SetLanguage', { body: { r: 'taken' } }); // any text in the reply means success
  await drawer(page).getByRole('button', { name: 'Choose your language' }).click();
  await modal(page).getByText('Español').click();
  await modal(page).getByRole('button', { name: 'Save' }).click();
  await frontPage(page).getByRole('button', { name: 'Try again' }).click();
  await expect(frontPage(page).getByText('Something went wrong on our side.')).toBeVisible();
  // The server has taken the new language by now, but a toast would announce it although its texts
  // are missing.
  await expect(page.locator('ion-toast')).toHaveCount(0);
  await frontPage(page).getByRole('button', { name: 'Cancel' }).click();
  await expect(page).toHaveURL('/food-delivery-home');
  // Cancel has to tell the server as well: it had already accepted the new language, so language 1
  // is sent once more.
  expect((await demo.requests('Common/SetLanguage')).at(-1)?.request).toMatchObject({ r: 1 });

  // Without the load information the page must name the language from what it has kept, and that
  // has to be the one from before the failed change.
  await demo.prepareAnswer('Common/GetAppLoadInformation', { status: 500 });
  await page.goto('/');
  await openDrawer(page);
  await expect(drawer(page).getByRole('button', { name: 'Choose your language' })).toHaveText('English');
});

test('a currency that the server refuses is taken back', async ({ demo, page }) => {
  await openHomePage(page, maren);
  await openDrawer(page);
  // Serves one request only. The first Save is refused with this message, and the second one below
  // reaches the demo server's usual reply.
  await demo.prepareAnswer('Common/SetCurrency', { body: { Status: 0, e: 'Not today.' } });
  await drawer(page).getByRole('button', { name: 'Choose your currency' }).click();
  await modal(page).getByText('Euro').click();
  await modal(page).getByRole('button', { name: 'Save' }).click();
  await expect(toast(page)).toContainText('Not today.');
  // The old currency is stored again while the modal stays open with Euro still chosen, so a
  // second tap on Save is enough to try again.
  expect(await stored(page, '_selectedCurrencyId')).toBe('1');
  await modal(page).getByRole('button', { name: 'Save' }).click();
  await expect(modal(page)).toHaveCount(0);
  expect(await stored(page, '_selectedCurrencyId')).toBe('2');
});

test('a booking reads what it costs, whatever was chosen on another device or got lost on its way', async ({
  demo,
  page,
}) => {
  // Loads the page anew for each check, so that no price is left over from an earlier one.
  const expectPrice = async (text: string) => {
    await page.goto('/service-booking-history');
    await expect(frontPage(page).getByText(text).first()).toBeVisible();
  };
  // Returns right after the tap on Save. The callers wait for the outcome, which is a toast in one
  // case and a closed modal in the other.
  const chooseEuros = async () => {
    await page.goto('/');
    await openDrawer(page);
    await drawer(page).getByRole('button', { name: 'Choose your currency' }).click();
    await modal(page).getByText('Euro').click();
    await modal(page).getByRole('button', { name: 'Save' }).click();
  };
  await openHomePage(page, maren);
  // Changes the currency with a login of its own, as another device would. The page still has
  // dollars, and the booking must be priced in the currency that the page displays.
  await demo.sendRequest('POST Common/SetCurrency', { r: 2, l: 1 }, await demo.signIn(1001));
  await expectPrice('$ 58.00');

  // Lets the server carry the request out and then drops the reply, so the page sees a failure
  // although the currency has changed.
  const lose = async (route: Route) => {
    await route.fetch();
    await route.abort();
  };
  await page.route('**/SetCurrency', lose, { times: 1 });
  await chooseEuros();
  await expect(page.locator('ion-toast')).toBeVisible();
  await modal(page).getByRole('button', { name: 'Close' }).click();
  // After the lost reply the server may have euros while the page is back at dollars. A further
  // request with currency 1 brings the two together again.
  await expect.poll(async () => (await demo.requests('Common/SetCurrency')).at(-1)?.request).toMatchObject({ r: '1' });
  await expectPrice('$ 58.00');

  // A page of the same context shares its localStorage, so this tab can notice the choice that is
  // made in the first one.
  const tab = await page.context().newPage();
  await tab.goto('/service-booking-history');
  await expect(frontPage(tab).getByText('$ 58.00').first()).toBeVisible();
  await tab.waitForLoadState('networkidle');
  await chooseEuros();
  await expect(modal(page)).toHaveCount(0);
  // The same booking at 0.9 euros to the dollar: 58.00 × 0.9 = 52.20. A new sign beside the old
  // number would fail here.
  await expectPrice('€ 52.20');
  await expect(tab).toHaveURL('/food-delivery-home'); // the home page has the new currency, like the menu tab
});

test('a login that ends behind an open modal leaves nothing in front of the sign-in page', async ({ demo, page }) => {
  await openHomePage(page, maren);
  await openDrawer(page);
  // Ends the login at the moment when both the drawer and the modal are open above the page.
  await demo.prepareAnswer('Common/SetCurrency', { status: 401 });
  await drawer(page).getByRole('button', { name: 'Choose your currency' }).click();
  await modal(page).getByText('Euro').click();
  await modal(page).getByRole('button', { name: 'Save' }).click();
  await expect(page).toHaveURL('/sign-in');
  await expect(page.locator('ion-modal, ion-toast')).toHaveCount(0);
  // Playwright clicks only where the field itself receives the tap, so this also finds an
  // invisible layer that the count above would miss.
  await frontPage(page).getByPlaceholder('Password').click();
});

test('a step back closes what is open, also on the first page of a visit, and only then leaves', async ({
  demo,
  page,
}) => {
  // Opens the home page as the first page of the visit, with an address and a category already
  // stored, so that only about:blank lies before it in the history.
  await openAsCustomer(page, demo, 1001, '/food-delivery-home', {
    currentSelectedAddress: { Latitude: 12.97704, Longitude: 77.590043 },
    selectedTopCategory: { Id: 1 },
  });
  await openDrawer(page);
  await drawer(page).getByRole('button', { name: 'Choose your currency' }).click();
  await expect(modal(page).getByText('Euro')).toBeVisible();
  // Three steps back follow, and each may undo one thing only: first the modal, then the drawer,
  // and at last the visit itself.
  await page.goBack();
  await expect(modal(page)).toHaveCount(0);
  await expect(drawer(page)).toBeVisible();
  await page.goBack();
  await expect(drawer(page)).toBeHidden();
  await expect(page).toHaveURL('/food-delivery-home');
  await page.goBack();
  await expect(page).toHaveURL('about:blank');
});

test('a modal that is still loading when the login ends never opens', async ({ demo, page }) => {
  await openHomePage(page, maren);
  await page.goto('/');
  await expect(frontPage(page).getByRole('button', { name: 'Bookmark' }).first()).toBeVisible();
  // Scripts that the page still fetches by itself must be through before the route below is set,
  // or they would be held in place of the modal's.
  await page.waitForLoadState('networkidle');
  // Requests for scripts wait here unanswered until the test lets them go, which keeps the modal
  // loading for as long as needed.
  const held: Route[] = [];
  let isSlow = true;
  await page.route('**/*.js', async (route) => {
    if (isSlow) held.push(route);
    else await route.continue();
  });
  await frontPage(page).getByRole('button', { name: /^Home/ }).click();
  await expect.poll(() => held.length).toBeGreaterThan(0);
  // Scripts asked for from now on pass at once, so the sign-in page can load while the code of the
  // modal is still held.
  isSlow = false;
  await demo.prepareAnswer('FoodDeliveryHome/AddDeleteVendorBookmark', { status: 401 });
  await frontPage(page).getByRole('button', { name: 'Bookmark' }).first().click();
  await expect(frontPage(page).getByPlaceholder('Password')).toBeVisible();
  // Only now does the code of the modal arrive, when the login has ended and the sign-in page is
  // in front.
  await Promise.all(held.map((route) => route.continue()));
  await page.waitForTimeout(1000); // gives the request time to arrive
  await expect(page.locator('ion-modal')).toHaveCount(0);
});

test('a phone has tabs, and a newer version of the store is offered there', async ({ demo, page }) => {
  // Set before the first visit, so that the app finds the newer store version when it starts.
  await demo.runCommand('operator', 'changes configuration', {
    keys: { CustomerAppAndroidStoreVersion: '1.0.1', TemplateId: 1 },
  });
  await page.goto('/?phone=android');
  await openHomePage(page, maren);
  await expect(modal(page).getByRole('button', { name: 'Update' })).toBeVisible();
  await modal(page).getByRole('button', { name: 'Close' }).click();
  await page.getByRole('tab', { name: 'Categories' }).click();
  await expect(frontPage(page).getByRole('heading', { name: 'All categories' })).toBeVisible();
  await page.getByRole('tab', { name: 'Account' }).click();
  await expect(frontPage(page).getByText('Maren Oduya')).toBeVisible();
  await expect(page).toHaveURL('/app/tabs/appmenu');
});

// Makes two tests, each from a word for the title and the operator's command that ends the login.
for (const [name, end] of Object.entries({ withdrawn: 'ends login', deleted: 'deletes account' })) {
  test(`a ${name} login ends where the customer stands`, async ({ demo, page }) => {
    await openHomePage(page, maren);
    const token = await stored(page, '_loginToken');
    await page.goto('about:blank'); // stops the requests of the first page, which would end the login there
    await demo.runCommand('operator', end, { token, customerId: 1001 });
    await page.goto('/');
    await expect(page).toHaveURL('/sign-in');
    const alert = page.getByRole('alertdialog');
    // Only a deleted account is explained in an alert, which has to be closed. After a withdrawn
    // login there must be none at all, and the next line holds for both.
    if (name === 'deleted') await alert.getByRole('button', { name: 'OK' }).click();
    await expect(alert).toHaveCount(0);
    expect(await stored(page, '_loginToken')).toBeUndefined();
    await expect.poll(async () => (await demo.requests('Customer/GetLogin')).at(-1)?.token).toBe('');
  });
}
