import type { Page } from '@playwright/test';
import { button, front, modal } from './fixtures.ts';

// What the last pages before an order and before a plan have in common.

export const toPay = (page: Page) => front(page).locator('ion-footer .price');

/** Says what has become of a chosen coupon. */
export const couponMessage = (page: Page) => page.locator('app-coupon-applied-success');

export async function applyCoupon(page: Page, code: string): Promise<void> {
  await button(page, 'Apply').click();
  await modal(page).getByText(code).click();
  await couponMessage(page).getByRole('button', { name: 'Close' }).click();
}

export async function openWallet(page: Page, password: string): Promise<void> {
  await button(page, 'Use wallet').click();
  await modal(page).getByPlaceholder('Enter your wallet password').fill(password);
  await modal(page).getByRole('button', { name: 'Continue' }).click();
}
