/*
 * Takes a service from the cart to a finished booking, partly through the pages and partly through
 * requests sent straight to the demo server. A cart is filled first, by clicks, a command or a
 * request, because payment starts from what it holds. Several tests then change something behind
 * an open page, such as the day, the cart or the clock, and check that nothing is booked on stale
 * terms. Results are read back from the booking history, the recorded requests and the values that
 * the page stores.
 */
import type { Page } from '@playwright/test';
import { writeFile } from 'node:fs/promises';
import { decrypt } from '../server/cipher.ts';
import { CalendarDay } from '../src/common/calendar-day.ts';
import { BookingType } from '../src/common/enums.ts';
import {
  chooseDay,
  type Demo,
  expect,
  frontPage,
  modal,
  openWithState,
  openAsCustomer,
  stored,
  test,
  toast,
} from './fixtures.ts';
import { storedChoices } from './stored-values.ts';

const [maren, tomas] = [1001, 1002];
/**
 * The usual visit, three days from today. Tests that need a rival booking or a passed day count
 * from these three days, so changing them shifts those tests too.
 */
const visit = { customerId: maren, providerId: 1112, serviceId: 1718, days: 3, addressId: 2001 };
/**
 * Fields in changes win over those of the usual visit, so { days: 4 } keeps the customer,
 * provider, service and address.
 */
const choose = (demo: Demo, changes = {}) => demo.runCommand('customer', 'chooses service', { ...visit, ...changes });

interface Booked {
  OrderNo: number;
  AdditionalInformation: string | null;
  BookingDateUTC: string;
  BookingTypeName: string;
  OrderTotal: string;
}

/**
 * Reads the history as the server has it, whatever the page shows. The list comes encrypted in the
 * field a of the answer and is JSON once decrypted. Callers take the first entry as the newest
 * booking. At most 100 entries are asked for, so a comparison of lengths holds only while the
 * history is shorter than that.
 */
async function bookings(demo: Demo): Promise<Booked[]> {
  const a = { startIndex: 0, recordCount: 100, customerId: maren, vendorCustomerId: 0 };
  const token = await demo.signIn(maren);
  const { body } = await demo.sendRequest('POST VendorOrderService/GetNewBookingHistory', { a }, token);
  return JSON.parse(decrypt(body.a)) as Booked[];
}

/** Chooses a provider for a service, and puts the booking into the cart. */
async function addToCart(page: Page) {
  // The page expects the service as JSON text in its state, hence the stringify below.
  const service = { Id: 1718, Name: 'Dripping tap or blocked drain', IsInCall: false, IsOutCall: true };
  await openWithState(page, '/service-booking-options', { serviceDetails: JSON.stringify(service) });
  // Counts from 0, so this is the fourth box.
  await frontPage(page).locator('app-day-shelf .box').nth(3).click();
  await frontPage(page).getByRole('button', { name: 'Find providers' }).click();
  await frontPage(page).getByRole('button', { name: 'Handy Hilda' }).click();
  await frontPage(page).getByRole('button', { name: 'Add to cart' }).click();
}

const photo = {
  name: 'wall.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
    'base64',
  ),
};

/** Records a short video of a red area. */
async function recordVideo(page: Page) {
  // The function runs in the browser, where canvas and MediaRecorder exist. It can use nothing
  // from the test's scope and can return only values that can be passed between the two processes.
  const bytes = await page.evaluate(async () => {
    const canvas = document.createElement('canvas');
    const paper = canvas.getContext('2d')!;
    const recorder = new MediaRecorder(canvas.captureStream(20), { mimeType: 'video/webm' });
    const parts: Blob[] = [];
    recorder.ondataavailable = ({ data }) => parts.push(data);
    recorder.start();
    // Ten paintings 50 ms apart give about half a second of video. The red goes from 200 to 209,
    // so the picture changes each time, and the rectangle covers a canvas of the default size, 300
    // by 150.
    for (let index = 0; index < 10; index++) {
      paper.fillStyle = `rgb(${200 + index}, 0, 0)`;
      paper.fillRect(0, 0, 300, 150);
      await new Promise((resolve) => setTimeout(resolve, 50));
    }
    recorder.stop();
    // The recorder hands over its last data before it fires the stop event, so the parts are
    // complete only after this wait. Setting the handler after stop() is early enough, because the
    // event comes asynchronously.
    await new Promise((resolve) => (recorder.onstop = resolve));
    // Spreads the bytes into a plain array of numbers, which leaves the page unchanged and becomes
    // a Buffer again below.
    return [...new Uint8Array(await new Blob(parts).arrayBuffer())];
  });
  return { name: 'wall.webm', mimeType: 'video/webm', buffer: Buffer.from(bytes) };
}

for (const device of ['browser', 'phone'] as const) {
  test(`${device}: a service is booked with a note, a photo and a video`, async ({ demo, page }) => {
    // The address comes from the customer's stored choices, so that the page opens with an address
    // that the server knows.
    const address = (await storedChoices(demo, await demo.signIn(maren))).currentSelectedAddress;
    const path = `/service-booking-cart${device === 'phone' ? '?phone=android' : ''}`;
    await openAsCustomer(page, demo, maren, path, { currentSelectedAddress: address });
    await expect(frontPage(page).getByText('Your cart is empty')).toBeVisible();
    await addToCart(page);
    const cart = frontPage(page);
    // Hides the imported helper of the same name within this test. An earlier message may still be
    // on the page when the next one appears, so the last one is taken.
    const toast = page.locator('ion-toast').last();
    // Takes either a file held in memory or the path of one on disk. Several buttons can bear the
    // same name, and the first of them is used.
    const attach = async (name: string, file: typeof photo | string) => {
      // The wait starts before the click, since a chooser that opened earlier would be missed. It
      // is awaited only after the phone's extra question has been answered.
      const chooser = page.waitForEvent('filechooser');
      await cart.getByRole('button', { name }).first().click();
      if (device === 'phone') await page.getByRole('button', { name: 'Choose from your photos' }).click();
      await (await chooser).setFiles(file);
    };
    await cart.getByRole('textbox').fill('The wall is brick.');
    await expect(cart.getByText('18 / 1000')).toBeVisible();

    const large = test.info().outputPath('large.png');
    // 15.5 MiB is 16,252,928 bytes, half a MiB above the limit that the message names.
    await writeFile(large, Buffer.alloc(15.5 * 1024 ** 2));
    await attach('Add photo', large);
    await expect(toast).toContainText('15 MB');
    // Breaks only the first upload. The same photo goes through on the next try.
    await page.route('**/UploadOrderAttachment', (route) => route.abort(), { times: 1 });
    await attach('Add photo', photo);
    await expect(toast).toContainText('Your file didn’t arrive.');
    await attach('Add photo', photo);
    await expect(cart.getByRole('button', { name: 'Add photo' })).toHaveCount(4);
    const shown = cart.getByRole('button', { name: 'Replace photo' }).locator('img');
    // The same photo is sent again, so only a new address of the image shows that the replacement
    // took place. The four free places must stay four, as a replacement takes up no further one.
    const before = await shown.getAttribute('src');
    await attach('Replace photo', photo);
    await expect(shown).not.toHaveAttribute('src', before!);
    await expect(cart.getByRole('button', { name: 'Add photo' })).toHaveCount(4);

    // The bytes are still those of the PNG; only the name and the type claim a video. The file
    // must therefore be refused for its content.
    await attach('Add video', { ...photo, name: 'wall.mp4', mimeType: 'video/mp4' });
    await expect(toast).toContainText('We couldn’t open your video. Try another one.');
    await attach('Add video', await recordVideo(page));
    const still = cart.getByRole('button', { name: 'Replace video' }).locator('img');
    // An image has a natural width of 0 until it has loaded, and evaluate reads it just once, so
    // the reading is repeated until the still is there.
    await expect.poll(() => still.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(120);

    await cart.getByRole('button', { name: 'Add services' }).click();
    await modal(page).getByRole('checkbox', { name: 'Lamp, socket or switch' }).click();
    await modal(page).getByRole('button', { name: 'Add services' }).click();
    // A list demands exactly these prices in this order. Their sum, 58 + 45 = 103, is what the
    // payment page must show.
    await expect(cart.locator('.slip .price')).toHaveText(['$ 58.00', '$ 45.00']);
    await cart.getByRole('button', { name: 'Continue' }).click();

    const payment = frontPage(page);
    await expect(payment.locator('.sum dd')).toHaveText('$ 103.00');
    // The double click stands for an impatient customer. Further down, exactly one booking request
    // is expected.
    await payment.getByRole('button', { name: 'Confirm booking' }).dblclick();
    await expect(frontPage(page).getByRole('heading', { name: 'Thank you for your booking' })).toBeVisible();
    const [{ AdditionalInformation, OrderNo }] = await bookings(demo);
    expect(AdditionalInformation).toBe('The wall is brick.');
    await expect(frontPage(page).getByText(`Booking number ${OrderNo}`)).toBeVisible();
    await expect(frontPage(page).getByRole('heading', { name: 'Handy Hilda' })).toBeVisible();
    expect(await demo.requests('ServiceOrders/ProceedServiceBooking')).toHaveLength(1);
    expect(await stored(page, '_isServiceBookingCartAdded')).toBeUndefined();
    await frontPage(page).getByRole('button', { name: 'View booking' }).click();
    // The promise of play() is awaited and fails if the browser can't play the source, so this
    // proves that the uploaded video arrived in a usable state.
    await frontPage(page)
      .locator('video')
      .evaluate((video: HTMLVideoElement) => video.play());
    await page.goBack(); // skips the cart, which is empty now
    await expect(frontPage(page).getByRole('heading', { name: 'Handy Hilda' })).toBeVisible();
  });
}

/**
 * Needs a filled cart, so choose() has to run first. The button is returned without being clicked,
 * which lets a test change things on the server while the payment page is already open.
 */
async function openPayment(page: Page, demo: Demo) {
  await openAsCustomer(page, demo, maren, '/service-booking-cart');
  await frontPage(page).getByRole('button', { name: 'Continue' }).click();
  return frontPage(page).getByRole('button', { name: 'Confirm booking' });
}

test('a booking whose answer is lost shows all the same, and is made once', async ({ demo, page }) => {
  await choose(demo);
  const before = await bookings(demo);
  const confirm = await openPayment(page, demo);
  await page.route('**/ProceedServiceBooking', async (route) => {
    // Lets the server make the booking, and then withholds its answer from the page. The route has
    // no limit, so a repeated request would lose its answer as well.
    await route.fetch();
    await route.abort();
  });
  await confirm.click();
  await expect(frontPage(page).getByText(/Booking number \d+/)).toBeVisible();
  await expect(frontPage(page).getByRole('heading', { name: 'Handy Hilda' })).toBeVisible();
  // Exactly one more than before: the lost answer must neither hide the booking nor lead to a
  // second one.
  expect(await bookings(demo)).toHaveLength(before.length + 1);
});

test('of two customers who want the same day one gets it, and the other can choose another', async ({ demo, page }) => {
  await choose(demo);
  const before = await bookings(demo);
  const confirm = await openPayment(page, demo);
  // The same day as in the cart. The other customer takes it after the payment page has opened, so
  // the page learns of it only when the booking is confirmed.
  const day = `${CalendarDay.today().plus(visit.days)}`;
  await demo.runCommand('customer', 'books', { customerId: tomas, providerId: visit.providerId, day });
  await confirm.click();
  const question = page.getByRole('alertdialog');
  await expect(question).toContainText('Handy Hilda is not free on ');
  // The refused attempt must leave the history exactly as it was.
  expect(await bookings(demo)).toEqual(before);

  const otherDay = CalendarDay.today().plus(4);
  await chooseDay(page, question.getByRole('button', { name: 'Change the date' }), otherDay);
  await confirm.click();
  await expect(frontPage(page).getByText(/Booking number \d+/)).toBeVisible();
  expect((await bookings(demo))[0].BookingDateUTC).toContain(`${otherDay}`);
});

test('nothing is booked that the customer has not seen', async ({ demo, page }) => {
  await choose(demo);
  const confirm = await openPayment(page, demo);
  // Adds a second service behind the open payment page. Confirming must then show the new service
  // and the new sum, 58 + 45 = 103, and send no booking yet.
  await choose(demo, { serviceId: 1720 });
  await confirm.click();
  await expect(frontPage(page).locator('app-changed-terms')).toContainText('Lamp, socket or switch');
  await expect(frontPage(page).locator('.sum dd')).toHaveText('$ 103.00');
  expect(await demo.requests('ServiceOrders/ProceedServiceBooking')).toEqual([]);
});

test('a place without an address becomes one before anybody is sent there', async ({ demo, page }) => {
  // With the Id 0 this is only a location and no saved address. The cart request therefore carries
  // AddressId 0, and the customer is led to the address form.
  const place = {
    Id: 0,
    City: 'Talvenna',
    FullAddress: '14 Paprika Row, Lumevo, 460002 Talvenna, Ondaria',
    PostalCode: '460002',
    Latitude: 12.97,
    Longitude: 77.59,
  };
  await openAsCustomer(page, demo, maren, '/service-booking-history', { currentSelectedLocation: place });
  await frontPage(page).getByRole('article').first().waitFor(); // waits for the start to finish
  await addToCart(page);
  await page.waitForURL('/service-booking-cart-add-address');
  expect(await demo.requests('ServiceBooking/addDataToCart')).toMatchObject([{ request: { a: { AddressId: 0 } } }]);
  expect(await stored(page, '_isServiceBookingCartAdded')).toBeUndefined();
  const form = frontPage(page);
  const save = form.getByRole('button', { name: 'Save' });
  await expect(form.getByLabel('Location')).toHaveJSProperty('readOnly', true);
  // Nine digits, one too few, which brings up the last of the six messages below.
  await form.getByLabel('Phone').fill('123456789');
  await save.click();
  await expect(form.getByRole('alert')).toHaveText([
    'Give this address a name.',
    'Enter your first name.',
    'Enter your last name.',
    'Choose your state or province.',
    'Enter your street and building.',
    'Enter exactly 10 digits, without spaces or a country code.',
  ]);
  expect(await demo.requests('ServiceBooking/PostServiceBookingCardAddAddress')).toEqual([]);

  // The exact name matters, because otherwise any button whose name merely contains the text would
  // match too.
  const pick = async (field: string, name: string) => {
    await form.getByRole('button', { name: field }).click();
    await page.getByRole('button', { name, exact: true }).click();
  };
  // A state belongs to its country, so a change of country empties the state. That is why Merovan
  // is picked twice: the switch to Valmora drops it, and after the return to Ondaria it has to be
  // chosen again.
  await pick('State', 'Merovan');
  await pick('Country', 'Valmora');
  await expect(form.getByRole('button', { name: 'State' })).toContainText('Choose a state or province');
  await pick('State', 'Sierralba');
  await pick('Country', 'Ondaria');
  await pick('State', 'Merovan');
  await form.getByLabel('Name of this address').fill('Workshop');
  await form.getByLabel('First name').fill('Maren');
  await form.getByLabel('Last name').fill('Oduya');
  await form.getByLabel('Street and building').fill('Left door');
  await form.getByLabel('Phone').fill('1234567890');
  await save.dblclick();
  await page.waitForURL('/service-booking-cart');
  await expect(toast(page)).toContainText('Address saved');
  await expect(frontPage(page).getByRole('radio', { checked: true })).toHaveAccessibleName(/Left door, 14 Paprika Row/);
  expect(await demo.requests('ServiceBooking/PostServiceBookingCardAddAddress')).toHaveLength(1);
  // The saved address, now with an Id of its own, takes the place of the bare location. The cart
  // flag is set as well, so the customer needn't add the service a second time.
  expect(JSON.parse((await stored(page, 'currentSelectedAddress'))!)).toMatchObject({ Id: 3000, Tag: 'Workshop' });
  expect(await stored(page, 'currentSelectedLocation')).toBeUndefined();
  expect(await stored(page, '_isServiceBookingCartAdded')).toBe('true');
});

test('what is written for the provider waits with its cart, and for no other one', async ({ demo, page }) => {
  // A locator searches anew at each use, so this one can be made before the page opens and still
  // works after each reload.
  const note = frontPage(page).getByRole('textbox');
  await choose(demo);
  await openAsCustomer(page, demo, maren, '/service-booking-cart');
  await note.fill('Ring twice.');
  await page.goto('/service-booking-cart');
  await expect(note).toHaveValue('Ring twice.');

  const payment = { a: null, s: 1, i: '' };
  // Books the cart on another device.
  await demo.sendRequest('POST ServiceOrders/ProceedServiceBooking', payment, await demo.signIn(maren));
  // Day 3 went to the booking just made, so the new cart takes day 4. The old note must not turn
  // up in it.
  await choose(demo, { days: 4 });
  await page.goto('/service-booking-cart');
  await expect(note).toHaveValue('');
});

test('nothing is booked for a day that has passed since it was chosen', async ({ demo }) => {
  const token = await demo.signIn(maren);
  // Returns the whole answer as text, so that a refusal can be found wherever in it the message
  // stands.
  const book = async () => {
    const { body } = await demo.sendRequest(
      'POST ServiceOrders/ProceedServiceBooking',
      { a: null, s: 1, i: '' },
      token,
    );
    return JSON.stringify(body);
  };
  await choose(demo);
  // Four days in minutes, 5760. The day in the cart was three days ahead and now lies in the past.
  await demo.advanceClock(4 * 24 * 60);
  expect(await book()).toContain('Choose another day.');
  await choose(demo, { days: 7 }); // the old day is free again
  expect(await book()).not.toContain('Choose another day.');
});

test('several days are priced, booked, moved and called off as one', async ({ demo }) => {
  const token = await demo.signIn(maren);
  // Distances in days from the first one, which is ten days ahead. [0, 2, 7] thus asks for the
  // days 10, 12 and 17 from today, and costs 3 × 58 = 174.00.
  for (const distances of [[0], [0, 2], [0, 2, 7]]) {
    const day = CalendarDay.today().plus(10);
    const SelectedDatewiseSlot = distances.map((distance) => ({ Date: `${day.plus(distance)}` }));
    const changes = { PartnerId: 1112, ServiceId: 1718, BookingType: BookingType.Multiple, AddressId: 2001 };
    await demo.sendRequest('POST ServiceBooking/addDataToCart', { a: { ...changes, SelectedDatewiseSlot } }, token);
    await demo.sendRequest('POST ServiceOrders/ProceedServiceBooking', { a: null, s: 1, i: '' }, token);
    const [{ OrderNo, OrderTotal }] = await bookings(demo);
    expect(OrderTotal).toBe((58 * distances.length).toFixed(2));

    await demo.advanceClock(5); // the provider accepts the booking
    // Both moves count from the original first day, so the booking goes to day 11 and then to day
    // 12.
    for (const further of [1, 2]) {
      await demo.sendRequest(
        'POST VendorOrderService/RescheduleBooking',
        { a: { orderNo: OrderNo, BookingDate: `${day.plus(further)}` } },
        token,
      );
      const [{ BookingDateUTC, BookingTypeName }] = await bookings(demo);
      expect(BookingDateUTC).toContain(`${day.plus(further)}`);
      // Three days are joined by two separators. A single day has none, and match() then gives
      // null, which the empty list turns into a count of 0.
      expect(BookingTypeName.match(/ · /g) ?? []).toHaveLength(distances.length - 1);
    }
    const reason = { OrderNo, CustomerId: maren, PartnerId: 1112, CancellationReason: 'Mended it myself' };
    // Cancels the booking, so that its days are free again.
    await demo.sendRequest('POST VendorOrderService/CancelServiceBooking', { a: reason }, token);
  }
});
