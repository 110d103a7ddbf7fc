/*
 * Walks through the service booking part of the app in a browser: booking and rating, the home
 * page with its saved services, location, categories and search. Most tests start as one signed-in
 * customer, some with an address already stored so that the page has a place to load for. Failures
 * and slow replies are prepared on the demo server just before the click or key press they are
 * meant for. Several tests go back through the browser history and check what the earlier page
 * shows then, so the number and order of these steps matter.
 */
import type { Page } from '@playwright/test';
import type { SimulatedPhone } from '../src/platform/scripted-phone.ts';
import { type Demo, openHomePage, expect, frontPage, modal, openAsCustomer, stored, test, toast } from './fixtures.ts';
import { storedChoices } from './stored-values.ts';

declare const phone: SimulatedPhone;

const maren = 1001;
const home = '/app/tabs/servicehome';
const button = (page: Page, name: string | RegExp) => frontPage(page).getByRole('button', { name });
/**
 * Counts only cards that have a heading, so .service elements without one are left out.
 */
const cards = (page: Page) => frontPage(page).locator('.service:has(h3)');

/**
 * Puts the customer's stored address into the page before it opens. The sign-in here only serves
 * to look up that address.
 */
async function openAtHome(page: Page, demo: Demo, path: string): Promise<void> {
  const { currentSelectedAddress } = await storedChoices(demo, await demo.signIn(maren));
  await openAsCustomer(page, demo, maren, path, { currentSelectedAddress });
}

test('from the home of the services to an appointment that is rated', async ({ demo, page }) => {
  await openHomePage(page, 'maren.oduya@example.com', 'Home');
  await button(page, 'Menu').click();
  const menu = page.locator('ion-menu');
  await menu.getByRole('button', { name: /^Services/ }).click();
  await menu.getByRole('button', { name: /^Book a service/ }).click();
  await button(page, /^Home visit/).click();
  await frontPage(page).locator('app-day-shelf .box').nth(3).click();
  await button(page, 'Find providers').click();
  await button(page, 'Handy Hilda').click();
  await button(page, 'Add to cart').click();
  await button(page, 'Continue').click();
  await button(page, 'Confirm booking').click();
  // The number is known only from the text of the confirmation page. It is needed twice later, for
  // the provider's command and to recognise the booking's own page.
  const number = /Booking number (\d+)/.exec(
    (await frontPage(page)
      .getByText(/Booking number \d+/)
      .textContent())!,
  )![1];

  await button(page, 'Home').click();
  await expect(page).toHaveURL(home);
  // The booking has to be complete before its page is opened below, where the rating form is
  // expected.
  await demo.runCommand('provider', 'sets booking status', { bookingId: Number(number), status: 'Complete' });
  await button(page, 'Menu').click();
  await menu.getByRole('button', { name: /^My bookings/ }).click();
  await button(page, 'Handy Hilda').first().click();
  await expect(frontPage(page).getByRole('heading', { name: `#${number}` })).toBeVisible();
  for (const name of ['Quality', 'Punctuality', 'Value for money', 'Communication']) {
    await frontPage(page).getByRole('radiogroup', { name }).getByRole('radio', { name: '5 / 5' }).click();
  }
  await frontPage(page).getByRole('textbox').fill('All is mended.');
  await button(page, 'Send review').click();
  await expect(toast(page)).toContainText('Thank you for your review');
});

test('the home of the services loads from top to bottom, and a heart goes back when it was not saved', async ({
  demo,
  page,
}) => {
  const rows = ['GetPromotionalAdvertisements', 'GetHomeServiceCategories', 'GetServiceHomeServices'];
  const seen: string[] = [];
  // Runs for the start and the end of each request. Loading one row after another gives A, A, B,
  // B, C, C, while an overlap would give A, B, A, B and fail the comparison below.
  const note = (url: string) => seen.push(...rows.filter((row) => url.includes(row)));
  // The listeners must be in place before the page opens, or the first row's request would be
  // missed.
  page.on('request', (request) => note(request.url()));
  page.on('requestfinished', (request) => note(request.url()));
  await openAtHome(page, demo, home);
  const heart = button(page, 'Favourite Home visit');
  await expect(heart).toHaveAttribute('aria-pressed', 'false');
  expect(seen).toEqual(rows.flatMap((row) => [row, row]));

  await demo.prepareAnswer('ServiceBookingHome/AddDeleteHomeServiceWishlist', { status: 500 });
  await heart.click();
  await expect(toast(page)).toContainText('We couldn’t save this service.');
  await expect(heart).toHaveAttribute('aria-pressed', 'false');

  // The prepared failure was used up by the first click, so this one reaches the real handler and
  // is saved.
  await heart.click();
  await expect(toast(page)).toBeHidden({ timeout: 4000 }); // earlier than it would disappear by itself
  await expect(heart).toHaveAttribute('aria-pressed', 'true');
  await button(page, 'Saved services').click();
  await expect(cards(page)).toHaveCount(6);
  const remove = button(page, /^Remove Home visit/);
  // The delay keeps the failure back for 300 ms, long enough to see the card vanish at once. When
  // the error arrives, the card must return to its old place at the top.
  await demo.prepareAnswer('CustomerCatalogServices/DeleteCustomerServiceWishlistItem', { status: 500, delay: 300 });
  await remove.click();
  await expect(cards(page)).toHaveCount(5);
  await expect(cards(page).first()).toContainText('Home visit');
  await remove.click();
  await expect(cards(page)).toHaveCount(5);
  await page.goBack();
  // The home page kept in the history must learn of the removal made on the other page.
  await expect(heart).toHaveAttribute('aria-pressed', 'false');
});

test('guests see who works in the middle of the city while nobody knows where they are', async ({ demo, page }) => {
  await page.goto(home);
  await expect(button(page, 'Location not found')).toBeVisible();
  await expect(frontPage(page).locator('.provider').first()).toBeVisible();
  await expect(button(page, 'Saved services')).toHaveCount(0);
  const [{ request }] = await demo.requests('ServiceBookingHome/GetServiceBookingNearByVendor');
  // With no address and no sign-in, the request falls back to a fixed point and a filter distance
  // of 30.
  expect(request).toMatchObject({ a: { Latitude: 12.9716, Longitude: 77.5946, Filter: { Distance: 30 } } });

  await button(page, 'Location not found').click();
  await modal(page).getByPlaceholder('Search for a street, area or place').fill('market');
  await modal(page).getByRole('button', { name: 'Market Hall' }).click();
  await modal(page).getByRole('button', { name: 'Use this location' }).click();
  await expect(button(page, /^Market Hall/)).toBeVisible();
  const nearBy = async () => (await demo.requests('ServiceBookingHome/GetServiceBookingNearByVendor')).at(-1)!.request;
  // Choosing a place triggers a new request, so the last one is polled until it carries the
  // latitude of Market Hall.
  await expect.poll(nearBy).toMatchObject({ a: { Latitude: 12.973691 } });
});

test('a phone that may not tell where it is asks for that, and goes on once it may', async ({ demo, page }) => {
  // Starts on another page so that the simulated phone exists and can be told to refuse before the
  // home page asks for the location.
  await openAsCustomer(page, demo, maren, '/service-booking-search?phone=android');
  await frontPage(page).getByRole('searchbox', { name: 'Search services' }).waitFor();
  // The value is passed as an argument because a function run in the page cannot see the variables
  // of the test.
  const allow = (coarseLocation: string) =>
    page.evaluate((access) => {
      phone.answers['Geolocation.checkPermissions'] = () => ({ coarseLocation: access });
      phone.answers['Geolocation.requestPermissions'] = () => ({ coarseLocation: access });
    }, coarseLocation);
  await allow('denied');
  // Moves to the home page without loading it anew. A goto would start a fresh page and lose the
  // answers just set on the phone.
  await page.evaluate((path) => {
    history.pushState({}, '', path);
    dispatchEvent(new PopStateEvent('popstate', { state: {} }));
  }, home);
  await expect(frontPage(page).getByText('Turn on your location')).toBeVisible();
  await allow('granted');
  await button(page, 'Turn on location').click();
  await expect(frontPage(page).locator('.provider').first()).toBeVisible();
});

test('categories lead down to services, page by page', async ({ demo, page }) => {
  await openAtHome(page, demo, home);
  await frontPage(page).getByRole('button', { name: 'Home cleaning', exact: true }).click();
  await expect(button(page, 'Balconies and terraces')).toBeAttached();
  await expect(cards(page)).toHaveCount(11);
  await button(page, 'Windows and glass').click();
  await expect(cards(page)).toHaveText([/^Window cleaning/]);
  await page.goBack();
  await expect(cards(page)).toHaveCount(12);
  // The joined values read as category, page and page size: the first category is asked for twice,
  // pages 1 and 2 with ten entries each, then its sub-category once. Requests made after going
  // back fall outside the slice.
  const asked = await demo.requests('CustomerCatalogServices/GetChildServiceCategoryFromServiceCategoryId');
  const pages = asked.map(({ request }) => Object.values(request as object).join(' '));
  expect(pages.slice(0, 3)).toEqual(['1601 1 10', '1601 2 10', '1605 1 10']);

  await page.goBack();
  await button(page, 'Appliances').click(); // a category without sub-categories
  await expect(page).toHaveURL(/service-booking-service-list/);
  await page.goBack();
  await expect(page).toHaveURL(home);
});

test('services and providers are found by a word, neither waiting for the other', async ({ demo, page }) => {
  await openAsCustomer(page, demo, maren, '/service-booking-search');
  const word = frontPage(page).getByRole('searchbox');
  // Three letters are one too few, so the page answers with a hint instead of results.
  await word.fill('pia');
  await button(page, 'Search').click();
  await expect(frontPage(page).getByRole('alert')).toHaveText('Enter at least 4 characters.');

  // Holds the services back for two seconds, so that the providers can be looked at while the
  // other list is still on its way.
  await demo.prepareAnswer('CustomerCatalogServices/GetServiceBySearchKeyword', { delay: 2000 });
  await word.fill('Piano');
  await word.press('Enter');
  await frontPage(page).locator('ion-segment-button', { hasText: 'Providers' }).click();
  await expect(frontPage(page).locator('.provider h3').first()).toBeVisible();
  await frontPage(page).locator('ion-segment-button', { hasText: 'Services' }).click();
  await button(page, 'Piano lesson').click();
  await expect(page).toHaveURL('/service-booking-options');
  // What the options page gets is this stored record, with the name and both flags next to the id.
  expect(JSON.parse((await stored(page, 'primaryServiceInSlotBooking'))!)).toEqual({
    Id: 1745,
    Name: 'Piano lesson',
    isIncall: true,
    isOutCall: true,
  });
  await page.goBack();
  // The segment is chosen again after coming back, because the provider list is needed next.
  await frontPage(page).locator('ion-segment-button', { hasText: 'Providers' }).click();
  await frontPage(page).locator('.provider h3').first().click();
  await expect(page).toHaveURL('/service-booking-vendor-details');
  await expect(frontPage(page).getByRole('heading', { level: 1 })).toBeVisible();
  await page.goBack();
  // The first step back leaves the provider, the second leaves the results. The searched word is
  // then offered as a button, and the name matches whatever its case.
  await page.goBack();
  await expect(button(page, 'piano')).toBeVisible();
});
