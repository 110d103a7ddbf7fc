/*
 * Checks which day and time customers see when the operator and the device are in different time
 * zones. The helper open sets the demo server's clock and the browser's to one moment, then writes
 * the operator's zone, and loads the page last, so that it starts with all three. One test fixes
 * the device's zone beforehand; the other changes it while the page stays open.
 */
import type { Page } from '@playwright/test';
import { expect, frontPage, modal, openAsCustomer, test, type Demo } from './fixtures.ts';

// Days and times are the operator's. If the operator's configuration names no time zone, they are the device's.

const maren = 1001;
/**
 * With the Z that open adds, this is 21:00 UTC: 16:00 in New York, but already 14 March in Kolkata
 * (2:30) and Auckland (10:00).
 */
const moment = '2027-03-13T21:00';

const newestTime = (page: Page) => frontPage(page).locator('article time').first();

async function open(page: Page, demo: Demo, path: string, TimeZone: string): Promise<void> {
  await demo.setClock(moment);
  await page.clock.setFixedTime(Date.parse(`${moment}Z`));
  await demo.runCommand('operator', 'changes configuration', { keys: { TimeZone } });
  await openAsCustomer(page, demo, maren, path);
}

/** Opens the calendar of the customer's orders, and returns the letters of its weekdays and the day marked as today. */
async function readCalendar(page: Page): Promise<{ letters: string[]; today: string | null }> {
  await frontPage(page).locator('ion-title button').click();
  const calendar = modal(page).locator('ion-datetime');
  const today = await calendar.getByRole('button', { name: /^Today/ }).getAttribute('aria-label');
  const letters = await calendar.locator('.day-of-week').allTextContents();
  await modal(page).getByRole('button', { name: 'Cancel' }).click();
  // Waits until the calendar is gone, so that the next step does not meet the closing modal.
  await expect(page.locator('ion-modal')).toHaveCount(0);
  return { letters, today };
}

test.describe('in New York, on the evening before summer time begins', () => {
  test.use({ timezoneId: 'America/New_York' });

  test('customers see the operator’s day, and an hour that their own clocks skip', async ({ demo, page }) => {
    await open(page, demo, '/notification', 'Asia/Kolkata');
    // New York's clocks jump from 2:00 to 3:00 that night, so 2:30 does not exist on the device
    // and must still be shown.
    await expect(newestTime(page)).toHaveText('Mar 14, 2027 2:30 AM');
    await page.goto('/food-delivery-order-list');
    expect((await readCalendar(page)).today).toBe('Today, Sunday, March 14');
  });
});

test('after a journey, the open page shows the days and times of the new time zone', async ({ demo, page }) => {
  // Changes the zone of a page that is already open, which needs Chromium's devtools protocol.
  const device = await page.context().newCDPSession(page);
  const travel = async (timezoneId: string) => {
    await device.send('Emulation.setTimezoneOverride', { timezoneId });
    // Stands for the customer's return to the application, without a reload.
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  };
  await open(page, demo, '/notification', '');
  await expect(newestTime(page)).toHaveText('Mar 13, 2027 9:00 PM');
  await travel('Pacific/Auckland');
  await expect(newestTime(page)).toHaveText('Mar 14, 2027 10:00 AM');

  await travel('');
  await page.goto('/food-delivery-order-list');
  const atHome = await readCalendar(page);
  await travel('Pacific/Auckland');
  await expect(frontPage(page).locator('ion-title')).toContainText('Mar 14, 2027');
  // The day marked as today moves on, while the weekday letters must stay as they were at home.
  expect(await readCalendar(page)).toEqual({ letters: atHome.letters, today: 'Today, Sunday, March 14' });
});
