/**
 * Measures the speed of the application, on a slowed-down processor and connection. It compares the start with that of
 * an empty application with the same framework. Then it measures taps and scrolling in long menus, chats and lists.
 */
import { chromium, type Browser, type BrowserContext, type CDPSession } from '@playwright/test';
import { execFileSync, spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { createInterface } from 'node:readline';
import { encrypt } from '../server/cipher.ts';
import shopTypes from '../server/data/vendors/shop-types.json' with { type: 'json' };
import { serveBuild } from '../server/hosted/files.ts';
import { findBrowser as executablePath } from './browser.mjs';
import { measureChat, type ChatSpeed } from './chat-speed.ts';
import { measureList, products, vendors } from './list-speed.ts';
import { measureMenu, type MenuSpeed } from './menu-speed.ts';

/**
 * An odd number gives a true middle value for the median.
 */
const runCount = 5;
const processorSlowdown = 4;
/**
 * The throughput is in bytes per second: 1,250,000 * 8 gives the 10 Mbit/s printed with the
 * results, and uploads get 3 Mbit/s. The printed text is fixed, so it has to be changed together
 * with these values.
 */
const connection = { offline: false, latency: 60, downloadThroughput: 1_250_000, uploadThroughput: 375_000 };

interface StartMeasurement {
  /** The transferred bytes of the HTML, the scripts and the styles. */
  codeBytes: number;
  totalBytes: number;
  requestCount: number;
  firstPaintMs: number;
}

/**
 * The array is sorted in place, so callers hand over a fresh one. Of an even count the upper
 * middle is taken: 1, 2, 3, 4 gives 3.
 */
const median = (numbers: number[]) => numbers.sort((one, other) => one - other)[Math.floor(numbers.length / 2)];
const kilobytes = (bytes: number) => `${(bytes / 1000).toFixed(0)} kB`;

async function slowDown(session: CDPSession): Promise<void> {
  // Without this command the session reports no network events, and the byte counts would stay
  // empty.
  await session.send('Network.enable');
  await session.send('Network.emulateNetworkConditions', connection);
  await session.send('Emulation.setCPUThrottlingRate', { rate: processorSlowdown });
}

/** Prepares a browser as if the customer had already chosen a place and a shop type. */
async function presetPlace(context: BrowserContext, shopType = shopTypes[0], login: object = {}): Promise<void> {
  const place = { Id: 0, Tag: '', FullAddress: 'Lantern Avenue 1', Latitude: 12.9716, Longitude: 77.5946 };
  const stored = {
    _SelectedCountryId: '1',
    _selectedLanguageId: '1',
    _ShopTypeList: JSON.stringify(shopTypes),
    shopTypeListLength: String(shopTypes.length),
    _selectedTopCategory: JSON.stringify(shopType),
    _selectedTopCategoryName: shopType.Name,
    currentSelectedAddress: JSON.stringify(place),
    currentSelectedLocation: JSON.stringify(place),
    ...login,
  };
  // The script runs in each new document before the scripts of the page, so the application finds
  // these entries when it starts. The texts are encrypted beforehand, because the cipher isn't
  // available in the browser.
  await context.addInitScript(
    (entries) => {
      // Only an empty storage is filled. On the second start, the application keeps what it stored
      // during the first.
      if (!localStorage.length) for (const [key, text] of entries) localStorage.setItem(`KORVALO_1${key}`, text);
    },
    Object.entries(stored).map(([key, text]) => [key, encrypt(text)]),
  );
}

/** Runs in the browser: stores the moment at which the first screen is painted. */
function recordFirstPaint(firstScreenSelector: string): void {
  const firstPaint = Promise.withResolvers<number>();
  // The promise is kept on the global object so that a later evaluate call can wait for it, even
  // if the paint is long over.
  Object.assign(globalThis, { firstPaint: firstPaint.promise });
  const changeObserver = new MutationObserver(() => {
    const firstScreen = document.querySelector(firstScreenSelector);
    // The element can exist while its page is still hidden. Attributes are observed as well, since
    // the removal of this class is the change that matters then.
    if (!firstScreen || firstScreen.closest('.ion-page-invisible')) return;
    changeObserver.disconnect();
    const sizeObserver = new ResizeObserver(() => {
      sizeObserver.disconnect(); // the layout is done, so the browser paints next
      const { scheduler } = globalThis as unknown as {
        scheduler: { postTask(task: () => void, options: object): void };
      };
      // The high priority puts this task ahead of ordinary ones, so waiting work of the
      // application doesn't inflate the time. The result counts from the start of the navigation.
      scheduler.postTask(() => firstPaint.resolve(performance.now()), { priority: 'user-blocking' });
    });
    sizeObserver.observe(firstScreen);
  });
  changeObserver.observe(document, { subtree: true, childList: true, attributes: true });
}

/** Runs in the browser: waits until the service worker has stored all its files. */
async function waitForOfflineCache(): Promise<void> {
  const countFiles = async () => {
    const stores = await Promise.all((await caches.keys()).map((name) => caches.open(name)));
    return (await Promise.all(stores.map(async (store) => (await store.keys()).length))).reduce(
      (sum, count) => sum + count,
      0,
    );
  };
  // The start value can't be a real count, so there is at least one pause. The wait ends when two
  // counts, two seconds apart, are equal. If nothing is ever cached, that is after 0 and 0.
  let lastCount = -1;
  for (let count = await countFiles(); count !== lastCount; count = await countFiles()) {
    lastCount = count;
    await new Promise((resolve) => setTimeout(resolve, 2000));
  }
}

/** Measures two starts in the same browser: one without a cache, and one with it. */
async function measureStarts(
  browser: Browser,
  address: string,
  firstScreenSelector: string,
  prepare?: (context: BrowserContext) => Promise<void>,
): Promise<StartMeasurement[]> {
  // A new context has neither cache nor storage. Both starts share it, which is what makes the
  // second one a cached start.
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  await prepare?.(context);
  await context.addInitScript(recordFirstPaint, firstScreenSelector);
  const measurements: StartMeasurement[] = [];
  for (const _start of ['first', 'second']) {
    const page = await context.newPage();
    const session = await context.newCDPSession(page);
    await slowDown(session);
    const requests = new Map<string, { type: string; sentAtMs: number }>();
    const byteCounts = new Map<string, number>();
    // The listeners are added before the navigation, or the first requests would be missed. The
    // time comes in seconds and is converted to the milliseconds of performance.timeOrigin.
    session.on('Network.requestWillBeSent', ({ requestId, type = 'Other', wallTime }) =>
      requests.set(requestId, { type, sentAtMs: wallTime * 1000 }),
    );
    session.on('Network.loadingFinished', ({ requestId, encodedDataLength }) =>
      byteCounts.set(requestId, encodedDataLength),
    );
    await page.goto(address, { waitUntil: 'commit' });
    // The pause lets requests that began before the paint finish, so that their sizes are known.
    // If the first screen takes longer, the next statement waits for it.
    await page.waitForTimeout(3000);
    const { firstPaintMs, startedAtMs } = await page.evaluate(async () => ({
      firstPaintMs: await (globalThis as unknown as { firstPaint: Promise<number> }).firstPaint,
      startedAtMs: performance.timeOrigin,
    }));
    // Requests after the first paint only load files in advance.
    const neededRequests = [...requests].filter(([, { sentAtMs }]) => sentAtMs <= startedAtMs + firstPaintMs);
    // A request that hasn't finished, or has failed, has no size here and adds 0.
    const sumBytes = (...types: string[]) =>
      neededRequests.reduce((all, [id, { type }]) => all + (types.includes(type) ? (byteCounts.get(id) ?? 0) : 0), 0);
    measurements.push({
      codeBytes: sumBytes('Document', 'Script', 'Stylesheet'),
      totalBytes: sumBytes(...new Set(neededRequests.map(([, { type }]) => type))),
      requestCount: neededRequests.length,
      firstPaintMs,
    });
    // The second start must find a complete cache, so the page stays open until the files have
    // been stored.
    await page.evaluate(waitForOfflineCache);
    await page.close();
  }
  await context.close();
  return measurements;
}

async function serveEmptyApplication(): Promise<{ address: string; close(): void }> {
  const server = createServer((request, response) => {
    void serveBuild('empty', request, response, new URL(request.url!, 'http://localhost').pathname);
  }).listen(0);
  // The system chooses the free port, so the address can be read only after the server has begun
  // to listen.
  await once(server, 'listening');
  return { address: `http://localhost:${(server.address() as AddressInfo).port}/`, close: () => server.close() };
}

// Both builds block until they are done, and a failed one throws. Nothing is measured with a
// missing or half-written build.
execFileSync('node', ['tools/build.ts'], { stdio: 'ignore' });
execFileSync('ng', ['build', 'empty'], { stdio: 'ignore' });
const demo = spawn('node', ['server/main.ts', '--testing', '--port', '0'], { stdio: ['ignore', 'pipe', 'inherit'] });
/**
 * The first line that the demo server prints is taken as its address. Anything printed before it
 * would break all later navigation.
 */
const [demoAddress] = (await once(createInterface(demo.stdout), 'line')) as [string];
const empty = await serveEmptyApplication();
// With a debugger attached, as here, a browser parses the whole script a second time. Customers never wait for that, so
// this option prevents it.
const args = ['--js-flags=--no-enable-lazy-source-positions'];
const browser = await chromium.launch({ executablePath: executablePath(), args });

const results: Record<string, StartMeasurement[][]> = {
  'empty application': [],
  'sign-in page': [],
  'home page, vendors': [],
};
// The three pages take turns within each run. A phase in which the computer is slower thus affects
// all of them, not just one.
for (let run = 0; run < runCount; run++) {
  results['empty application'].push(await measureStarts(browser, empty.address, 'h1'));
  results['sign-in page'].push(await measureStarts(browser, demoAddress, 'app-sign-in h1'));
  const vendor = 'app-food-delivery-vendor-component';
  results['home page, vendors'].push(await measureStarts(browser, demoAddress, vendor, presetPlace));
}

console.log(`Medians of ${runCount} runs, processor slowed ${processorSlowdown} times, 10 Mbit/s with 60 ms latency\n`);
for (const [startIndex, start] of ['first', 'second'].entries()) {
  const rows = Object.entries(results).map(([name, runs]) => {
    const medianOf = (key: keyof StartMeasurement) => median(runs.map((run) => run[startIndex][key]));
    // From the cache, the empty application can need 0 bytes. The divisor 1 then avoids a division
    // by zero, and 5,000 bytes appear as 5000.00.
    const ratioToEmpty = (key: keyof StartMeasurement) =>
      (medianOf(key) / median(results['empty application'].map((run) => run[startIndex][key] || 1))).toFixed(2);
    return {
      [`${start} start`]: name,
      code: kilobytes(medianOf('codeBytes')),
      everything: kilobytes(medianOf('totalBytes')),
      requests: medianOf('requestCount'),
      time: `${medianOf('firstPaintMs').toFixed(0)} ms`,
      'code ×': ratioToEmpty('codeBytes'),
      'time ×': ratioToEmpty('firstPaintMs'),
    };
  });
  console.table(rows);
}

const customerId = 1001;
const menuSpeeds: MenuSpeed[] = [];
const chatSpeeds: ChatSpeed[] = [];
for (let run = 0; run < runCount; run++) {
  // Each run signs in anew and gives its own token to both measurements. The token goes into the
  // stored login, so the pages open without the sign-in form.
  const command = JSON.stringify({ as: 'customer', what: 'signs in', customerId });
  const token = (await (await fetch(`${demoAddress}/testing/do`, { method: 'POST', body: command })).json()) as string;
  const login = { _customerId: String(customerId), _isLogin: 'true', _loginToken: token };
  const prepare = (context: BrowserContext) => presetPlace(context, shopTypes[1], login);
  menuSpeeds.push(await measureMenu(browser, demoAddress, processorSlowdown, prepare));
  chatSpeeds.push(await measureChat(browser, demoAddress, processorSlowdown, prepare));
}

function printStepTimes<Speed extends object>(title: string, runs: Speed[]): void {
  console.log(`${title}: from a tap or key to the next picture\n`);
  // The first run names the steps, so every run has to return the same ones. A step missing
  // elsewhere would turn into NaN.
  const steps = Object.keys(runs[0]) as (keyof Speed)[];
  const time = (step: keyof Speed) => median(runs.map((one) => Number(one[step]))).toFixed(0);
  console.table(Object.fromEntries(steps.map((step) => [step, `${time(step)} ms`])));
}
printStepTimes('A menu of 1,000 dishes', menuSpeeds);
printStepTimes('A conversation of 1,000 messages', chatSpeeds);

console.log('A list of 300 vendors and one of 1,000 products: from one picture to the next while it scrolls by\n');
const listSpeeds: Record<string, Record<string, string>> = {};
for (const [name, list] of Object.entries({ vendors, products })) {
  // Lists are measured by one call each, not by runCount runs, and the times of that call are
  // printed without a median.
  const speed = await measureList(browser, demoAddress, processorSlowdown, presetPlace, list);
  listSpeeds[name] = Object.fromEntries(Object.entries(speed).map(([share, time]) => [share, `${time.toFixed(0)} ms`]));
}
console.table(listSpeeds);

// The open server and the child process would keep this script from ending, so both are stopped
// after the last measurement.
await browser.close();
empty.close();
demo.kill();
