import type { Page } from '@playwright/test';
import { setTimeout as wait } from 'node:timers/promises';
import type { ActionName } from '../server/contract.ts';
import { button, type Demo, expect, frontPage, openWithState, openAsCustomer, test } from './fixtures.ts';
import { storedChoices } from './stored-values.ts';
import { applyCoupon, openWallet, toPay } from './paying.ts';
import { commonActions } from './table/conditions.ts';

const customerId = 1001;
const walletPassword = '2468';
/** After a reply, the page has this many milliseconds to show its results. */
const settleMs = 400;

/** An action that must not happen after the customer has gone back: buying, cancelling or sending something. */
interface Purchase {
  /** Prepares data on the demo server. */
  prepareData?: (demo: Demo) => Promise<unknown>;
  /** The path of the page to which a step back leads, and its navigation state. */
  startPath: string;
  state?: object;
  /** Fills in that page. */
  prepare?: (page: Page) => Promise<void>;
  /** Goes from that page to the last button. */
  open: (page: Page) => Promise<void>;
  /** The last button, and the button that confirms the question after it, if there is one. */
  taps: [string, string?];
  /** The request that carries the action out. */
  order: ActionName;
  /**
   * True for a payment by card: the order only opens the payment page. All steps before it are the same as for cash.
   */
  isPaidLater?: true;
  /**
   * The component of the page that shows the result. It also opens if the customer has gone to another page meanwhile.
   */
  opens?: string;
  /** The text that shows the result if no page opens. Without it, a short message does. */
  shows?: string;
}

const tap = (name: string) => (page: Page) => button(page, name).click();

async function fill(page: Page, fields: Record<string, string>): Promise<void> {
  for (const [name, text] of Object.entries(fields)) await frontPage(page).getByRole('textbox', { name }).fill(text);
}

async function choose(page: Page, choices: Record<string, string | RegExp>): Promise<void> {
  const sheet = page.locator('ion-action-sheet');
  for (const [field, name] of Object.entries(choices)) {
    await frontPage(page).getByRole('button', { name: field }).last().click();
    await sheet.getByRole('button', { name }).first().click();
    await sheet.waitFor({ state: 'detached' });
  }
}

const withoutPasswords = (demo: Demo) =>
  demo.runCommand('operator', 'changes wallets', { keys: { hasPasswords: false } });

const foodOrder: Purchase = {
  prepareData: (demo) => demo.runCommand('customer', 'fills cart', { customerId, dishes: { 101002: 3 } }),
  startPath: 'food-delivery-shopping-cart',
  open: tap('Next'),
  taps: ['Place order'],
  order: 'POST FoodDeliveryCheckout/Checkout',
  opens: 'app-food-delivery-order-details',
};

const mealPlan: Purchase = {
  startPath: 'subscription-page',
  state: { productId: 137008 },
  prepare: (page) => choose(page, { Duration: /^5 delivery days/, 'Delivery time': /PM/ }),
  open: tap('Review your plan'),
  taps: ['Start subscription', 'Yes'],
  order: 'POST Subscription/CustomerSubscription',
  opens: 'app-subscription-success-page',
};

const byCard = (purchase: Purchase): Purchase => ({
  ...purchase,
  async open(page) {
    await purchase.open(page);
    await frontPage(page).getByText('Online payment').click();
  },
  isPaidLater: true,
});

const purchases: Record<string, Purchase> = {
  'a food order': foodOrder,
  'a food order by card': byCard(foodOrder),
  'an order of the shop': {
    async prepareData(demo) {
      await demo.runCommand('customer', 'fills goods cart', { customerId, goods: { 3001: 1 } });
      const places = { billingId: 2001, addressId: 2001, isInCheckout: true };
      await demo.runCommand('customer', 'changes goods cart', { customerId, ...places });
    },
    startPath: 'payment',
    state: { checkoutRawData: { selectedBillingAddressId: 2001, selectedShippingAddressId: 2001 } },
    prepare: (page) => frontPage(page).getByRole('checkbox', { name: 'I accept' }).click(),
    open: tap('Next'),
    taps: ['Place order'],
    order: 'POST checkout/Checkout',
    opens: 'app-food-delivery-order-list',
  },
  'a booking': {
    prepareData: (demo) =>
      demo.runCommand('customer', 'chooses service', {
        customerId,
        providerId: 1112,
        serviceId: 1718,
        days: 3,
        addressId: 2001,
      }),
    startPath: 'service-booking-cart',
    open: tap('Continue'),
    taps: ['Confirm booking'],
    order: 'POST ServiceOrders/ProceedServiceBooking',
    opens: 'app-service-booking-success',
  },
  'a meal plan': mealPlan,
  'a meal plan by card': byCard({ ...mealPlan, taps: ['Go to payment', 'Yes'] }),
  'money for a friend': {
    prepareData: withoutPasswords,
    startPath: 'wallet-account-statement',
    async open(page) {
      await openWithState(page, '/fund-transfer');
      await fill(page, { 'Enter your wallet password': walletPassword });
      await button(page, 'Sign in').click();
      await frontPage(page).getByRole('textbox', { name: 'Who is it for?' }).pressSequentially('R&D ');
      await button(page, 'R&D Kitchen').click();
      await fill(page, { Amount: '10', Note: 'Lunch' });
    },
    taps: ['Send'],
    order: 'POST EWallet/FundTransfer',
  },
  'a withdrawal': {
    prepareData: withoutPasswords,
    startPath: 'encash-report',
    async open(page) {
      await button(page, 'Withdraw money').click();
      await fill(page, { Amount: '100', Note: 'New shoes' });
    },
    taps: ['Send request'],
    order: 'POST EWallet/EwalletAmountRequestTransaction',
  },
  'money for the wallet': {
    prepareData: withoutPasswords,
    startPath: 'add-money-report',
    async open(page) {
      await button(page, 'Add money').click();
      await fill(page, { Amount: '100', Note: 'Weekend' });
      await frontPage(page).getByRole('radio', { name: 'Cash deposit' }).click();
    },
    taps: ['Send request'],
    order: 'POST EWallet/EWalletMemberAddMoney',
  },
  'the end of a food order': {
    prepareData: (demo) => demo.runCommand('operator', 'freezes orders'),
    startPath: 'food-delivery-order-details',
    state: { id: 40067 },
    async open(page) {
      await button(page, 'Cancel order').click();
      await frontPage(page).getByRole('radio', { name: 'It takes too long' }).click();
    },
    taps: ['Cancel order', 'Yes'],
    order: 'POST FoodDeliveryOrder/CancelOrder',
  },
  'the end of a booking': {
    startPath: 'service-booking-history-details',
    state: { bookingServiceDetails: JSON.stringify({ OrderNo: 50020 }) },
    async open(page) {
      await button(page, 'More actions').click();
      await page.locator('ion-popover').getByRole('button', { name: 'Cancel booking' }).click();
      await frontPage(page).getByRole('checkbox').click();
      await frontPage(page).getByRole('textbox').fill('We are ill');
    },
    taps: ['Cancel booking', 'OK'],
    order: 'POST VendorOrderService/CancelServiceBooking',
    shows: 'Cancelled',
  },
  'the end of a meal plan': {
    startPath: 'subscription-history',
    async open(page) {
      const tiffin = frontPage(page).getByRole('article').filter({ hasText: 'Everyday tiffin' });
      await tiffin.getByRole('button', { name: 'Cancel' }).click();
    },
    taps: ['Cancel subscription', 'Yes'],
    order: 'POST Subscription/CancelCustomerSubscription',
  },
  'a return': {
    startPath: 'order-details;id=40035',
    async open(page) {
      await button(page, 'Request return').click();
      await choose(page, { 'How many': '1', Reason: 'Damaged', 'How can we put it right': 'Money back' });
    },
    taps: ['Request return'],
    order: 'POST ReturnRequest/ReturnRequestSubmit',
  },
};

/** Opens the page to which a step back leads. */
async function openStartPage(
  page: Page,
  demo: Demo,
  { startPath, prepareData, prepare, state }: Purchase,
): Promise<void> {
  await demo.reset();
  await prepareData?.(demo);
  await openAsCustomer(page, demo, customerId, '/contact-us', await storedChoices(demo, await demo.signIn(customerId)));
  await page.locator('app-contact-us').waitFor();
  await animate(page, false); // without animations, to save time on the way to the last page
  await openWithState(page, `/${startPath}`, state);
  await prepare?.(page);
}

const animate = (page: Page, isOn: boolean) =>
  page.evaluate((value) => {
    const { Ionic } = globalThis as unknown as { Ionic: { config: Map<string, boolean> } };
    Ionic.config.set('animated', value);
  }, isOn);

/** Holds replies back until `releaseAnswers` is called. The server has already carried the requests out. */
async function holdAnswers(page: Page, isMeant: (action: string) => boolean) {
  const held: string[] = [];
  const end = Promise.withResolvers<void>();
  let isOver = false;
  await page.route('**/api/**', async (route) => {
    const request = route.request();
    const action = `${request.method()} ${/api\/+(\w+\/\w+)/.exec(request.url())![1]}`;
    if (isOver || !isMeant(action)) return route.fallback();
    held.push(action);
    const response = await route.fetch();
    await end.promise;
    await route.fulfill({ response });
  });
  const releaseAnswers = () => {
    isOver = true;
    end.resolve();
  };
  return { held, releaseAnswers };
}

/** The page in frontPage, and what lies over it beside good news. */
const visibleContent = (page: Page) =>
  frontPage(page)
    .or(page.locator('ion-alert, ion-loading, ion-modal, ion-toast:not(.success)'))
    .evaluateAll((all) =>
      all.map((item) => {
        const words = (item as HTMLIonToastElement).message ?? item.textContent;
        return item.matches('.ion-page') ? item.localName : `${item.localName} “${words}”`;
      }),
    );

for (const [name, purchase] of Object.entries(purchases)) {
  test(`until it is sent, a step back calls it off: ${name}`, async ({ demo, page }) => {
    const { startPath, isPaidLater, open, opens, order, shows, taps } = purchase;
    const [does, confirms] = taps;
    const below = `app-${startPath.split(';')[0]}`;
    const news = shows ? frontPage(page).getByText(shows) : page.locator(opens ?? 'ion-toast.success');

    const outcome = async () => {
      const orders = (await demo.journal()).filter(({ action, method }) => `${method} ${action}` === order);
      const sent = isPaidLater ? [] : orders.map(() => 'sent');
      return [...(await visibleContent(page)), ...((await news.count()) ? ['told'] : []), ...sent].join(', ');
    };

    // Delays the reply to each request once. Later requests are answered at once, so that the next request has its
    // turn.
    const times: Record<string, number | undefined> = {};
    const delayOf = (action: string) => (action === order ? [50, 1500] : [50, 150, 1500])[times[action] ?? 0];
    const isMeant = (action: string) =>
      isPaidLater ? action === order : !!delayOf(action) && !commonActions.includes(action.split(' ')[1]);

    const errors: string[] = [];
    while (delayOf(order)) {
      if ((await outcome()) !== below) await openStartPage(page, demo, purchase);
      await open(page);
      await button(page, does).waitFor();
      const { held, releaseAnswers } = await holdAnswers(page, isMeant);
      await button(page, does).click();
      if (confirms) await page.getByRole('alertdialog').getByRole('button', { name: confirms }).click();
      await expect.poll(() => held, { intervals: [20] }).not.toEqual([]);
      const questions = [...held];
      const delay = delayOf(questions[0]);
      for (const question of questions) times[question] = (times[question] ?? 0) + 1;

      await animate(page, true);
      const back = button(page, 'Back');
      await ((await back.isVisible()) ? back.click() : page.goBack());
      await wait(delay);
      releaseAnswers();
      await wait(settleMs);
      const isSent = questions.includes(order) && !isPaidLater;
      await expect
        .poll(outcome, { timeout: 5000 }) // some pages with a result close again after a moment
        .toBe(isSent ? `${opens ?? below}, told, sent` : below)
        .catch(async () => errors.push(`${questions.join(' and ')}, answered after ${delay} ms: ${await outcome()}`));
    }
    expect(errors).toEqual([]);
  });
}

for (const name of ['a food order', 'a booking', 'a meal plan']) {
  test(`${name} whose answer the application did not live to see is named at the next start`, async ({
    demo,
    page,
  }) => {
    const { open, opens, order, taps } = purchases[name];
    await openStartPage(page, demo, purchases[name]);
    await open(page);
    const { held } = await holdAnswers(page, (action) => action === order);
    await button(page, taps[0]).click();
    if (taps[1]) await page.getByRole('alertdialog').getByRole('button', { name: taps[1] }).click();
    await expect.poll(() => held).toEqual([order]);
    const isDone = async () =>
      (await demo.journal()).some(({ action, method, status }) => `${method} ${action}` === order && status);
    await expect.poll(isDone).toBe(true);
    for (const isTold of [true, false]) {
      await page.goto('/');
      await expect(frontPage(page).locator('main')).toBeVisible();
      await expect(page.locator(opens!)).toHaveCount(isTold ? 1 : 0);
    }
    await page.unrouteAll({ behavior: 'ignoreErrors' }); // not earlier, as the browser would send the order again
  });
}

test('what is sent while the application still starts is told by its own page alone', async ({ demo, page }) => {
  const sent = (ahead: number) => ({ at: Date.now() + ahead, before: [] });
  const kept = { unansweredOrder: sent(-60_000), unansweredPlan: sent(60_000) };
  await openAsCustomer(page, demo, customerId, '/food-delivery-order-list', kept);
  await expect(page.locator('app-food-delivery-order-details')).toBeVisible();
  expect(await demo.requests('Subscription/SubscriptionHistory')).toEqual([]);
});

for (const [name, purchase, coupon, total] of [
  ['a food order', foodOrder, 'TWOFORPIZZA', '$ 19.83'],
  ['a meal plan', mealPlan, 'PLAN10', '$ 84.81'],
] as const) {
  test(`whoever reads the terms of ${name} finds everything as it was chosen`, async ({ demo, page }) => {
    await openStartPage(page, demo, purchase);
    // Leaves less money in the wallet than the order costs.
    await demo.runCommand('customer', 'spends', { customerId, amount: 190 });
    await purchase.open(page);
    if (purchase === foodOrder) {
      await frontPage(page).locator('app-delivery-time .day:enabled').last().click();
      await fill(page, { 'A note for the kitchen': 'No basil' });
    }
    await openWallet(page, walletPassword);
    await applyCoupon(page, coupon);
    const online = frontPage(page).getByRole('radio', { name: 'Online payment' });
    await online.click();
    await expect(online).toBeChecked();
    await expect(toPay(page)).toHaveText(total);
    const chosen = await frontPage(page).ariaSnapshot();
    await animate(page, true);

    const terms = page.locator('app-about-terms-privacy');
    for (const goBack of [() => button(page, 'Back').click(), () => page.goBack()]) {
      await frontPage(page).getByRole('link', { name: 'Read the terms' }).click();
      await frontPage(page).and(terms).waitFor(); // until then, the back button is that of the checkout
      await goBack();
      await expect(terms).toHaveCount(0);
      expect(await frontPage(page).ariaSnapshot()).toBe(chosen);
    }
  });
}
