/*
 * Follows orders through their life: finding them by day, cancelling, tracking, the invoice and
 * the review. Tests that begin at the list come through showOrders and openOrder, then change an
 * order from the vendor's side with move while the customer's page is open. The page must notice
 * such a change by itself or through the reply to its next request. Lost replies are played with
 * loseAnswer, and the requests recorded by the server show what was sent and how often.
 */
import type { Page, Route } from '@playwright/test';
import { encryptJson } from '../server/cipher.ts';
import type { SimulatedPhone } from '../src/platform/scripted-phone.ts';
import type { AddOrderReview, DeliveryAgentTracking } from '../src/records/orders.ts';
import { button, type Demo, expect, frontPage, goToNoon, openAsCustomer, test, toast } from './fixtures.ts';

/**
 * Exists only in the browser, for the functions given to evaluate. The declaration merely tells
 * TypeScript its type.
 */
declare const phone: SimulatedPhone;

/**
 * The list opens on a single day, so the orders of other days can be tapped only after all are
 * shown.
 */
async function showOrders(page: Page, demo: Demo, customerId = 1001): Promise<void> {
  await openAsCustomer(page, demo, customerId, '/food-delivery-order-list');
  await frontPage(page).getByRole('button', { name: 'Show all orders' }).click();
}

/**
 * Waits for the heading, because frontPage would otherwise still mean the list when the caller
 * goes on.
 */
async function openOrder(page: Page, id: number): Promise<void> {
  await frontPage(page)
    .getByRole('button', { name: `#${id}` })
    .click();
  await expect(frontPage(page).getByRole('heading', { name: `Order #${id}` })).toBeVisible();
}

/** The server carries the request out, but its reply is lost. */
const loseAnswer = (route: Route) => route.fetch().then(() => route.abort('connectionreset'));
const move = (demo: Demo, orderId: number, status: string) =>
  demo.runCommand('vendor', 'sets order status', { orderId, status });
/**
 * The values are compared as text below, numbers included, as in '0' or '10'.
 */
const requests = async (demo: Demo, action: string) =>
  (await demo.requests(action)).map(({ request }) => request as Record<string, string>);

test.describe('on the other side of the world', () => {
  // New York is 9.5 or 10.5 hours behind the operator's +05:30, so a day reckoned by the browser's
  // own clock would begin at the wrong moment.
  test.use({ timezoneId: 'America/New_York' });

  test('orders are found by the operator’s day, page by page', async ({ demo, page }) => {
    const today = await goToNoon(page, demo, 'today'); // earlier, New York could still have yesterday's date
    // This order needs a day of preparation.
    await demo.runCommand('customer', 'orders', { customerId: 1007, dishes: { 111001: 4 } });
    await openAsCustomer(page, demo, 1007, '/food-delivery-order-list');

    const list = frontPage(page);
    // The strip has ten days before today and ten after it, which puts today at index 10 of 21.
    const days = list.locator('app-day-strip .day');
    await expect(days).toHaveCount(21);
    await expect(days.nth(10)).toHaveAttribute('aria-pressed', 'true');
    await expect(days.nth(10)).toBeInViewport();
    // The list is also asked for without a day, and those requests are left out here.
    const ofDays = async () => (await requests(demo, 'FoodDeliveryOrder/CustomerOrders')).filter(({ d }) => d);
    await expect.poll(ofDays).toHaveLength(1);
    // The first page of ten orders, from midnight in the operator's zone and not in the browser's.
    expect((await ofDays())[0]).toMatchObject({
      a: '0',
      b: '10',
      s: '0',
      o: '1',
      d: `${today}T00:00:00+05:30`,
    });

    await days.nth(9).click();
    const orders = list.getByRole('article');
    await expect(orders).toHaveCount(10);
    // Scrolling to the tenth order loads the next page, which brings the remaining two. The set of
    // headings below shows that none of the twelve came twice.
    await orders.last().scrollIntoViewIfNeeded();
    await expect(orders).toHaveCount(12);
    const numbers = await orders.getByRole('heading').allTextContents();
    expect(new Set(numbers).size).toBe(12);
    const asked = await ofDays();
    // The first 0 is for today, then come pages 0 and 1 of yesterday. Both of yesterday's requests
    // must name the same day.
    expect(asked.map(({ a }) => a)).toEqual(['0', '0', '1']);
    expect(asked[1].d).toBe(asked[2].d);

    await orders.last().getByRole('button').first().click();
    await expect(page).toHaveURL(/order-details/);
    await page.goBack();
    // Skips the three requests checked above. The size of 20 covers the two pages of ten that were
    // open, so the list is as long as before.
    await expect.poll(async () => (await ofDays()).slice(3)).toMatchObject([{ a: '0', b: '20' }]); // all in one request
    await expect(orders).toHaveCount(12);

    // An order that cannot be opened must leave the customer on the list, with the chosen day
    // unchanged.
    await demo.prepareAnswer('FoodDeliveryOrder/Details', { status: 500 });
    await orders.first().getByRole('button').click();
    await expect(toast(page)).toContainText('Something went wrong');
    await expect(days.nth(9)).toHaveAttribute('aria-pressed', 'true');

    await list.getByRole('button', { name: 'Today' }).click();
    await expect(days.nth(10)).toHaveAttribute('aria-pressed', 'true');
    await expect(orders).toHaveCount(0);
    // Jumps over empty days to the order made at the start, which is due later because of its
    // preparation.
    await list.getByRole('button', { name: 'Next order' }).click();
    await expect(orders).toHaveCount(1);
    await list.getByRole('button', { name: 'Today' }).click();

    // Noted before the clock moves. Afterwards the same text must stand in the middle, so the open
    // page has followed the change of day without being loaded again.
    const tomorrow = (await days.nth(11).textContent())!;
    await goToNoon(page, demo, 'tomorrow');
    await expect(days.nth(10)).toHaveText(tomorrow);
    await expect(days.nth(10)).toHaveAttribute('aria-pressed', 'true');
  });
});

test('a restaurant’s order can be cancelled until the kitchen accepts it, and the wallet gets its money back', async ({
  demo,
  page,
}) => {
  await demo.runCommand('operator', 'freezes orders');
  // Has the page ask for the state of the order every second, so the changes made below show up
  // soon enough for the checks.
  await demo.runCommand('operator', 'changes configuration', { keys: { orderDetailsTrackingInterval: 1000 } });
  const customerId = 1002;
  // Three equal orders for three endings: one is accepted, one is cancelled and paid back, and one
  // is cancelled while the reply gets lost.
  const order = (method: string) =>
    demo.runCommand<number>('customer', 'orders', { customerId, method, dishes: { 101002: 2, 101026: 1 } });
  const accepted = await order('Payments.CashOnDelivery');
  const cancelledId = await order('Payments.EWallet');
  const lostReplyId = await order('Payments.CashOnDelivery');
  await showOrders(page, demo, customerId);

  await openOrder(page, accepted);
  const details = frontPage(page);
  await expect(details.locator('.step.active')).toHaveText('Placed');
  await expect(details.getByRole('timer')).toHaveText(/\d+/);
  expect((await requests(demo, 'DeliveryAgentOrder/TrackDeliveryAgent'))[0]).toMatchObject({
    a: '0',
    i: `${accepted}`,
  });
  // With this status the kitchen has accepted, so both the countdown and the chance to cancel must
  // disappear from the open page.
  await move(demo, accepted, 'Pending');
  await expect(details.getByRole('timer')).toBeHidden();
  await expect(details.getByRole('button', { name: 'Cancel order' })).toBeHidden();
  const phones = details.getByRole('link', { name: /^Call / });
  await expect(phones).toHaveCount(1);
  await move(demo, accepted, 'ReadyForDelivery');
  await expect(phones).toHaveCount(2); // those of the restaurant and of the delivery agent

  await details.getByRole('button', { name: 'Back' }).click();
  await openOrder(page, cancelledId);
  const cashback = frontPage(page).getByText('Earned');
  await expect(cashback).toBeVisible();
  // The reply takes 5 seconds, and the checks of the timer need about 1.8 of them. The timer is
  // thus read while the request is still on its way.
  await demo.prepareAnswer('FoodDeliveryOrder/CancelOrder', { delay: 5000 });
  // Starts to listen before the tap. The timer may be read only after the request has left, as it
  // still runs until then.
  const sent = page.waitForRequest('**/FoodDeliveryOrder/CancelOrder*');
  await frontPage(page).getByRole('button', { name: 'Cancel order' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await sent;
  await page.waitForTimeout(300); // shows the last second that was counted
  const left = await details.getByRole('timer').textContent();
  // Longer than a second, so a timer that still ran would show another number.
  await page.waitForTimeout(1500);
  await expect(details.getByRole('timer')).toHaveText(left!); // the time of the order no longer changes
  await expect(toast(page)).toContainText('$ 26.30 are back in your wallet');
  await expect(frontPage(page).locator('.step')).toHaveCount(0);
  await expect(frontPage(page).getByText('Cancelled')).toBeVisible();
  await expect(cashback).toBeHidden();
  // Comparing the whole list also shows that a single request was sent, however long its reply
  // took.
  expect((await requests(demo, 'FoodDeliveryOrder/CancelOrder')).map(({ a }) => a)).toEqual(['null']);

  await frontPage(page).getByRole('button', { name: 'Back' }).click();
  await expect(frontPage(page).locator('.order', { hasText: `#${cancelledId}` })).toContainText('$ 26.30');

  await openOrder(page, lostReplyId);
  // The server has cancelled the order although the page sees an error. The app has to find that
  // out and report the success, not a failure.
  await page.route('**/FoodDeliveryOrder/CancelOrder*', loseAnswer, { times: 1 });
  await frontPage(page).getByRole('button', { name: 'Cancel order' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(toast(page)).toContainText('Your order has been cancelled');
  await expect(frontPage(page).getByText('Cancelled')).toBeVisible();
});

test('any other order is cancelled with a reason, until it is too late', async ({ demo, page }) => {
  await demo.runCommand('operator', 'freezes orders');
  await demo.runCommand('operator', 'changes configuration', { keys: { orderDetailsTrackingInterval: 1000 } });
  const bread = { customerId: 1001, dishes: { 141001: 2 } };
  const declinedId = await demo.runCommand<number>('customer', 'orders', bread);
  await showOrders(page, demo);
  await openOrder(page, 40067);
  const front = frontPage(page); // the order, or the page that cancels it
  // Goes from the order to the page that asks for a reason. Both pages have a button named "Cancel
  // order": this taps the first, and cancel taps the second.
  const startCancelling = async () => {
    await button(page, 'Cancel order').click();
    await front.getByRole('radio', { name: 'It takes too long' }).click();
  };
  // Waits until the question is gone, since it would cover whatever the test taps next.
  const cancel = async (answer: string) => {
    await front.getByRole('button', { name: 'Cancel order' }).click();
    await page.getByRole('button', { name: answer, exact: true }).click();
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
  };
  await startCancelling();
  await cancel('No');
  expect(await demo.requests('FoodDeliveryOrder/CancelOrder')).toEqual([]);
  // Reading the policy opens another page, and the reason chosen before must still be there on the
  // return.
  await front.getByRole('button', { name: 'Read the cancellation policy' }).click();
  await button(page, 'Back').click();
  await expect(front.getByRole('radio', { name: 'It takes too long' })).toBeChecked();

  // The order moves on while the reason is being chosen. The server then refuses, and the app must
  // return to the order and show its new state.
  await move(demo, 40067, 'ReadyForDelivery');
  await cancel('Yes');
  await expect(toast(page)).toContainText('too late to cancel');
  await expect(front.locator('.step.active')).toHaveText(['Placed', 'Ready']);
  await expect(button(page, 'Cancel order')).toBeHidden();

  // Puts the order back, so that the same one can now be cancelled successfully.
  await move(demo, 40067, 'Placed');
  await startCancelling();
  await cancel('Yes');
  await expect(front.getByRole('heading', { name: 'Order #40067' })).toBeVisible();
  await expect(front.getByText('It takes too long').first()).toBeVisible();
  await expect(front.getByRole('button', { name: 'Cancel order' })).toBeHidden();

  await button(page, 'Back').click();
  await openOrder(page, declinedId);
  await startCancelling();
  // Declined just before the customer confirms, so the message must name what really happened to
  // the order and not claim that it was cancelled.
  await move(demo, declinedId, 'Rejected');
  await cancel('Yes');
  await expect(toast(page)).toContainText('was declined');
  await expect(front.getByText('Declined')).toBeVisible();
});

test('a delivery is followed on the map until it has arrived', async ({ demo, page }) => {
  await demo.runCommand('operator', 'changes configuration', { keys: { orderDetailsTrackingInterval: 1000 } });
  await showOrders(page, demo);
  await openOrder(page, 40065);
  const details = frontPage(page);
  const markers = details.locator('.leaflet-marker-icon');
  await expect(markers).toHaveCount(3);
  await expect(details.locator('.leaflet-overlay-pane path')).toHaveAttribute('d', /^M/);
  const rider = details.getByAltText('Kofi Mensah');
  // Leaflet positions a marker through its style attribute, so another style means that the rider
  // has moved on the map.
  const place = await rider.getAttribute('style');
  const track = 'DeliveryAgentOrder/TrackDeliveryAgent';
  await demo.prepareAnswer(track, { status: 0 }); // one failed request must not stop the updates
  // Two minutes on the server's clock give the rider a new place, and a request after the failed
  // one has to fetch it.
  await demo.advanceClock(2);
  await expect(rider).not.toHaveAttribute('style', place!);

  const [{ request }] = await demo.requests(track);
  expect(request).toEqual({ a: '1234', i: '40065', l: '1' });
  const answer: Partial<DeliveryAgentTracking> = { OrderStatusId: 130, distanceInKms: 2.345, durationInMinutes: 8 };
  // Four equal replies in a row, at one request a second, keep the distance on the page long
  // enough to be seen. It is rounded to one decimal: 2.345 becomes 2.3.
  await demo.prepareAnswer(track, {
    times: 4,
    body: { r: encryptJson({ ...answer, DeliveryAgentName: 'Kofi Mensah', DeliveryAgentId: 1234 }) },
  });
  await expect(details.getByText('2.3 km away')).toBeVisible();

  await details.getByRole('button', { name: 'Back' }).click();
  const before = (await demo.requests(track)).length;
  await page.waitForTimeout(1500);
  // One request may already have been on its way when the page was left. More would mean that
  // tracking goes on behind the list.
  expect((await demo.requests(track)).length - before).toBeLessThanOrEqual(1);

  await openOrder(page, 40065);
  await expect(frontPage(page).locator('.leaflet-marker-icon')).toHaveCount(3);
  await move(demo, 40065, 'Complete');
  await expect(frontPage(page).locator('app-order-map')).toBeHidden();
  await expect(frontPage(page).getByRole('button', { name: 'Invoice' })).toBeVisible();
});

test('a delivered order has an invoice and takes one review', async ({ context, demo, page }) => {
  await showOrders(page, demo);
  await openOrder(page, 40046);
  const details = frontPage(page);

  // Both listeners belong to the context, because the invoice opens in a page that does not exist
  // yet, and they must be there before the tap.
  const opened = context.waitForEvent('page');
  const fetched = context.waitForEvent('response', (reply) => reply.url().endsWith('/invoice-40046.pdf'));
  await details.getByRole('button', { name: 'Invoice' }).click();
  // The new page must have no way back to the app's window, which an opener would give it.
  expect(await (await opened).evaluate(() => opener as unknown)).toBeNull();
  expect((await fetched).headers()['content-type']).toBe('application/pdf');
  const [{ request }] = await demo.requests('FoodDeliveryOrder/GetPdfInvoice');
  expect(request).toEqual({ orderId: '40046', cid: '1001', l: '1' });

  await demo.prepareAnswer('FoodDeliveryOrder/GetPdfInvoice', { body: { r: '', e: 'No paper left' } });
  await details.getByRole('button', { name: 'Invoice' }).click();
  await expect(page.getByRole('alertdialog')).toContainText('No paper left');
  await page.getByRole('button', { name: 'OK' }).click();
  // The app and the first invoice. The refused one must not leave an empty window behind.
  expect(context.pages()).toHaveLength(2);

  await page.evaluate(() => (window.open = () => null)); // as a browser that blocks new windows
  await details.getByRole('button', { name: 'Invoice' }).click();
  await expect(toast(page)).toContainText('Your browser has blocked the new window.');

  await details.getByRole('button', { name: 'Send review' }).click();
  // One error for each missing answer: four ratings and two texts.
  await expect(details.locator('.error')).toHaveCount(6);
  for (const name of ['Quality', 'Value for money', 'Delivery', 'Communication']) {
    await details.getByRole('radiogroup', { name }).getByRole('radio', { name: '4 / 5' }).click();
  }
  await details.getByPlaceholder('Tell us').first().fill('Crisp to the last corner');
  await details.getByPlaceholder('Tell us').last().fill('With a smile');
  // The review is stored but its reply is lost, and the button is tapped twice as well. Still the
  // review must appear and only one request may have been sent.
  await page.route('**/SubmitOrderReview', loseAnswer, { times: 1 });
  await details.getByRole('button', { name: 'Send review' }).dblclick();
  await expect(details.getByText('Crisp to the last corner')).toBeVisible();
  await expect(details.getByRole('button', { name: 'Send review' })).toBeHidden();
  expect(await demo.requests('FoodDeliveryOrder/SubmitOrderReview')).toHaveLength(1);
});

test('a review that was written on another device meanwhile is shown, and this one is not thanked for', async ({
  demo,
  page,
}) => {
  await openAsCustomer(page, demo, 1001, '/order-details;id=40035');
  const details = frontPage(page);
  for (const name of ['Quality', 'Punctuality', 'Value for money']) {
    await details.getByRole('radiogroup', { name }).getByRole('radio', { name: '2 / 5' }).click();
  }
  await details.getByPlaceholder('Tell us').fill('Too warm for June');
  const stars = { QualityRating: 5, PriceRating: 5, DeliveryTimeFrameRating: 5 };
  // Bears the name of its type because the shorthand below turns the name into the key that the
  // server expects.
  const AddOrderReview: AddOrderReview = { orderId: 40035, ...stars, ReviewText: 'I live in this scarf' };
  // Sent after the page has opened and the form is filled in, so the page cannot know of this
  // review until its own is turned down.
  await demo.sendRequest('POST Order/SubmitOrderReview', { s: { AddOrderReview }, cid: 1001 }, await demo.signIn(1001));
  await details.getByRole('button', { name: 'Send review' }).click();
  await expect(toast(page)).toContainText('You have already reviewed this order.');
  await expect(details.getByText('I live in this scarf')).toBeVisible();
});

test('on a phone the invoice is downloaded, and a banner says how it goes', async ({ demo, page }) => {
  await openAsCustomer(page, demo, 1001, '/app/tabs/food-delivery-order-list?phone=android');
  await page.locator('app-food-delivery-order-list').getByRole('button', { name: 'Show all orders' }).click();
  await page.getByRole('button', { name: '#40046' }).click();
  const details = frontPage(page);
  const banner = details.getByRole('status');
  // The download stays open until the test ends it. The two functions that settle its promise
  // become globals of the page, where a later call can reach them.
  await page.evaluate(() => {
    phone.answers['FileTransfer.downloadFile'] = () =>
      new Promise((resolve, reject) => Object.assign(globalThis, { resolve, reject }));
  });
  const invoice = details.getByRole('button', { name: 'Invoice' });
  /** Waits for the phone to begin the download, and ends it. */
  const end = async (how: 'resolve' | 'reject') => {
    // The global appears when the app starts the download, so waiting for it keeps the test from
    // ending one that has not begun.
    await page.waitForFunction((name) => name in globalThis, how);
    await page.evaluate((name) => {
      const transfer = globalThis as unknown as Record<string, (() => void) | undefined>;
      transfer[name]?.();
      // Both are removed, whichever was used, or the next call would find an old one and end a
      // download that is already over.
      for (const item of ['resolve', 'reject']) delete transfer[item];
    }, how);
  };

  await invoice.click();
  await expect(banner).toContainText('Downloading');
  await end('resolve');
  await expect(banner).toContainText('Downloaded');
  await banner.getByRole('button', { name: 'Open' }).click();
  const opened = () => page.evaluate(() => phone.calls.find(({ plugin }) => plugin === 'FileViewer')?.options);
  await expect
    .poll(async () => (await opened()) as object)
    .toHaveProperty('path', expect.stringMatching(/^file:.*Download\/.+\.pdf$/));

  await invoice.click();
  await expect(banner).toContainText('Downloading');
  await end('reject'); // as on Android 10 and later, where the download folder can't be written
  // When the file cannot be stored, the invoice is opened from its address instead, and the banner
  // has nothing more to report.
  await expect.poll(() => page.evaluate(() => phone.calls.at(-1)?.method)).toBe('openDocumentFromUrl');
  await expect(banner).toBeHidden();

  // Now the second way fails too. With neither a file nor a view of it, the customer must get a
  // message, and the banner must not stay at "Downloading".
  await page.evaluate(() => {
    phone.answers['FileViewer.openDocumentFromUrl'] = () => Promise.reject(new Error('The file does not open.'));
  });
  await invoice.click();
  await expect(banner).toContainText('Downloading');
  await end('reject');
  await expect(toast(page)).toContainText('Please download it again.');
  await expect(banner).toBeHidden();
});
