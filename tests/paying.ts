import type { Page } from '@playwright/test';
import { button, frontPage, modal } from './fixtures.ts';

// Helpers for the last page before an order, which is similar for a meal subscription.

export const toPay = (page: Page) => frontPage(page).locator('ion-footer .price');

/** The message that says whether a coupon was accepted. */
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
