/*
 * Covers what the app tells its customer: the list of notifications, the notices that events on
 * the server create, and the warnings around deleting an account. The first and last tests work in
 * the browser, while the second talks to the demo server alone and decrypts its replies. Expected
 * texts mostly come from the server's own labels.
 */
import type { Page } from '@playwright/test';
import { decrypt } from '../server/cipher.ts';
import { labelText } from '../server/data/labels.ts';
import type { CustomerNotification } from '../src/records/shell.ts';
import { openHomePage, expect, frontPage, openAsCustomer, test, toast } from './fixtures.ts';

/**
 * Gives the text in language 1, so the tests find buttons by the wording that the server delivers.
 */
const label = (key: string) => labelText(key, 1);
/**
 * Reads a mark on the body that a script inside a notification would leave. It stays undefined as
 * long as none has run.
 */
const unsafe = (page: Page) => page.evaluate(() => document.body.dataset['unsafe']);

test('notifications are read to their end past a failure, deleted once, and run no script', async ({ demo, page }) => {
  await openHomePage(page, 'maren.oduya@example.com');
  const bell = frontPage(page).getByRole('button', { name: new RegExp(`^${label('name.notifications')}`) });
  await expect(bell).toContainText('13');
  const list = 'Notifications/GetAllNotificationByCustomerId';
  await demo.prepareAnswer(list, { delay: 500 }); // the reply comes after the page's animation
  // Prepared replies are used in order: page 0 comes late, page 1 fails, and page 1 is then asked
  // for again, which gives the 0, 1, 1 below. The letters grow from 10 to 18 accordingly.
  await demo.prepareAnswer(list, { status: 500 });
  await bell.click();
  const letters = frontPage(page).locator('.letter');
  await expect(frontPage(page).getByRole('status')).toContainText(label('server.is.busy'));
  await expect(letters).toHaveCount(10);
  // Puts the focus into the list and scrolls to its end, which makes the app ask for the failed
  // page again.
  await letters.last().getByRole('button').press('End');
  await expect(letters).toHaveCount(18);
  await expect(frontPage(page).locator('app-button-spinner')).toHaveCount(0);
  const pages = async () =>
    (await demo.requests(list)).map(({ request }) => (request as { pageIndex: string }).pageIndex);
  expect(await pages()).toEqual(['0', '1', '1']);
  await letters.nth(11).getByText('One more dinner').click();
  expect(await unsafe(page)).toBeUndefined();

  const remove = letters.first().getByRole('button');
  // The slow reply keeps the first deletion running while the second click of the double click
  // arrives, so a repeated request would be counted below.
  await demo.prepareAnswer('Notifications/DeleteNotification', { delay: 500 });
  await remove.dblclick();
  await expect(toast(page)).toContainText('Notification removed');
  await expect(letters.first()).toContainText('Your throw has left');
  expect(await demo.requests('Notifications/DeleteNotification')).toHaveLength(1);
  // After a deletion the list is read from its start again, since all later letters have moved up
  // by one.
  expect((await pages())[3]).toBe('0');
  await page.goBack();
  await expect(bell).not.toContainText(/\d/);
});

test('the bell says once what somebody has waited for', async ({ demo }) => {
  const customerId = 1001;
  const token = await demo.signIn(customerId);
  const list = async () => {
    // One page must hold the old and the new notifications together, because the slice below
    // counts the old ones from the end.
    const request = { CustomerId: customerId, pageIndex: 0, pageSize: 30 };
    const { body } = await demo.sendRequest('GET Notifications/GetAllNotificationByCustomerId', request, token);
    return (JSON.parse(decrypt(body['r'])) as CustomerNotification[]).map(({ Message }) => Message);
  };
  const before = (await list()).length;
  await demo.runCommand('operator', 'changes wallets', { keys: { hasPasswords: false } });
  const orderId = await demo.runCommand('customer', 'orders', {
    customerId,
    dishes: { 111001: 4 },
    method: 'Payments.EWallet',
  });
  // Two messages in the same conversation, but the expected list has one entry for them: a second
  // is not announced while the first is unread.
  for (const text of ['Good morning!', 'We are on our way.']) {
    await demo.runCommand('provider', 'answers', { customerId, providerId: 1201, topicId: 1922, text });
  }
  await demo.runCommand('support', 'answers ticket', { ticketId: 7018, text: 'They can.' });
  await demo.runCommand('provider', 'sets booking status', { bookingId: 50020, status: 'Rescheduled' });
  await demo.advanceClock(5);
  await demo.runCommand('provider', 'sets booking status', { bookingId: 50020, status: 'Rejected' });
  await demo.runCommand('operator', 'confirms top-up', { id: 8001 });
  await demo.runCommand('operator', 'rejects top-up', { id: 8002, reason: 'Nobody was there' });
  await demo.runCommand('vendor', 'sets order status', { orderId, status: 'Cancelled' });
  // Reads the list twice, since reading it must neither add a notice nor repeat one.
  for (let times = 0; times < 2; times++) {
    // The newest come first, so cutting off as many as there were before leaves the new ones. This
    // needs at least one old notification, as a slice to -0 is empty.
    const news = (await list()).slice(0, -before);
    const expected = [
      /^Order \d+ was cancelled\. \$.+ are back in your wallet\.$/,
      /^We couldn’t take your top-up of \$.100\.00\. Nobody was there$/,
      /^Your top-up has arrived: \$.120\.00 /,
      / can’t come on /,
      / has accepted your booking for /,
      /^We have answered your ticket “The doorbell is broken, can riders call\?”\.$/,
      /.+ has written to you\. /,
    ];
    expect(news).toHaveLength(expected.length);
    expected.forEach((text, index) => expect(news[index]).toMatch(text));
  }
});

test('an account is deleted for a reason and after 30 days, unless its owner thinks better of it', async ({
  demo,
  page,
}) => {
  await openAsCustomer(page, demo, 1001, '/app/tabs/appmenu');
  await frontPage(page)
    .getByRole('button', { name: label('appmenu.myaccount') })
    .click();
  await frontPage(page)
    .getByRole('button', { name: label('appmenu.deleteaccount') })
    .click();
  // Names match by part of the text unless exact is set, and a longer label could then be taken
  // for this one.
  const button = (key: string) => frontPage(page).getByRole('button', { name: label(key), exact: true });
  const ask = button('appmenu.deleteaccount');
  const confirm = page.locator('ion-alert');
  const answer = (key: string) => confirm.getByRole('button', { name: label(key) }).click();
  // The options are looked for on the whole page because they open outside the page in front. The
  // beginning of a reason is enough to find it.
  const choose = async (reason: string) => {
    await frontPage(page).locator('.chooser').click();
    await page.getByRole('button', { name: reason }).click();
  };

  await ask.click();
  await expect(frontPage(page).locator('.error')).toHaveText(label('Account.Delete.Select.Reason.Placeholder'));
  await choose('I have moved');
  await ask.click();
  await expect(confirm).toContainText('in 30 days');
  await answer('Common.Cancel');
  await expect(confirm).toHaveCount(0);
  // Refuses the first request only. The first round of the loop therefore shows this message, and
  // the second succeeds with the same reason still chosen.
  await demo.prepareAnswer('Customer/DeleteAccountRequest', { body: { e: 'Not on a Sunday.' } });
  for (const outcome of ['Not on a Sunday.', 'We have your request.']) {
    await ask.click();
    await answer('Common.OK');
    await expect(toast(page)).toContainText(outcome);
  }
  await expect(frontPage(page).locator('.terms')).toContainText('I have moved to another city');

  // The double click must send one request, which is counted below. Choosing a reason again proves
  // that the form is back.
  await button('Account.Delete.Cancel.Request').dblclick();
  await choose('I have a second account');
  expect(await demo.requests('Customer/CancelDeleteAccountRequest')).toHaveLength(1);
  await ask.click();
  await answer('Common.OK');
  await expect(frontPage(page).locator('.terms')).toContainText('second account');
  // The clock takes minutes: 31 × 24 × 60 = 44640, one day more than the 30 days of grace.
  await demo.advanceClock(31 * 24 * 60);
  // Too late to change one's mind: the account is gone, so the tap ends at the sign-in page with
  // an explanation.
  await button('Account.Delete.Cancel.Request').click();
  await page.waitForURL('/sign-in');
  await expect(confirm).toContainText(label('Account.Deleted.Confirmation.Note'));
});
