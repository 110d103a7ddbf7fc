import type { Browser, BrowserContext, Page } from '@playwright/test';
import { decrypt, encryptJson } from '../server/cipher.ts';
import type { NearByVendorSetting, ProductOverview } from '../src/records/storefront.ts';

/** The times between two frames while a list scrolls, in milliseconds. */
export interface ListSpeed {
  'half of them within': number;
  '95 % within': number;
  longest: number; // milliseconds between two frames
}

/** A very long list. It is made from the first page of a real list, which is repeated with new ids. */
interface LongList {
  length: number;
  entrySelector: string;
  actionPattern: RegExp;
  /** Turns the first reply, which is encrypted, into the next one: with new ids, and at most `maxLength` entries. */
  makeReply(firstReply: string, maxLength: number, nextId: () => number): unknown;
  /** Opens the list. A list on the home page doesn't need this. */
  open?(page: Page): Promise<void>;
}

export const vendors: LongList = {
  length: 300,
  entrySelector: 'app-food-delivery-vendor-component',
  actionPattern: /GetFoodDeliveryNearByVendor/,
  makeReply(firstReply, maxLength, nextId) {
    const reply = JSON.parse(decrypt(firstReply)) as NearByVendorSetting;
    return { ...reply, Partners: reply.Partners.slice(0, maxLength).map((vendor) => ({ ...vendor, Id: nextId() })) };
  },
};

export const products: LongList = {
  length: 1000,
  entrySelector: 'app-product-listing app-product-list-item',
  actionPattern: /ProductByManufacturer/,
  makeReply(firstReply, maxLength, nextId) {
    const { Products } = JSON.parse(decrypt(firstReply)) as { Products: ProductOverview[] };
    return { Products: Products.slice(0, maxLength).map((product) => ({ ...product, Id: nextId() })) };
  },
  open: (page) =>
    page.evaluate(() => {
      const state = { isManufacturer: true, manufacturer: JSON.stringify({ Id: 1401, Name: 'Tarn and Thistle' }) };
      history.pushState(state, '', '/product-listing');
      dispatchEvent(new PopStateEvent('popstate', { state }));
    }),
};

/** Runs in the browser: stores the time of every frame. */
function recordFrames(): void {
  const frameStarts: number[] = [];
  const next = (now: number) => requestAnimationFrame(next) && frameStarts.push(now);
  requestAnimationFrame(next);
  Object.assign(globalThis, { frameStarts });
}

/** Scrolls through a long list while more entries are loading, and measures the time between frames. */
export async function measureList(
  browser: Browser,
  address: string,
  processorSlowdown: number,
  prepare: (context: BrowserContext) => Promise<void>,
  list: LongList,
): Promise<ListSpeed> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, serviceWorkers: 'block' });
  await prepare(context);
  let sentEntryCount = 0;
  let firstRequestBody: string | null = null;
  await context.route(list.actionPattern, async (route) => {
    firstRequestBody ??= route.request().postData();
    const reply = await route.fetch({ postData: firstRequestBody! });
    const { r, ...rest } = (await reply.json()) as { r: string };
    const nextReply = list.makeReply(r, list.length - sentEntryCount, () => 10_000 + sentEntryCount++);
    await route.fulfill({ json: { ...rest, r: encryptJson(nextReply) } });
  });

  const page = await context.newPage();
  await page.goto(address);
  await page.locator(vendors.entrySelector).first().waitFor();
  await list.open?.(page);
  const entries = page.locator(list.entrySelector);
  await entries.first().waitFor({ state: 'attached' });
  await page.waitForTimeout(1500);
  await entries.first().locator('article').scrollIntoViewIfNeeded();
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: processorSlowdown });
  await page.evaluate(recordFrames);
  const scroll = (yDistance: number) =>
    session.send('Input.synthesizeScrollGesture', {
      x: 195,
      y: 500,
      yDistance,
      speed: 2500,
      gestureSourceType: 'mouse',
    });
  while ((await entries.count()) < list.length) await scroll(-2500);
  await scroll(20_000);
  const frameStarts = await page.evaluate(() => (globalThis as unknown as { frameStarts: number[] }).frameStarts);
  const frameDurations = frameStarts.slice(1).map((time, index) => time - frameStarts[index]);
  frameDurations.sort((one, other) => one - other);
  await context.close();
  const percentile = (share: number) => frameDurations[Math.floor((frameDurations.length - 1) * share)];
  return { 'half of them within': percentile(0.5), '95 % within': percentile(0.95), longest: percentile(1) };
}
