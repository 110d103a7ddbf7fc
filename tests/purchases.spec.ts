/*
 * Checks what happens to a purchase when the customer steps back at an awkward moment. The first
 * group of tests runs through the purchases of the list, holds a reply back, goes back, releases
 * the reply, and compares page, messages and the server's journal with what should be left. The
 * second group leaves a filled-in checkout to read the terms and expects to find it unchanged.
 * Both start with openStartPage, which turns animations off, so they are turned on again before
 * the step back.
 */
import type { Page } from '@playwright/test';
import { setTimeout as wait } from 'node:timers/promises';
import { button, expect, frontPage, test } from './fixtures.ts';
import { applyCoupon, openWallet, toPay } from './paying.ts';
import {
  animate,
  customerId,
  fill,
  foodOrder,
  holdAnswers,
  mealPlan,
  openStartPage,
  purchases,
  walletPassword,
} from './purchase-list.ts';
import { commonActions } from './table/conditions.ts';

/** After a reply, the page has this many milliseconds to show its results. */
const settleMs = 400;

/** The page in frontPage, and what lies over it beside good news. */
const visibleContent = (page: Page) =>
  frontPage(page)
    .or(page.locator('ion-alert, ion-loading, ion-modal, ion-toast:not(.success)'))
    .evaluateAll((all) =>
      all.map((item) => {
        // The text of an Ionic toast is in its message property, while the other elements have
        // theirs in textContent.
        const words = (item as HTMLIonToastElement).message ?? item.textContent;
        return item.matches('.ion-page') ? item.localName : `${item.localName} “${words}”`;
      }),
    );

for (const [name, purchase] of Object.entries(purchases)) {
  test(`until it is sent, a step back calls it off: ${name}`, async ({ demo, page }) => {
    const { startPath, isPaidLater, open, opens, order, shows, taps } = purchase;
    const [does, confirms] = taps;
    const below = `app-${startPath.split(';')[0]}`;
    const news = shows ? frontPage(page).getByText(shows) : page.locator(opens ?? 'ion-toast.success');

    // Sums up the state in one line. A food order that was called off gives
    // "app-food-delivery-shopping-cart", and one that went through gives
    // "app-food-delivery-order-details, told, sent". An order carried out twice would add a second
    // "sent" and fail.
    const outcome = async () => {
      const orders = (await demo.journal()).filter(({ action, method }) => `${method} ${action}` === order);
      const sent = isPaidLater ? [] : orders.map(() => 'sent');
      return [...(await visibleContent(page)), ...((await news.count()) ? ['told'] : []), ...sent].join(', ');
    };

    // Delays the reply to each request once. Later requests are answered at once, so that the next request has its
    // turn.
    const times: Record<string, number | undefined> = {};
    // Gives undefined once an action has used up its delays, which ends the loop when that action
    // is the order. If one other request goes first, there are five rounds: 50, 150 and 1500 ms
    // for it, then 50 and 1500 ms for the order.
    const delayOf = (action: string) => (action === order ? [50, 1500] : [50, 150, 1500])[times[action] ?? 0];
    const isMeant = (action: string) =>
      isPaidLater ? action === order : !!delayOf(action) && !commonActions.includes(action.split(' ')[1]);

    const errors: string[] = [];
    while (delayOf(order)) {
      // Starts afresh in the first round and after a round that left something behind. Otherwise
      // the start page is still open and can be used again.
      if ((await outcome()) !== below) await openStartPage(page, demo, purchase);
      await open(page);
      await button(page, does).waitFor();
      const { held, releaseAnswers } = await holdAnswers(page, isMeant);
      await button(page, does).click();
      if (confirms) await page.getByRole('alertdialog').getByRole('button', { name: confirms }).click();
      await expect.poll(() => held, { intervals: [20] }).not.toEqual([]);
      // A copy, because requests that are sent during the step back can still be added to held.
      const questions = [...held];
      const delay = delayOf(questions[0]);
      for (const question of questions) times[question] = (times[question] ?? 0) + 1;

      await animate(page, true);
      const back = button(page, 'Back');
      await ((await back.isVisible()) ? back.click() : page.goBack());
      await wait(delay);
      releaseAnswers();
      await wait(settleMs);
      const isSent = questions.includes(order) && !isPaidLater;
      await expect
        .poll(outcome, { timeout: 5000 }) // some pages with a result close again after a moment
        .toBe(isSent ? `${opens ?? below}, told, sent` : below)
        .catch(async () => errors.push(`${questions.join(' and ')}, answered after ${delay} ms: ${await outcome()}`));
    }
    expect(errors).toEqual([]);
  });
}

for (const [name, purchase, coupon, total] of [
  ['a food order', foodOrder, 'TWOFORPIZZA', '$ 19.83'],
  ['a meal plan', mealPlan, 'PLAN10', '$ 84.81'],
] as const) {
  test(`whoever reads the terms of ${name} finds everything as it was chosen`, async ({ demo, page }) => {
    await openStartPage(page, demo, purchase);
    // Leaves less money in the wallet than the order costs.
    await demo.runCommand('customer', 'spends', { customerId, amount: 190 });
    await purchase.open(page);
    if (purchase === foodOrder) {
      await frontPage(page).locator('app-delivery-time .day:enabled').last().click();
      await fill(page, { 'A note for the kitchen': 'No basil' });
    }
    await openWallet(page, walletPassword);
    await applyCoupon(page, coupon);
    const online = frontPage(page).getByRole('radio', { name: 'Online payment' });
    await online.click();
    await expect(online).toBeChecked();
    await expect(toPay(page)).toHaveText(total);
    // The snapshot is text with the names, values and checked states of the controls, so one
    // comparison covers time, note, coupon and payment method.
    const chosen = await frontPage(page).ariaSnapshot();
    await animate(page, true);

    const terms = page.locator('app-about-terms-privacy');
    for (const goBack of [() => button(page, 'Back').click(), () => page.goBack()]) {
      await frontPage(page).getByRole('link', { name: 'Read the terms' }).click();
      await frontPage(page).and(terms).waitFor(); // until then, the back button is that of the checkout
      await goBack();
      await expect(terms).toHaveCount(0);
      expect(await frontPage(page).ariaSnapshot()).toBe(chosen);
    }
  });
}
