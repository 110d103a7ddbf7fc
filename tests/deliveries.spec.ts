/*
 * Checks how breaks, cancellations and purchases change a customer's meal plans, wallet and
 * screens. Some tests send requests straight to the server and decrypt its replies; others click
 * through the pages and then count the recorded requests, to show that a double click or a second
 * attempt did not act twice. Several open a page first and change the data behind it, so that the
 * page has to notice its outdated state. Dates are counted from the demo's clock or from the next
 * open delivery, so the clock has to be moved before a day is worked out from it.
 */
import { decrypt } from '../server/cipher.ts';
import { CalendarDay } from '../src/common/calendar-day.ts';
import { OrderStatus } from '../src/common/enums.ts';
import type { CustomerOrder, CustomerOrders } from '../src/records/orders.ts';
import type { CustomerVacation, MealSubscription, SubscriptionHistory } from '../src/records/subscription.ts';
import {
  chooseDay,
  type Demo,
  expect,
  frontPage,
  goToNoon,
  modal,
  openAsCustomer,
  readChanges,
  test,
  toast,
} from './fixtures.ts';

const maren = 1001;
/**
 * Maren's lunch subscription: paid from the wallet, $ 6.50 per meal, from Monday to Saturday at noon. Some meals are
 * still to come.
 */
const tiffins = 60016;
/**
 * Lists what the server has received for an action, including requests that a test sent directly
 * with sendRequest. Counts in the tests below have to allow for those.
 */
const requests = async (demo: Demo, action: string) =>
  (await demo.requests(action)).map(({ request }) => request as Record<string, unknown>);

/**
 * Reads the plan afresh from the server. The decrypted reply is JSON text inside a JSON string,
 * hence the two parses. The result is undefined if the list has no plan with this id.
 */
async function subscription(demo: Demo, token: string, id = tiffins, b = '1'): Promise<MealSubscription | undefined> {
  const { body } = await demo.sendRequest('POST Subscription/SubscriptionHistory', { s: 0, a: 50, c: maren, b }, token);
  const { CustomerSubscriptions } = JSON.parse(JSON.parse(decrypt(body.r)) as string) as SubscriptionHistory;
  return CustomerSubscriptions.find(({ Id }) => Id === id);
}

async function deliveries(demo: Demo, token: string) {
  const request = { a: 0, b: 100, c: maren, l: 1, s: 0, o: 1 };
  const { body } = await demo.sendRequest('POST FoodDeliveryOrder/CustomerOrders', request, token);
  const { Orders } = JSON.parse(decrypt(body.r)) as CustomerOrders;
  // The hyphen keeps out plans whose number merely begins with the same digits, such as 600161.
  // The list is turned round so that the earliest delivery comes first, which callers rely on when
  // they take the first one as the next.
  return Orders.filter(({ CustomOrderNumber }) => CustomOrderNumber.startsWith(`${tiffins}-`)).toReversed();
}

/**
 * Deliveries in these two states count as still to come. The tests take one out of them by having
 * the vendor set it to Pending.
 */
const open: OrderStatus[] = [OrderStatus.ToBeDelivered, OrderStatus.Processing];
const remainingDeliveries = async (demo: Demo, token: string) =>
  (await deliveries(demo, token)).filter(({ OrderStatusId }) => open.includes(OrderStatusId));

/**
 * In dollars with decimals, not in cents, so comparisons use toBeCloseTo.
 */
const balance = (demo: Demo) => demo.runCommand<number>('customer', 'reads balance', { customerId: maren });
/**
 * Requests carry days with the day first and hyphens between, whereas replies use the ISO form.
 * Text that is no date would fail here at once.
 */
const sentDay = (day: string) => CalendarDay.parse(day)!.toDayFirstText('-');

test('a break moves the meals that it covers behind the end, and gives back none that has been moved', async ({
  demo,
}) => {
  const token = await demo.signIn(maren);
  const before = (await subscription(demo, token))!;
  const [{ ScheduledDateTime: next }] = await remainingDeliveries(demo, token);
  const set = (form: object) =>
    demo.sendRequest('POST Subscription/SetCustomerVacation', { s: { SubscriptionId: tiffins, ...form } }, token);
  // The same day at both ends makes a break of one day, which covers just the next meal.
  await set({ StartDateString: sentDay(next!), EndDateString: sentDay(next!) });

  const paused = (await subscription(demo, token))!;
  // An unchanged count together with a missing day and a later end means that the meal was moved,
  // not dropped.
  expect(paused.SelectedDates).toHaveLength(before.SelectedDates.length);
  expect(paused.SelectedDates).not.toContain(`${next!.slice(0, 10)}T00:00:00`);
  expect(paused.EndDate > before.EndDate).toBe(true);

  // Subtracting two days gives milliseconds, and the clock moves in minutes. If the meal is two
  // days ahead, 172,800,000 / 60,000 is 2880, and with the extra 1440 the clock moves 4320
  // minutes, to the third day.
  const days = +CalendarDay.parse(next!)! - +CalendarDay.today();
  await demo.advanceClock(days / 60_000 + 24 * 60); // moves on to the day after
  await demo.sendRequest('POST Subscription/CancelCustomerVacation', { s: 0 }, token);
  // The break has passed by now, so ending it must not bring the moved meal back to its old day as
  // well.
  expect((await subscription(demo, token))?.SelectedDates).toEqual(paused.SelectedDates);
});

test('a break that comes too late for today’s meal begins tomorrow, and says so', async ({ demo }) => {
  const token = await demo.signIn(maren);
  const [{ ScheduledDateTime: next }] = await remainingDeliveries(demo, token);
  const today = CalendarDay.parse(next!)!;
  // The meal comes at noon, so at 11:00 it can no longer be stopped.
  await demo.setClock(`${today}T11:00`);
  const setVacation = async (until: CalendarDay) => {
    const s = { SubscriptionId: tiffins, StartDateString: sentDay(`${today}`), EndDateString: sentDay(`${until}`) };
    return (await demo.sendRequest('POST Subscription/SetCustomerVacation', { s }, token)).body;
  };
  // A break for today alone has no day left and is refused. One that lasts until tomorrow is
  // accepted, but its start moves to tomorrow.
  expect((await setVacation(today)).e).toContain('too late');
  const { StartDate } = JSON.parse(decrypt((await setVacation(today.plus(1))).r)) as CustomerVacation;
  expect(StartDate).toContain(`${today.plus(1)}`);
  expect((await subscription(demo, token))?.SelectedDates).toContain(`${today}T00:00:00`);
});

test('a delivery is cancelled by itself, and its day is not made up for', async ({ demo, page }) => {
  const token = await demo.signIn(maren);
  await demo.runCommand('operator', 'changes configuration', { keys: { orderDetailsTrackingInterval: 1000 } });
  await demo.runCommand('operator', 'freezes orders');
  // The first delivery stays untouched until the end, where it shows that a cancel button vanishes
  // while the page is open. The second one is cancelled.
  const [first, second] = await remainingDeliveries(demo, token);
  const before = await balance(demo);
  await openAsCustomer(page, demo, maren, '/food-delivery-order-list');
  const details = frontPage(page);
  const openDelivery = async ({ CustomOrderNumber: number, ScheduledDateTime: at }: CustomerOrder) => {
    // A difference in milliseconds divided by the length of a day. In the strip, today has index
    // 10, so a delivery two days ahead is found at index 12.
    const ahead = (+CalendarDay.parse(at!)! - +CalendarDay.today()) / 86_400_000;
    await frontPage(page)
      .locator('app-day-strip .day')
      .nth(10 + ahead)
      .click();
    await frontPage(page)
      .getByRole('button', { name: `#${number}` })
      .click();
    await expect(details.getByRole('heading', { name: `Order #${number}` })).toBeVisible();
  };

  await openDelivery(second);
  await expect(details.locator('.step')).toHaveText(['Placed', 'Preparing', 'Ready', 'On the way', 'Delivered']);
  await expect(details.getByText('Free', { exact: true })).toBeVisible();
  await expect(details.getByText('Total to pay')).toBeHidden();
  await details.getByRole('button', { name: 'Cancel order' }).click();
  await frontPage(page).getByRole('radio', { name: 'Plans have changed' }).click();
  await frontPage(page).getByRole('button', { name: 'Cancel order' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  // A cancelled delivery has no progress left to show, so the five steps give way to the word
  // "Cancelled".
  await expect(details.locator('.step')).toHaveCount(0);
  await expect(details.getByText('Cancelled')).toBeVisible();
  // The wallet gets back the price of one meal.
  expect(await balance(demo)).toBeCloseTo(before + 6.5);
  // The cancelled delivery stays in the list and no extra one joins it, so the number is still
  // twelve.
  expect(await deliveries(demo, token)).toHaveLength(12);

  await details.getByRole('button', { name: 'Back' }).click();
  const listed = frontPage(page).getByRole('article').filter({ hasText: second.CustomOrderNumber });
  await expect(listed).toContainText('Cancelled');
  await openDelivery(first);
  await expect(details.getByRole('button', { name: 'Cancel order' })).toBeVisible();
  await demo.runCommand('vendor', 'sets order status', { orderId: first.Id, status: 'Pending' });
  // No reload happens in between: the open page has to see the new status and withdraw the button.
  await expect(details.getByRole('button', { name: 'Cancel order' })).toBeHidden();
});

test('a plan ends with the money for what has not come, once', async ({ demo, page }) => {
  const token = await demo.signIn(maren);
  const [next, ...others] = await remainingDeliveries(demo, token);
  // Leaves out the next meal, which the vendor starts on during the test. The page first offers
  // money for one meal more than this.
  const left = others.length;
  const before = await balance(demo);
  await openAsCustomer(page, demo, maren, '/subscription-history');
  const card = (name: string) => frontPage(page).getByRole('article').filter({ hasText: name });
  await card('Everyday tiffin').getByRole('button', { name: 'Cancel' }).click();
  const question = frontPage(page);
  await expect(question.getByText('You’ll get back')).toBeVisible();
  // With four other meals left, the page first offers $ 32.50 for five and later $ 26.00 for four.
  const price = (meals: number) => `$ ${(meals * 6.5).toFixed(2)}`;
  const refund = (meals: number) => question.locator('.sums').getByText(price(meals));
  const confirm = async () => {
    await question.getByRole('button', { name: 'Cancel subscription' }).click();
    // The double click tries to cancel twice; the count of requests at the end shows that it did
    // not.
    await page.getByRole('button', { name: 'Yes' }).dblclick();
  };
  await expect(refund(left + 1)).toBeVisible();
  // Happens while the question is open, so the amount on the screen is now one meal too high.
  await demo.runCommand('vendor', 'sets order status', { orderId: next.Id, status: 'Pending' });
  await confirm();
  const changes = question.locator('app-changed-terms');
  // The first confirmation does not cancel. It shows the old and the new amount, and the customer
  // has to confirm again.
  await expect(changes).toContainText(`You’ll get back: ${price(left + 1)} ${price(left)}`);
  await expect(refund(left)).toBeVisible();
  await confirm();
  await expect(toast(page)).toContainText('Your subscription has been cancelled');
  await expect(card('Soup, bread and apple')).toBeVisible();
  await expect(card('Everyday tiffin')).toHaveCount(0);
  await frontPage(page).getByText('Past', { exact: true }).click();
  await card('Everyday tiffin').click();
  await expect(frontPage(page).getByRole('heading', { name: `Subscription #${tiffins}` })).toBeVisible();
  await page.goBack();
  await expect(card('Everyday tiffin')).toContainText('Cancelled');

  // Counted before the direct request below, which would be recorded too. One request for two
  // confirmations means that the first sent none.
  expect(await requests(demo, 'Subscription/CancelCustomerSubscription')).toHaveLength(1);
  // The server itself also refuses to end the same plan again, so the balance below has grown by a
  // single refund.
  expect(
    (await demo.sendRequest('POST Subscription/CancelCustomerSubscription', { c: tiffins, s: '' }, token)).body.e,
  ).toBeTruthy();
  expect(await balance(demo)).toBeCloseTo(before + left * 6.5);
  expect(await remainingDeliveries(demo, token)).toEqual([]);
  // The last entry is the latest delivery, because the list runs from the earliest.
  expect((await deliveries(demo, token)).at(-1)?.OrderStatus).toBe('Cancelled');
});

test.describe('on the other side of the world', () => {
  test.use({ timezoneId: 'America/New_York' });

  test('one break counts for all plans, and is changed instead of doubled', async ({ demo, page }) => {
    await demo.runCommand('operator', 'allows pausing', { single: false });
    // Days are counted from what the demo's clock says, not from the date of the computer that
    // runs the test.
    const today = await goToNoon(page, demo, 'today'); // earlier, New York could still have yesterday's date
    await openAsCustomer(page, demo, maren, '/vacation-page');
    const vacation = frontPage(page);
    await expect(vacation.getByRole('button', { name: 'Days off: 1' })).toBeVisible();
    const choose = async (field: string, days: number) => {
      const day = today.plus(days);
      await chooseDay(page, field, day);
      return day;
    };
    // Today, tomorrow and the day after make the three days off on the button.
    const end = await choose('Last day', 2);
    await vacation.getByRole('button', { name: 'Days off: 3' }).click();
    await expect(toast(page)).toContainText('No deliveries:');
    const [{ s }] = await requests(demo, 'Subscription/SetCustomerVacation');
    // A zero as SubscriptionId makes the break count for all plans, and a zero Id without Update
    // marks it as new.
    expect(s).toMatchObject({ EndDateString: end.toDayFirstText('-'), SubscriptionId: 0, Id: 0, Update: false });

    await openAsCustomer(page, demo, maren, '/vacation-page');
    await expect(vacation.getByRole('button', { name: 'Resume' })).toBeVisible();
    await choose('First day', 5);
    await vacation.getByRole('button', { name: 'Save changes' }).click();
    await expect(toast(page)).toContainText('The last day is before the first');
    await choose('Last day', 1);
    await vacation.getByRole('button', { name: 'Save changes' }).click();
    // Two in all: the first break and this change. The save with its days the wrong way round
    // added none.
    await expect.poll(() => requests(demo, 'Subscription/SetCustomerVacation')).toHaveLength(2);
    const [, changed] = await requests(demo, 'Subscription/SetCustomerVacation');
    expect(changed['s']).toMatchObject({ Update: true, SubscriptionId: 0 });
    // A change names the existing break by its id; without that, a second break would be set next
    // to the first.
    expect((changed['s'] as { Id: number }).Id).toBeGreaterThan(0);
  });
});

test('a break that was set on another device is named before another one replaces it', async ({ demo, page }) => {
  await demo.runCommand('operator', 'allows pausing', { single: false });
  await goToNoon(page, demo, 'today');
  await openAsCustomer(page, demo, maren, '/vacation-page');
  const vacation = frontPage(page);
  const save = (name: string) => vacation.getByRole('button', { name }).click();
  await expect(vacation.getByRole('button', { name: 'Days off: 1' })).toBeVisible();
  // The clock passes midnight while the page stays open, so its first day has to follow.
  const today = await goToNoon(page, demo, 'tomorrow');
  const dateText = (days: number) => today.plus(days).toDate().toLocaleDateString('en', { dateStyle: 'medium' });
  await expect(vacation.getByRole('button', { name: 'First day' })).toContainText(dateText(0));

  const [StartDateString, EndDateString] = [3, 20].map((days) => sentDay(`${today.plus(days)}`));
  const longBreak = { s: { SubscriptionId: 0, StartDateString, EndDateString } };
  // Plays the other device: it goes past the page, which still knows of no break.
  await demo.sendRequest('POST Subscription/SetCustomerVacation', longBreak, await demo.signIn(maren));
  await chooseDay(page, 'Last day', today.plus(1));
  await save('Days off: 2');
  await expect(vacation.locator('app-changed-terms')).toContainText(`${dateText(3)} – ${dateText(20)}`);
  // This one request is the other device's. The click on "Days off: 2" sent nothing, but showed
  // the break that it would replace.
  expect(await requests(demo, 'Subscription/SetCustomerVacation')).toHaveLength(1);
  await readChanges(page);
  await save('Save changes');
  await expect(toast(page)).toContainText(`No deliveries: ${dateText(1)}`); // today’s meal is already being cooked
});

test('a break counts as set or ended also if the answer was lost', async ({ demo, page }) => {
  await openAsCustomer(page, demo, maren, '/subscription-history');
  const plan = frontPage(page)
    .getByRole('article')
    .filter({ hasText: `${tiffins}` });
  const loseAnswers = () =>
    page.route('**/Subscription/*', async (route) => {
      // The request does reach the server and takes effect; after that the connection breaks, so
      // the page can't tell whether it worked.
      await route.fetch();
      await route.abort('connectionreset');
    });
  const today = await goToNoon(page, demo, 'today');
  await plan.getByRole('button', { name: 'Pause' }).click();
  await chooseDay(page, 'Last day', today.plus(3));
  await loseAnswers();
  const pause = frontPage(page).getByRole('button', { name: 'Days off: 4' });
  await pause.click();
  await expect(toast(page)).toContainText('Check your internet connection');
  await page.unrouteAll();
  await pause.click();
  await expect(toast(page)).toContainText('No deliveries:');
  // The second click succeeds without sending the break again, because the page finds it already
  // set.
  expect(await requests(demo, 'Subscription/SetCustomerVacation')).toHaveLength(1);

  await goToNoon(page, demo, 'tomorrow'); // a break that came too late for today’s meal has begun by then
  await openAsCustomer(page, demo, maren, '/subscription-history');
  const resume = async () => {
    await plan.getByRole('button', { name: 'Resume' }).click();
    await page.locator('ion-action-sheet').getByRole('button', { name: 'Resume' }).click();
  };
  // The list has to be loaded before answers get lost, since the pattern covers its own request as
  // well.
  await expect(plan).toBeVisible();
  await loseAnswers();
  await resume();
  await expect(toast(page)).toContainText('Check your internet connection');
  await page.unrouteAll();
  await resume();
  await expect(toast(page)).toContainText('Your deliveries are on again');
  await expect(plan.getByRole('button', { name: 'Pause' })).toBeVisible();
});

test('a plan that was cancelled on another device can’t be paused any more', async ({ demo, page }) => {
  await openAsCustomer(page, demo, maren, '/subscription-history');
  const plan = frontPage(page)
    .getByRole('article')
    .filter({ hasText: `${tiffins}` });
  await plan.getByRole('button', { name: 'Pause' }).click();
  const pause = frontPage(page).getByRole('button', { name: 'Days off: 1' });
  await expect(pause).toBeVisible();
  // The pause page is already open here and still takes the plan for a running one.
  await demo.sendRequest(
    'POST Subscription/CancelCustomerSubscription',
    { c: tiffins, s: '' },
    await demo.signIn(maren),
  );
  await pause.click();
  await expect(toast(page)).toContainText('already ended');
  // Waits for the list first. On a page that is still empty, the count of zero below would pass
  // without proving anything.
  await expect(frontPage(page).getByRole('article').first()).toBeVisible();
  await expect(plan).toHaveCount(0);
});

test('a package is bought once, after a question, and says until when it runs', async ({ demo, page }) => {
  await demo.advanceClock(45 * 24 * 60); // the vacation ends soon
  await openAsCustomer(page, demo, 1010, '/subscription');
  const office = frontPage(page).getByRole('article').filter({ hasText: 'Office (WORK)' });
  await expect(office).toContainText('$ 1,234.50');
  await expect(office).toContainText('sees you first');
  const buy = office.getByRole('button', { name: 'Buy now' });
  const question = page.getByRole('alertdialog');
  // The first round declines and the second accepts. Both still show $ 1,234.50, because the page
  // was loaded before the price changed.
  for (const answer of ['Cancel', 'Buy now']) {
    // A double click may open just one question; two would make the locator ambiguous and fail the
    // test.
    await buy.dblclick();
    await expect(question).toContainText('Buy Office for $ 1,234.50?');
    await expect(question).toContainText('Valid for 365 days');
    await demo.runCommand('operator', 'changes package', { packageId: 1804, keys: { price: 1300 } });
    await question.getByRole('button', { name: answer }).click();
  }
  // Accepting the old price buys nothing yet: the question returns with the new one and needs
  // another answer.
  await expect(question).toContainText('Buy Office for $ 1,300.00?');
  await question.getByRole('button', { name: 'Buy now' }).click();
  await expect(modal(page)).toContainText('Your package runs until');
  await modal(page).getByRole('button').click();
  await buy.click();
  await expect(modal(page)).toContainText('Your current subscription expires on');
  // The last click on "Buy now" led to a notice about the current subscription, not to a second
  // purchase.
  expect(await requests(demo, 'PrioritySubscriptionService/BuyPrioritySubscription')).toHaveLength(1);
});
