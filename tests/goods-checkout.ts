import type { Page } from '@playwright/test';
import { button, expect, frontPage } from './fixtures.ts';

/** Goes from the general shop's cart to the last page of the checkout. */
export async function review(page: Page, pay?: (page: Page) => Promise<void>): Promise<void> {
  await button(page, 'Go to checkout').click();
  await frontPage(page).getByRole('radio', { name: /^Home/ }).click();
  await goToPayment(page, pay);
}

/** Goes from the addresses to the last page of the checkout. */
export async function goToPayment(page: Page, pay: (page: Page) => Promise<void> = async () => undefined) {
  await button(page, 'Go to payment').click();
  await pay(page);
  await frontPage(page).getByRole('checkbox', { name: 'I accept' }).click();
  await button(page, 'Next').click();
  await expect(button(page, 'Place order')).toBeVisible();
}
