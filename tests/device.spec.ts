/*
 * Runs the device services in a bare page, without the application around them, as a browser, an
 * Android phone or an iPhone. They are bundled once per worker, served under a made-up address and
 * called through page.evaluate. On phones the tests script the answers of the native plugins and
 * read the recorded calls. The tests cover uploads, downloads, the customer's position and
 * directions, with most weight on refusals and failures: these have to end with a message or a
 * reason and leave no spinner behind.
 */
import type { Page } from '@playwright/test';
import { build } from 'esbuild';
import { readFile } from 'node:fs/promises';
import type { SimulatedPhone } from '../src/platform/scripted-phone.ts';
import type { DocumentUploadReply } from '../src/records/food-order.ts';
import type { DeviceServices } from './device/services.ts';
import { expect, test as base } from './fixtures.ts';

/**
 * These globals exist only inside the page. Use them in callbacks of page.evaluate; in the test
 * process itself they would throw a ReferenceError.
 */
declare const services: DeviceServices;
declare const phone: SimulatedPhone;

type Device = 'browser' | 'android' | 'ios';

/**
 * The bundle belongs to the worker and is shared by its tests, while the function that opens a
 * page is made anew for each test.
 */
const test = base.extend<{ open: (device: Device) => Promise<Page> }, { script: string }>({
  script: [
    // eslint-disable-next-line no-empty-pattern -- the test tool reads what a fixture needs from this pattern
    async ({}, use) => {
      // The result stays in memory and nothing is written to disk, so workers that run side by
      // side can't overwrite each other's bundle.
      const { outputFiles } = await build({
        entryPoints: ['tests/device/services.ts'],
        bundle: true,
        format: 'esm',
        minify: true,
        write: false,
        tsconfigRaw: { compilerOptions: { experimentalDecorators: true } },
      });
      await use(outputFiles[0].text);
    },
    { scope: 'worker' },
  ],
  /** Opens a page with the device services, signed in as Maren. */
  open: async ({ demo, page, script, server }, use) => {
    const token = await demo.runCommand<string>('customer', 'signs in', { customerId: 1001 });
    await page.route('/device*', (route) =>
      route.fulfill({
        contentType: 'text/html',
        body: '<!doctype html><ion-app></ion-app><script type="module" src="/device.js"></script>',
      }),
    );
    // The pattern above matches this address too. Playwright asks the route that was added last
    // first, so this one has to come second, or the page would get HTML for its script.
    await page.route('/device.js', (route) => route.fulfill({ contentType: 'text/javascript', body: script }));
    // Granted before the page loads, since nobody could answer a permission prompt during a test.
    await page.context().grantPermissions(['local-network-access']);
    await use(async (device) => {
      await page.goto(device === 'browser' ? '/device' : `/device?phone=${device}`);
      // The bundle loads as a module, so its globals appear some time after the page does.
      await page.waitForFunction(() => 'services' in globalThis);
      // On a phone, the application and the server have different origins.
      const API_URL = `${device === 'browser' ? server : server.replace('localhost', '127.0.0.1')}/c1/api/`;
      const values = { API_URL, customerId: 1001, loginToken: token };
      // The callback runs in the page and can't see variables of the test, so the values are
      // passed as an argument.
      await page.evaluate((all) => Object.assign(services.values, all), values);
      return page;
    });
  },
});

/**
 * The extra dot in the name checks that the extension is taken from the end, not from the first
 * dot.
 */
const scan = { name: 'scan.2024.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4\nTwo tablets a day') };
const uploadAction = 'FoodDeliveryCheckout/UploadCheckoutDocument';

/** Chooses a file and uploads it, as the checkout does. Returns its path on the server. */
async function send(page: Page, device: Device, file: typeof scan): Promise<string | null | undefined> {
  const chooser = page.waitForEvent('filechooser');
  // Not awaited here: the call in the page ends only after a file has been chosen, which happens
  // further down.
  const done = page.evaluate(async (isPhone) => {
    const { api, common, files } = services;
    const chosen = await files.choose({ accept: ['jpg', 'pdf'], maxMegabytes: 3 });
    if (!chosen) return undefined;
    const reply = await files.runUpload(async () => {
      // A browser sends the file as a record through the API, a phone as a form upload with an
      // encrypted field beside it. Hence the two action names that the test below looks for.
      if (!isPhone) return common.ask(api.uploadPrescriptionImageFromBrowser(await files.toUploadRecord(chosen)));
      const fields = { reqbody: common.StringEncryption('{}') };
      return files.upload<DocumentUploadReply>('FoodDeliveryCheckout', 'UploadCheckoutDocument', { ...chosen, fields });
    });
    if (reply) common.showSuccessToast(reply.SuccessMessage || reply.ErrorMessage || '');
    return reply?.d;
  }, device !== 'browser');
  // Phones first ask where the file should come from; a browser opens its file chooser straight
  // away.
  if (device !== 'browser') await page.getByRole('button', { name: 'Choose from this device' }).click();
  await (await chooser).setFiles(file);
  return done;
}

/**
 * One byte more than 3 MB, which is 3,145,729 bytes. The buffer repeats the scan's bytes, so it
 * still begins like a PDF and just its size is wrong.
 */
const large = Buffer.alloc(3 * 1024 ** 2 + 1, scan.buffer);
const larger = Buffer.alloc(3.5 * 1024 ** 2, scan.buffer);

for (const device of ['browser', 'android'] as const) {
  test(`${device}: a chosen file reaches the server as it is, and a refusal has its words`, async ({ demo, open }) => {
    const page = await open(device);
    const toast = page.locator('ion-toast').last();
    const path = await send(page, device, scan);
    await expect(toast).toContainText('Your document is attached.');
    // Fetches the stored file again and compares it byte by byte, so a damaged encoding would
    // show.
    expect(await (await page.request.get(`/c1/${path}`)).body()).toEqual(scan.buffer);
    const [entry] = await demo.requests(device === 'browser' ? `${uploadAction}Web` : uploadAction);
    const { length: size } = scan.buffer;
    expect(entry.request).toMatchObject(
      device === 'browser'
        ? { s: { FileName: scan.name, Extension: 'application/pdf', Size: size } }
        : { file: { name: scan.name, type: 'application/pdf', size }, reqbody: {} },
    );

    // Each case changes one side of the valid scan: its size, its name and type, or its content.
    // In the last one the name and type still promise a PDF, so just the bytes give it away.
    const refused: [file: Partial<typeof scan>, words: string][] = [
      [{ buffer: device === 'browser' ? large : larger }, 'Choose one of up to 3 MB.'],
      [{ name: 'notes.txt', mimeType: 'text/plain' }, 'Choose one of these: JPG, PDF.'],
      [
        { buffer: Buffer.from('<script>alert(1)</script>') },
        'We can’t use that kind of file. Choose one of these: jpg',
      ],
    ];
    for (const [file, words] of refused) {
      await send(page, device, { ...scan, ...file });
      await expect(toast).toContainText(words);
    }
    await demo.prepareAnswer('*', { status: 500 });
    await send(page, device, scan);
    await expect(toast).toContainText('Your file didn’t arrive.');
    // The next failure has the same words. If this message stayed, the check below could pass on
    // it without a new one.
    await toast.evaluate((shown: HTMLIonToastElement) => shown.dismiss());
    // The other kind of failure: before, the server answered with an error; now the connection
    // breaks and there is no answer at all.
    await page.route('**/UploadCheckoutDocument*', (route) => route.abort());
    await send(page, device, scan);
    await expect(toast).toContainText('Your file didn’t arrive.');
    await expect(page.locator('ion-loading')).toHaveCount(0);
  });
}

test('attachments have the form that the server demands, whatever their names', async ({ demo, open }) => {
  const page = await open('android');
  // One prepared answer for each of the three uploads below.
  await demo.prepareAnswer('*', { times: 3, body: {} });
  await page.evaluate(async () => {
    const { files, vendor } = services;
    // An object URL takes the place of the path that a phone gives for a chosen file.
    const path = URL.createObjectURL(new Blob(['…']));
    await files.uploadTicketFile(path, 'text/plain', 'صورة.txt');
    await vendor.uploadOrderAttachment(path, 'T-7', 'صورة 100%.jpg');
    await vendor.uploadOrderVideosAttachment(path, 'T-7', 'vidéo.mp4', 3, 'files/1/old.mp4', 'x'.repeat(30_000));
  });
  // The journal also holds earlier requests, so just the last three are compared. The image type
  // follows from the name's ending, and the percent sign must not be read as the start of an
  // escape.
  expect((await demo.journal()).slice(-3)).toMatchObject([
    { status: 200, request: { file: { name: 'صورة.txt', type: 'text/plain' } } },
    { status: 200, request: { image: { name: 'صورة 100%.jpg', type: 'image/jpeg' } } },
    { status: 200, request: { video: { name: 'vidéo.mp4', type: 'video' } } },
  ]);
});

for (const device of ['browser', 'android', 'ios'] as const) {
  test(`${device}: a file of the server is kept under its name; one that breaks off is shown`, async ({ open }) => {
    const page = await open(device);
    await page.route('/c1/files/7/*', (route) => route.fulfill({ body: 'Thank you' }));
    const get = () =>
      page.evaluate(async () => {
        services.common.showLoading();
        await services.files.getPermission('/c1/files/7/invoice 7.pdf');
      });
    // The wait begins together with the call, so a quick download can't be missed.
    const [file] = await Promise.all([page.waitForEvent('download'), get()]);
    expect(file.suggestedFilename()).toBe('invoice 7.pdf');
    expect(await readFile(await file.path(), 'utf8')).toBe('Thank you');
    await expect(page.getByText('Your file has been downloaded.')).toBeVisible();
    await expect(page.locator('ion-loading')).toHaveCount(0);

    // Added last, so it goes before the route that answers, and it stops a single request. The
    // file then has to open in a window instead.
    await page.route('/c1/files/7/*', (route) => route.abort(), { times: 1 });
    const [shown] = await Promise.all([page.waitForEvent('popup'), get()]);
    expect(shown.url()).toContain('/c1/files/7/invoice%207.pdf');
    await expect(page.locator('ion-loading')).toHaveCount(0);
  });
}

test('a phone that may not keep files downloads nothing and shows no spinner', async ({ open }) => {
  const page = await open('android');
  const calls = await page.evaluate(async () => {
    // The phone has not decided yet, so the service has to ask, and the answer is no.
    phone.answers['Filesystem.checkPermissions'] = () => ({ publicStorage: 'prompt' });
    phone.answers['Filesystem.requestPermissions'] = () => ({ publicStorage: 'denied' });
    services.common.showLoading();
    await services.files.getPermission('/c1/files/7/invoice.pdf');
    return phone.calls.map(({ method }) => method);
  });
  // The full list of calls: nothing follows the refusal, neither a download nor a file written.
  expect(calls).toEqual(['checkPermissions', 'requestPermissions']);
  await expect(page.locator('ion-loading')).toHaveCount(0);
});

/**
 * Where each system is sent so that the customer can switch the location on.
 */
const settings = { android: 'android.settings.LOCATION_SOURCE_SETTINGS', ios: 'app-settings:' };
type Ask = 'getUserCurrentLocation' | 'getIOSUserCurrentLocation' | 'checkGpsPermission';
interface Case {
  ask: Ask;
  /** The permission that the phone reports, before and after the customer is asked. */
  access: [before: string, after?: string];
  /** The error code if the phone has no position. */
  fails?: string;
  /**
   * What the promise is rejected with. If it is left out, a position is expected; "none" stands
   * for a rejection without a value.
   */
  reason?: string;
  /**
   * Checked only if given; a case without it does not prove that no message appeared.
   */
  toast?: string;
  opensSettings?: boolean;
}
/**
 * Put in the place of a permission, this makes the permission check itself fail. Two cases below
 * expect the phone's settings to open then.
 */
const off = 'OS-PLUG-GLOC-0007';
/**
 * In the first case, the check reports "prompt", the request "granted", and a position follows, so
 * no reason is expected. In the second, the permission is there but reading the position fails,
 * which gives "1".
 */
const cases: Case[] = [
  { ask: 'getUserCurrentLocation', access: ['prompt', 'granted'] },
  { ask: 'getUserCurrentLocation', access: ['granted'], fails: 'OS-PLUG-GLOC-0010', reason: '1' },
  { ask: 'getUserCurrentLocation', access: ['prompt', 'prompt'], reason: 'none', toast: 'We can’t see your location.' },
  { ask: 'getUserCurrentLocation', access: ['denied', 'denied'], reason: 'DENIED_ALWAYS' },
  { ask: 'getUserCurrentLocation', access: [off], reason: '1', opensSettings: true },
  { ask: 'getUserCurrentLocation', access: ['broken'], reason: 'none' },
  { ask: 'getIOSUserCurrentLocation', access: ['prompt', 'granted'] },
  {
    ask: 'getIOSUserCurrentLocation',
    access: ['denied', 'denied'],
    reason: 'none',
    toast: 'We can’t see your location.',
  },
  { ask: 'getIOSUserCurrentLocation', access: [off], reason: 'none', opensSettings: true },
  { ask: 'checkGpsPermission', access: ['granted'] },
  { ask: 'checkGpsPermission', access: ['prompt', 'prompt-with-rationale'], reason: 'DENIED_ONCE' },
  { ask: 'checkGpsPermission', access: ['prompt', 'denied'], reason: 'DENIED_ALWAYS' },
  { ask: 'checkGpsPermission', access: ['granted'], fails: 'OS-PLUG-GLOC-0010', reason: '1' },
];

test('whatever a phone answers, the question for its position ends, with its reason', async ({ open }) => {
  for (const device of ['android', 'ios'] as const) {
    const page = await open(device);
    // The iOS question is tried on the iPhone, and the other two on Android.
    for (const item of cases.filter(({ ask }) => (ask === 'getIOSUserCurrentLocation') === (device === 'ios'))) {
      const seen = await page.evaluate(async ({ ask, access, fails }) => {
        const state = (said: string) => {
          // Text that does not begin with a known permission is thrown as an error code. So a case
          // with one access value fails with "nobody asks" if the service requests a permission
          // that it should not need.
          if (!/^(granted|denied|prompt)/.test(said)) throw { code: said };
          return { location: said, coarseLocation: said };
        };
        phone.answers['Geolocation.checkPermissions'] = () => state(access[0]);
        phone.answers['Geolocation.requestPermissions'] = () => state(access[1] ?? 'nobody asks');
        phone.answers['Geolocation.getCurrentPosition'] = () => {
          if (fails) throw { code: fails };
          return { coords: { latitude: 1, longitude: 2 } };
        };
        // The cases of a device share one page, so calls of the case before have to go. Emptying
        // the array keeps the object that the phone writes to.
        phone.calls.length = 0;
        // Turns both outcomes into a plain value that can leave the page: undefined for the right
        // position, otherwise the reason.
        return services.place[ask]().then(
          ({ coords }) => (coords.latitude === 1 ? undefined : 'a wrong position'),
          (reason: unknown) => reason ?? 'none',
        );
      }, item);
      const { reason, toast, opensSettings } = item;
      expect(seen, JSON.stringify(item)).toBe(reason);
      const opened = () => page.evaluate(() => phone.calls.find(({ plugin }) => plugin === 'AppLauncher')?.options);
      // Expects undefined if the settings should stay closed. Polling allows for settings that
      // open after the promise has ended.
      await expect.poll(opened).toEqual(opensSettings && { url: settings[device] });
      if (toast) await expect(page.locator('ion-toast')).toContainText(toast);
    }
  }
});

test('a browser gives its rounded position, and a reason without one', async ({ context, open }) => {
  const page = await open('browser');
  const ask = () =>
    page.evaluate(() =>
      Promise.all([
        services.place.checkLocationPermission(),
        services.place.getCommonBrowerLocation().then(
          ({ Latitude, Longitude, City }) => [Latitude, Longitude, City],
          (reason: unknown) => reason,
        ),
      ]),
    );
  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: 12.971598, longitude: 77.594566 });
  // Coordinates are rounded to four decimals: 12.971598 becomes 12.9716 and 77.594566 becomes
  // 77.5946.
  expect(await ask()).toEqual([true, [12.9716, 77.5946, 'Talvenna']]);
  await page.route('/maps/api/**', (route) => route.fulfill({ json: { results: [] } }));
  // The permission is still there, but without a result for the place the search ends with a
  // reason.
  expect(await ask()).toEqual([true, '1']);

  await context.clearPermissions();
  expect(await ask()).toEqual([false, '1']);
  await page.clock.install();
  const unanswered = page.evaluate(() => {
    // Hides the browser's function behind one that does nothing, for a single search. Deleting the
    // property afterwards brings the original back.
    navigator.geolocation.getCurrentPosition = () => undefined; // the browser's question stays open
    const search = services.place.getCommonBrowerLocation().catch((reason: unknown) => reason);
    Reflect.deleteProperty(navigator.geolocation, 'getCurrentPosition');
    return search;
  });
  // Skips a minute, within which the search has to give up by itself. Its promise is awaited after
  // this, since nothing else would end it.
  await page.clock.fastForward('01:00');
  expect(await unanswered).toBe('1');
});

// With the preferred app, the start goes along as its address text, encoded as "Home+1", and the
// destination as "3%2C4". The other two addresses carry just the destination.
for (const [device, hasPreferredApp, address] of [
  [
    'android',
    true,
    'https://www.google.com/maps/dir/?api=1&travelmode=driving&layer=traffic&origin=Home+1&destination=3%2C4',
  ],
  ['android', false, 'geo:3,4?q=3,4'],
  ['ios', false, 'maps://?daddr=3,4'],
] as const) {
  test(`${device}: the way to a vendor opens at ${address}`, async ({ open }) => {
    const page = await open(device);
    const opened = await page.evaluate(async (value) => {
      phone.answers['AppLauncher.canOpenUrl'] = () => ({ value });
      phone.answers['AppLauncher.openUrl'] = () => ({ completed: true });
      const from = { at: { latitude: 1, longitude: 2 }, address: 'Home 1' };
      await services.showDirections({ from, to: { latitude: 3, longitude: 4 } });
      // Opening comes after asking whether an app is there, so the last call holds the address
      // that was really opened.
      return phone.calls.at(-1)?.options;
    }, hasPreferredApp);
    expect(opened).toEqual({ url: address });
  });
}
