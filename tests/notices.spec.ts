import type { Page } from '@playwright/test';
import { labelText } from '../server/data/labels.ts';
import { enter, expect, front, test } from './fixtures.ts';

const label = (key: string) => labelText(key, 1);
const unsafe = (page: Page) => page.evaluate(() => document.body.dataset['unsafe']);

test('notifications are read to their end past a failure, deleted once, and run no script', async ({ demo, page }) => {
  await enter(page, 'maren.oduya@example.com');
  const bell = front(page).getByRole('button', { name: new RegExp(`^${label('name.notifications')}`) });
  await expect(bell).toContainText('13');
  const list = 'Notifications/GetAllNotificationByCustomerId';
  await demo.answers(list, { delay: 1 });
  await demo.answers(list, { body: { Status: 0 } });
  await bell.click();
  const letters = front(page).locator('.letter');
  await expect(front(page).getByRole('status')).toContainText(label('server.is.busy'));
  await expect(letters).toHaveCount(10);
  await letters.last().getByRole('button').press('End');
  await expect(letters).toHaveCount(18);
  await expect(front(page).locator('ion-spinner')).toHaveCount(0);
  const pages = async () =>
    (await demo.requests(list)).map(({ request }) => (request as { pageIndex: string }).pageIndex);
  expect(await pages()).toEqual(['0', '1', '1']);
  await letters.nth(11).getByText('One more dinner').click();
  expect(await unsafe(page)).toBeUndefined();

  const remove = letters.first().getByRole('button');
  await demo.answers('Notifications/DeleteNotification', { delay: 500 });
  await remove.dblclick();
  await expect(page.locator('ion-toast').last()).toContainText('Notification removed');
  await expect(letters.first()).toContainText('Your throw has left');
  expect(await demo.requests('Notifications/DeleteNotification')).toHaveLength(1);
  expect((await pages())[3]).toBe('0');
  await page.goBack();
  await expect(bell).not.toContainText(/\d/);
});
