/*
 * Cuts the connection in the browser around the moment of a purchase, and compares what the page
 * says with what the server has recorded. `loseAnswer` catches the request, `buy` makes the taps
 * that send it, and the function returned by `loseAnswer` lets requests through again. The same
 * four tests run for each of four kinds of purchase. An order whose answer still arrives, and the
 * end of a meal plan, have tests of their own.
 */
import type { Page } from '@playwright/test';
import { button, type Demo, expect, frontPage, test } from './fixtures.ts';
import { animate, customerId, openStartPage, type Purchase, purchases } from './purchase-list.ts';

// The connection is lost just when the server has taken a purchase. Whatever the customer does then, they read what they
// have bought, once, and nothing else is called bought.

const countPurchases = async (demo: Demo) =>
  (await demo.runCommand<number[]>('customer', 'lists purchases', { customerId })).length;

/**
 * Loses the connection while a purchase is sent: after it has arrived at the server, or before. Returns what brings the
 * connection back.
 */
async function loseAnswer(page: Page, { order }: Purchase, arrives = true): Promise<() => void> {
  const [method, path] = order.split(' ');
  // `isAway` says that the connection is down now. `isLost` says that one purchase has been
  // caught, and is never taken back, so a second attempt after the reconnection goes through.
  let [isAway, isLost] = [false, false];
  await page.route('**/api/**', async (route) => {
    const request = route.request();
    if (isAway) return route.abort('connectionreset');
    if (isLost || request.method() !== method || !request.url().endsWith(path)) return route.fallback();
    // Both are set before the server is asked, so that anything else the page sends in the
    // meantime is cut off, too.
    isAway = isLost = true;
    // Lets the server do its work and throws its answer away. Without this call the server never
    // hears of the purchase.
    if (arrives) await route.fetch();
    await route.abort('connectionreset');
  });
  return () => (isAway = false);
}

/**
 * The first tap sends the purchase or opens a question; where there is a second one, it confirms
 * in the dialog.
 */
async function buy(page: Page, { taps }: Purchase): Promise<void> {
  await button(page, taps[0]).click();
  if (taps[1]) await page.getByRole('alertdialog').getByRole('button', { name: taps[1] }).click();
}

const unknown = (page: Page) => page.locator('ion-toast', { hasText: 'No answer yet.' });
const news = (page: Page) => page.getByRole('alertdialog').filter({ hasText: 'after all' });

test('whoever loses the connection right after an order is thanked, and finds it in the list', async ({
  demo,
  page,
}) => {
  await openStartPage(page, demo, purchases['a food order']);
  await purchases['a food order'].open(page);
  await button(page, 'Place order').waitFor();
  // The checkout must have finished loading, so that only what follows the order is cut off.
  await page.waitForLoadState('networkidle');
  let isAway = false;
  await page.route('**/*', async (route) => {
    if (isAway) return route.abort('connectionreset');
    if (!route.request().url().endsWith('FoodDeliveryCheckout/Checkout')) return route.fallback();
    const response = await route.fetch();
    // Set before the answer is handed over, because the page may send its next requests as soon as
    // it has it, and those must fail.
    isAway = true;
    await route.fulfill({ response });
  });
  await button(page, 'Place order').click();
  const thanks = page.getByRole('alertdialog').filter({ hasText: 'We’ve got your order' });
  await expect(thanks).toBeVisible();
  // The failed requests after the order must not show a message beside the thanks.
  await expect(page.locator('ion-toast')).toHaveCount(0);
  await thanks.getByRole('button', { name: 'OK' }).click();
  isAway = false;
  await button(page, 'Try again').click();
  await expect(frontPage(page).locator('main')).toContainText('#40068');
});

for (const kind of ['a food order', 'an order of the shop', 'a booking', 'a meal plan']) {
  const purchase = purchases[kind];

  test.describe(kind, () => {
    test.beforeEach(async ({ demo, page }) => {
      await openStartPage(page, demo, purchase);
      await purchase.open(page);
      await animate(page, true);
    });

    test('whoever waits reads it when the connection is back', async ({ demo, page }) => {
      const before = await countPurchases(demo);
      const reconnect = await loseAnswer(page, purchase);
      await buy(page, purchase);
      await expect(unknown(page)).toBeVisible();
      reconnect();
      // Nothing is tapped after the reconnection: the page has to find out by itself and go on to
      // the result. The separate dialog would then say the same thing twice, so it stays away.
      await expect(page.locator(purchase.opens!)).toBeVisible();
      await expect(news(page)).toBeHidden();
      expect(await countPurchases(demo)).toBe(before + 1);
    });

    test('whoever goes on to something else reads what was bought, and can look at it', async ({ demo, page }) => {
      const before = await countPurchases(demo);
      const reconnect = await loseAnswer(page, purchase);
      await buy(page, purchase);
      await expect(unknown(page)).toBeVisible();
      await button(page, 'Back').click();
      // The page of the purchase must have been left before the connection returns; otherwise the
      // result could still open there.
      await expect(button(page, purchase.taps[0])).toBeHidden();
      reconnect();
      await expect(news(page)).toContainText(purchase.name!);
      await news(page).getByRole('button', { name: 'Show it' }).click();
      await expect(frontPage(page)).toContainText(purchase.name!, { ignoreCase: true });
      expect(await countPurchases(demo)).toBe(before + 1);
    });

    test('what never arrived is ordered at the next tap, and not called bought twice', async ({ demo, page }) => {
      const before = await countPurchases(demo);
      const reconnect = await loseAnswer(page, purchase, false);
      await buy(page, purchase);
      await expect(unknown(page)).toBeVisible();
      reconnect();
      // A tap may come too early to have an effect, so buying is repeated until the result opens,
      // with up to two seconds for each round. The count at the end makes sure that only one round
      // has bought something.
      await expect(async () => {
        await buy(page, purchase);
        await expect(page.locator(purchase.opens!)).toBeVisible({ timeout: 2000 });
      }).toPass();
      await page.waitForTimeout(5000); // the application would look for the lost purchase again
      await expect(news(page)).toBeHidden();
      expect(await countPurchases(demo)).toBe(before + 1);
    });

    test('whoever closes the application reads it at the next start, once', async ({ demo, page }) => {
      const before = await countPurchases(demo);
      const reconnect = await loseAnswer(page, purchase);
      await buy(page, purchase);
      // Waits until the server has the purchase. Leaving the page earlier could end the request
      // before it arrives.
      await expect.poll(() => countPurchases(demo)).toBe(before + 1);
      await page.goto('about:blank'); // while the connection is down: otherwise the page could still show the result
      reconnect();
      await page.goto('/');
      await expect(news(page)).toContainText(purchase.name!);
      await news(page).getByRole('button', { name: 'OK' }).click();
      await expect(news(page)).toBeHidden();
      // At the second start the news has been read and must not come back. A check for something
      // hidden passes at once, so the pause gives a late dialog the time to appear.
      await page.goto('/');
      await expect(frontPage(page).locator('main')).toBeVisible();
      await page.waitForTimeout(1000);
      await expect(news(page)).toBeHidden();
    });
  });
}

for (const then of ['waits', 'tries again at once']) {
  test(`whoever cancels a meal plan without an answer and ${then} reads that it has ended`, async ({ demo, page }) => {
    const cancellation = purchases['the end of a meal plan'];
    await openStartPage(page, demo, cancellation);
    await cancellation.open(page);
    await animate(page, true);
    await expect(frontPage(page).getByText('You’ll get back')).toBeVisible();
    const reconnect = await loseAnswer(page, cancellation);
    await buy(page, cancellation);
    const warning = page.getByRole('alertdialog').filter({ hasText: 'We got no answer' });
    await expect(warning).toBeVisible();
    reconnect();
    // The second attempt is made right after the reconnection, while the outcome of the first may
    // still be unknown. It has to lead to the same message.
    if (then !== 'waits') {
      await warning.getByRole('button', { name: 'OK' }).click();
      await buy(page, cancellation);
    }
    await expect(page.locator('ion-toast')).toContainText('Your subscription has been cancelled');
    await expect(warning).toBeHidden();
    await expect(frontPage(page).getByRole('article')).toHaveCount(1); // the other plan
    // Even with the second attempt, the server may get only one cancellation.
    expect(await demo.requests('Subscription/CancelCustomerSubscription')).toHaveLength(1);
  });
}
