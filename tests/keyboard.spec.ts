import type { Page } from '@playwright/test';
import { type Demo, expect, frontPage, modal, openAsCustomer, openWithState, test } from './fixtures.ts';
import { bram } from './table/page-cases.ts';

const maren = 1001;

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
      await page
        .locator('ion-modal.coupon-applied-modal-success')
        .getByRole('button', { name: 'Close' })
        .press('Enter');
      return 'Remove coupon';
    },
  ],
  'the wallet’s password': [
    openFoodCheckout,
    async (page) => {
      await frontPage(page).getByRole('button', { name: 'Use wallet' }).press('Enter');
      await modal(page).getByLabel('Enter your wallet password').fill('1357');
      await page.keyboard.press('Enter');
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
    const hasStarted = page.waitForRequest('**/servicedown.gif'); // the last request of the start
    await open(page, demo);
    await hasStarted;
    const button = await use(page);
    await expect(modal(page)).toHaveCount(0);
    await expect(frontPage(page).locator('button:focus')).toHaveAccessibleName(button);
  });
}
