/*
 * Tests the chat between a customer and a provider, first through the document store alone and
 * then through the pages. The store test signs in four people and checks who may read, write and
 * remove. The page tests open a conversation that starts with six messages, so the expected counts
 * build on six. They let the provider answer by command or on a page of his own, and they hold
 * back, falsify or abort requests to see that messages are neither lost, doubled nor wrongly
 * marked as read. Several waits give a page time for a mistake that must not happen.
 */
import type { Page } from '@playwright/test';
import { labelText } from '../server/data/labels.ts';
import { environment } from '../src/environments/environment.ts';
import type { DocumentStore, StoredDocument } from '../src/platform/document-store.ts';
import { type Demo, expect, frontPage, openAsCustomer, stored, test } from './fixtures.ts';

test('a customer and a provider talk, and nobody else reads or writes there', async ({ demo, server }) => {
  // The address is set before the store's module is loaded and used, because the store has to talk
  // to this test's server.
  environment.cloudSimulationPath = `${server}/hosted/`;
  const { HostedStore } = await import('../src/platform/hosted-document-store.ts');
  // In this test these names are stores, one for each login. The constants of the same names
  // further down are customer ids.
  const [maren, samuel, tomas, ines] = await Promise.all(
    [1001, 1010, 1002, 1003].map(async (customerId) => {
      const token = await demo.signIn(customerId);
      return new HostedStore(() => token) as DocumentStore;
    }),
  );
  const [talks, talk] = ['User_Topic/1923/ConversationWithUsers', 'Conversations/1923_1001_1010/Messages'];
  const mine = { CustomerId: 1001, PartnerId: 1010 };
  // Each result replaces the one before, so the checks look at the latest state.
  const seen: Record<string, StoredDocument[]> = {};
  // The watches start before there is a conversation, so what they find later has been reported to
  // them as a change. The third one belongs to somebody outside the conversation.
  const stops = [
    maren.watch(talks, { where: mine }, (found) => (seen['conversation'] = found)),
    samuel.watch(talk, { orderBy: 'SendDateTime' }, (found) => (seen['messages'] = found)),
    tomas.watch(talk, {}, (found) => (seen['foreign'] = found)),
  ];
  const texts = () => seen['messages'].map(({ data }) => data['Content']);

  await maren.create(`${talks}/1001_1010`, { ...mine, CustomerUnReadCount: 0 });
  // The customer didn't send this id. It is made from the topic and the two people in the path.
  await expect.poll(() => seen['conversation']?.[0]?.data['ConversationId']).toBe('1923_1001_1010');
  // This message is added first but carries the later time, so the order `One`, `Two` proves
  // sorting by time and not by arrival. It also claims the provider as its sender.
  const late = await maren.add(talk, { Content: 'Two', SenderId: 1010, SendDateTime: new Date(2000) });
  await samuel.add(talk, { Content: 'One', SendDateTime: new Date(1000) });
  await expect.poll(texts).toEqual(['One', 'Two']);
  // The claimed sender 1010 has been replaced by 1001, who is signed in, and the receiver has been
  // filled in.
  expect(seen['messages'][1].data).toMatchObject({ SenderId: 1001, ReceiverId: 1010, SendDateTime: new Date(2000) });
  await maren.update(`${talk}/${late}`, { Content: 'Three' });
  await expect.poll(texts).toEqual(['One', 'Three']);

  // These are functions, so an attempt starts when the loop reaches it. The message `late` still
  // exists then, so a refused change or removal of it can't be explained by a missing document.
  const refused = {
    'a stranger’s message': () => tomas.add(talk, { Content: 'Let me in' }),
    'a message without a login': () => new HostedStore(() => 'nobody').add(talk, {}),
    'a change by the other one': () => samuel.update(`${talk}/${late}`, { Content: 'I never said that' }),
    'a removal by a stranger': () => tomas.remove(`${talk}/${late}`),
    'a second conversation': () => maren.create(`${talks}/1001_1010`, { CustomerUnReadCount: 0 }),
    'a reset conversation': () => maren.set(`${talks}/1001_1010`, { CustomerUnReadCount: 0 }),
    'a talk with no provider': () => ines.create(`${talks}/1003_1002`, {}),
    'a path that names nobody': () => maren.add('Conversations/1921/Messages', {}),
    'a change of nothing': () => maren.update(`${talk}/gone`, { Content: 'Boo' }),
    'a message that is no text': () => maren.add(talk, { Content: { toString: null, valueOf: null } }),
  };
  for (const [what, attempt] of Object.entries(refused)) await expect(attempt(), what).rejects.toThrow();

  // This request bypasses the store's own code. The collection names the customer who is signed
  // in, which leaves the `where` of null as the reason for the status 400.
  const headers = { Authorization: `Basic ${await demo.signIn(1002)}` };
  const body = JSON.stringify([{ id: '1', collection: 'Conversations/1921_1002_1010/Messages', where: null }]);
  expect((await fetch(`${server}/hosted/documents/live`, { method: 'POST', headers, body })).status).toBe(400);

  await maren.remove(`${talk}/${late}`);
  await expect.poll(texts).toEqual(['One']);
  // The stranger's watch has reported an empty list, and none of the messages written since has
  // reached it.
  expect(seen['foreign']).toEqual([]);
  stops.forEach((stop) => stop());
});

const [maren, samuel] = [1001, 1010];
/**
 * Topic 1921 is the conversation about the booking, which `openChat` opens.
 */
const shelves = { customerId: maren, providerId: samuel, topicId: 1921 };
/**
 * Finds messages of both sides. The locator searches anew whenever it is used, so counts and
 * `last()` follow the page.
 */
const messageTexts = (page: Page) => frontPage(page).locator('.said');
const field = (page: Page) => frontPage(page).getByPlaceholder('Write your message');
/**
 * Lets the provider write without a page. `words` adds the text, or the type and address of a
 * file.
 */
const answer = (demo: Demo, words: object) => demo.runCommand('provider', 'answers', { ...shelves, ...words });
const failed = 'We couldn’t send that. Please try again later.';

/**
 * `query` is appended to an address that already has a parameter, so it must start with `&`. The
 * wait for the six stored messages makes sure that later counts start from a loaded conversation.
 */
async function openChat(page: Page, demo: Demo, query = ''): Promise<void> {
  await openAsCustomer(page, demo, maren, `/realtime-chat-topics?PartnerId=${samuel}${query}`);
  await frontPage(page).getByRole('button', { name: 'About your booking' }).click();
  await expect(messageTexts(page)).toHaveCount(6);
}

test('customer and provider see at once what the other writes and has read', async ({
  browser,
  demo,
  page,
  server,
}) => {
  await demo.advanceClock(-10); // the server's clock is now behind the device's
  // A separate context has its own storage, so the tablet is a second device of the same customer.
  // The provider's desk shares it.
  const context = await browser.newContext({ baseURL: server, serviceWorkers: 'block' });
  const [desk, tablet] = [await context.newPage(), await context.newPage()];
  const topic = frontPage(tablet).locator('.topic', { hasText: 'About your booking' });
  await openAsCustomer(tablet, demo, maren, `/realtime-chat-topics?PartnerId=${samuel}`);
  await expect(topic).toContainText('2');

  await openChat(page, demo);
  // Opening the chat on one device clears the count of 2 on the other.
  await expect(topic.locator('.count')).toHaveCount(0);
  // The tags must come out as the characters that were typed, which is checked on the provider's
  // page below.
  await field(page).fill('She sleeps at <b>two</b>');
  await field(page).press('Enter');
  await expect(messageTexts(page)).toHaveCount(7);
  await expect(field(page)).toHaveValue('');
  await expect.poll(() => demo.runCommand('provider', 'counts notices', { providerId: samuel })).toBe(1);

  await desk.goto('/providers');
  await desk.getByRole('link', { name: /Achterberg.*1 new/ }).click();
  await desk.getByRole('link', { name: 'Maren Oduya: About your booking' }).click();
  await expect(desk.locator('.own').last()).toContainText('do not carry the shelves');
  await expect(desk.locator('li').last()).toContainText('She sleeps at <b>two</b>');
  const reply = async (text: string) => {
    await desk.getByRole('textbox').fill(text);
    await desk.getByRole('textbox').press('Enter');
  };
  // If this were inserted as markup, the broken image would run its handler and set `data-unsafe`.
  // The last check looks for that mark on both pages.
  await reply('<img src="x" onerror="document.body.dataset.unsafe = 1">');
  await expect(messageTexts(page).last()).toContainText('<img src="x"');
  // The customer has the chat open, so the reply counts as read without any action.
  await expect(desk.getByRole('status')).toHaveText('All read');

  // Now the customer is outside the chat. The next reply must stay unread and be counted on the
  // desk, on the tablet and on the page that was left.
  await page.goBack();
  await expect(frontPage(page).getByRole('button', { name: 'About your booking' })).toBeVisible();
  await reply('Until two, then.');
  await expect(desk.getByRole('status')).toHaveText('1 of yours not read yet');
  await expect(topic).toContainText('1');
  await expect(frontPage(page).locator('.unread')).toContainText('1');
  for (const item of [page, desk]) expect(await item.evaluate(() => document.body.dataset['unsafe'])).toBeUndefined();
  await context.close();
});

test('a long conversation reads upwards in one go, and a first one opens again by its address', async ({
  demo,
  page,
}) => {
  const all = 300;
  // Six messages exist already, so the numbering starts at 7 and a message's number is its place
  // in the conversation.
  for (let index = 7; index <= all; index++) await answer(demo, { text: `Message ${index}` });
  await openAsCustomer(page, demo, maren, `/realtime-chat-topics?PartnerId=${samuel}`);
  await frontPage(page).getByRole('button', { name: 'About your booking' }).click();
  await expect(messageTexts(page).last()).toBeInViewport();
  await page.waitForTimeout(500); // waits until it has scrolled to the end
  // The wheel acts on what is under the pointer, so the pointer has to be over the list.
  await messageTexts(page).last().hover();
  // Returns the number of the first message that starts more than 100 pixels below the top of the
  // window. A message without a number gives `NaN`, which fails the comparison below.
  const seen = () =>
    messageTexts(page).evaluateAll((rows) => {
      const top = rows.find((row) => row.getBoundingClientRect().top > 100);
      return Number(/Message (\d+)/.exec(top!.querySelector('p')!.textContent)?.[1]);
    });
  // Scrolls up twelve times and compares the topmost message before and after. If loading older
  // messages moved the list, the number would jump: from 290 to 280 is fine, but from 290 to 240
  // fails.
  for (let last = await seen(), turn = 0; turn < 12; turn++) {
    await page.mouse.wheel(0, -600);
    await page.waitForTimeout(100);
    const now = await seen();
    expect(last - now, `from ${last} to ${now}`).toBeLessThan(15);
    last = now;
  }

  await page.goBack();
  // This topic has no messages yet, so the first one also has to start the conversation.
  await frontPage(page).getByRole('button', { name: 'Price and payment' }).click();
  await field(page).fill('Do you paint, too?');
  await field(page).press('Enter');
  await expect(messageTexts(page)).toHaveCount(1);
  // The address is opened afresh, without the way through the list of topics. It must hold enough
  // to find the new conversation again.
  const { pathname, search } = new URL(page.url());
  await openAsCustomer(page, demo, maren, pathname + search);
  await expect(messageTexts(page)).toHaveCount(1);
});

test('a conversation that is left before it has opened stays unread', async ({ demo, page }) => {
  await openAsCustomer(page, demo, maren, `/realtime-chat-topics?PartnerId=${samuel}`);
  const topic = frontPage(page).locator('.topic', { hasText: 'After the visit' });
  // A gate for the requests to the store: they wait until `opening` is resolved, which happens
  // after the customer has left.
  const opening = Promise.withResolvers<void>();
  await page.route('**/hosted/documents', async (route) => {
    await opening.promise;
    await route.continue();
  });
  // The wait is set up before the tap, so the request can't slip by. The wait for the response
  // below follows the same order.
  const begun = page.waitForRequest('**/hosted/documents');
  await topic.click();
  await begun;
  // The customer leaves while the request is held back. Its answer then arrives for a chat that is
  // no longer on the screen.
  await page.goBack();
  await expect(topic).toBeVisible();
  const opened = page.waitForResponse('**/hosted/documents');
  opening.resolve();
  await opened;
  // Had the late answer still opened the chat in the background, this message would be marked as
  // read and the count of 1 would vanish.
  await demo.runCommand('provider', 'answers', {
    customerId: maren,
    providerId: samuel,
    topicId: 1924,
    text: 'All done?',
  });
  await expect(topic.locator('.count')).toHaveText('1');
  await page.waitForTimeout(500); // gives the page time to mark the message as read by mistake
  await expect(topic.locator('.count')).toHaveText('1');
});

test('a message without a connection is neither lost nor there twice', async ({ demo, page }) => {
  await openChat(page, demo);
  const write = async (text: string) => {
    await field(page).fill(text);
    await field(page).press('Enter');
  };
  // `last()` is evaluated with each check, so it finds the newest message on the screen.
  const toast = page.locator('ion-toast').last();
  // The first kind of failure: the request never reaches the server. The text must stay in the
  // field, even after a reload, and must not appear as sent.
  await page.route('**/hosted/documents', (route) => route.abort());
  await write('Is nine fine?');
  await expect(toast).toContainText(failed);
  await expect(field(page)).toHaveValue('Is nine fine?');
  await expect(messageTexts(page)).toHaveCount(6);
  await page.reload(); // the reload opens the first page
  await openChat(page, demo);
  await expect(field(page)).toHaveValue('Is nine fine?');

  await page.unroute('**/hosted/documents');
  // The second kind: a network answers in place of the server, with status 200 and a web page. The
  // client must not take this for a confirmation.
  await page.route('**/hosted/documents', (route) =>
    route.fulfill({ contentType: 'text/html', body: 'Welcome to our WiFi! Sign in to go on.' }),
  );
  await field(page).press('Enter');
  await expect(toast).toContainText(failed);
  await expect(field(page)).toHaveValue('Is nine fine?');

  // The message arrives, but its confirmation is lost.
  await page.unroute('**/hosted/documents');
  // `route.fetch()` delivers the message to the server, and `abort()` then hides the answer from
  // the page.
  await page.route('**/hosted/documents', async (route) => {
    await route.fetch();
    await route.abort();
  });
  await field(page).press('Enter');
  // Seven and not eight: the message that the page believes lost must not be stored again. The
  // field is cleared too, as the message has arrived after all.
  await expect(messageTexts(page)).toHaveCount(7);
  await expect(field(page)).toHaveValue('');
  // Waits for handlers that are still running, so that none of them aborts the next message.
  await page.unrouteAll({ behavior: 'wait' });
  await write('Or ten?');
  await expect(messageTexts(page)).toHaveCount(8);
  await expect(messageTexts(page).last()).toContainText('Or ten?');

  // With the login ended on the server, writing has to lead to the sign-in page.
  await demo.runCommand('operator', 'ends login', { token: await stored(page, '_loginToken') });
  await write('Still there?');
  await page.waitForURL('/sign-in');
});

const png = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

for (const device of ['browser', 'android']) {
  test(`${device}: files travel into the conversation, or say that they do not`, async ({ demo, page }) => {
    // The second round adds `&phone=android` to the address, so the same steps run as on a phone.
    await openChat(page, demo, device === 'browser' ? '' : `&phone=${device}`);
    const toast = page.locator('ion-toast').last();
    const send = async (source: string, name: string, mimeType: string, buffer: Buffer) => {
      await frontPage(page).getByRole('button', { name: 'Attach a file' }).click();
      // The wait for the file chooser begins before the tap that opens it. `exact` keeps a source
      // like "Image" from matching longer button names.
      const chooser = page.waitForEvent('filechooser');
      await page.getByRole('button', { name: source, exact: true }).click();
      await (await chooser).setFiles({ name, mimeType, buffer });
    };
    // Follows the newest message, so the same locator serves for one file after the other.
    const last = messageTexts(page).last();

    // The delay keeps the upload running long enough for the spinner to be seen.
    await demo.prepareAnswer('BookingChat/UploadChatImageAttachment', { delay: 500 });
    await send('Image', 'wall.png', 'image/png', png);
    await expect(last.locator('app-button-spinner')).toBeVisible();
    await expect(last.getByRole('button', { name: labelText('name.photo', 1) })).toBeVisible();
    // The picture has to come from the server's files in the end, and not from a copy in the page.
    expect(await last.locator('img').evaluate((image: HTMLImageElement) => image.src)).toMatch(/\/c1\/files\/.+\.png$/);
    const pdf = Buffer.from('%PDF-1.4\nShelves');
    // A name with Arabic letters and a space must arrive unchanged.
    await send('PDF', 'قياسات 1.pdf', 'application/pdf', pdf);
    await expect(last).toContainText('قياسات 1.pdf');
    await expect(last).toContainText(/http.*\/c1\/files\//);
    await expect(messageTexts(page)).toHaveCount(8);

    // 15.5 MiB is too much for an upload here. The refusal must leave no message behind, so the
    // count stays at 8: six, the picture and the PDF.
    await send('Video', 'long.mp4', 'video/mp4', Buffer.alloc(15.5 * 1024 * 1024));
    await expect(toast).toContainText(failed);
    await expect(messageTexts(page)).toHaveCount(8);
    // Aborts one upload, so the first attempt fails and the retry gets through.
    await page.route('**/BookingChat/**', (route) => route.abort(), { times: 1 });
    await page.route('**/hosted/documents', async (route) => {
      // A request without `data` removes a document. It is held back so that the retry can
      // overtake the removal of the failed message.
      const isRemoval = !(route.request().postDataJSON() as { data?: object }).data;
      if (isRemoval) await page.waitForTimeout(700); // gives it time to try again
      await route.continue();
    });
    await send('Video', 'short.mp4', 'video/mp4', Buffer.from('....ftyp'));
    await last.getByRole('button', { name: labelText('Connection.Retry', 1) }).click();
    await expect(last.locator('video')).toBeVisible();
    await page.waitForTimeout(700);
    // Checked again after the delayed removal has had time to go through: it must not take the
    // video that was sent again.
    await expect(last.locator('video')).toBeVisible();
    await expect(messageTexts(page)).toHaveCount(9);
    // The picture, the PDF and the short video make three. Neither the refused file nor the failed
    // attempt may notify the provider.
    expect(await demo.runCommand('provider', 'counts notices', { providerId: samuel })).toBe(3);
  });
}

test('an interrupted picture is given up, but not while another tab still sends it', async ({ demo, page }) => {
  const sendPicture = async (tab: Page) => {
    await frontPage(tab).getByRole('button', { name: 'Attach a file' }).click();
    const chooser = tab.waitForEvent('filechooser');
    await tab.getByRole('button', { name: 'Image', exact: true }).click();
    await (await chooser).setFiles({ name: 'wall.png', mimeType: 'image/png', buffer: png });
    // The message is in the conversation while its file is still being uploaded, so there are
    // seven at once.
    await expect(messageTexts(tab)).toHaveCount(7);
  };
  // Opens the conversation directly by its address, as a customer does who returns after an
  // interruption.
  const openAgain = () => openAsCustomer(page, demo, maren, `/realtime-chat-screen?topicId=1921&partnerId=${samuel}`);
  const unsent = page.locator('ion-toast', { hasText: 'Your file didn’t arrive. Please send it again.' });

  // A second tab in the same context shares the browser's storage with `page`, unlike the separate
  // context used for another device.
  const sender = await page.context().newPage();
  await openChat(sender, demo);
  // A minute is longer than the steps that follow, so the upload is still running when `page`
  // opens the chat.
  await demo.prepareAnswer('BookingChat/UploadChatImageAttachment', { delay: 60_000 });
  await sendPicture(sender);
  await openAgain();
  await expect(messageTexts(page).last().locator('app-button-spinner')).toBeVisible();
  await page.waitForTimeout(500); // gives the page time to remove the message by mistake
  await expect(messageTexts(page)).toHaveCount(7);
  // Closing the tab ends the upload. Now nobody is sending the picture any more, so the next
  // opening has to remove the message and say so.
  await sender.close();
  await openAgain();
  await expect(unsent).toBeVisible();
  await expect(messageTexts(page)).toHaveCount(6);

  // The connection is lost during the upload, so the "uploading" message can't be removed at once.
  await page.route('**/BookingChat/**', async (route) => {
    // Set here and not before, because the "uploading" message must still reach the store first.
    // From the failed upload on, writes fail too.
    await page.route('**/hosted/documents', (write) => write.abort());
    await route.abort();
  });
  await sendPicture(page);
  // The page knows of the failure even though the store can't be told yet.
  await expect(messageTexts(page).last()).toContainText('Not sent');
  // The connection is back, and opening the chat again makes up for the removal: six messages are
  // left.
  await page.unrouteAll({ behavior: 'wait' });
  await openAgain();
  await expect(unsent).toBeVisible();
  await expect(messageTexts(page)).toHaveCount(6);
});

test('addresses of other people lead to the web or nowhere', async ({ demo, page }) => {
  await openChat(page, demo);
  // These addresses contain a script instead of a place on the web. Running one would set
  // `data-unsafe`, which is checked after the clicks.
  for (const type of ['image', 'video', 'wordDocument']) {
    await answer(demo, { type, fileUrl: 'javascript:document.body.dataset.unsafe = 1' });
  }
  await answer(demo, { type: 'pdf', fileUrl: '/c1/files/7/estimate.pdf' });
  // Six messages, the three with scripts and the PDF make ten.
  await expect(messageTexts(page)).toHaveCount(10);
  // Positions count from 0, so 6 to 8 are the three messages with scripts. The click goes to the
  // first part of a message that isn't marked `unseen`.
  for (const at of [6, 7, 8]) await messageTexts(page).nth(at).locator('> :not(.unseen)').first().click();
  expect(await page.evaluate(() => document.body.dataset['unsafe'])).toBeUndefined();
  // The counterpart: an ordinary file address must still open, in a window of its own. The wait
  // starts before the click so that the window isn't missed.
  const opened = page.waitForEvent('popup');
  await messageTexts(page).last().getByRole('button').click();
  expect((await opened).url()).toContain('/c1/files/7/estimate.pdf');
});
