/*
 * Describes what can change during the checkout of goods, such as stock, prices, reward points,
 * addresses and ways to pay. The entries spread `order`, which pays by cheque, and replace its
 * opening where another payment or cart matters. An opening fills the cart on the server, opens it
 * and walks through the checkout; `happens` then changes the server's data. `goesOn` repairs the
 * order where the customer has to act, and `sends` shows which of her earlier choices must
 * survive. The expected amounts follow from the prices and the delivery limit given below.
 */
import type { Page } from '@playwright/test';
import { button, type Demo, expect, frontPage, modal, openAsCustomer, readChanges, toast } from '../fixtures.ts';
import { goToPayment, review } from '../goods-checkout.ts';
import type { Change, Changes } from './change.ts';

const customerId = 1001; // has 1,301 reward points, worth $65.05, and a wallet with the password 2468
const [home, work] = [2001, 2002];
const [skillet, pieDish] = [3001, 3010]; // $48 and $29, delivered for $4.90 if they cost less than $75

/**
 * A string also matches parts of names, and Playwright refuses to click if several elements match,
 * hence `first()`.
 */
const radio = (page: Page, name: string | RegExp) => frontPage(page).getByRole('radio', { name }).first();

/**
 * The cart is filled before the page opens, so the page loads with both products. They cost $48 +
 * $29 = $77, which is over $75, so delivery is free.
 */
async function openCart(page: Page, demo: Demo): Promise<void> {
  await demo.runCommand('customer', 'fills goods cart', { customerId, goods: { [skillet]: 1, [pieDish]: 1 } });
  await openAsCustomer(page, demo, customerId, '/shopping-cart');
}

async function payByCheque(page: Page): Promise<void> {
  await radio(page, 'Cheque').click();
  await frontPage(page).getByLabel('Bank name').fill('Harbour Savings Bank');
  await frontPage(page).getByLabel('Branch').fill('Old Town');
  await frontPage(page).getByLabel('Cheque number').fill('T-1');
  // The dialog is confirmed with the date it proposes.
  await frontPage(page).getByRole('button', { name: 'Date on the cheque' }).click();
  await modal(page).getByRole('button', { name: 'OK' }).click();
}

async function payFromWallet(page: Page): Promise<void> {
  await radio(page, 'Wallet').click();
  await frontPage(page).getByLabel('Wallet password').fill('2468');
}

const usePoints = (page: Page) => frontPage(page).getByRole('checkbox', { name: 'Use my reward points' }).click();

/** Goes to the last page of the checkout, and pays as given on the page before. */
const paying = (pay: (page: Page) => Promise<void>) => async (page: Page, demo: Demo) => {
  await openCart(page, demo);
  await review(page, pay);
};

/**
 * An entry that doesn't replace `open` has the cart of $77 and the cheque `T-1`.
 */
const order: Pick<Change, 'customerId' | 'open' | 'opens' | 'order' | 'taps'> = {
  customerId,
  open: paying(payByCheque),
  taps: ['Place order'],
  order: 'POST checkout/Checkout',
  opens: 'app-food-delivery-order-list',
};

export const changes: Changes = {
  'a product is sold out': {
    ...order,
    happens: (demo) => demo.runCommand('seller', 'sets stock', { productId: skillet, units: 0 }),
    reads: ['Cast-iron skillet, 26 cm is sold out.', 'Go to checkout'],
    async goesOn(page) {
      const line = frontPage(page).locator('.ware', { hasText: 'skillet' });
      await line.getByRole('button', { name: 'Remove' }).click();
      await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
      // The checkout may go on when the sold-out product has left the cart. Starting earlier could
      // send it along.
      await expect(line).toHaveCount(0);
      // The address and the cheque are still there.
      await button(page, 'Go to checkout').click();
      await goToPayment(page);
    },
    sends: { a: { Items: [{ ProductName: 'Stoneware pie dish' }], ChequeDDNo: 'T-1' } },
  },
  'a product gets dearer': {
    ...order,
    // $60 + $29 = $89 instead of $77. Delivery is free before and after, so the price is the sole
    // difference.
    happens: (demo) => demo.runCommand('vendor', 'changes dish', { dishId: skillet, keys: { price: 60 } }),
    reads: [/Total to pay: \$ 77\.00 \$ 89\.00/],
  },
  'the delivery gets dearer, and reward points pay for everything': {
    ...order,
    // The skillet alone costs $48, so delivery is charged: $52.90 in total, and $54.90 after the
    // change. The points are worth $65.05 and cover both, so the fee changes but the amount to pay
    // doesn't.
    async open(page, demo) {
      await demo.runCommand('customer', 'fills goods cart', { customerId, goods: { [skillet]: 1 } });
      await openAsCustomer(page, demo, customerId, '/shopping-cart');
      await review(page, usePoints);
    },
    happens: (demo) =>
      demo.runCommand('operator', 'changes shipping', { name: 'Shipping.Standard', keys: { fee: 6.9 } }),
    reads: [/Delivery: \$ 4\.90 \$ 6\.90/],
  },
  'another order takes the reward points': {
    ...order,
    open: paying(usePoints),
    // The points first lower $77.00 by $65.05 to $11.95. Of the 1,301 points 51 are left, and the
    // order is back at the full price.
    happens: (demo) => demo.runCommand('customer', 'spends points', { customerId, points: 1250 }),
    reads: [/Total to pay: \$ 11\.95 \$ 77\.00/],
  },
  'the billing address is deleted on another device': {
    ...order,
    happens: (demo) => demo.runCommand('customer', 'deletes address', { addressId: home, customerId }),
    reads: ['Choose one of your saved addresses first.', /Billing address: Home, .* no longer available/],
    async goesOn(page) {
      // No other address may be selected in place of the deleted one, because the customer has to
      // choose herself. Her one choice then serves for billing and delivery, as `sends` shows.
      await expect(frontPage(page).getByRole('radio', { checked: true })).toHaveCount(0);
      await radio(page, /^Work/).click();
      await goToPayment(page);
    },
    sends: { a: { OrderReviewData: { BillingAddress: { Id: work }, ShippingAddress: { Id: work } } } },
  },
  'the chosen way to pay is stopped': {
    ...order,
    happens: (demo) => demo.runCommand('operator', 'stops payment method', { name: 'Payments.CheckMoneyOrder' }),
    reads: ['Choose how to pay.', /Payment method: Cheque no longer available/],
    async goesOn(page) {
      // Going on without a choice must fail with a message, so the stopped payment method can't
      // stay selected unnoticed.
      await button(page, 'Next').click();
      await expect(toast(page)).toContainText('Choose how you’d like to pay.');
      await radio(page, 'Credit notes').click();
      await frontPage(page).getByLabel('Wallet password').fill('2468');
      await button(page, 'Next').click();
    },
    sends: { a: { paymentMethodSystemName: 'Payments.CreditNoteWallet' } },
  },
  'another order locks the wallet': {
    ...order,
    open: paying(payFromWallet),
    happens: (demo) => demo.runCommand('customer', 'locks wallet', { customerId }),
    reads: ['Type your wallet password first.'],
    goesOn: (page) => button(page, 'Next').click(), // the password is still there
  },
  'the coupon ends, and other addresses are chosen on another device, before the last page opens': {
    ...order,
    // Stops one tap before the last page, which `review` would already open. The change can thus
    // happen while the customer is still on the payment page.
    async open(page, demo) {
      await openCart(page, demo);
      await button(page, 'Choose').click();
      await modal(page).getByRole('button', { name: 'KEEPS10' }).click();
      await modal(page).getByRole('button', { name: 'Close' }).click();
      await button(page, 'Go to checkout').click();
      await radio(page, /^Home/).click();
      await button(page, 'Go to payment').click();
      await frontPage(page).getByRole('checkbox', { name: 'I accept' }).click();
    },
    async happens(demo, page) {
      await demo.runCommand('operator', 'changes coupon', { code: 'KEEPS10', keys: { ends: -1 } });
      const choices = { addressId: work, billingId: home };
      // The billing address is still Home, so it must not be listed as changed.
      await demo.runCommand('customer', 'changes goods cart', { customerId, ...choices });
      await button(page, 'Next').click();
      const changedTerms = frontPage(page).locator('app-changed-terms li');
      // An array demands exactly these two items in this order. A third one, such as the billing
      // address, would fail.
      await expect(changedTerms).toHaveText([/^ *Coupon: *KEEPS10/, /^ *Delivery address: *Home, .* Work, /]);
      // The notice is already there when the last page opens and is read here, so `reads` is
      // empty.
      await readChanges(page);
    },
    reads: [],
  },
};
