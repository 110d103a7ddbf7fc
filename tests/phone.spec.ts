/*
 * Tests what the application does on a phone, in a browser with a simulated one that
 * `?phone=android` or `?phone=ios` selects. The simulation lives in the page: tests set its
 * `answers` to the calls of plugins and read the recorded `calls` through `page.evaluate`. The
 * server's side is steered and observed through `demo`, which delays answers, lists requests and
 * moves its clock.
 */
import type { Page } from '@playwright/test';
import sharp from 'sharp';
import type { SimulatedPhone } from '../src/platform/scripted-phone.ts';
import { button, openHomePage, expect, frontPage, openWithState, openAsCustomer, test, toast } from './fixtures.ts';

/**
 * Exists in the browser only, so it may be used just inside functions that run in the page, never
 * in the test's own code.
 */
declare const phone: SimulatedPhone;

const maren = 1001;

test('the back button closes what lies on top, then goes where the page’s arrow leads', async ({ demo, page }) => {
  const back = () => page.evaluate(() => phone.back());
  const question = page.getByRole('alertdialog');
  await page.goto('/location-detection?phone=android');
  await expect(button(page, 'Use my current location')).toBeVisible();
  await page.waitForLoadState('networkidle');
  await back();
  await expect(question).toContainText('Do you want to close the app?');
  // The second press must close the question, not the application.
  await back();
  await expect(question).toHaveCount(0);
  await expect(button(page, 'Use my current location')).toBeVisible();

  await openHomePage(page, 'maren.oduya@example.com');
  await expect(button(page, /^Cart/)).toBeVisible();
  // Starts to wait before the tap, because the cart is left again at once and its address could be
  // missed. The press must not get lost: the cart still opens, then gives way to the home page.
  const cart = page.waitForURL(/shopping-cart/);
  await button(page, /^Cart/).click();
  await back(); // before the cart has opened
  await cart;
  await page.waitForURL(/food-delivery-home/);
  await expect(question).toHaveCount(0);

  const modals = page.locator('ion-modal');
  // The outcome depends on how far the modal has come when the button is pressed, so three moments
  // are tried. The pause of 500 ms afterwards gives a late modal time to show up and fail the
  // test.
  for (const time of [0, 30, 60]) {
    await frontPage(page).locator('.place').click();
    await page.waitForTimeout(time);
    await back(); // before the addresses have opened
    await page.waitForTimeout(500);
    await expect(modals).toHaveCount(0);
    await expect(question).toHaveCount(0);
  }

  await openAsCustomer(page, demo, maren, '/tickets-new');
  const subject = frontPage(page).getByRole('textbox').first();
  await subject.fill('The lid is missing');
  // Keeps the upload running for a minute, so that the press finds it unfinished. It must end only
  // the upload: the page and the typed subject stay, and no file counts as chosen. The next press
  // leaves the page.
  await demo.prepareAnswer('Tickets/PostUploadAttachment', { delay: 60_000 });
  const chooser = page.waitForEvent('filechooser');
  await button(page, /Upload file/).click();
  await page.getByRole('button', { name: 'Choose from this device' }).click();
  await (await chooser).setFiles({ name: 'lid.txt', mimeType: 'text/plain', buffer: Buffer.from('See above.') });
  await expect(page.locator('ion-loading')).toBeVisible();
  await back();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expect(subject).toHaveValue('The lid is missing');
  await expect(button(page, /No file chosen/)).toBeEnabled();
  await back();
  await expect(page).not.toHaveURL(/tickets-new/);
});

/** Creates a photo like those of phones: 12 megapixels, followed by a short video. It is larger than any limit. */
async function picture(kind: 'jpeg' | 'png'): Promise<Buffer> {
  // 4032 × 3024 is 12,192,768 pixels. A plain colour compresses to little, so it is the 5 MiB of
  // zeros after the image that make the file large.
  const still = sharp({ create: { width: 4032, height: 3024, channels: 3, background: 'teal' } });
  return Buffer.concat([await still.toFormat(kind).toBuffer(), Buffer.alloc(5 * 1024 ** 2)]);
}

for (const [device, path, action] of [
  ['android', '/order-return;id=40035', 'ReturnRequest/UploadFileReturnRequest'],
  ['ios', '/edit-profile', 'Customer/PostAvatar'],
]) {
  test(`${device}: photos and screenshots fit where one is asked for`, async ({ demo, page }) => {
    await openAsCustomer(page, demo, maren, `${path}?phone=${device}`);
    for (const kind of ['jpeg', 'png'] as const) {
      // Counted anew in each round, since the first round's upload is still in the list during the
      // second.
      const before = (await demo.requests(action)).length;
      const chooser = page.waitForEvent('filechooser');
      // One locator for both pages: the return form has `.attach`, the profile has the button of
      // its picture.
      await frontPage(page).locator('.attach, app-profile-picture button').first().click();
      await page.locator('ion-action-sheet').getByRole('button', { name: 'Choose from your photos' }).click();
      await (await chooser).setFiles({ name: `IMG_2.${kind}`, mimeType: `image/${kind}`, buffer: await picture(kind) });
      await expect.poll(async () => (await demo.requests(action)).length).toBe(before + 1);
      const { request, status } = (await demo.requests(action)).at(-1)!;
      // A PNG must arrive as JPEG too, and the server must have accepted it.
      expect({ request, status }).toMatchObject({ request: { file: { type: 'image/jpeg' } }, status: 200 });
      // The next round taps the same page, which the loading overlay would cover.
      await expect(page.locator('ion-loading')).toHaveCount(0);
    }
  });
}

const closed = (code: string) => ({ code, message: 'The process was canceled.' });

for (const device of ['android', 'ios']) {
  test(`${device}: what the phone refuses is said, with the way to its settings`, async ({ demo, page }) => {
    await openAsCustomer(page, demo, maren, `/order-return;id=40035?phone=${device}`);
    await expect(frontPage(page).locator('.attach')).toBeVisible();
    const question = page.getByRole('alertdialog');
    // The function runs in the page and can't see the test's variables, so name and failure are
    // passed as an argument. The answer stays until another one replaces it.
    const answer = (name: string, failure: object) =>
      page.evaluate(
        ([method, reason]) => {
          phone.answers[method] = () => Promise.reject(reason);
        },
        [name, failure] as const,
      );
    // Expects the question, follows it to the settings and checks which were opened.
    // `LOCATION_SOURCE` becomes `android.settings.LOCATION_SOURCE_SETTINGS`; on iOS the argument
    // has no effect, as the URL is `app-settings:` in each case.
    const refused = async (words: string, settings = 'MANAGE_APPLICATIONS') => {
      await expect(question).toContainText(words);
      await question.getByRole('button', { name: 'Open settings' }).click();
      await expect(question).toHaveCount(0);
      const opened = () => page.evaluate(() => phone.calls.find(({ plugin }) => plugin === 'AppLauncher')?.options);
      const url = device === 'ios' ? 'app-settings:' : `android.settings.${settings}_SETTINGS`;
      await expect.poll(opened).toEqual({ url });
      // `opened` takes the first call of the launcher, so without emptying the list the next check
      // would find this old one.
      await page.evaluate(() => (phone.calls.length = 0));
    };
    const take = async (way: string) => {
      await frontPage(page).locator('.attach').click();
      await page.locator('ion-action-sheet').getByRole('button', { name: way }).click();
    };

    // Whoever closes the camera has refused nothing, so no question may follow.
    await answer('Camera.takePhoto', closed('OS-PLUG-CAMR-0006'));
    await take('Take a photo');
    await expect(page.locator('ion-action-sheet')).toHaveCount(0);
    await expect(question).toHaveCount(0);
    await answer('Camera.takePhoto', { code: 'OS-PLUG-CAMR-0003' });
    await take('Take a photo');
    await refused('We can’t use your camera.');
    await answer('Camera.chooseFromGallery', { code: 'OS-PLUG-CAMR-0005' });
    await take('Choose from your photos');
    await refused('We can’t see your photos.');
    // A failure that isn't a refusal gets a toast and no way to the settings.
    await answer('Camera.takePhoto', { code: 'OS-PLUG-CAMR-0007' });
    await take('Take a photo');
    await expect(toast(page)).toContainText('We couldn’t get your file.');

    await openWithState(page, '/location-detection');
    const here = button(page, 'Use my current location');
    await answer('Geolocation.getCurrentPosition', { code: 'OS-PLUG-GLOC-0009' });
    await here.click();
    // Having no question proves something only once the position has been asked for, so the test
    // waits for that call and then for the button.
    const asked = () => page.evaluate(() => phone.calls.some(({ method }) => method === 'getCurrentPosition'));
    await expect.poll(asked).toBe(true);
    await expect(here).toBeEnabled();
    await expect(question).toHaveCount(0);
    await answer('Geolocation.getCurrentPosition', { code: 'OS-PLUG-GLOC-0010' });
    await here.click();
    await expect(toast(page)).toContainText('We can’t find out where you are right now.');
    await answer('Geolocation.checkPermissions', { code: 'OS-PLUG-GLOC-0007' });
    await answer('Geolocation.getCurrentPosition', { code: 'OS-PLUG-GLOC-0007' });
    await here.click();
    await refused('Location is switched off', 'LOCATION_SOURCE');
    // `getCurrentPosition` still rejects as before, yet the words must now be about the permission
    // instead of the switched-off location.
    await page.evaluate(() => {
      phone.answers['Geolocation.checkPermissions'] = () => ({ coarseLocation: 'denied' });
      phone.answers['Geolocation.requestPermissions'] = () => ({ coarseLocation: 'denied' });
    });
    await here.click();
    await refused('We can’t see your location.');
  });
}

test('a phone whose network says nothing starts all the same, with a clock that can be read', async ({ page }) => {
  await page.addInitScript(() => {
    addEventListener('DOMContentLoaded', () =>
      document.documentElement.style.setProperty('--safe-area-inset-top', '47px'),
    );
    // The init script runs before the application has created `phone`, so it keeps looking until
    // the object is there. The promise it then installs never settles, like a network plugin that
    // gives no answer.
    const wait = setInterval(() => {
      if (!('phone' in globalThis)) return;
      clearInterval(wait);
      phone.answers['Network.getStatus'] = () => new Promise(() => undefined);
    });
  });
  // The style is set again as pages change, so the last call counts. Before the first one this is
  // undefined, and the poll goes on.
  const clock = () =>
    page.evaluate(() => phone.calls.findLast(({ method }) => method === 'setStyle')?.options as { style: string });
  await page.goto('/?phone=android');
  await openHomePage(page, 'maren.oduya@example.com');
  await expect.poll(clock).toEqual({ style: 'DARK' }); // white text on the home page's green
  await button(page, /^Cart/).click();
  await expect.poll(clock).toEqual({ style: 'LIGHT' });
});

/** Puts the application into the background for an hour. */
const comeBackAfterAnHour = (page: Page) =>
  page.evaluate(() => {
    // `configurable` is needed because the property is defined a second time on return. The event
    // has to be sent by hand, as redefining `hidden` triggers none.
    const show = (isShown: boolean) => {
      Object.defineProperty(document, 'hidden', { configurable: true, value: !isShown });
      document.dispatchEvent(new Event('visibilitychange'));
    };
    show(false);
    // The clock moves only after the page was hidden, so the application leaves at the real time
    // and returns 3,600,000 ms later. The shift covers just the handlers that run during the
    // event; code that runs afterwards reads the real time again.
    const { now } = Date;
    Date.now = () => now() + 3_600_000;
    show(true);
    Date.now = now;
  });

// The same list has two paths, alone and within the tabs.
for (const path of ['/food-delivery-order-list', '/app/tabs/food-delivery-order-list']) {
  test(`whoever comes back to ${path} after an hour sees what has become of an order`, async ({ demo, page }) => {
    await openAsCustomer(page, demo, maren, path);
    await button(page, 'Show all orders').click(); // shows the orders of all days
    const order = frontPage(page).locator('article', { hasText: '#40067' });
    await expect(order).toContainText('Placed');
    // Moves the clock of the demo server, where the order advances; the browser's clock is shifted
    // separately below.
    await demo.advanceClock(60);
    // The application reacts to this only after the start has finished, so it is repeated.
    await expect(async () => {
      await comeBackAfterAnHour(page);
      // A short limit, so that a return that came too early is soon followed by another.
      await expect(order).toContainText('Delivered', { timeout: 1000 });
    }).toPass();
  });
}

test('whoever comes back after an hour finds what was opened and typed', async ({ demo, page }) => {
  await openAsCustomer(page, demo, maren, '/service-booking-service-category-list');
  await button(page, 'Home cleaning').click();
  const subcategory = button(page, 'Kitchens and ovens');
  await expect(subcategory).toBeVisible();
  const action = 'CustomerCatalogServices/GetChildServiceCategoryFromServiceCategoryId';
  await expect(async () => {
    await comeBackAfterAnHour(page);
    // More than one request for the first page shows that the list was really loaded again; only
    // then does the check below say that the opened category survived it. `Object` lets requests
    // without a body pass as empty objects.
    const firstPages = (await demo.requests(action)).filter(({ request }) => Object(request).StartIndex === '1');
    expect(firstPages.length).toBeGreaterThan(1);
  }).toPass();
  await expect(subcategory).toBeVisible();

  await openWithState(page, '/service-booking-search');
  await frontPage(page).getByRole('searchbox').fill('plumber');
  await comeBackAfterAnHour(page);
  await expect(frontPage(page).getByRole('searchbox')).toHaveValue('plumber');
});
