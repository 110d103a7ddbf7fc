/*
 * Follows a customer's tickets, replies and questions through the pages in a browser, and in some
 * tests by requests sent straight to the demo server. Faults and delays are queued with
 * prepareAnswer before the step that causes the request, so these lines must keep their order.
 * Afterwards the tests compare what the page shows with the requests that the demo server
 * recorded, which is how a double tap is proved to send one request. Tests without a page sign in
 * for a token and decrypt the fields of the answers that they read.
 */
import { decrypt } from '../server/cipher.ts';
import { PaymentMethods } from '../src/common/app-constant.ts';
import type { Ticket } from '../src/records/support.ts';
import {
  openHomePage,
  expect,
  frontPage,
  modal,
  openWithState,
  openAsCustomer,
  signIn,
  stored,
  test,
  scrollUntilLoaded,
  toast,
} from './fixtures.ts';

/**
 * Customer ids in the demo data. Tests that change the same customer's tickets or wallet rely on
 * the demo fixture for their starting state.
 */
const [maren, tomas, bram] = [1001, 1002, 1008];

test('tickets are listed to the last, also when a page of them fails once', async ({ demo, page }) => {
  // The prepared answer is used up by the first request, so the tap on "Try again" gets the real
  // first page.
  await demo.prepareAnswer('Tickets/GetTickets', { status: 500, delay: 0 });
  await openAsCustomer(page, demo, maren, '/tickets-list');
  await frontPage(page).getByRole('button', { name: 'Try again' }).click();
  await scrollUntilLoaded(page, frontPage(page).locator('article'), 13);
  const asked = (await demo.requests('Tickets/GetTickets')).map(({ request }) => (request as { s: object }).s);
  // StartIndex counts pages, not tickets: 13 tickets at 10 a page are pages 0 and 1. Page 0 stands
  // here twice, once failed and once repeated. The lengths of the arrays must match too, so a
  // fourth request would fail the test.
  expect(asked).toMatchObject([{ StartIndex: 0 }, { StartIndex: 0 }, { StartIndex: 1, Length: 10 }]);
});

test('a ticket with a file is answered, and one can go on writing', async ({ demo, page }) => {
  await openAsCustomer(page, demo, maren, '/tickets-list');
  await frontPage(page).getByRole('button', { name: 'New ticket' }).click();
  const send = modal(page).getByRole('button', { name: 'Send' });
  // Sending the empty form must name all three faults at once. It must not reach the server
  // either, as the count of PostAddNewTicket at the end allows for one request only.
  await send.click();
  for (const fault of ['Choose a department.', 'Enter a subject.', 'Tell us how we can help.']) {
    await expect(modal(page).getByRole('alert').filter({ hasText: fault })).toBeVisible();
  }
  await modal(page)
    .getByRole('button', { name: /^Department/ })
    .click();
  // The action sheet is an overlay of its own, so it is looked up from the page and not inside the
  // modal.
  await page.locator('ion-action-sheet').getByRole('button', { name: 'Payments and wallet' }).click();
  await modal(page).getByLabel('Your name').fill('Maren Oduya');
  await modal(page).getByLabel('Subject').fill(' Lost coupon ');
  // The tags are typed on purpose: the ticket must later show them as plain text. If they were
  // rendered as markup, the search for the literal "<b>Where</b>" would find nothing.
  await modal(page).getByLabel('How can we help?').fill('<b>Where</b> is it?\nI looked everywhere.');
  // Starts to wait before the tap and is awaited only after it. Waiting after the tap could miss
  // the event.
  const chooser = page.waitForEvent('filechooser');
  await modal(page).getByRole('button', { name: 'Upload file' }).click();
  await (await chooser).setFiles({ name: 'coupon.txt', mimeType: 'text/plain', buffer: Buffer.from('SOUP10') });
  await expect(modal(page).getByText('coupon.txt')).toBeVisible();
  // The loading overlay has to be gone, so that both taps on Send land on the form.
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await send.dblclick();
  await frontPage(page).getByRole('button', { name: 'Lost coupon' }).click();
  await expect(frontPage(page).getByText('<b>Where</b> is it?')).toBeVisible();
  await expect(frontPage(page).getByRole('button', { name: 'coupon.txt' })).toBeVisible();
  await expect(frontPage(page).getByRole('heading', { name: 'Replies' })).toHaveCount(0);

  // Moving the demo server's clock on brings the first reply. The ticket had none before, and it
  // is left and opened again to load the new state.
  await demo.advanceClock(5);
  await frontPage(page).getByRole('button', { name: 'Back' }).click();
  await frontPage(page).getByRole('button', { name: 'Lost coupon' }).click();
  const replies = frontPage(page).locator('.replies > li');
  await expect(replies).toHaveCount(1);
  await frontPage(page).getByRole('button', { name: 'Reply' }).click();
  await modal(page).getByRole('textbox', { name: 'Reply' }).fill('Found it');
  // Closing the form without sending must keep the draft: the form opens again with "Found it"
  // already in it.
  await modal(page).getByRole('button', { name: 'Close' }).click();
  await frontPage(page).getByRole('button', { name: 'Reply' }).click();
  await expect(modal(page).getByRole('textbox', { name: 'Reply' })).toHaveValue('Found it');
  await modal(page).getByRole('button', { name: 'Send reply' }).dblclick();
  // The reply that came with the clock and the customer's own make two. A double tap that sent
  // twice would also show in the request count below.
  await expect(replies).toHaveCount(2);
  expect((await demo.requests('Tickets/PostAddNewTicket')).length).toBe(1);
  expect((await demo.requests('Tickets/PostResponse')).length).toBe(1);
});

test('a department counts from the tap on, while its sheet still closes', async ({ demo, page }) => {
  await openAsCustomer(page, demo, maren, '/tickets-list');
  await frontPage(page).getByRole('button', { name: 'New ticket' }).click();
  await modal(page).getByLabel('Subject').fill('Lost coupon');
  await modal(page).getByLabel('How can we help?').fill('Where is it?');
  await modal(page).getByLabel('Your name').fill('Maren Oduya');
  await modal(page)
    .getByRole('button', { name: /^Department/ })
    .click();
  // Nothing waits for the sheet to disappear after this tap. A department that was set only once
  // the sheet had closed would be missing when Send is tapped.
  await page.locator('ion-action-sheet').getByRole('button', { name: 'Payments and wallet' }).click();
  const send = modal(page).locator('app-send ion-button'); // found by its position, as the elements have no role yet
  // The status 2 means that the server has not created the ticket.
  await demo.prepareAnswer('Tickets/PostAddNewTicket', { body: { Status: 2, s: 'Received.' } });
  // The toast shows that the form passed its own checks, department included, and that the refusal
  // came from the answer. The prepared answer is then used up, so the second tap creates the
  // ticket from the fields that are still filled in.
  await send.click();
  await expect(toast(page)).toContainText('Something went wrong');
  await send.click();
  await expect(frontPage(page).getByRole('button', { name: 'Lost coupon' })).toBeVisible();
});

test('a ticket and a reply show also when their form is closed before they arrive', async ({ demo, page }) => {
  const close = () => modal(page).getByRole('button', { name: 'Close' }).click();
  await openAsCustomer(page, demo, maren, '/tickets-list');
  await frontPage(page).getByRole('button', { name: 'New ticket' }).click();
  await modal(page)
    .getByRole('button', { name: /^Department/ })
    .click();
  await page.locator('ion-action-sheet').getByRole('button', { name: 'Payments and wallet' }).click();
  await modal(page).getByLabel('Your name').fill('Maren Oduya');
  await modal(page).getByLabel('Subject').fill('Lost coupon');
  await modal(page).getByLabel('How can we help?').fill('Where is it?');
  // The delay keeps the answer under way while the form closes. Without it the ticket could arrive
  // first, and the test would prove nothing about a closed form.
  await demo.prepareAnswer('Tickets/PostAddNewTicket', { delay: 500 });
  await modal(page).getByRole('button', { name: 'Send' }).click();
  await close();
  await expect(frontPage(page).getByRole('button', { name: 'Lost coupon' })).toBeVisible();

  await frontPage(page).getByRole('button', { name: 'One shipment arrived' }).click();
  const replies = frontPage(page).locator('.replies > li');
  // Waits for the one reply that the ticket already has, so that the count of two at the end can
  // only come from the new reply.
  await expect(replies).toHaveCount(1);
  await frontPage(page).getByRole('button', { name: 'Reply' }).click();
  await modal(page).getByRole('textbox', { name: 'Reply' }).fill('It is here now');
  await demo.prepareAnswer('Tickets/PostResponse', { delay: 500 });
  await modal(page).getByRole('button', { name: 'Send reply' }).click();
  await close();
  await expect(replies).toHaveCount(2);
});

test('words sent again are there once, but for a file that comes with them', async ({ demo }) => {
  await demo.setCompleteness(); // replies then have all fields
  const token = await demo.signIn(tomas);
  const file = { Base64: Buffer.from('SOUP10').toString('base64'), FileName: 'coupon.txt' };
  // The file is uploaded first. The answer's field c is its id, which tickets and replies then
  // pass as AttachmentId; 0 means no file.
  const { body } = await demo.sendRequest('POST Tickets/PostUploadAttachmentWeb', { s: file }, token);
  // Reads the first page of tickets, newest first. The list comes encrypted in field a and holds
  // at most ten tickets, so the counts below work only while the customer starts with eight or
  // fewer.
  const read = async () => {
    const list = await demo.sendRequest(
      'POST Tickets/GetTickets',
      { s: { cid: tomas, StartIndex: 0, Length: 10 }, l: '1' },
      token,
    );
    return (JSON.parse(decrypt(list.body.a)) as { Tickets: Ticket[] }).Tickets;
  };
  const before = (await read()).length;
  const ticket = { DepartmentId: 1902, Subject: 'Coupon', Enquiry: 'It is gone' };
  // Four requests make two tickets: the second 0 repeats the first, the file makes a new ticket,
  // and its repetition counts for nothing. With the newest one taken off, before + 1 others
  // remain.
  for (const AttachmentId of [0, 0, body['c'], body['c']]) {
    await demo.sendRequest('POST Tickets/PostAddNewTicket', { s: { ...ticket, AttachmentId }, l: '1' }, token);
  }
  const [newest, ...others] = await read();
  expect([newest.Attachment, others.length]).toEqual([expect.stringContaining('coupon.txt'), before + 1]);
  // The same rule holds for replies: three requests leave two lines, one without the file and one
  // with it.
  for (const AttachmentId of [0, 0, body['c']]) {
    await demo.sendRequest(
      'POST Tickets/PostResponse',
      { s: { TicketId: newest.Id, Body: 'Hello?', AttachmentId }, l: '1' },
      token,
    );
  }
  expect((await read())[0].TicketCustomerLines).toHaveLength(2);

  const question = { r: { SubjectId: 1911, Description: 'More soup, please' }, l: '1' };
  for (const _ of [1, 2]) await demo.sendRequest('POST Enquiry/EnquiryOfUser', question, token);
  const list = { CustomerId: tomas, pageIndex: 0, pageSize: 10, l: 1 };
  const { body: asked } = await demo.sendRequest('GET Enquiry/GetEnquirySubjectReport', list, token);
  // Counts how often the text occurs in the decrypted report. Two would mean that the repeated
  // question was stored again; no match gives null, which fails as well.
  expect(decrypt(asked.r).match(/More soup/g)).toHaveLength(1);
});

test('what a ticket brings runs nothing, and nobody else reads it', async ({ demo, page }) => {
  await openAsCustomer(page, demo, maren, '/tickets-details;id=7018');
  await expect(frontPage(page).getByText('Our bell has been dead since Tuesday')).toBeVisible();
  // The attribute data-unsafe on the body would be the trace of ticket content that ran. It is
  // checked after the text is visible, since before that it would be absent in any case.
  expect(await page.evaluate(() => document.body.dataset['unsafe'])).toBeUndefined();
  // The same address, opened by another customer, must answer as if the ticket did not exist.
  await openAsCustomer(page, demo, tomas, '/tickets-details;id=7018');
  await expect(frontPage(page).getByText('We couldn’t find that ticket.')).toBeVisible();
});

test('a question is asked once, stands in the list and gets its reply', async ({ demo, page }) => {
  await openAsCustomer(page, demo, maren, '/customer-support');
  await frontPage(page).getByRole('button', { name: 'Ask us' }).click();
  const send = frontPage(page).getByRole('button', { name: 'Send' });
  await send.click();
  await expect(frontPage(page).getByRole('alert').filter({ hasText: 'Choose a topic.' })).toBeVisible();
  await frontPage(page)
    .getByRole('button', { name: /^Topic/ })
    .click();
  await page.locator('ion-action-sheet').getByRole('button', { name: 'An idea or a compliment' }).click();
  await frontPage(page).getByLabel('Your question').fill('More soup, please');
  // "More soup, please" has 17 characters, counting the comma and both spaces.
  await expect(frontPage(page).getByText('17 / 1000')).toBeVisible();
  await send.dblclick();
  await expect(page).toHaveURL('/customer-support');
  await expect(frontPage(page).locator('article').first()).toContainText('More soup, please');
  // The operator's answer is made on the server while the list is open; the page shows it after
  // Reload.
  await demo.runCommand('operator', 'answers question', { customerId: maren, text: 'It simmers.' });
  await frontPage(page).getByRole('button', { name: 'Reload' }).click();
  await expect(frontPage(page).locator('article').first()).toContainText('It simmers.');
  expect((await demo.requests('Enquiry/EnquiryOfUser')).length).toBe(1);
});

test('what was paid for a cold dinner comes back, once', async ({ demo }) => {
  await demo.runCommand('operator', 'changes wallets', { keys: { hasPasswords: false } });
  const token = await demo.signIn(bram);
  const balance = () => demo.runCommand<number>('customer', 'reads balance', { customerId: bram });
  const before = await balance();
  // In the cart test of vendor.spec.ts one of this dish is 110.00 short of the minimum of 150.00,
  // so it costs 40.00. Four make 160.00, which is enough to order.
  const dinner = { customerId: bram, dishes: { 111001: 4 }, method: PaymentMethods.EWallet };
  const orderId = await demo.runCommand<number>('customer', 'orders', dinner);
  expect(await balance()).toBeLessThan(before);
  // Sends a ticket, moves the clock on so that the server can react to it, and returns the balance
  // after that.
  const complain = async (Enquiry: string) => {
    const s = { DepartmentId: 1901, Subject: 'My dinner', Enquiry, AttachmentId: 0 };
    await demo.sendRequest('POST Tickets/PostAddNewTicket', { s, l: '1' }, token);
    await demo.advanceClock(20);
    return balance();
  };
  await demo.runCommand('vendor', 'sets order status', { orderId, status: 'Complete' });
  // The order of the three complaints matters. Praise must come first, while the money is still
  // missing; the cold dinner then restores exactly the old balance, and the repeated complaint
  // must not raise it above that.
  expect(await complain(`Order ${orderId} was a joy`)).toBeLessThan(before);
  expect(await complain(`Order ${orderId} came cold`)).toBe(before);
  expect(await complain(`Order ${orderId} is still cold`)).toBe(before);
});

// The draft belongs to the customer who typed it: the same login finds the subject again, another
// one finds an empty field.
for (const [who, userName, subject] of [
  ['its customer', 'maren.oduya@example.com', 'Lost coupon'],
  ['nobody else', 'jonas.pell@example.com', ''],
]) {
  test(`what was typed when a login ended is there again for ${who}`, async ({ demo, page }) => {
    await openHomePage(page, 'maren.oduya@example.com');
    await openWithState(page, '/tickets-new');
    await frontPage(page)
      .getByRole('button', { name: /^Department/ })
      .click();
    await page.locator('ion-action-sheet').getByRole('button', { name: 'Payments and wallet' }).click();
    await frontPage(page).getByLabel('Subject').fill('Lost coupon');
    await frontPage(page).getByLabel('How can we help?').fill('Where is it?');
    // The status 401 ends the login at the moment of sending, when the form is full.
    await demo.prepareAnswer('Tickets/PostAddNewTicket', { status: 401 });
    await frontPage(page).getByRole('button', { name: 'Send' }).click();
    await expect(frontPage(page).getByRole('status')).toHaveText(/signed out.*kept what you typed/);

    await signIn(page, userName);
    // The login must be stored before the page is loaded anew, or the navigation could cut the
    // sign-in short.
    await expect.poll(() => stored(page, '_isLogin')).toBe('true');
    await page.goto('/tickets-new');
    await expect(frontPage(page).getByLabel('Subject')).toHaveValue(subject);
    await expect(frontPage(page).getByText('Payments and wallet')).toHaveCount(subject ? 1 : 0);
  });
}

test('pages that are useless without a list ask for it again after an empty answer', async ({ demo, page }) => {
  // Each row holds the request that comes back empty, the page that needs it, and a button that
  // must be visible once the list has been loaded again.
  const pages = [
    ['Enquiry/GetEnquirySubject', '/add-support-page', 'Send'],
    ['ServiceBooking/GetChatTopics', '/realtime-chat-topics?PartnerId=1010', 'About your booking'],
  ];
  for (const [action, path, button] of pages) {
    await demo.prepareAnswer(action, { body: null });
    await openAsCustomer(page, demo, maren, path);
    await frontPage(page).getByRole('button', { name: 'Try again' }).click();
    await expect(frontPage(page).getByRole('button', { name: button })).toBeVisible();
  }
});
