/*
 * Follows shop orders after the purchase: parcels, reviews, cancellations, and returns with their
 * pictures and refunds. Most tests work in the browser as one customer, while commands play the
 * courier and the operator and move the demo's clock on. The helpers attach a file, choose an
 * entry and open an order, and the recorded requests show what has reached the server. The last
 * test does without a page and checks the limits and the refund sums on the server itself. Orders
 * and returns are named by fixed ids, so these tests rely on the demo's starting data.
 */
import type { Page } from '@playwright/test';
import { readFile } from 'node:fs/promises';
import { decrypt } from '../server/cipher.ts';
import type { SubmitReturnRequestModel } from '../src/records/orders.ts';
import {
  button,
  type Demo,
  expect,
  frontPage,
  modal,
  openFromMenu,
  openWithState,
  openAsCustomer,
  test,
  toast,
} from './fixtures.ts';
import { review } from './goods-checkout.ts';

const maren = 1001;
const candle = 3046; // costs $19, and has another seller than the skillet
const photo = 'src/assets/support-sign.jpg';
const upload = 'ReturnRequest/UploadFileReturnRequest';
const submit = 'ReturnRequest/ReturnRequestSubmit';

const parcels = (page: Page) => frontPage(page).locator('.parcel');
const attached = (page: Page) => frontPage(page).locator('.attach');
const closePopup = (page: Page) => modal(page).getByRole('button', { name: 'Close' }).click();

/**
 * Either a path on the disk or a file made up in memory. Within this module the name hides the
 * browser's own `File` type.
 */
type File = string | { name: string; mimeType: string; buffer: Buffer };

/**
 * Passes a file to the page's file chooser. `tap` has to do whatever opens the chooser; by default
 * that is one click on the attachment button, and a phone needs another step.
 */
async function attach(page: Page, file: File, tap = () => attached(page).click()): Promise<void> {
  // Must be set up before the tap, or the event could pass unheard. It is awaited only after the
  // tap, as it would otherwise wait for a chooser that nobody opens.
  const chooser = page.waitForEvent('filechooser');
  await tap();
  await (await chooser).setFiles(file);
}

/** Chooses an entry in a field of the return form. */
async function choose(page: Page, field: string | RegExp, entry: string): Promise<void> {
  // Takes the last field that fits. In a form with several items, a pattern such as `/^How many/`
  // therefore means the last item, unless it names another.
  await frontPage(page).getByRole('button', { name: field }).last().click();
  // The name has to be exact, since a part would do otherwise and '1' would also find '10'.
  await page.locator('ion-action-sheet').getByRole('button', { name: entry, exact: true }).click();
}

/** Opens an order from the shop's list of orders. */
async function openOrder(page: Page, id: number): Promise<void> {
  await frontPage(page)
    .locator('article', { hasText: `#${id}` })
    .getByRole('button', { name: 'View details' })
    .click();
  // Waits for the page of this order, so that a caller doesn't look for things in the list it has
  // just left.
  await expect(frontPage(page).getByRole('heading', { name: `Order #${id}`, level: 1 })).toBeVisible();
}

test('what is picked by card, by page and from the wishlist is one order, comes in two parcels, and goes back for its money', async ({
  demo,
  page,
}) => {
  test.slow();
  await demo.runCommand('operator', 'changes wallets', { keys: { hasPasswords: false } });
  await openAsCustomer(page, demo, maren, '/app/tabs/appmenu');
  await openFromMenu(page, 'Shop', 'Browse the shop');
  const pan = frontPage(page).locator('article', { hasText: 'Cast-Iron Skillet, 26 cm' });
  await pan.getByRole('button', { name: 'Add' }).click();
  // Shows that the product has arrived in the cart, before the next step leaves the page.
  await expect(pan.getByRole('button', { name: 'Remove' })).toBeVisible();
  await openWithState(page, '/product-details', { productId: String(candle) });
  await button(page, 'Favourite').click();
  await expect(button(page, 'Favourite')).toHaveAttribute('aria-pressed', 'true');
  await frontPage(page).locator('ion-footer').getByRole('button', { name: 'Add to cart' }).click();
  await expect(frontPage(page).locator('.ware')).toHaveCount(2);
  await openWithState(page, '/wishlist');
  await button(page, /^Add to cart Beeswax/).click();
  await expect(toast(page)).toContainText('Added to your cart');
  await openWithState(page, '/food-delivery-favourite-items');
  await button(page, 'Cart 3').click(); // the food cart is empty, so this is the shop's cart
  // One candle came from its own page and one from the wishlist, and they share a line. With the
  // skillet, that makes the 3 on the cart button.
  await expect(frontPage(page).locator('.ware', { hasText: 'Beeswax' }).locator('b')).toHaveText('2');
  await review(page);
  await button(page, 'Place order').click();
  await page.waitForURL('**/app/tabs/food-delivery-order-list');
  await expect(frontPage(page).locator('article', { hasText: '#40068' }).locator('.badge').first()).toHaveText('Shop');

  await openFromMenu(page, 'Shop', 'Shop orders');
  await openOrder(page, 40068);
  await expect(parcels(page)).toHaveCount(0);
  await expect(button(page, 'Cancel order')).toBeVisible();
  // Moves the demo's clock on instead of waiting. The order is then opened again, so that the page
  // reads its new state.
  await demo.advanceClock(3.5);
  await page.goBack();
  await openOrder(page, 40068);
  await expect(button(page, 'Cancel order')).toHaveCount(0);
  // The skillet and the candles have different sellers, so one order leaves in two parcels.
  await expect(parcels(page)).toHaveCount(2);
  // `allTextContents` doesn't wait, so it relies on the count above. The second text is compared
  // with the page of the last parcel below.
  const [first, second] = await parcels(page).locator('small bdi').allTextContents();
  expect(first).not.toBe(second);
  await parcels(page).last().getByRole('button').click();
  await expect(frontPage(page).getByRole('heading', { name: 'Shipment #400681', level: 1 })).toBeVisible();
  await expect(frontPage(page).locator('.pairs dd').nth(3)).toHaveText(second);
  await expect(frontPage(page).locator('.pairs dd').last()).toHaveText('');
  await expect(frontPage(page).locator('.ware')).toContainText('Quantity: 2');

  await demo.advanceClock(5);
  await openFromMenu(page, 'Shop', 'Shop orders');
  await openOrder(page, 40068);
  await button(page, 'Send review').click();
  // An empty review misses four things: the three ratings and the text.
  await expect(frontPage(page).locator('.error')).toHaveCount(4);
  for (const name of ['Quality', 'Punctuality', 'Value for money']) {
    await frontPage(page).getByRole('radiogroup', { name }).getByRole('radio', { name: '4 / 5' }).click();
  }
  await frontPage(page).getByRole('textbox').fill('Both arrived whole');
  await button(page, 'Send review').dblclick();
  await expect(frontPage(page).getByText('Both arrived whole')).toBeVisible();
  // A list must match in its length too, so this also proves that the double tap sent one review.
  expect((await demo.requests('Order/SubmitOrderReview')).map(({ request }) => request)).toMatchObject([
    {
      s: {
        AddOrderReview: {
          orderId: 40068,
          DeliveryTimeFrameRating: 4,
          PriceRating: 4,
          QualityRating: 4,
          ReviewText: 'Both arrived whole',
        },
      },
    },
  ]);

  await button(page, 'Request return').click();
  // The form lists the order's items, and the candles are the last. Returning both gives back 2 ×
  // 19 = $38, the sum expected in the wallet below.
  await choose(page, /^How many/, '2');
  await choose(page, /^Reason/, 'Damaged or broken');
  await choose(page, /^How can we put it right/, 'Money back to my wallet');
  await attach(page, photo);
  await expect(attached(page)).toHaveText('support-sign.jpg');
  await button(page, 'Request return').click();
  await expect(modal(page)).toContainText('We’ve got your return request');
  await closePopup(page);
  await expect(frontPage(page).getByText('Both arrived whole')).toBeVisible();

  await demo.advanceClock(3);
  await openFromMenu(page, 'Shop', 'My returns');
  const back = frontPage(page).locator('article').first();
  await expect(back).toContainText('Refunded');
  await expect(back).toContainText(/38.00 are back in your wallet/);
  await back.getByRole('button', { name: 'View' }).click();
  // Builds the address of the picture from the bytes on the disk. It is equal only if the upload
  // has kept them unchanged.
  const sent = `data:image/jpeg;base64,${(await readFile(photo)).toString('base64')}`;
  await expect(frontPage(page).locator('main img')).toHaveAttribute('src', sent);
  await page.goto('/wallet-account-statement');
  // The `s` flag lets the dot match line breaks, which may stand between the product's name and
  // the sum.
  await expect(frontPage(page).locator('.ledger > li').first()).toContainText(/Beeswax.*38.00/s);
});

test('an order is cancelled until its first parcel leaves', async ({ demo, page }) => {
  const [sent, waiting] = [40043, 40063];
  const action = 'Order/CancelOrder';
  // Taps Send twice, so the list of requests at the end also shows that each attempt reached the
  // server once.
  const cancel = async (reason: string) => {
    await button(page, 'Cancel order').click();
    await modal(page).getByRole('textbox').fill(reason);
    await modal(page).getByRole('button', { name: 'Send' }).dblclick();
  };
  await openAsCustomer(page, demo, maren, '/order-list');
  await openOrder(page, sent);
  // The parcel leaves while the order is already open, so the page still offers to cancel. The
  // server has to refuse, and the button must then disappear.
  await demo.runCommand('courier', 'moves parcel', { orderId: sent, parcel: 0, goes: 'leaves' });
  await cancel('Too slow');
  await expect(toast(page)).toContainText('too late to cancel');
  await expect(button(page, 'Cancel order')).toHaveCount(0);
  await page.goBack();

  await openOrder(page, waiting);
  // Drops one request before it reaches the server and lets the next one through. The failed
  // attempt is therefore not among the recorded requests.
  await page.route(`**/${action}?*`, (route) => route.abort(), { times: 1 });
  await cancel('Found two eggs & a book?');
  await expect(toast(page)).toBeVisible();
  await button(page, 'Cancel order').click();
  // The reason must survive the failure, so that the customer can send it again without typing.
  await expect(modal(page).getByRole('textbox')).toHaveValue('Found two eggs & a book?');
  await modal(page).getByRole('button', { name: 'Send' }).click();
  await expect(toast(page)).toContainText('Your order has been cancelled.');
  const order = (id: number) => frontPage(page).locator('article', { hasText: `#${id}` });
  await expect(order(waiting)).toContainText('Cancelled');
  await expect(order(sent)).toContainText('In progress');
  // The ids are sent as text. The reason holds an `&`, which would end a value in a query early if
  // it weren't encoded.
  expect((await demo.requests(action)).map(({ request }) => request)).toMatchObject([
    { orderId: `${sent}`, cancelMessage: 'Too slow' },
    { orderId: `${waiting}`, cancelMessage: 'Found two eggs & a book?' },
  ]);
  await openOrder(page, waiting);
  await expect(button(page, 'Cancel order')).toHaveCount(0);
});

test('a picture that won’t do is named nowhere, and a return is asked for once', async ({ demo, page }) => {
  await openAsCustomer(page, demo, maren, '/order-return;id=40035'); // the scarf has already been returned
  const maxBytes = 512 * 1024;
  const jpeg = await readFile(photo);
  // Fills a real JPEG up with zero bytes to the exact size. `size` must not be below the length of
  // the photo, as `Buffer.alloc` throws on a negative number.
  const picture = (name: string, size: number) => ({
    name,
    mimeType: 'image/jpeg',
    buffer: Buffer.concat([jpeg, Buffer.alloc(size - jpeg.length)]),
  });
  // A file that isn't a picture, as a real picture would be made smaller.
  const unreadable = { name: 'huge.jpg', mimeType: 'image/jpeg', buffer: Buffer.alloc(maxBytes + 1) };
  await attach(page, unreadable);
  await expect(toast(page)).toContainText('up to 0.5 MB');
  await attach(page, { ...unreadable, name: 'drawing.png', mimeType: 'image/png' });
  await expect(toast(page)).toContainText('JPG');
  // Both files are refused in the browser, so neither has been sent.
  expect(await demo.requests(upload)).toEqual([]);
  await expect(attached(page)).toHaveText('Upload file');
  // Exactly 512 × 1024 = 524,288 bytes are still accepted, while one byte more was refused above.
  // The dash in the name must arrive unchanged.
  await attach(page, picture('fleck – 1.jpg', maxBytes));
  await expect(toast(page)).toContainText('Your photo is attached.');
  await page.route(`**/${upload}`, (route) => route.abort('connectionreset'), { times: 1 });
  await attach(page, picture('lost.jpg', maxBytes));
  await expect(toast(page)).toContainText('didn’t arrive');
  // A failed upload must not replace the picture that was attached before it.
  await expect(attached(page)).toHaveText('fleck – 1.jpg');
  expect((await demo.requests(upload)).map(({ request }) => request)).toEqual([
    { file: { name: 'fleck – 1.jpg', type: 'image/jpeg', size: maxBytes } },
  ]);

  await button(page, 'Request return').click();
  await expect(frontPage(page).locator('.error')).toHaveText([
    'Choose how many you’re returning.',
    'Choose why you’re returning it.',
    'Choose how we can put it right.',
  ]);
  await choose(page, /^How many/, '1');
  await choose(page, /^Reason/, 'Another reason');
  await choose(page, /^How can we put it right/, 'Send a replacement');
  await button(page, 'Request return').click();
  // The other fields are filled now, so one message is left: this reason asks for a comment, which
  // the first attempt had no cause to demand.
  await expect(frontPage(page).locator('.error')).toHaveText('Add a comment that explains it.');
  await frontPage(page).getByLabel('Add a comment').fill('The otter is a beaver');
  await button(page, 'Request return').dblclick();
  await closePopup(page);
  await page.waitForURL('/order-list');
  await openAsCustomer(page, demo, maren, '/order-details;id=40035');
  // Waits until the order is shown, because a missing button proves nothing on a page that is
  // still loading.
  await expect(button(page, 'Invoice')).toBeVisible();
  await expect(button(page, 'Request return')).toHaveCount(0); // there is nothing left to return
  // A quantity is sent as the id of the item, an underscore and the number. The scarf goes along
  // with 0, and the other item with 1.
  expect((await demo.requests(submit)).map(({ request }) => (request as { s: object }).s)).toEqual([
    {
      ReturnRequestReasonId: '4',
      ReturnRequestActionId: '2',
      AvailableQuntity: ['4003500_0', '4003501_1'],
      UploadedFileGuid: expect.stringMatching(/^[\da-f-]{36}$/),
      Comments: 'The otter is a beaver',
      OrderId: '40035',
    },
  ]);
});

test('what was returned on another device meanwhile is named, and the rest goes back', async ({ demo, page }) => {
  await openAsCustomer(page, demo, maren, '/order-return;id=40007');
  await choose(page, /^How many.*shirt/, '2');
  await choose(page, /^Reason/, 'Damaged or broken');
  await choose(page, /^How can we put it right/, 'Send a replacement');
  const request = { OrderId: '40007', ReturnRequestReasonId: '1', ReturnRequestActionId: '1' };
  const s: SubmitReturnRequestModel = { ...request, AvailableQuntity: ['4000701_1'] };
  // Returns one of the two shirts past the open page, which still believes that both can go back.
  await demo.sendRequest('POST ReturnRequest/ReturnRequestSubmit', { s, cid: maren }, await demo.signIn(maren));
  await button(page, 'Request return').click();
  // The first attempt sends the customer back with the old and the new quantity. A second tap is
  // needed to agree to one shirt.
  await expect(frontPage(page).locator('app-changed-terms')).toContainText(
    'Items: 2 × Heavy cotton T-shirt 1 × Heavy cotton T-shirt',
  );
  await button(page, 'Request return').click();
  await closePopup(page);
  // Takes the last request, the one made after the customer agreed. The shirts' number has fallen
  // from 2 to 1, while the chosen replacement is kept.
  const sent = (await demo.requests(submit)).at(-1)?.request;
  expect(sent).toMatchObject({ s: { ReturnRequestActionId: '2', AvailableQuntity: ['4000700_0', '4000701_1'] } });
});

test('a phone’s picture goes with a return', async ({ demo, page }) => {
  await openAsCustomer(page, demo, maren, '/order-return;id=40035?phone=android');
  // The phone first asks where the picture comes from, and the file chooser opens only after the
  // second tap.
  await attach(page, photo, async () => {
    await attached(page).click();
    await page.locator('ion-action-sheet').getByRole('button', { name: 'Choose from your photos' }).click();
  });
  await expect(toast(page)).toContainText('Your photo is attached.');
  await expect(attached(page)).not.toHaveText('Upload file');
  expect(await demo.requests(upload)).toMatchObject([{ request: { file: { type: 'image/jpeg' } } }]);
});

test('goods go back once, and so do their money and their points', async ({ demo }) => {
  const token = await demo.signIn(maren);
  const balance = async () => {
    const { body } = await demo.sendRequest('POST Order/CustomerRewardPoints', { c: 0 }, token);
    return (JSON.parse(decrypt(body.r)) as { RewardPointsBalance: number }).RewardPointsBalance;
  };
  // Jeans for $89 and two shirts for $56. The customer has paid $20 with 400 points, and earned 125 points.
  const ask = (...AvailableQuntity: string[]) => {
    const request = { OrderId: '40007', ReturnRequestReasonId: '1', ReturnRequestActionId: '1', AvailableQuntity };
    const s: SubmitReturnRequestModel = request;
    return demo.sendRequest('POST ReturnRequest/ReturnRequestSubmit', { s, cid: maren }, token);
  };
  const refused = { body: { Status: -1 } };
  expect(await ask('4000700_2')).toMatchObject(refused);
  // One and two of the same shirts make three, but two were bought. The whole request is refused,
  // and the next one can still return a shirt.
  expect(await ask('4000701_1', '4000701_2')).toMatchObject(refused);
  expect(await ask('4000700_1', '4000701_1')).toMatchObject({ body: { Status: 1 } });
  // The single pair of jeans went back with the request above, so it is refused now. One shirt is
  // left, and the next request takes it.
  expect(await ask('4000700_1')).toMatchObject(refused);
  expect(await ask('4000701_1')).toMatchObject({ body: { Status: 1 } });

  const before = await balance();
  // `wallet` is declared below this test. That works because the body runs after the whole module
  // has been evaluated.
  const moneyBack = await wallet(demo);
  // Accepts the three returns, and the first of them twice. Neither the repetition nor the later
  // refusal of an accepted return may change the sums.
  for (const returnId of [4503, 4504, 4505, 4503]) await demo.runCommand('operator', 'accepts return', { returnId });
  await demo.runCommand('operator', 'refuses return', { returnId: 4504 });
  await demo.advanceClock(5);
  // The goods cost 89 + 56 = $145, of which $20 was paid with points. The wallet gets the other
  // $125, exactly once.
  expect(await wallet(demo)).toBe(moneyBack + 125);
  // The 400 points that were spent come back and the 125 that were earned are taken away, which
  // makes 275 more than before.
  expect(Math.abs((await balance()) - before - 275)).toBeLessThanOrEqual(3); // points are rounded to whole numbers
});

/** The balance of the wallet in dollars. */
const wallet = (demo: Demo) => demo.runCommand<number>('customer', 'reads balance', { customerId: maren });
