import type { Browser, BrowserContext, Page } from '@playwright/test';

/** The times in a menu of 1,000 products, in milliseconds. */
export interface MenuSpeed {
  /** From opening the menu until the first dish is visible. */
  'first dish': number;
  /** This and the following times: from a tap or key press to the next frame. */
  'add while it loads': number;
  'add far down': number;
  'open categories': number;
  'go to category': number;
  search: number;
  'end search': number;
}

interface ResponseMeter {
  /** The longest time from a tap or key press to the next frame. */
  slowestResponseMs: number;
}

/** Runs in the browser: measures the time from each tap or key press to the next frame. */
export function measureResponses(): void {
  const meter: ResponseMeter = Object.assign(globalThis, { slowestResponseMs: 0 });
  new PerformanceObserver((list) => {
    for (const { duration } of list.getEntries()) meter.slowestResponseMs = Math.max(meter.slowestResponseMs, duration);
  }).observe({ type: 'event', durationThreshold: 16 } as PerformanceObserverInit);
}

/** Runs an action, and returns the longest time from a tap or key press to the next frame. */
export async function slowestResponse(page: Page, action: () => Promise<unknown>): Promise<number> {
  await page.evaluate(() => ((globalThis as unknown as ResponseMeter).slowestResponseMs = 0));
  await action();
  await page.waitForTimeout(1000);
  return page.evaluate(() => (globalThis as unknown as ResponseMeter).slowestResponseMs);
}

/** Opens a menu of 1,000 products, adds some of them to the cart, and searches the menu. */
export async function measureMenu(
  browser: Browser,
  address: string,
  processorSlowdown: number,
  prepare: (context: BrowserContext) => Promise<void>,
): Promise<MenuSpeed> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  await prepare(context);
  await context.addInitScript(measureResponses);
  const page = await context.newPage();
  await page.goto(address);
  const banner = page.locator('.posters button').first();
  await banner.waitFor();
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: processorSlowdown });

  const begin = performance.now();
  await banner.click();
  const addButtons = page.locator('app-vendor-menu .add');
  await addButtons.first().waitFor();
  const firstDishMs = performance.now() - begin;
  const addWhileLoadingMs = await slowestResponse(page, () => addButtons.nth(2).click());
  await page.locator('app-app-download button').click();
  await page.locator('.dock .pill:enabled').waitFor();
  await page.locator('app-product-list-item').nth(999).waitFor({ state: 'attached' });
  const searchField = page.locator('app-menu-search input').first();
  const speed = {
    'first dish': firstDishMs,
    'add while it loads': addWhileLoadingMs,
    'add far down': await slowestResponse(page, () => addButtons.nth(600).click()),
    'open categories': await slowestResponse(page, () => page.locator('.dock .pill').click()),
    'go to category': await slowestResponse(page, () => page.locator('app-category-list .choice').nth(20).click()),
    search: await slowestResponse(page, async () => {
      await searchField.fill('bread');
      await searchField.press('Enter');
    }),
    'end search': await slowestResponse(page, async () => {
      await searchField.fill('');
      await searchField.press('Enter');
    }),
  };
  await context.close();
  return speed;
}
