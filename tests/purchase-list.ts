import type { Page } from '@playwright/test';
import type { ActionName } from '../server/contract.ts';
import { button, type Demo, frontPage, openWithState, openAsCustomer } from './fixtures.ts';
import { storedChoices } from './stored-values.ts';

// Everything that customers can buy, cancel or send, with the way to its last button.

export const customerId = 1001;
export const walletPassword = '2468';

/** An action that must not happen after the customer has gone back: buying, cancelling or sending something. */
export interface Purchase {
  /** What the customer calls it. */
  name?: string;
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

export async function fill(page: Page, fields: Record<string, string>): Promise<void> {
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

export const foodOrder: Purchase = {
  name: 'Forno Lucciola',
  prepareData: (demo) => demo.runCommand('customer', 'fills cart', { customerId, dishes: { 101002: 3 } }),
  startPath: 'food-delivery-shopping-cart',
  open: tap('Next'),
  taps: ['Place order'],
  order: 'POST FoodDeliveryCheckout/Checkout',
  opens: 'app-food-delivery-order-details',
};

export const mealPlan: Purchase = {
  name: 'Family lunch',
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

export const purchases: Record<string, Purchase> = {
  'a food order': foodOrder,
  'a food order by card': byCard(foodOrder),
  'an order of the shop': {
    name: 'Cast-iron skillet',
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
    name: 'Handy Hilda',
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
    taps: ['Cancel booking', 'Yes'],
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
export async function openStartPage(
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

export const animate = (page: Page, isOn: boolean) =>
  page.evaluate((value) => {
    const { Ionic } = globalThis as unknown as { Ionic: { config: Map<string, boolean> } };
    Ionic.config.set('animated', value);
  }, isOn);

/** Holds replies back until `releaseAnswers` is called. The server has already carried the requests out. */
export async function holdAnswers(page: Page, isMeant: (action: string) => boolean) {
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
