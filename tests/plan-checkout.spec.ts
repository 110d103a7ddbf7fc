/*
 * Follows a subscription from its review to payment, and checks that one order makes one plan at
 * the price the customer has seen. The review helper fills in the form and stops at the order
 * summary; start then confirms and answers the question that follows. What happened is read from
 * three sides: the page, the requests the demo server recorded, and the subscription history asked
 * of the server directly. Several tests cut connections, move the clock or change data behind the
 * page's back between review and payment. One test needs no browser and compares calculated prices
 * with past subscriptions.
 */
import type { Page } from '@playwright/test';
import { decrypt } from '../server/cipher.ts';
import { pastSubscriptions } from '../server/data/subscriptions.ts';
import { home } from '../server/data/vendors.ts';
import { Market } from '../server/market/market.ts';
import { findPlanOffer } from '../server/market/subscription/offer.ts';
import { planPrice } from '../server/market/subscription/price.ts';
import { dayFromRequest } from '../src/common/operator-day.ts';
import type { PaymentMethodModel } from '../src/records/food-order.ts';
import type {
  ChosenSubscription,
  PlacedSubscription,
  ReviewedSubscription,
  SubscriptionHistory,
} from '../src/records/subscription.ts';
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
import { storedChoices } from './stored-values.ts';
import { applyCoupon, openWallet, toPay } from './paying.ts';
import { animate, mealPlan, openStartPage, walletPassword } from './purchase-list.ts';

// A customer with 30 dollars in her wallet. Five lunches cost 100 dollars.
const hana = 1006;
const [lunch, tiffin, bowl] = [137008, 137001, 139005];
/**
 * Plans with a higher id were made during the test; newPlans depends on this boundary.
 */
const lastDemoPlan = 60033;

const question = (page: Page) => page.locator('ion-alert');
const result = (page: Page) => frontPage(page).locator('app-thanks, .empty');
/**
 * The amounts are compared as plain strings with toEqual, which, unlike toHaveText, doesn't treat
 * a non-breaking space as an ordinary one.
 */
const amounts = async (page: Page) =>
  (await frontPage(page).locator('app-order-summary dd').allTextContents()).map((text) =>
    text.replaceAll('\u00a0', ' '),
  );

async function choose(page: Page, field: string, wanted: RegExp): Promise<void> {
  await frontPage(page)
    .getByRole('button', { name: new RegExp(`^${field}`) })
    .click();
  await page.locator('ion-action-sheet').getByRole('button', { name: wanted }).click();
  // Waits until the sheet is gone, because the next field opens another one and a locator that
  // matches both would fail.
  await expect(page.locator('ion-action-sheet')).toHaveCount(0);
}

/** Fills in the subscription form of a dish, and opens its review with the price. */
async function review(page: Page, demo: Demo, productId = lunch, duration = /^5 delivery days/): Promise<void> {
  const kept = await storedChoices(demo, await demo.signIn(hana), 'Work');
  await openAsCustomer(page, demo, hana, '/no-access;before=visit', kept);
  await expect(page.locator('app-no-access')).toBeVisible();
  // The form takes its dish from the history state, not from the address. pushState fires no event
  // of its own, so popstate is dispatched by hand to make the running application go there.
  await page.evaluate(
    (state) => {
      history.pushState(state, '', '/subscription-page');
      dispatchEvent(new PopStateEvent('popstate', { state }));
    },
    { productId },
  );
  // Trial lengths such as "3 meals to try" are offered after the trial has been chosen, so the
  // wording of the duration decides whether to tap it first.
  if (duration.source.includes('try')) await frontPage(page).getByText('Free trial').click();
  await choose(page, 'Duration', duration);
  await frontPage(page)
    .getByRole('button', { name: /^Delivery time/ })
    .click();
  // Takes the last of the afternoon and evening times, which stays possible longest on the day.
  await page.locator('ion-action-sheet button').filter({ hasText: 'PM' }).last().click();
  await button(page, 'Review your plan').click();
  await expect(frontPage(page).locator('app-order-summary')).toBeVisible();
}

async function start(page: Page, confirm = 'Start subscription', answer = 'Yes'): Promise<void> {
  // An earlier question may still be closing. Without this wait, the answer could go to the old
  // one.
  await expect(question(page)).toHaveCount(0);
  await button(page, confirm).click();
  await question(page).getByRole('button', { name: answer }).click();
}

const postedSubscriptions = async (demo: Demo) =>
  (await demo.requests('Subscription/CustomerSubscription')).map(
    ({ request }) => (request as { c: ReviewedSubscription }).c,
  );
/** The active and future subscriptions, the newest first. */
async function newPlans(demo: Demo): Promise<number[]> {
  const request = { s: 0, a: 10, c: hana, b: 1 };
  const { body } = await demo.sendRequest('POST Subscription/SubscriptionHistory', request, await demo.signIn(hana));
  // The decrypted reply is a JSON string that itself contains JSON, so it is parsed twice. The
  // reply in send needs one pass.
  const history = JSON.parse(JSON.parse(decrypt(body.r)) as string) as SubscriptionHistory;
  return history.CustomerSubscriptions.map(({ Id }) => Id).filter((id) => id > lastDemoPlan);
}

/** Sends a reviewed subscription without the application, and returns the server's reply. */
async function send(demo: Demo, c: ReviewedSubscription) {
  const { body } = await demo.sendRequest('POST Subscription/CustomerSubscription', { c }, await demo.signIn(hana));
  // Gives the refusal's text if there is one, and otherwise the id of the plan. A comparison with
  // an expected id therefore fails on a refusal and shows its text.
  return body.e || (JSON.parse(decrypt(body.r)) as PlacedSubscription).Id;
}

test('a plan costs what it has always cost', () => {
  const { catalogue } = new Market();
  for (const past of pastSubscriptions) {
    const size = { isTrial: !!past.trial, deliveries: past.meals, quantity: past.quantity };
    const coupon = home.coupons.find(({ code }) => code === past.coupon);
    const price = planPrice(findPlanOffer(catalogue, past.dish), size, 1, coupon);
    // The discount is not yet taken off grandTotal, so it is subtracted here to get what the
    // customer paid.
    const total = price.grandTotal - price.orderTotalDiscount;
    // Past subscriptions leave out charges they didn't have; these count as 0. The subtotal is
    // renamed to match the field of the calculated price.
    const { delivery = 0, packaging = 0, subtotal: subTotal, tax = 0 } = past;
    // A soft expectation lets the loop go on after a mismatch, so one run names every past
    // subscription whose price differs.
    expect
      .soft({ ...price, total }, `${past.id}`)
      .toMatchObject({ subTotal, tax, delivery, packaging, total: past.total });
  }
});

test('coupon and wallet pay their part, once, and nobody else says how much is left', async ({ demo, page }) => {
  await review(page, demo);
  await applyCoupon(page, 'PLAN10');
  await button(page, 'Back').click();
  await button(page, 'Review your plan').click();
  // 100 less 10 from the coupon. The coupon has to survive going back to the form and opening the
  // review again.
  await expect(toPay(page)).toHaveText('$ 90.00');
  await button(page, 'Remove coupon').click();
  await openWallet(page, '9999');
  await expect(toast(page)).toContainText('That isn’t your wallet password');
  await toast(page).getByRole('button', { name: 'Close' }).click();
  // A wrong password must leave the amount as it was: 100, now without the coupon.
  await expect(toPay(page)).toHaveText('$ 100.00');
  await openWallet(page, '8642');
  await expect(toPay(page)).toHaveText('$ 70.00');
  await applyCoupon(page, 'PLAN10');
  // The coupon and the wallet add up in either order: 100 - 30 = 70 with the wallet alone, and 100
  // - 10 - 30 = 60 with both.
  await expect(toPay(page)).toHaveText('$ 60.00');
  await button(page, 'Remove coupon').click();
  await expect(toPay(page)).toHaveText('$ 70.00');
  await applyCoupon(page, 'PLAN10');
  expect(await amounts(page)).toEqual(['$ 100.00', '$ 100.00', 'You save $ 10.00', '- $ 30.00', '$ 60.00']);

  await start(page, 'Start subscription', 'No');
  await expect(button(page, 'Start subscription')).toBeEnabled();
  // Answering No must send nothing. Checking this before the real start also makes sure that the
  // single request found below comes from the Yes.
  expect(await postedSubscriptions(demo)).toEqual([]);
  await start(page);
  await expect(frontPage(page).getByRole('heading', { name: 'Thank you for your subscription' })).toBeVisible();
  await expect(page).toHaveURL(/subscription-success-page/);
  const [sent, ...others] = await postedSubscriptions(demo);
  expect(others).toEqual([]);
  // AmountToPay is what remains after the wallet's 30, and EwalletBalance is what the wallet holds
  // afterwards.
  expect(sent).toMatchObject({ EwalletAmount: 30, EwalletBalance: 0, AmountToPay: 60, DiscountTypeId: 1 });
  // An empty object here matches an object with whatever content, so these fields need only be
  // present. The array must have exactly two entries.
  expect(sent).toMatchObject({ NoOfDeliveries: 5, VendorAddress: {}, SubscriptionTypes: [{}, {}] });
  // The notifications are a separate request that may follow the thanks, hence the polling.
  await expect.poll(() => demo.requests('Subscription/CustomerSubscriptionNotifications')).toHaveLength(1);

  const [made] = await newPlans(demo);
  // Sending the same reviewed subscription again has to return the plan that exists, not make a
  // second one.
  expect(await send(demo, sent)).toBe(made);
  expect(await newPlans(demo)).toEqual([made]);
  const token = await demo.signIn(hana);
  const { body } = await demo.sendRequest(
    'GET FoodDeliveryCheckout/GetPaymentMethods',
    { customerId: 1, l: 1, co: 2 },
    token,
  );
  // The token is that of the customer whose 30 dollars went into the plan, so nothing may be left.
  expect((JSON.parse(decrypt(body.r)) as PaymentMethodModel).EwalletBalance).toBe(0);
});

test('what changes meanwhile is shown before it is paid for', async ({ demo, page }) => {
  await review(page, demo);
  await openWallet(page, '8642');
  await applyCoupon(page, 'PLAN10');
  await expect(toPay(page)).toHaveText('$ 60.00');
  const onOtherDevice = (what: string, given: object) =>
    demo.runCommand('customer', what, { customerId: hana, ...given });
  // Each round changes one thing outside the page, and the next attempt to start must be refused
  // with the new value in view. With 10 spent elsewhere the wallet gives 20, so 100 - 10 - 20 =
  // 70; in the other currency those 70 become 63.
  for (const [what, given, refusal, shown] of [
    ['spends', { amount: 10 }, 'The amount to pay has changed', '$ 70.00'],
    [
      'edits address',
      { Address1: 'Flat 9', Address2: '3 Rye Lane' },
      'The delivery address has changed',
      'Flat 9, 3 Rye Lane',
    ],
    ['chooses currency', { currency: 2 }, 'The amount to pay has changed', '€ 63.00'],
  ] as const) {
    await onOtherDevice(what, given);
    await start(page);
    await expect(toast(page)).toContainText(refusal);
    await expect(frontPage(page).getByText(shown).first()).toBeVisible();
    await readChanges(page);
  }
  // Three confirmed starts were refused, and none of them may have left a plan behind.
  expect(await newPlans(demo)).toEqual([]);
  await demo.advanceClock(5 * 24 * 60); // on a Saturday evening the first possible start is two days away
  await start(page);
  await expect(toast(page)).toContainText('Your start date has passed.');
  await expect(frontPage(page).locator('app-changed-terms')).toContainText('Start date');
});

test('after another quantity, only what others have changed about the payment is named', async ({ demo, page }) => {
  const changes = frontPage(page).locator('app-changed-terms');
  // Goes back to the form, changes the quantity and opens the review anew. The number of taps
  // matters, since the tests return to the first quantity with as many taps down as up.
  const reviewAgain = async (tap: 'One more' | 'One less', times = 1) => {
    await button(page, 'Back').click();
    for (let time = 0; time < times; time++) await button(page, tap).click();
    await mealPlan.open(page);
  };
  await openStartPage(page, demo, mealPlan); // her wallet can pay for one lunch a day, but not for three
  await mealPlan.open(page);
  await openWallet(page, walletPassword);
  await expect(toPay(page)).toHaveText('$ 0.00');
  await reviewAgain('One more', 2);
  await expect(toPay(page)).not.toHaveText('$ 0.00');
  // The amount has changed through her own taps, so nothing is to be announced as changed.
  await expect(changes).toHaveText('');
  await reviewAgain('One less', 2);
  await expect(toPay(page)).toHaveText('$ 0.00');
  await expect(changes).toHaveText('');
  // This time the change comes from the operator while the review is open. Although the quantity
  // changes too, the loss of the wallet must be named.
  await demo.runCommand('operator', 'stops payment method', { name: 'Payments.EWallet' });
  await reviewAgain('One more');
  await expect(changes).toContainText('From your wallet: $ 100.00 no longer available');
});

test('a start that the new day makes impossible leads back to the plan, also from an open question', async ({
  demo,
  page,
}) => {
  await openStartPage(page, demo, mealPlan);
  await goToNoon(page, demo, 'today');
  await mealPlan.open(page);
  await animate(page, true);
  // Leaves the question unanswered, so that the day changes while it is open.
  await button(page, 'Start subscription').click();
  await expect(question(page)).toBeVisible();
  await goToNoon(page, demo, 'tomorrow');
  await expect(toast(page)).toContainText('It’s too late for this delivery time today.');
  await expect(frontPage(page).getByRole('heading', { name: 'Make your plan' })).toBeVisible();
  // The question must close along with the review; an answer to it would confirm a start that is
  // no longer possible.
  await expect(question(page)).toHaveCount(0);
});

// These zones are 14 hours ahead of UTC and 11 behind it, 25 hours apart, so their calendar dates
// always differ. A start date worked out in the browser's own zone would show up as the wrong day.
for (const timezoneId of ['Pacific/Kiritimati', 'Pacific/Pago_Pago']) {
  test.describe(timezoneId, () => {
    test.use({ timezoneId });

    test('an answer that never comes and an impatient finger start one plan', async ({ demo, page }) => {
      await goToNoon(page, demo, 'tomorrow'); // after midnight, Pago Pago's tomorrow is the server's today: too late
      await review(page, demo, bowl);
      const [{ request }] = await demo.requests('Subscription/GetReviewSubscriptionInfo');
      // Turns the sent moment back into the operator's calendar day, which must be the day the
      // review shows.
      const chosen = dayFromRequest((request as { c: ChosenSubscription }).c.StartDate)!;
      const shown = frontPage(page).locator('dl.terms > div', { hasText: 'Start date' });
      await expect(shown).toContainText(chosen.format('en'));
      let lost = 0;
      await page.route('**/Subscription/CustomerSubscription', async (route) => {
        // The request reaches the server before its answer is dropped, so the first attempt does
        // make the plan. lost is 0 only then; later answers get through, and the page can learn
        // the result by asking again.
        const reply = await route.fetch();
        await (lost++ ? route.fulfill({ response: reply }) : route.abort('connectionreset'));
      });
      // Both the button and the answer are tapped twice. Together with the lost reply this gives
      // several chances for a second plan.
      await button(page, 'Start subscription').dblclick();
      await question(page).getByRole('button', { name: 'Yes' }).dblclick();
      await expect(result(page)).toContainText('Thank you for your subscription');
      expect(await newPlans(demo)).toHaveLength(1);
    });
  });
}

test('a plan that no answer has named is not started again by another review', async ({ demo, page }) => {
  await review(page, demo);
  let isAway = false;
  await page.route('**/Subscription/*', async (route) => {
    if (isAway) return route.abort('connectionreset');
    // The pattern also covers the other subscription requests. They pass until the order itself is
    // sent, after which isAway cuts them all off.
    if (!route.request().url().endsWith('/CustomerSubscription')) return route.fallback();
    // Set before the fetch, so that requests made while the order is under way fail as well.
    isAway = true;
    await route.fetch();
    await route.abort('connectionreset');
  });
  await start(page);
  await expect(toast(page)).toContainText('No answer yet.');
  // The customer leaves the review while the connection is still down. Only after unrouteAll can
  // the page find out that the plan exists, and it has to say so instead of offering a new start.
  await button(page, 'Back').click();
  await page.unrouteAll();
  await expect(page.getByRole('alertdialog')).toContainText('Family lunch has been ordered after all');
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  expect(await newPlans(demo)).toHaveLength(1);
});

test('a free trial has its own price, and no coupon', async ({ demo, page }) => {
  await review(page, demo, tiffin, /^3 meals to try/);
  await expect(toPay(page)).toHaveText('$ 9.00');
  await expect(button(page, 'Apply')).toBeHidden();
  await expect(frontPage(page).getByText('How often')).toBeHidden();
  await openWallet(page, '8642');
  await start(page, 'Start trial');
  await expect(result(page)).toContainText('Enjoy your trial of Everyday tiffin until');
  // The wallet's 30 dollars cover the whole price of 9, so the wallet itself is the payment
  // method.
  expect(await postedSubscriptions(demo)).toMatchObject([
    { SelectedDays: '', PaymentMethodSystemName: 'Payments.EWallet' },
  ]);
  await page.goBack();
  await expect(frontPage(page).getByRole('heading', { name: 'Make your plan' })).toBeVisible(); // the review is closed
});

test('a card declined twice for one reason, a window closed too early, and one plan at last', async ({
  demo,
  page,
}) => {
  await review(page, demo);
  await frontPage(page).getByText('Online payment').click();
  // Confirming leads to a second question, whose OK opens the payment window. The wait for the
  // popup begins before the tap, or the window could open unnoticed.
  const openPayment = async () => {
    await start(page, 'Go to payment');
    const ok = question(page).getByRole('button', { name: 'OK' });
    return (await Promise.all([page.waitForEvent('popup'), ok.click()]))[0];
  };
  // The same refusal must be shown again the second time. Its message is closed in each round, so
  // the second round can't pass on the first one's message.
  for (let time = 0; time < 2; time++) {
    const payment = await openPayment();
    await expect(payment.getByText('$ 100.00')).toBeVisible();
    // While the payment window is open, the footer button must not start another payment.
    await expect(frontPage(page).locator('ion-footer ion-button')).toHaveAttribute('aria-disabled', 'true');
    await payment.getByRole('button', { name: 'Decline the card' }).click();
    await expect(toast(page)).toContainText('Your bank has declined the card.');
    await toast(page).getByRole('button', { name: 'Close' }).click();
    await expect(button(page, 'Go to payment')).toBeEnabled();
  }
  // Closing the window without paying frees the button and makes no plan.
  await (await openPayment()).close();
  await expect(button(page, 'Go to payment')).toBeEnabled();
  expect(await newPlans(demo)).toEqual([]);

  // The bank's page doesn't learn that the payment has succeeded, and the customer closes it.
  const payment = await openPayment();
  // The server receives the payment, but its answer never gets to the window. The application has
  // to learn of the success without the window's help.
  await payment.route(payment.url(), (route) => route.fetch().then(() => route.abort()));
  await payment.getByRole('button', { name: 'Pay by slow transfer' }).click();
  // Some status in the window shows that the payment attempt has run its course; closing earlier
  // could cancel it.
  await expect(payment.getByRole('status')).not.toBeEmpty();
  await payment.close();
  await expect(result(page)).toContainText('(once your payment has gone through)');
  expect(await newPlans(demo)).toHaveLength(1);
});
