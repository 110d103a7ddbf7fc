/*
 * Plays a customer who looks for a provider, picks days and fills the cart, and compares what the
 * pages show with the requests that reach the demo server. The page tests start from the home page
 * by way of openOptions or openWithState, and openProvider carries on from openOptions to a
 * provider's page. Requests are read back from the server's record, so a test first waits until
 * the page has reacted. The last test opens no page and asks the server directly.
 */
import type { Page } from '@playwright/test';
import { decrypt } from '../server/cipher.ts';
import { CalendarDay } from '../src/common/calendar-day.ts';
import type { ProviderSearch } from '../src/records/booking.ts';
import { type Demo, openHomePage, expect, frontPage, modal, openWithState, stored, test, toast } from './fixtures.ts';

const maren = 'maren.oduya@example.com';
const visit = { Id: 1701, Name: 'Home visit', IsInCall: false, IsOutCall: true };
/**
 * Unwraps the searches in the order in which they were sent: tests take the first, the last, or
 * those after a known count.
 */
const sent = async (demo: Demo, action: string) =>
  (await demo.requests(action)).map(({ request }) => (request as { a: ProviderSearch }).a);

/**
 * The options page gets its service as JSON text in the navigation state, so the home page has to
 * be open before. The final wait keeps later clicks from coming too early.
 */
async function openOptions(page: Page, service = visit): Promise<void> {
  await openHomePage(page, maren, 'Home');
  await openWithState(page, '/service-booking-options', { serviceDetails: JSON.stringify(service) });
  await frontPage(page).getByText('Choose a date').waitFor();
}

// The same expectations hold on both sides of UTC. Midnight of 5 March in Kolkata is
// 2027-03-04T18:30Z, so simply converting local midnight would give the wrong day there.
for (const timezoneId of ['Asia/Kolkata', 'UTC', 'America/New_York']) {
  test.describe(timezoneId, () => {
    test.use({ timezoneId });

    test('a chosen day is that day for the server, too', async ({ page, demo }) => {
      await demo.setCompleteness(); // the configuration then has the operator's time zone
      await demo.setClock('2027-03-01T23:30');
      await openOptions(page, { ...visit, IsInCall: true });
      await frontPage(page).getByText('At your place').click();
      const search = frontPage(page).getByRole('button', { name: 'Find providers' });
      await search.click();
      await expect(frontPage(page).getByRole('alert')).toHaveText('Choose a date to continue.');

      await frontPage(page).getByRole('button', { name: 'Fri 5 Mar' }).click();
      await search.click();
      await frontPage(page).locator('.provider .opens').first().waitFor();
      // The first search on record has to be the one with a date. If the click without a date had
      // sent a request, that one would stand here.
      const [single] = await sent(demo, 'ServiceBooking/GetVendor');
      // Weekdays count from Sunday as 1, which makes Friday 6. The day in selectedDatesString has
      // no leading zero, unlike the one in selectedDates.
      expect(single).toMatchObject({
        ServiceId: 1701,
        BookingType: 2,
        LookingFor: 1,
        Weekdays: [6],
        selectedDates: ['2027-03-05T00:00:00.000Z'],
        selectedDatesString: ['2027-03-5'],
        AddressId: 2001,
      });

      await page.goBack();
      await expect(frontPage(page).getByRole('button', { name: 'Fri 5 Mar' })).toHaveAttribute('aria-pressed', 'true');
      await frontPage(page).getByText('Several days').click();
      await frontPage(page).getByRole('button', { name: 'Choose a date' }).click();
      await modal(page).getByRole('button', { name: 'Next' }).click();
      await expect(frontPage(page).locator('.week .active').last()).toHaveText('Sat');
      await search.click();
      await frontPage(page).locator('.provider .opens').first().waitFor();
      const several = (await sent(demo, 'ServiceBooking/GetVendor')).at(-1)!;
      const days = [1, 2, 3, 4, 5, 6];
      expect(several.selectedDatesString).toEqual(days.map((day) => `2027-03-${day}`));
      // 1 March 2027 is a Monday, so day + 1 gives 2 for it and 7 for Saturday 6 March.
      expect(several.Weekdays).toEqual(days.map((day) => day + 1));
      expect(several.LookingFor).toBe(1);
    });
  });
}

test('dates of one’s own stay in order, and are there again when they are changed', async ({ demo, page }) => {
  await demo.setClock('2027-03-01T09:00');
  await openOptions(page);
  const open = frontPage(page).getByRole('button', { name: 'Choose a date' });
  const pick = async (field: string, day: string) => {
    await page.locator('app-field').filter({ hasText: field }).getByRole('button').click();
    const calendar = page.locator('app-day-picker');
    // Waits until the calendar has opened, as an earlier click could change the month.
    await expect(calendar.getByRole('heading')).toBeFocused();
    // A name given as a string also matches inside longer names. March 8, 10, 16 and 18 are
    // unambiguous, but March 1 would also find March 10 to 19, and the click would fail.
    await calendar.getByRole('button', { name: day }).click();
    await calendar.getByRole('button', { name: 'OK' }).click();
    await expect(calendar).toHaveCount(0);
  };
  const next = modal(page).getByRole('button', { name: 'Next', exact: true });

  await frontPage(page)
    .getByRole('radio', { name: /^Several days/ })
    .click();
  await open.click();
  await modal(page).getByRole('radio', { name: 'Other dates' }).click();
  await expect(next).toHaveCount(0);
  await pick('From', 'March 8');
  await pick('To', 'March 10');
  // 16 March is later than the end chosen before, 10 March, so Next must not be on offer until the
  // end has moved to 18 March.
  await pick('From', 'March 16');
  await expect(next).toHaveCount(0);
  await pick('To', 'March 18');
  await next.click();
  await expect(open).toContainText('16/03/2027 To 18/03/2027');
  await expect(frontPage(page).locator('.week .active')).toHaveText(['Tue', 'Wed', 'Thu']);

  await open.click();
  await expect(modal(page).getByText('16-03-2027 - 18-03-2027')).toBeVisible();
  await next.click();
  await expect(open).toContainText('16/03/2027 To 18/03/2027');
});

test('the list goes on by itself, after a failure when the reader scrolls, and begins anew in another order', async ({
  page,
  demo,
}) => {
  const action = 'ServiceBookingHome/GetServiceBookingNearByVendor';
  const cards = frontPage(page).locator('.provider:has(.opens)');
  const asked = async () =>
    (await sent(demo, action)).map(({ SortingOptions, startIndex }) => [SortingOptions, startIndex]);
  await page.setViewportSize({ width: 390, height: 1000 });
  await openHomePage(page, maren, 'Home');
  await openWithState(page, '/service-booking-nearby-vendors', {});
  await expect(cards).toHaveCount(20);

  await demo.prepareAnswer(action, { status: 500, times: 99 });
  const scroll = () => page.mouse.wheel(0, 3000);
  // The wheel acts on what lies under the pointer, so the pointer has to be over the list first.
  await page.mouse.move(200, 400);
  await expect(async () => {
    await scroll(); // a page can't scroll during its animation
    await expect(frontPage(page).getByRole('button', { name: 'Try again' })).toBeVisible({ timeout: 1000 });
  }).toPass();
  await demo.clearAnswers();
  await expect(async () => {
    await page.mouse.wheel(0, -300); // moves up a little, to be able to scroll down again
    await scroll();
    await expect(cards).toHaveCount(29, { timeout: 1000 });
  }).toPass();
  const first = await asked();
  // A Set compares arrays by identity, so the pairs become text first. Repeated attempts at offset
  // 20 then count once, and the absence of 0,30 shows that nothing is asked for after the nine
  // entries of the third part.
  expect([...new Set(first.map(String))]).toEqual(['0,0', '0,10', '0,20']);

  // Choosing the same order a second time must not load anything: after both rounds, the record
  // has grown by [7, 0] and [7, 10] alone.
  for (const _twice of [1, 2]) {
    await frontPage(page).getByRole('button', { name: 'Sort', exact: true }).click();
    await page.getByRole('radio', { name: 'Name, A to Z' }).click();
    await expect(page.locator('ion-action-sheet')).toHaveCount(0);
  }
  await expect(cards.first()).toContainText('Abacus & Atlas Tutors');
  expect((await asked()).slice(first.length)).toEqual([0, 10].map((offset) => [7, offset]));
});

async function openProvider(page: Page): Promise<void> {
  await openOptions(page);
  await frontPage(page)
    .getByRole('radio', { name: /^Today/ })
    .click();
  await frontPage(page).getByRole('button', { name: 'Find providers' }).click();
  await frontPage(page).getByRole('button', { name: 'Achterberg Home Care' }).click();
}

test('two taps put a service into the cart once', async ({ page, demo }) => {
  await openProvider(page);
  // The delay keeps the first request under way while the second click of the double click
  // arrives.
  await demo.prepareAnswer('ServiceBooking/addDataToCart', { delay: 300 });
  await frontPage(page).getByRole('button', { name: 'Add to cart' }).dblclick();
  await page.waitForURL('**/service-booking-cart');
  const [{ request }, ...more] = await demo.requests('ServiceBooking/addDataToCart');
  expect(more).toEqual([]);
  expect((request as { a: object }).a).toMatchObject({
    PartnerId: 1102,
    ServiceId: 1701,
    ServiceType: 1,
    AddressId: 2001,
  });
  expect(await stored(page, '_isServiceBookingCartAdded')).toBe('true');
});

test('whoever goes back while a service is added stays there', async ({ page, demo }) => {
  await openProvider(page);
  await demo.prepareAnswer('ServiceBooking/addDataToCart', { delay: 1000 });
  await frontPage(page).getByRole('button', { name: 'Add to cart' }).click();
  await page.goBack();
  // The message proves that the late reply has arrived. Had it still opened the cart, the list
  // with this provider would not be in front for the next click.
  await expect(toast(page)).toContainText('Added.');
  await frontPage(page).getByRole('button', { name: 'Achterberg Home Care' }).click();
  await expect(page).toHaveURL(/service-booking-vendor-details/);
});

test('nobody finds a provider who is booked for that day', async ({ demo }) => {
  const day = `${CalendarDay.today().plus(9)}`;
  const find = async () => {
    const { body } = await demo.sendRequest('POST ServiceBooking/GetVendor', {
      a: { ServiceId: 1701, selectedDates: [`${day}T00:00:00.000Z`], startIndex: 0, RecordCount: 50 },
    });
    return (JSON.parse(decrypt(body['r'])) as { Partners: { Id: number }[] }).Partners.map(({ Id }) => Id);
  };
  // Shows that the provider is found without the booking. Otherwise the last check could pass for
  // another reason.
  expect(await find()).toContain(1112);
  await demo.runCommand('customer', 'books', { customerId: 1002, providerId: 1112, day });
  expect(await find()).not.toContain(1112);
});
