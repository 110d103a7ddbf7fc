import type { Page } from '@playwright/test';
import { decipher } from '../server/cipher.ts';
import { labelText } from '../server/data/labels.ts';
import type { CustomerNotification } from '../src/records/shell.ts';
import { enter, expect, front, returnAs, test, toast } from './fixtures.ts';

const label = (key: string) => labelText(key, 1);
const unsafe = (page: Page) => page.evaluate(() => document.body.dataset['unsafe']);

test('notifications are read to their end past a failure, deleted once, and run no script', async ({ demo, page }) => {
  await enter(page, 'maren.oduya@example.com');
  const bell = front(page).getByRole('button', { name: new RegExp(`^${label('name.notifications')}`) });
  await expect(bell).toContainText('13');
  const list = 'Notifications/GetAllNotificationByCustomerId';
  await demo.answers(list, { delay: 500 }); // by then the page has come to rest
  await demo.answers(list, { status: 500 });
  await bell.click();
  const letters = front(page).locator('.letter');
  await expect(front(page).getByRole('status')).toContainText(label('server.is.busy'));
  await expect(letters).toHaveCount(10);
  await letters.last().getByRole('button').press('End');
  await expect(letters).toHaveCount(18);
  await expect(front(page).locator('app-button-spinner')).toHaveCount(0);
  const pages = async () =>
    (await demo.requests(list)).map(({ request }) => (request as { pageIndex: string }).pageIndex);
  expect(await pages()).toEqual(['0', '1', '1']);
  await letters.nth(11).getByText('One more dinner').click();
  expect(await unsafe(page)).toBeUndefined();

  const remove = letters.first().getByRole('button');
  await demo.answers('Notifications/DeleteNotification', { delay: 500 });
  await remove.dblclick();
  await expect(toast(page)).toContainText('Notification removed');
  await expect(letters.first()).toContainText('Your throw has left');
  expect(await demo.requests('Notifications/DeleteNotification')).toHaveLength(1);
  expect((await pages())[3]).toBe('0');
  await page.goBack();
  await expect(bell).not.toContainText(/\d/);
});

test('the bell says once what somebody has waited for', async ({ demo }) => {
  const customerId = 1001;
  const token = await demo.signIn(customerId);
  const list = async () => {
    const request = { CustomerId: customerId, pageIndex: 0, pageSize: 30 };
    const { body } = await demo.ask('GET Notifications/GetAllNotificationByCustomerId', request, token);
    return (JSON.parse(decipher(body['r'])) as CustomerNotification[]).map(({ Message }) => Message);
  };
  const before = (await list()).length;
  await demo.do('operator', 'changes wallets', { keys: { hasPasswords: false } });
  const orderId = await demo.do('customer', 'orders', {
    customerId,
    dishes: { 111001: 4 },
    method: 'Payments.EWallet',
  });
  await demo.do('support', 'answers ticket', { ticketId: 7018, text: 'They can.' });
  await demo.do('provider', 'sets booking status', { bookingId: 50020, status: 'Rescheduled' });
  await demo.clock(5);
  await demo.do('provider', 'sets booking status', { bookingId: 50020, status: 'Rejected' });
  await demo.do('operator', 'confirms top-up', { id: 8001 });
  await demo.do('operator', 'rejects top-up', { id: 8002, reason: 'Nobody was there' });
  await demo.do('vendor', 'sets order status', { orderId, status: 'Cancelled' });
  for (let times = 0; times < 2; times++) {
    const news = (await list()).slice(0, -before);
    const expected = [
      /^Order \d+ was cancelled\. \$.+ are back in your wallet\.$/,
      /^We couldn’t take your top-up of \$.100\.00\. Nobody was there$/,
      /^Your top-up has arrived: \$.120\.00 /,
      / can’t come on /,
      / has accepted your booking for /,
      /^We have answered your ticket “The doorbell is broken, can riders call\?”\.$/,
    ];
    expect(news).toHaveLength(expected.length);
    expected.forEach((text, at) => expect(news[at]).toMatch(text));
  }
});

test('an account is deleted for a reason and after 30 days, unless its owner thinks better of it', async ({
  demo,
  page,
}) => {
  await returnAs(page, demo, 1001, '/app/tabs/appmenu');
  await front(page)
    .getByRole('button', { name: label('appmenu.myaccount') })
    .click();
  await front(page)
    .getByRole('button', { name: label('appmenu.deleteaccount') })
    .click();
  const button = (key: string) => front(page).getByRole('button', { name: label(key), exact: true });
  const ask = button('appmenu.deleteaccount');
  const confirm = page.locator('ion-alert');
  const answer = (key: string) => confirm.getByRole('button', { name: label(key) }).click();
  const choose = async (reason: string) => {
    await front(page).locator('.chooser').click();
    await page.getByRole('button', { name: reason }).click();
  };

  await ask.click();
  await expect(front(page).locator('.error')).toHaveText(label('Account.Delete.Select.Reason.Placeholder'));
  await choose('I have moved');
  await ask.click();
  await expect(confirm).toContainText('in 30 days');
  await answer('Common.Cancel');
  await expect(confirm).toHaveCount(0);
  await demo.answers('Customer/DeleteAccountRequest', { body: { e: 'Not on a Sunday.' } });
  for (const outcome of ['Not on a Sunday.', 'We have your request.']) {
    await ask.click();
    await answer('Common.OK');
    await expect(toast(page)).toContainText(outcome);
  }
  await expect(front(page).locator('.terms')).toContainText('I have moved to another city');

  await button('Account.Delete.Cancel.Request').dblclick();
  await choose('I have a second account');
  expect(await demo.requests('Customer/CancelDeleteAccountRequest')).toHaveLength(1);
  await ask.click();
  await answer('Common.OK');
  await expect(front(page).locator('.terms')).toContainText('second account');
  await demo.clock(31 * 24 * 60);
  await button('Account.Delete.Cancel.Request').click();
  await page.waitForURL('/sign-in');
  await expect(confirm).toContainText(label('Account.Deleted.Confirmation.Note'));
});
