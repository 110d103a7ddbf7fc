/*
 * Describes what can change while a customer reviews a dinner plan, from a closed kitchen to a
 * locked wallet, and what she should see and send afterwards. The entries spread `plan` for the
 * common opening, taps and request, and then override what differs. An opening moves the clock to
 * the coming Monday and leads to the review; `happens` then alters the server's data or the clock.
 * Where the change interrupts the order, `goesOn` holds the steps back to it. Dates are counted
 * from that same Monday, so the expected texts fit whatever day the tests run on.
 */
import type { Page } from '@playwright/test';
import { CalendarDay } from '../../src/common/calendar-day.ts';
import {
  button,
  type Demo,
  expect,
  frontPage,
  modal,
  openAsCustomer,
  openWithState,
  readChanges,
} from '../fixtures.ts';
import { openWallet } from '../paying.ts';
import { storedChoices } from '../stored-values.ts';
import type { Change, Changes } from './change.ts';

// A customer with several addresses and 255 dollars in her wallet. Five dinners cost 100 dollars.
const customerId = 1001;
const [dishId, vendorId] = [137008, 37];

const today = CalendarDay.today();
/**
 * Sunday is weekday 0 and counts as 7 here, so the result is 1 on a Sunday, 2 on a Saturday and 7
 * on a Monday. The plan's Monday is therefore in the future even if today is one.
 */
const daysToMonday = 8 - (today.weekday || 7);
/**
 * 0 stands for the plan's Monday and 5 for the Saturday after it. The format has to match the
 * dates that the page shows.
 */
const dateText = (daysAfterMonday: number) =>
  today
    .plus(daysToMonday + daysAfterMonday)
    .toDate()
    .toLocaleDateString('en', { dateStyle: 'medium' });

/**
 * Moves the server and the page to the same noon. The page's clock then stands still, and the
 * event gives the page an occasion to notice the new day, as it would when the customer returns to
 * it.
 */
async function goToDay(page: Page, demo: Demo, daysAfterMonday: number): Promise<void> {
  const noon = `${today.plus(daysToMonday + daysAfterMonday)}T12:00`;
  await demo.setClock(noon);
  await page.clock.setFixedTime(Date.parse(noon));
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
}

async function choose(page: Page, field: RegExp, choice: RegExp): Promise<void> {
  await button(page, field).click();
  const sheet = page.locator('ion-action-sheet');
  await sheet.getByRole('button', { name: choice }).click();
  // Without this wait, the next call could find the sheet that is still closing.
  await sheet.waitFor({ state: 'detached' });
}

/** Opens the review of a plan with dinners from Monday to Friday. */
async function planDinners(page: Page, demo: Demo): Promise<void> {
  await goToDay(page, demo, 0);
  await openAsCustomer(page, demo, customerId, '/contact-us', await storedChoices(demo, await demo.signIn(customerId)));
  await openWithState(page, '/subscription-page', { productId: dishId });
  await choose(page, /^Duration/, /^5 delivery days/);
  await choose(page, /^Delivery time/, /^7:00/);
  await button(page, 'Review your plan').click();
  await button(page, 'Start subscription').waitFor();
}

/**
 * The footer shows what is left to pay. The wallet covers the 100 dollars, so 0.00 proves that it
 * is in use before the change happens.
 */
async function payFromWallet(page: Page, demo: Demo): Promise<void> {
  await planDinners(page, demo);
  await openWallet(page, '2468');
  await expect(frontPage(page).locator('ion-footer .price')).toHaveText('$ 0.00');
}

async function chooseWork(page: Page): Promise<void> {
  await modal(page)
    .getByRole('button', { name: /^Work,/ })
    .click();
}

const plan: Pick<Change, 'customerId' | 'open' | 'opens' | 'order' | 'taps'> = {
  customerId,
  open: planDinners,
  taps: ['Start subscription', 'Yes'],
  order: 'POST Subscription/CustomerSubscription',
  opens: 'app-subscription-success-page',
};

export const changes: Changes = {
  'the kitchen closes on a day of the plan': {
    ...plan,
    // The kitchen closes on Wednesday, so the plan gets Saturday instead. On a Monday,
    // `daysToMonday` is 7 and the holiday is `+9d`.
    happens: (demo) =>
      demo.runCommand('vendor', 'changes kitchen', { keys: { holidays: [`+${daysToMonday + 2}d`] }, vendorId }),
    reads: [new RegExp(`Delivery dates: ${dateText(2)} ${dateText(5)}`)],
  },
  'the first day of the plan is over': {
    ...plan,
    // The page has to report the new start by itself, before any tap. That notice is read here, so
    // `reads` stays empty, and the order then asks for Tuesday to Saturday.
    async happens(demo, page) {
      await goToDay(page, demo, 1);
      await expect(frontPage(page).locator('app-changed-terms')).toContainText(
        new RegExp(`Start date:\\s+${dateText(0)}\\s+${dateText(1)}`),
      );
      await readChanges(page);
    },
    reads: [],
    sends: { c: { SelectedDates: [1, 2, 3, 4, 5].map((days) => `${today.plus(daysToMonday + days)}T00:00:00`) } },
  },
  'the dish of a plan gets dearer': {
    ...plan,
    // Five dinners at 25 dollars cost 125 instead of 100.
    happens: (demo) => demo.runCommand('vendor', 'changes dish', { dishId, keys: { price: 25 } }),
    reads: [/Family lunch .*\$ 25\.00/, /Total to pay: \$ 100\.00 \$ 125\.00/],
    sends: { c: { AmountToPay: 125 } },
  },
  'the address of a plan is deleted': {
    ...plan,
    happens: (demo) => demo.runCommand('customer', 'deletes address', { addressId: 2001, customerId }),
    reads: ['We couldn’t find that address.', /Delivery address: Home, .* no longer available/],
    // With the address gone, the review button opens the choice of addresses. In the next entry,
    // "Change" opens it, and the review comes last.
    async goesOn(page) {
      await button(page, 'Review your plan').click();
      await chooseWork(page);
    },
  },
  'the kitchen doesn’t deliver to the corrected address': {
    ...plan,
    happens: (demo) => demo.runCommand('customer', 'edits address', { customerId, Latitude: 14 }),
    reads: ['Dabba Days doesn’t deliver to this address.'],
    async goesOn(page) {
      await button(page, 'Change').click();
      await chooseWork(page);
      await button(page, 'Review your plan').click();
    },
  },
  'the wallet can’t pay for a plan any more': {
    ...plan,
    open: payFromWallet,
    happens: (demo) => demo.runCommand('operator', 'stops payment method', { name: 'Payments.EWallet' }),
    reads: ['Choose how to pay.', /From your wallet: \$ 100\.00 no longer available/],
    // The wallet's 100 dollars must leave the order too, so `EwalletAmount` is expected to be 0.
    goesOn: (page) => frontPage(page).getByText('Cash on delivery').click(),
    sends: { c: { EwalletAmount: 0, PaymentMethodSystemName: 'Payments.CashOnDelivery' } },
  },
  'another order locks the wallet that pays for a plan': {
    ...plan,
    open: payFromWallet,
    // Here the lock gives the customer nothing to read, and the order still takes the full 100
    // dollars from the wallet.
    happens: (demo) => demo.runCommand('customer', 'locks wallet', { customerId }),
    reads: [],
    sends: { c: { EwalletAmount: 100 } },
  },
};
