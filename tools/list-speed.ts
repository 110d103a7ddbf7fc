import type { Browser, BrowserContext } from '@playwright/test';
import { decipher, seal } from '../server/cipher.ts';
import type { NearByVendorSetting } from '../src/records/storefront.ts';

/** Milliseconds from one picture to the next while the list of vendors scrolls by. */
export interface ListSpeed {
  'half of them within': number;
  '95 % within': number;
  longest: number;
}

const vendors = 300;

/** Notes when pictures appear. */
function countPictures(): void {
  const pictures: number[] = [];
  const next = (now: number) => requestAnimationFrame(next) && pictures.push(now);
  requestAnimationFrame(next);
  Object.assign(globalThis, { pictures });
}

/** Scrolls through the home page's vendors, of which there are more than in any city, while they are loaded. */
export async function measureList(
  browser: Browser,
  address: string,
  slowProcessor: number,
  prepare: (context: BrowserContext) => Promise<void>,
): Promise<ListSpeed> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, serviceWorkers: 'block' });
  await prepare(context);
  let sent = 0;
  let firstPage: string | null = null;
  await context.route(/GetFoodDeliveryNearByVendor/, async (route) => {
    firstPage ??= route.request().postData(); // the city would soon come to its end
    const reply = await route.fetch({ postData: firstPage! });
    const { r, ...rest } = (await reply.json()) as { r: string };
    const page = JSON.parse(decipher(r)) as NearByVendorSetting;
    page.Partners = page.Partners.slice(0, vendors - sent).map((vendor) => ({ ...vendor, Id: 10_000 + sent++ }));
    await route.fulfill({ json: { ...rest, r: seal(page) } });
  });

  const page = await context.newPage();
  await page.goto(address);
  const cards = page.locator('app-food-delivery-vendor-component');
  await cards.first().waitFor();
  await page.waitForTimeout(1500);
  await cards.first().scrollIntoViewIfNeeded();
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowProcessor });
  await page.evaluate(countPictures);
  const scroll = (yDistance: number) =>
    session.send('Input.synthesizeScrollGesture', {
      x: 195,
      y: 500,
      yDistance,
      speed: 2500,
      gestureSourceType: 'mouse',
    });
  while ((await cards.count()) < vendors) await scroll(-2500);
  await scroll(20_000);
  const times = await page.evaluate(() => (globalThis as unknown as { pictures: number[] }).pictures);
  const gaps = times.slice(1).map((time, at) => time - times[at]);
  gaps.sort((one, other) => one - other);
  await context.close();
  const at = (share: number) => gaps[Math.floor((gaps.length - 1) * share)];
  return { 'half of them within': at(0.5), '95 % within': at(0.95), longest: at(1) };
}
