/*
 * Operates dialogs and pages with the keyboard, and checks where the focus is afterwards. The
 * tests first prepare carts on the demo server if they need them, then open a page as a signed-in
 * customer and press keys. The cases in `dialogs` share one test body: the first function of a
 * case opens its page, the second goes through the dialog and returns the button name that the
 * body compares with the focus. The other tests follow an address form, the Escape key and the Tab
 * key.
 */
import type { Page } from '@playwright/test';
import { type Demo, expect, frontPage, modal, openAsCustomer, openWithState, test, toast } from './fixtures.ts';
import { bram } from './table/page-cases.ts';

const maren = 1001;

/** Waits until everything has loaded that the application loads by itself. It then registers its offline worker. */
const waitForStart = (page: Page) =>
  page.waitForEvent('console', (message) => message.text().startsWith('Service Worker registration'));

/**
 * The checkout takes its delivery method and vendor from the navigation state, which can be handed
 * over only in a running application. So another page is opened first, after the cart has been
 * prepared.
 */
const openFoodCheckout = async (page: Page, demo: Demo) => {
  await demo.runCommand('customer', 'fills cart', { customerId: bram, dishes: { 111041: 1 } });
  await demo.runCommand('customer', 'changes cart', { customerId: bram, addressId: 2011 });
  await openAsCustomer(page, demo, bram, '/no-access');
  await openWithState(page, '/food-delivery-payment-information', { deliveryMethodId: 1, vendorId: 11 });
};
const openGoodsCart = async (page: Page, demo: Demo) => {
  await demo.runCommand('customer', 'fills goods cart', { customerId: maren, goods: { 3001: 1 } });
  await openAsCustomer(page, demo, maren, '/shopping-cart');
};

/** Each case uses only the keyboard, and returns the name of the button that has the focus in the end. */
const dialogs: Record<string, [open: typeof openGoodsCart, use: (page: Page) => Promise<string>]> = {
  'the coupons, closed without a choice': [
    openFoodCheckout,
    async (page) => {
      // `press` focuses the button before it sends the key, so this is the place to which the
      // focus has to return.
      await frontPage(page).getByRole('button', { name: 'Apply' }).press('Enter');
      await modal(page).getByRole('button', { name: 'Close' }).press('Enter');
      return 'Apply';
    },
  ],
  'the coupon of a dinner': [
    openFoodCheckout,
    async (page) => {
      await frontPage(page).getByRole('button', { name: 'Apply' }).press('Enter');
      await modal(page).getByRole('button', { name: 'SUB10' }).press('Enter');
      // The class picks out the success message. The topmost modal could still be the list of
      // coupons while that closes.
      await page
        .locator('ion-modal.coupon-applied-modal-success')
        .getByRole('button', { name: 'Close' })
        .press('Enter');
      // The expected button has another name than the one that opened the dialog, as a coupon now
      // applies.
      return 'Remove coupon';
    },
  ],
  'the wallet’s password': [
    openFoodCheckout,
    async (page) => {
      await frontPage(page).getByRole('button', { name: 'Use wallet' }).press('Enter');
      const password = modal(page).getByLabel('Enter your wallet password');
      await password.fill('1357');
      await password.press('Enter');
      return 'Remove';
    },
  ],
  'the coupon of a parcel': [
    openGoodsCart,
    async (page) => {
      await frontPage(page).getByRole('button', { name: 'Choose' }).press('Enter');
      await modal(page).getByRole('button', { name: 'KEEPS10' }).press('Enter');
      await page.locator('ion-modal.custom-modal-success').getByRole('button', { name: 'Close' }).press('Enter');
      return 'Remove';
    },
  ],
};

for (const [name, [open, use]] of Object.entries(dialogs)) {
  test(`by keyboard one goes on where one was after ${name}`, async ({ demo, page }) => {
    // The wait begins before the page opens, because it notices only messages that are logged
    // later.
    const hasStarted = waitForStart(page);
    await open(page, demo);
    await hasStarted;
    const button = await use(page);
    // `modal` finds the last modal, so a count of zero means that none is left, not even one that
    // is covered.
    await expect(modal(page)).toHaveCount(0);
    // The whole name must match: "Remove" does not pass for "Remove coupon".
    await expect(frontPage(page).locator('button:focus')).toHaveAccessibleName(button);
  });
}

test('an address is changed by keyboard, and what a screen reader has to say is there', async ({ demo, page }) => {
  const hasStarted = waitForStart(page);
  await openAsCustomer(page, demo, maren, '/my-address');
  await hasStarted;
  await frontPage(page).getByRole('button', { name: 'Edit address' }).first().press('Enter');
  const firstName = modal(page).getByRole('textbox', { name: 'First name' });
  await firstName.fill('');
  await modal(page).getByRole('button', { name: 'Save' }).press('Enter');
  // The required name is empty, so saving has to lead the focus back to its field.
  await expect(firstName).toBeFocused();

  await modal(page).getByRole('button', { name: 'Change' }).press('Enter');
  await expect(page.getByRole('dialog', { name: 'Edit address' })).toBeVisible();
  // With the focus on the heading, a screen reader begins with the title of what has opened.
  await expect(modal(page).getByRole('heading', { name: 'Edit address' })).toBeFocused();
  // Types key by key, as a person does, where `fill` would set the whole text at once.
  await modal(page).locator('ion-searchbar input').pressSequentially('Paprika');
  // Being in the document is enough, as a text for screen readers need not be visible.
  await expect(modal(page).getByRole('status').filter({ hasText: '1 result' })).toBeAttached();
  await page.keyboard.press('Tab'); // the button that clears the field
  await page.keyboard.press('Tab');
  await expect(modal(page).getByRole('button', { name: /Paprika/ })).toBeFocused();
});

test('Escape closes a message, and then the dialog below', async ({ demo, page }) => {
  await openAsCustomer(page, demo, maren, '/app/tabs/appmenu');
  await frontPage(page).getByRole('button', { name: 'Choose your currency' }).press('Enter');
  // Prepared only now, so that the dialog opens normally and saving alone fails. The message then
  // lies above the dialog, which stays open.
  await demo.prepareAnswer('Common/SetCurrency', { status: 500 });
  await modal(page).getByText('Euro').click();
  await modal(page).getByRole('button', { name: 'Save' }).press('Enter');
  await expect(toast(page)).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(toast(page)).toHaveCount(0);
  // One press may close only one layer, so the dialog must outlast the message.
  await expect(modal(page)).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(modal(page)).toHaveCount(0);
});

test('behind the last control, the Tab key leads out of the page', async ({ demo, page }) => {
  await demo.runCommand('customer', 'fills cart', { customerId: maren, dishes: { 101001: 1 } });
  await openAsCustomer(page, demo, maren, '/food-delivery-shopping-cart');
  await waitForStart(page);
  await expect(frontPage(page).getByRole('button', { name: 'Next' })).toBeDisabled(); // the order is too small
  const delivery = frontPage(page).getByRole('radio', { name: 'Delivery' });
  // Sets the starting point without pressing the button.
  await frontPage(page).getByRole('button', { name: 'Choose more' }).focus();
  await page.keyboard.press('Tab');
  await expect(delivery).toBeFocused();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Tab');
  // The disabled button "Next" takes no focus, so the choice of delivery is the last stop. Two
  // more presses must leave it and arrive at the button that is looked up in the whole document,
  // not just in the visible page.
  await expect(delivery).not.toBeFocused();
  await expect(page.getByRole('button', { name: 'Skip to the content' })).toBeFocused();
});
