/*
 * Drives the form in which a customer makes a meal plan, from the vendor's menu to the review, and
 * checks both what the page shows and what it sends. The clocks of the demo and the browser are
 * set before the form opens, since its dates and delivery times depend on them. Small helpers then
 * fill in fields on the page or in its sheet, and the requests recorded by the demo server show
 * which plan was sent.
 */
import type { Page } from '@playwright/test';
import { CalendarDay } from '../src/common/calendar-day.ts';
import type { ChosenSubscription } from '../src/records/subscription.ts';
import { chooseDay, type Demo, openHomePage, expect, frontPage, modal, test, toast } from './fixtures.ts';

const minute = 60_000;
const button = (page: Page, name: string | RegExp) => frontPage(page).getByRole('button', { name });
const inSheet = (page: Page, name: string | RegExp) => modal(page).getByRole('button', { name });
const dateText = (day: CalendarDay) => day.format('en');

/**
 * Sets the clock to half past nine on the next Monday, when the vendor is open and all delivery times are still
 * possible. The customer's own clock may be `off` days wrong.
 */
async function nextMonday(page: Page, demo: Demo, off = 0): Promise<CalendarDay> {
  // A weekday of 0 counts as 7, so the result lies 1 to 7 days ahead: a Saturday adds 8 - 6 = 2, a
  // Sunday 8 - 7 = 1, and a Monday 8 - 1 = 7, never 0.
  const today = CalendarDay.today();
  const monday = today.plus(8 - (today.weekday || 7));
  await demo.setClock(`${monday}T09:30`);
  // A fixed time stops only what Date reports. Timers in the page go on, so delays and animations
  // still end.
  await page.clock.setFixedTime(Date.parse(`${monday.plus(off)}T09:30`));
  return monday;
}

/** Opens the subscription form of a dish from the vendor's menu. */
async function subscribe(page: Page, dish: string): Promise<void> {
  await openHomePage(page, 'maren.oduya@example.com', 'Home', 'Tiffin and meal plans');
  await frontPage(page).getByRole('button', { name: 'Dabba Days', exact: true }).first().click();
  await expect(page).toHaveTitle('Dabba Days');
  const card = frontPage(page)
    .getByRole('article')
    .filter({ has: page.getByRole('button', { name: dish }) });
  await card.first().getByRole('button', { name: 'Subscribe' }).click();
  await expect(page).toHaveTitle('Make your plan');
}

/**
 * Returns once the field shows the choice, so that the next step doesn't act on a form that is
 * still changing.
 */
async function choose(page: Page, field: RegExp, choice: string): Promise<void> {
  await button(page, field).click();
  await page.locator('ion-action-sheet').getByRole('button', { name: choice }).click();
  await expect(button(page, field)).toContainText(choice);
}

const startOn = (page: Page, day: CalendarDay) => chooseDay(page, inSheet(page, /^Start date/), day);

const reviewed = async (demo: Demo) =>
  (await demo.requests('Subscription/GetReviewSubscriptionInfo')).map(
    ({ request }) => (request as { c: ChosenSubscription }).c,
  );
const chosenDays = (page: Page) => frontPage(page).locator('.week [aria-pressed=true]');

for (const timezoneId of ['Asia/Kolkata', 'UTC', 'America/New_York']) {
  test.describe(timezoneId, () => {
    test.use({ timezoneId });

    test('a plan for days of the week has the days that were confirmed, also back from its review', async ({
      demo,
      page,
    }) => {
      // Eight days after a Monday is a Tuesday, one of the two weekdays left on below.
      const start = (await nextMonday(page, demo)).plus(8);
      await subscribe(page, 'Small tiffin');
      await button(page, 'Review').click();
      await expect(toast(page)).toContainText('how long');
      await expect(button(page, /^Duration/)).toBeFocused();
      await choose(page, /^Duration/, '12 delivery days');
      await button(page, 'Review').click();
      await expect(toast(page)).toContainText('delivery time');

      await button(page, 'Days of the week').click();
      for (const name of ['Monday', 'Wednesday', 'Friday', 'Saturday']) await modal(page).getByText(name).click();
      await startOn(page, start);
      await inSheet(page, 'Select').click();
      await expect(chosenDays(page)).toHaveText(['Tue', 'Thu']);
      await choose(page, /^Delivery time/, '12:00 - 1:00 PM');

      await button(page, 'Thursday').click();
      await modal(page).getByText('Friday').click();
      // Nine days after that Tuesday is a Thursday. Cancel has to drop this date together with the
      // tap on Friday.
      await startOn(page, start.plus(9));
      await expect(inSheet(page, /^Start date/)).toContainText(dateText(start.plus(9)));
      await inSheet(page, 'Cancel').click();

      const address = page.url();
      // The first pass checks the form after the cancelled sheet, the second after coming back
      // from the review. Each pass adds one review request.
      for (const times of [1, 2]) {
        await expect(chosenDays(page)).toHaveText(['Tue', 'Thu']);
        await expect(button(page, /^Start date/)).toContainText(dateText(start));
        await expect(button(page, /^Delivery time/)).toContainText('12:00 - 1:00 PM');
        await button(page, 'Review').click();
        await frontPage(page).getByRole('heading', { name: 'Review your plan' }).waitFor();
        expect(await reviewed(demo)).toHaveLength(times);
        expect(page.url()).toBe(`${address}?step=review`);
        await button(page, 'Back').click();
      }
      // Midnight in India, 5:30 ahead of UTC, is 18:30 UTC on the day before, whichever time zone
      // the browser has. Tuesday and Thursday are 3 and 5 when Sunday is 1.
      const sent = { StartDate: `${start.plus(-1)}T18:30:00.000Z`, SelectedDays: '3,5', NoOfDeliveries: 12 };
      expect(await reviewed(demo)).toMatchObject([sent, sent]);
    });
  });
}

for (const off of [-1, 1]) {
  test(`days pass and delivery times close while somebody makes a plan, whose clock is ${off} days off`, async ({
    demo,
    page,
  }) => {
    const monday = await nextMonday(page, demo, off);
    await subscribe(page, 'Small tiffin');
    const [start, slot] = [button(page, /^Start date/), button(page, /^Delivery time/)];
    await expect(start).toContainText(dateText(monday));
    await choose(page, /^Duration/, '6 delivery days');
    await choose(page, /^Delivery time/, '7:00 - 8:00 PM');

    // Moves both clocks equally, so the customer's stays `off` days wrong. The demo counts in
    // minutes, the page in milliseconds: 24 hours are 1,440 and 86,400,000.
    const moveClock = async (hours: number) => {
      await demo.advanceClock(hours * 60);
      await page.clock.setFixedTime((await page.evaluate(() => Date.now())) + hours * 60 * minute);
    };
    await moveClock(24);
    // Tells the page that its visibility may have changed, on which it must move the start to
    // Tuesday by itself.
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    await expect(start).toContainText(dateText(monday.plus(1)));
    await expect(slot).toContainText('7:00 - 8:00 PM');

    await moveClock(10); // after the time for today's dinner, while the page stays open
    // It is now 19:30 on Tuesday and the chosen slot began at 19:00. No event announces this, so
    // the tap on Review has to bring it out: the slot stays and the start moves to Wednesday.
    await button(page, 'Review').click();
    await expect(frontPage(page).locator('app-changed-terms')).toContainText('Start date');
    await expect(start).toContainText(dateText(monday.plus(2)));
    await expect(slot).toContainText('7:00 - 8:00 PM');
  });
}

test('a free trial has its own price and lengths, and no schedule', async ({ demo, page }) => {
  await nextMonday(page, demo);
  await subscribe(page, 'Small tiffin');
  await button(page, 'More').click();
  await frontPage(page).getByText('Free trial').click();
  await expect(frontPage(page).locator('.price').first()).toHaveText(/^\s*\$\s2\.50 \$\s5\.00\s*$/);
  await expect(button(page, 'More')).toBeDisabled();
  await expect(button(page, 'Every day')).toHaveCount(0);
  await expect(button(page, /^Duration/)).toContainText('1 meal to try');
  await choose(page, /^Delivery time/, '12:00 - 1:00 PM');
  await button(page, 'Review').click();
  // More was tapped before the trial was chosen, yet the quantity sent must be 1.
  const sent = { SelectedDays: '', Quantity: 1, FreeTrialsEnabled: true, NoOfDeliveries: 1 };
  await expect.poll(() => reviewed(demo)).toMatchObject([sent]);
});
