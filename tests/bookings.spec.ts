/*
 * Follows bookings after they have been made: they are cancelled, moved and reviewed, and a
 * provider opens and closes for business. Most of the checks open a page, change the server's
 * state or hold back an answer behind it, and then let the customer go on. What the page shows is
 * compared with the requests that the demo server recorded, which tells a refused or repeated
 * action from one that was never sent. The booking numbers and people are fixed entries of the
 * demo data, so the tests depend on their state there.
 */
import type { Page, Route } from '@playwright/test';
import { decrypt } from '../server/cipher.ts';
import { CalendarDay } from '../src/common/calendar-day.ts';
import {
  button,
  type Demo,
  expect,
  frontPage,
  goToNoon,
  openAsCustomer,
  readChanges,
  test,
  toast,
} from './fixtures.ts';

const [maren, tomas, samuel] = [1001, 1002, 1010];
const confirmed = 50020; // a confirmed booking in two days
const declined = 50007; // a booking that the provider has declined

/**
 * Keeps only what was sent, in the order of the demo's record, so that a test can count the
 * attempts and look at the last one.
 */
const requests = async (demo: Demo, action: string) =>
  (await demo.requests(`VendorOrderService/${action}`)).map(({ request }) => request);

/** Opens a booking from the list. */
async function openBooking(page: Page, demo: Demo, provider: string, at = 0): Promise<void> {
  await openAsCustomer(page, demo, maren, '/service-booking-history');
  await frontPage(page).getByRole('button', { name: provider }).nth(at).click();
  await expect(frontPage(page).getByRole('heading', { name: /^#/ })).toBeVisible();
}

/**
 * The server carries out the request, but the page sees a broken connection. This is the case in
 * which a careless repeat would do things twice.
 */
const loseAnswer = (route: Route) => route.fetch().then(() => route.abort('connectionreset'));

async function choose(page: Page, action: string): Promise<void> {
  await button(page, 'More actions').click();
  // The search stays within the popover, because the page behind it or the next one can have a
  // button with the same name.
  await page.locator('ion-popover').getByRole('button', { name: action }).click();
  await expect(frontPage(page).getByRole('heading', { level: 1 })).toBeFocused(); // waits for the next page's animation
}

test('a booking is cancelled with a reason, on terms, once the customer is sure', async ({ demo, page }) => {
  await openBooking(page, demo, 'Achterberg Home Care');
  await choose(page, 'Cancel booking');
  const cancel = button(page, 'Cancel booking');
  // The terms have to be accepted first. The reason is checked only on the click, which is why the
  // button is enabled while the text is still empty.
  await expect(cancel).toBeDisabled();
  await frontPage(page).getByRole('checkbox').click();
  await cancel.click();
  await expect(frontPage(page).getByRole('alert')).toHaveText('Tell us why you’re cancelling.');
  await frontPage(page).getByRole('textbox').fill('We are ill');

  const question = page.getByRole('alertdialog');
  await cancel.click();
  await question.getByRole('button', { name: 'No' }).click();
  expect(await requests(demo, 'CancelServiceBooking')).toEqual([]);

  // The service starts while the form is open. The server now refuses, and what the customer wrote
  // must survive the refusal.
  await demo.runCommand('provider', 'sets booking status', { bookingId: confirmed, status: 'OnGoing' });
  await cancel.click();
  await question.getByRole('button', { name: 'Yes' }).click();
  await expect(toast(page)).toContainText('can’t be cancelled any more');
  await expect(frontPage(page).getByRole('textbox')).toHaveValue('We are ill');

  await demo.runCommand('provider', 'sets booking status', { bookingId: confirmed, status: 'Confirmed' });
  // This attempt does cancel the booking, but the page can't know it. The repeat below meets a
  // booking that is already cancelled and must still end well.
  await page.route('**/CancelServiceBooking', loseAnswer, { times: 1 });
  await cancel.click();
  await question.getByRole('button', { name: 'Yes' }).click();
  // The question has to be gone and the button enabled before the next click, or the repeat could
  // hit the old dialog.
  await expect(question).toHaveCount(0);
  await expect(cancel).toBeEnabled();
  await cancel.click();
  await question.getByRole('button', { name: 'Yes' }).click();
  const booking = frontPage(page).getByRole('article').filter({ hasText: 'Achterberg Home Care' });
  await expect(booking.locator('.state.bad')).toHaveText('Cancelled');
  const sent = await requests(demo, 'CancelServiceBooking');
  // The refused attempt, the one whose answer was lost, and the repeat. Saying No sent nothing.
  expect(sent).toHaveLength(3);
  expect(sent[2]).toEqual({
    a: {
      OrderNo: confirmed,
      CustomerId: maren,
      PartnerId: samuel,
      CancellationReason: 'We are ill',
      PenaltyAmount: '0.00',
      CancelledBySelf: true,
    },
  });
  await page.goBack();
  // Going back must not lead to the details or the form of a booking that has been cancelled.
  await expect(page).not.toHaveURL(/details|cancel/);
});

// One zone ahead of UTC, UTC itself and one behind it. A day that is wrongly converted through UTC
// would shift in at least one of them.
for (const timezoneId of ['Asia/Kolkata', 'UTC', 'America/New_York']) {
  test.describe(timezoneId, () => {
    test.use({ timezoneId });

    test('a declined booking moves to another day, but to none that is closed or taken', async ({ demo, page }) => {
      const today = CalendarDay.today();
      // The holiday is closed before the page opens, the second day is taken while it is open, and
      // the third stays free.
      const [holiday, taken, free] = [5, 6, 7].map((days) => today.plus(days));
      const providerId = 1111;
      await demo.runCommand('provider', 'sets holidays', { providerId, days: [`${holiday}`] });
      await openBooking(page, demo, 'Second Coat Painters');
      await choose(page, 'Change the date');

      const day = ({ day, month, year }: CalendarDay) =>
        frontPage(page).locator(`.calendar-day[data-day="${day}"][data-month="${month}"][data-year="${year}"]`);
      // One step forward is enough, since the wanted days are at most seven days ahead and so lie
      // in this month or the next.
      const pick = async (wanted: CalendarDay) => {
        const next = frontPage(page).getByRole('button', { name: 'Next month' });
        if (!(await day(wanted).isVisible())) await next.click();
        await day(wanted).click();
        await expect(frontPage(page).getByText(wanted.toDayFirstText('-'))).toBeVisible();
      };
      await expect(day(holiday)).toBeDisabled();
      await pick(taken);
      // The day was free when it was picked and is taken before it is saved. The refusal must also
      // reach the calendar, where the day is then disabled.
      await demo.runCommand('customer', 'books', { customerId: tomas, providerId, day: `${taken}` });
      await button(page, 'Save new date').click();
      await expect(toast(page)).toContainText('Second Coat Painters is not free on ');
      await expect(day(taken)).toBeDisabled();

      await pick(free);
      await button(page, 'Save new date').dblclick();
      await expect(toast(page)).toContainText('Your booking has a new date');
      const shown = free.format('en-GB', { day: '2-digit', month: 'short', year: 'numeric' });
      // Some versions of the British locale data shorten September to Sept, while the page writes
      // Sep.
      await expect(frontPage(page).getByText(shown.replace('Sept', 'Sep'))).toBeVisible();
      const sent = await requests(demo, 'RescheduleBooking');
      // The refused attempt and one for the double click.
      expect(sent).toHaveLength(2);
      // The chosen day is sent as midnight UTC in each zone. Local midnight in Kolkata would be
      // 18:30 UTC on the day before, and the booking would move to the wrong date.
      expect(sent[1]).toMatchObject({ a: { OrderNo: 0, orderNo: declined, BookingDate: `${free}T00:00:00.000Z` } });
    });
  });
}

test('whoever goes back before a booking has moved sees it move there', async ({ demo, page }) => {
  await openBooking(page, demo, 'Achterberg Home Care');
  const day = frontPage(page).locator('.leaf b');
  const before = await day.textContent();
  await choose(page, 'Change the date');
  await frontPage(page).locator('.calendar-day:enabled').first().click();
  // Holds the request back until the test calls resolve, which leaves time to go back while the
  // move is still under way.
  const sent = Promise.withResolvers<void>();
  await page.route('**/RescheduleBooking', (route) => sent.promise.then(() => route.continue()));
  await button(page, 'Save new date').click();
  await page.goBack();
  // The old day must still stand here, as the server hasn't received the request yet. The new one
  // may appear only after the release.
  await expect(day).toHaveText(before!);
  sent.resolve();
  await expect(toast(page)).toContainText('Your booking has a new date');
  await expect(day).not.toHaveText(before!);
});

test('a booking moves to no day that has passed since it was chosen', async ({ demo, page }) => {
  await openBooking(page, demo, 'Second Coat Painters');
  // Sets the time before the day is picked, so that today can still be chosen. The returned day is
  // the one that the page must name once it has passed.
  const today = await goToNoon(page, demo, 'today');
  await choose(page, 'Change the date');
  await frontPage(page).locator('.calendar-day-today').click();
  const save = button(page, 'Save new date');
  await expect(save).toBeEnabled();
  await goToNoon(page, demo, 'tomorrow');
  await expect(frontPage(page).locator('app-changed-terms')).toContainText(today.toDayFirstText('-'));
  await expect(save).toBeDisabled();
});

test('a booking that was moved elsewhere is cancelled only when its new date has been shown', async ({
  demo,
  page,
}) => {
  await openBooking(page, demo, 'Achterberg Home Care');
  await choose(page, 'Cancel booking');
  await frontPage(page).getByRole('checkbox').click();
  await frontPage(page).getByRole('textbox').fill('We are ill');
  // Moves the booking by a direct request, so the open form still rests on the old date.
  const BookingDate = `${CalendarDay.today().plus(8)}`;
  const token = await demo.signIn(maren);
  await demo.sendRequest(
    'POST VendorOrderService/RescheduleBooking',
    { a: { orderNo: confirmed, BookingDate } },
    token,
  );
  const cancel = async () => {
    await button(page, 'Cancel booking').click();
    await page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }).click();
  };
  // The first try must stop at the changed date and send nothing. Only after the customer has read
  // the change does the second try go out, as the single cancellation.
  await cancel();
  await expect(frontPage(page).locator('app-changed-terms')).toContainText('Booked for');
  expect(await requests(demo, 'CancelServiceBooking')).toEqual([]);
  await readChanges(page);
  await cancel();
  await expect(frontPage(page).getByRole('heading', { name: 'My bookings' })).toBeVisible();
  expect(await requests(demo, 'CancelServiceBooking')).toHaveLength(1);
});

test('past bookings and orders outlive their address', async ({ demo }) => {
  // The address goes first, so the list that follows has to manage without it.
  await demo.runCommand('customer', 'deletes address', { addressId: 2001, customerId: maren });
  expect(await demo.runCommand('customer', 'lists purchases', { customerId: maren })).toContain(confirmed);
});

test('a completed booking is reviewed once, and its provider’s page says so', async ({ demo, page }) => {
  await openBooking(page, demo, 'Salon Ottoline');
  const send = button(page, 'Send review');
  await send.click();
  // One message for each of the four ratings and one for the missing text.
  await expect(frontPage(page).getByRole('alert')).toHaveCount(5);
  expect(await requests(demo, 'SubmitServiceReview')).toEqual([]);

  // Four different numbers of stars, so that two ratings swapped on the way to the server would
  // show up in the comparison below.
  for (const [name, stars] of Object.entries({ Quality: 5, Punctuality: 4, 'Value for money': 3, Communication: 2 })) {
    await frontPage(page)
      .getByRole('radiogroup', { name })
      .getByRole('radio', { name: `${stars} / 5` })
      .click();
  }
  await frontPage(page).getByRole('textbox').fill('Blue, as I wanted it.');
  await page.route('**/SubmitServiceReview', loseAnswer, { times: 1 });
  await send.dblclick();
  await expect(toast(page)).toContainText('Thank you for your review');
  await expect(send).toHaveCount(0);
  await expect(frontPage(page).getByRole('img', { name: '2 / 5' })).toBeVisible();
  // Neither the double click nor the lost answer may lead to a second review.
  expect(await requests(demo, 'SubmitServiceReview')).toHaveLength(1);

  const a = { PartnerId: 1224, IsInCall: 0, BookingType: 2 };
  // Asked without a token, as a visitor to the provider's page would. The name comes back
  // shortened, and each rating under its own field: Punctuality, for example, as
  // DeliveryTimeFrameRating 4.
  const { body } = await demo.sendRequest('POST ServiceBooking/GetVendorServiceReviwsDetails', { a });
  expect(JSON.parse(decrypt(body['l']))).toContainEqual({
    ByCustomerName: 'Maren O.',
    QualityRating: 5,
    DeliveryTimeFrameRating: 4,
    PriceRating: 3,
    CommunicationRating: 2,
    ReviewText: 'Blue, as I wanted it.',
  });
});

test('the menu leads those to their bookings who offer services, and nobody else', async ({ demo, page }) => {
  const entry = frontPage(page).getByRole('button', { name: 'For providers' });
  // The provider comes last, because the step after the loop clicks the entry that only he sees.
  for (const [customerId, count] of [
    [maren, 0],
    [samuel, 1],
  ]) {
    await openAsCustomer(page, demo, customerId, '/app/tabs/appmenu');
    // Without this wait, a count of 0 would hold even before the server had said whether the entry
    // belongs there. It starts before the click so that a quick answer isn't missed.
    const answered = page.waitForResponse('**/GetVendorDashBoardData*');
    await button(page, 'Services').click();
    await answered;
    await expect(frontPage(page).getByRole('button', { name: 'My bookings' })).toBeVisible();
    await expect(entry).toHaveCount(count);
  }
  await entry.click();
  await expect(frontPage(page).getByText('Season (SEA)')).toBeVisible();
});

test('a provider’s switch says what the server has, and the last tap wins', async ({ demo, page }) => {
  await openAsCustomer(page, demo, samuel, '/service-booking-dashboard');
  const available = frontPage(page).getByRole('switch');
  await expect(available).toBeChecked();
  await expect(frontPage(page).getByText('Season (SEA)')).toBeVisible();
  const action = 'VendorDashboard/UpdateServiceAvailableStatus';
  // Showing the stored state must not count as a tap and send it back.
  expect(await demo.requests(action)).toEqual([]);

  await demo.prepareAnswer(action, { status: 500 });
  await available.click();
  await expect(toast(page)).toBeVisible();
  // After a failed change the switch returns to what the server still has.
  await expect(available).toBeChecked();

  // The slow answer keeps the first change under way while the other taps come in.
  await demo.prepareAnswer(action, { delay: 2000 });
  const answered = page.waitForResponse(`**/${action}*`);
  // Starting from on, three taps give off, on and off. The last state equals the one already sent,
  // so no further request is needed.
  for (let taps = 0; taps < 3; taps++) await available.click();
  await answered;
  expect(await demo.requests(action)).toHaveLength(2);
  // Opens the page anew, so that the switch shows the server's state and not just what was tapped.
  await openAsCustomer(page, demo, samuel, '/service-booking-dashboard');
  await expect(available).not.toBeChecked();
});
