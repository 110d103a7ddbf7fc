/*
 * Describes what can change between opening the checkout of a food order and tapping "Place
 * order". Most entries start from one lamb for 500 dollars, for which the checkout asks 380, and
 * the amounts expected below follow from that. An entry with texts in reads must not buy on the
 * first tap; one with an empty list must buy at once. Whatever has to happen before that tap
 * belongs in open or happens.
 */
import type { Page } from '@playwright/test';
import { button, type Demo, expect, frontPage, modal, openAsCustomer, readChanges } from '../fixtures.ts';
import { applyCoupon, openWallet } from '../paying.ts';
import { storedChoices } from '../stored-values.ts';
import type { Change, Changes } from './change.ts';

// A customer with 1,000 dollars in his wallet. His vendor delivers at fixed times.
const customerId = 1008;
const home = { Id: 2011, Latitude: 12.97704, Longitude: 77.590043 };
const vendorId = 11;
const maren = 1001;
const cartPath = '/food-delivery-shopping-cart';
const lamb = 111041;

/**
 * Counts from 0, so index 2 is the third day offered.
 */
const day = (page: Page, index: number) => frontPage(page).locator('app-delivery-time .day').nth(index);

async function openCart(page: Page, demo: Demo): Promise<void> {
  await demo.runCommand('customer', 'fills cart', { customerId, dishes: { [lamb]: 1 } });
  await openAsCustomer(page, demo, customerId, cartPath, {
    currentSelectedAddress: home,
    selectedTopCategory: { Id: 1 },
  });
}

/**
 * Returns only once the button that buys is there, so the change strikes after the checkout has
 * been shown.
 */
async function checkOut(page: Page, demo: Demo): Promise<void> {
  await openCart(page, demo);
  await button(page, 'Next').click();
  await button(page, 'Place order').waitFor();
}

/**
 * Takes the new settings now and returns a function that waits for demo, which is the form that
 * happens needs.
 */
const vendorChanges = (keys: object) => (demo: Demo) => demo.runCommand('vendor', 'changes shop', { keys, vendorId });
/**
 * Fills the day that day(page, 2) picks; the first entry finds its button disabled afterwards.
 */
const timeFillsUp = vendorChanges({ fullSlots: { 3: [0, 1, 2] } });

const food: Pick<Change, 'customerId' | 'open' | 'opens' | 'order' | 'taps'> = {
  customerId,
  open: checkOut,
  taps: ['Place order'],
  order: 'POST FoodDeliveryCheckout/Checkout',
  opens: 'app-food-delivery-order-details',
};

export const changes: Changes = {
  'the chosen time fills up': {
    ...food,
    async open(page, demo) {
      await checkOut(page, demo);
      await day(page, 2).click();
    },
    happens: timeFillsUp,
    reads: [/Day and time: .* no longer available/, 'Choose a time'],
    async goesOn(page) {
      await expect(day(page, 2)).toBeDisabled();
      // The lost time must not be replaced silently: nothing is selected until the customer picks
      // another day.
      await expect(frontPage(page).locator('app-delivery-time [aria-pressed=true]')).toHaveCount(0);
      await day(page, 3).click();
    },
  },
  'the chosen time fills up during a look at the cart': {
    ...food,
    async open(page, demo) {
      await checkOut(page, demo);
      await day(page, 2).click();
      await button(page, 'Back').click();
      await button(page, 'Next').waitFor();
    },
    // The time fills up while the cart is open, so the customer meets the change on returning to
    // the checkout, before any tap to buy.
    async happens(demo, page) {
      await timeFillsUp(demo);
      await button(page, 'Next').click();
    },
    taps: ['Place order'],
    reads: ['Choose a time'],
    goesOn: (page) => day(page, 3).click(),
  },
  'the restaurant stops delivering': {
    ...food,
    happens: vendorChanges({ delivery: ['TakeAway'] }),
    reads: [/Delivery method: Delivery Pick up/],
    // Switching to pick up puts a "Next" before the button that buys, so the last tap needs this
    // step first.
    goesOn: (page) => button(page, 'Next').click(),
    sends: { a: { DeliveryMethods: [{ Selected: true, Value: '2' }] } },
  },
  'another way to get the order is chosen on another device': {
    ...food,
    // The page still shows delivery, so the first tap buys, and the order has to carry the method
    // shown, not the one set on the other device.
    happens: (demo) => demo.runCommand('customer', 'changes cart', { customerId, deliveryMethod: 2 }),
    reads: [],
    sends: { a: { DeliveryMethods: [{ Selected: true, Value: '1' }, { Selected: false }] } },
  },
  'the smallest order gets larger': {
    ...food,
    happens: vendorChanges({ minimum: 520 }),
    reads: ['Add $ 20.00 more.'],
    // The lamb costs 500 and the minimum is now 520, hence the missing 20 dollars. Another dish
    // makes up for it, and the way leads back to the checkout for the last tap.
    async goesOn(page) {
      await button(page, 'Choose more').click();
      const dish = frontPage(page).locator('app-vendor-menu article', { hasText: 'Mezze Tray' });
      await dish.getByRole('button', { name: 'Add' }).click();
      await button(page, 'View cart').click();
      await button(page, 'Next').click();
    },
  },
  'a dish gets dearer': {
    ...food,
    // The price rises by 50 dollars, and so does the amount to pay: from 380 to 430.
    happens: (demo) => demo.runCommand('vendor', 'changes dish', { dishId: lamb, keys: { price: 550 } }),
    reads: [/Products: 1 × Whole roast lamb, \$ 500\.00 1 × Whole roast lamb, \$ 550\.00 Total to pay/],
    sends: { a: { AmountToPay: 430 } },
  },
  'a dish gets dearer, and the customer taps again at once': {
    ...food,
    // The first tap happens here and brings up the new terms. The tap that follows at once must
    // still not buy, as the customer hasn't confirmed them.
    async happens(demo, page) {
      await demo.runCommand('vendor', 'changes dish', { dishId: lamb, keys: { price: 550 } });
      await button(page, 'Place order').click();
      await expect(frontPage(page).locator('app-changed-terms')).toContainText('430.00');
    },
    reads: ['430.00'],
  },
  'the cart is opened in another tab, which removes the coupon': {
    ...food,
    async open(page, demo) {
      await checkOut(page, demo);
      await applyCoupon(page, 'SUB10');
    },
    // Sent outside the page with a login of the same customer, as another tab would do. The order
    // must still go out at 370, the price with the coupon.
    happens: async (demo) =>
      demo.sendRequest(
        'POST FoodDeliveryShoppingCart/RemoveAllDiscountCoupons',
        { cid: customerId, d: 0, o: 1, t: 0 },
        await demo.signIn(customerId),
      ),
    reads: ['The coupon on your order has changed'],
    sends: { a: { AmountToPay: 370 } },
  },
  'the coupon ends': {
    ...food,
    async open(page, demo) {
      await checkOut(page, demo);
      await applyCoupon(page, 'SUB10');
    },
    // Without the coupon its 10 dollars come back on top, from 370 to 380.
    happens: (demo) => demo.runCommand('operator', 'changes coupon', { code: 'SUB10', keys: { ends: -1 } }),
    reads: ['Coupon: SUB10 no longer available', /Total to pay: \$ 370\.00 \$ 380\.00/],
  },
  'the chosen way to pay is stopped': {
    ...food,
    async open(page, demo) {
      await checkOut(page, demo);
      await frontPage(page).getByText('Online payment').click();
      await button(page, 'Back').click();
      await button(page, 'Next').waitFor();
    },
    async happens(demo, page) {
      await demo.runCommand('operator', 'stops payment method', { name: 'Payments.Online' });
      await button(page, 'Next').click();
      await expect(frontPage(page).locator('app-changed-terms')).toContainText(
        /Payment method: Online payment\s+Cash on delivery/,
      );
      // The new terms are read and confirmed within this step. That is why reads is empty and a
      // single tap has to buy.
      await readChanges(page);
    },
    reads: [],
  },
  'the address is deleted on another device': {
    ...food,
    customerId: maren,
    // Uses another customer than checkOut does, so the entry also sets customerId; otherwise the
    // purchases of the wrong customer would be counted.
    async open(page, demo) {
      await demo.runCommand('customer', 'fills cart', { customerId: maren, dishes: { 101002: 3 } });
      await openAsCustomer(page, demo, maren, cartPath, await storedChoices(demo, await demo.signIn(maren)));
      await button(page, 'Next').click();
      await button(page, 'Place order').waitFor();
    },
    happens: (demo) => demo.runCommand('customer', 'deletes address', { addressId: 2001, customerId: maren }),
    reads: ['We couldn’t find that address.'],
    async goesOn(page) {
      await modal(page)
        .getByRole('button', { name: /^Work,/ })
        .click();
      // Waits until the panel shows the new address, so the last tap orders to it.
      await expect(frontPage(page).locator('.panel', { hasText: 'Delivery address' })).toContainText('Work');
    },
  },
  'another order locks the wallet': {
    ...food,
    async open(page, demo) {
      await checkOut(page, demo);
      await openWallet(page, '1357');
    },
    // The wallet was opened before it got locked, so the order goes through on the first tap with
    // the full 380 from it.
    happens: (demo) => demo.runCommand('customer', 'locks wallet', { customerId }),
    reads: [],
    sends: { a: { EwalletAmount: 380 } },
  },
  'another order empties the wallet': {
    ...food,
    async open(page, demo) {
      await checkOut(page, demo);
      await openWallet(page, '1357');
    },
    // Of 1,000 dollars 100 are left. The wallet's share falls from 380 to 100, and the other 280
    // have to be paid in another way.
    happens: (demo) => demo.runCommand('customer', 'spends', { customerId, amount: 900 }),
    reads: [/From your wallet: \$ 380\.00 \$ 100\.00/, /Total to pay: \$ 0\.00 \$ 280\.00/],
  },
};
