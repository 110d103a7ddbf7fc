/*
 * Checks the home page and the pages around it: lists of vendors, filters, sorting, bookmarks,
 * shelves, pictures and translated text. Tests line up delayed or failing answers through `demo`
 * before the action that triggers the request, because each prepared answer is used up by one
 * request. They then compare what the page shows with the requests that were recorded. Where a
 * late answer or an old list could hide a mistake, the order of waiting and checking matters.
 */
import type { Locator, Page } from '@playwright/test';
import { openAsCustomer, openHomePage, expect, frontPage, openWithState, test } from './fixtures.ts';

/**
 * Counts only cards that contain an `.opens` element; a `.shop` without one is left out of all the
 * counts below.
 */
const vendors = (page: Page): Locator => frontPage(page).locator('app-near-by-vendors .shop:has(.opens)');
const search = { action: 'FoodDeliveryHome/GetFoodDeliveryNearByVendor' };

/** Scrolls the visible page to its end. */
const scrollToEnd = (page: Page) =>
  frontPage(page)
    .locator('ion-content')
    .first()
    .evaluate(async (content: HTMLIonContentElement) => content.scrollToBottom(0));

test('the vendors near by come page by page to the last one, also when a page fails once', async ({ demo, page }) => {
  // Answers are used up in the order in which they were prepared. This nearly normal one serves
  // the first page, so that the failure falls on the second.
  await demo.prepareAnswer(search.action, { delay: 1 });
  await demo.prepareAnswer(search.action, { status: 500 }); // the request for the second page fails
  await openHomePage(page, 'bram.okafor@example.com');
  await expect(vendors(page)).toHaveCount(10);
  // A single scroll may come too early to start loading, so scrolling is repeated until the failed
  // request is on record.
  await expect(async () => {
    await scrollToEnd(page);
    expect((await demo.requests(search.action)).map(({ status }) => status)).toContain(500);
  }).toPass();
  // At the end of the list another scroll to the end moves nothing, so the wheel first goes up a
  // little. The pointer must be over the content for that. The short timeout ends each round soon,
  // since 10 rows become 23 only over several pages.
  await expect(async () => {
    await frontPage(page).locator('ion-content').first().hover();
    await page.mouse.wheel(0, -50);
    await scrollToEnd(page);
    await expect(vendors(page)).toHaveCount(23, { timeout: 1000 });
  }).toPass();

  const names = await vendors(page).locator('h3').allTextContents();
  // A page that was added twice would repeat names and make the set smaller than 23.
  expect(new Set(names).size).toBe(23);
  const positions = (await demo.requests(search.action)).map(
    ({ request }) => (request as { a: { startIndex: number } }).a.startIndex,
  );
  // The failed page is asked for again from the same position: 0, then 10, then 10 once more.
  // Moving on to 20 would leave out ten vendors.
  expect(positions.slice(0, 3)).toEqual([0, 10, 10]);
});

test('a first start asks for vendors while its texts are on their way, and again if that fails', async ({
  demo,
  page,
}) => {
  await demo.prepareAnswer('Common/FetchLocaleResources', { delay: 500 });
  await demo.prepareAnswer(search.action, { status: 500 });
  await openHomePage(page, 'bram.okafor@example.com');
  await expect(vendors(page)).toHaveCount(10);
  expect((await demo.requests(search.action)).map(({ status }) => status)).toEqual([500, 200]);
  // The search is certain to be in this list, as its two requests were just checked, so `indexOf`
  // cannot pass below with -1.
  const asked = (await demo.journal()).map(({ action }) => action);
  // `GetAppLoadInformation` is sent only after the labels have loaded.
  expect(asked.indexOf(search.action)).toBeLessThan(asked.indexOf('Common/GetAppLoadInformation'));
});

test('after a start without a line, "Try again" brings all rows of the home page', async ({ page }) => {
  await openHomePage(page, 'bram.okafor@example.com');
  await expect(vendors(page)).toHaveCount(10);
  // Only calls to the API are cut off; the page itself still loads and can offer the button.
  await page.route('**/c1/api/**', (route) => route.abort());
  await page.goto('/');
  const retry = frontPage(page).getByRole('button', { name: 'Try again' });
  await expect(retry).toBeVisible();
  await page.unroute('**/c1/api/**');
  await retry.click();
  await expect(vendors(page)).toHaveCount(10);
  // These rows come besides the vendors, so a retry that repeated only the vendor search would
  // fail here.
  for (const name of ['Categories', 'Brands', 'Desserts']) {
    await expect(frontPage(page).getByRole('heading', { name })).toBeVisible();
  }
});

test('the home page opens with what it showed last, but never for another kind of shop', async ({ demo, page }) => {
  await openHomePage(page, 'bram.okafor@example.com');
  await expect(vendors(page)).toHaveCount(10);
  // Holds the fresh answer back for three seconds. In that time the page can only show the two
  // cards it kept, and then the ten from the server replace them.
  await demo.prepareAnswer(search.action, { delay: 3000 });
  await page.goto('/');
  await expect(vendors(page)).toHaveCount(2);
  await expect(vendors(page)).toHaveCount(10);

  await demo.prepareAnswer(search.action, { delay: 3000 });
  await frontPage(page).getByRole('button', { name: 'Change' }).click();
  await page.locator('ion-modal').getByRole('button', { name: 'Pharmacies' }).click();
  await expect(frontPage(page).getByRole('heading', { name: 'Pharmacies', exact: true })).toBeVisible();
  // While the answer for pharmacies is held back, no card may be there, not even the kept
  // restaurants.
  await expect(vendors(page)).toHaveCount(0);
  await expect(vendors(page).first()).toBeVisible();
});

test('meal plans that another page leads to take the place of the restaurants', async ({ page }) => {
  await openHomePage(page, 'bram.okafor@example.com');
  const restaurant = await vendors(page).locator('h3').first().textContent();
  await openWithState(page, '/our-meal-and-plans');
  await frontPage(page).getByRole('button', { name: 'See the meal plans' }).click();
  await expect(frontPage(page).getByRole('heading', { name: 'Tiffin And Meal Plans', exact: true })).toBeVisible();
  // An empty list would also satisfy the next check, so a vendor has to be visible first.
  await expect(vendors(page).first()).toBeVisible();
  await expect(vendors(page).filter({ hasText: restaurant! })).toHaveCount(0);
});

test('a guest sees vendors though the browser’s question for the position stands unanswered', async ({ page }) => {
  // Runs before the page's own scripts at every load, so it also holds for the later `goto`. The
  // replacement calls neither callback, just like a question that nobody answers.
  await page.addInitScript(() => (navigator.geolocation.getCurrentPosition = () => undefined));
  await page.goto('/select-top-category');
  await frontPage(page).getByRole('button', { name: 'Restaurants' }).click();
  await expect(vendors(page)).toHaveCount(10);
  await frontPage(page).getByRole('button', { name: 'Change' }).click();
  await page.locator('ion-modal').getByRole('button', { name: 'Pharmacies' }).click();
  await expect(frontPage(page).getByRole('heading', { name: 'Pharmacies', exact: true })).toBeVisible();
  await expect(vendors(page)).toHaveCount(0);
  await expect(vendors(page).first()).toBeVisible();

  await page.goto('/app/tabs/servicehome');
  await expect(frontPage(page).locator('app-provider-cards .opens').first()).toBeVisible();
});

test('filters ask the server, and a late answer to an earlier wish changes nothing', async ({ demo, page }) => {
  await openHomePage(page, 'bram.okafor@example.com');
  const chip = (name: string) => frontPage(page).getByRole('button', { name });
  await chip('Rated 4.0+').click();
  await expect(chip('Rated 4.0+')).toHaveAttribute('aria-pressed', 'true');
  // The request follows the tap with some delay, so the latest one is polled. `startIndex: 0`
  // shows that a filter starts the list from its beginning.
  await expect
    .poll(async () => (await demo.requests(search.action)).at(-1)?.request)
    .toMatchObject({
      a: { IsRating: true, startIndex: 0 },
    });
  // `allTextContents` does not wait. On an empty list the loop below would check nothing and still
  // pass.
  await expect(vendors(page).first()).toBeVisible();
  for (const rating of await vendors(page).locator('.rating').allTextContents()) {
    expect(Number.parseFloat(rating)).toBeGreaterThanOrEqual(4);
  }
  await chip('Rated 4.0+').click();

  await chip('Pickup').click();
  await expect(chip('Pickup')).toHaveAttribute('aria-pressed', 'true');
  await expect(vendors(page).first()).toBeVisible();
  const toFetch = await vendors(page).locator('h3').allTextContents();
  // The delay falls on the request for Delivery. Pickup is chosen again at once, so its answer
  // comes first and the one for Delivery arrives when it is no longer wanted.
  await demo.prepareAnswer(search.action, { delay: 1500 });
  await chip('Delivery').click();
  await chip('Pickup').click();
  await page.waitForTimeout(2000); // gives the late reply time to come
  // Compares once, without retries, and in order: the late reply has had its time, so the list
  // must already be right.
  expect(await vendors(page).locator('h3').allTextContents()).toEqual(toFetch);
});

test('vendors stay sorted while the customer looks at one of them, until others are looked for', async ({ page }) => {
  await openHomePage(page, 'bram.okafor@example.com');
  await expect(vendors(page)).toHaveCount(10);
  const sort = frontPage(page).getByRole('button', { name: 'Sort' });
  const names = () => vendors(page).locator('h3').allTextContents();
  const nearest = await names();
  await sort.click();
  await page.getByRole('radio', { name: 'Farthest first' }).click();
  await page.getByRole('button', { name: 'Apply' }).click();
  // The same ten names in reverse: sorting rearranges the vendors that are on the page.
  const farthestFirst = nearest.toReversed();
  await expect.poll(names).toEqual(farthestFirst);

  await vendors(page).first().locator('.opens').click();
  // Waiting starts before the click; otherwise a quick response could be over before anyone
  // listened for it.
  const bookmarked = page.waitForResponse('**/AddDeleteVendorBookmark');
  await page.locator('app-food-delivery-vendor-details').getByRole('button', { name: 'Favourite' }).first().click();
  await bookmarked;
  const news = page.waitForResponse(`**/${search.action}`);
  await page.goBack();
  // Without this, the check of the order could pass on the old list before the new answer had
  // arrived.
  await news;
  await expect(sort).toHaveClass(/chosen/);
  await expect.poll(names).toEqual(farthestFirst);
  await frontPage(page).getByRole('button', { name: 'Pickup' }).click();
  await expect(sort).not.toHaveClass(/chosen/);
});

test('a bookmark stays only when the server takes it', async ({ demo, page }) => {
  await openHomePage(page, 'bram.okafor@example.com');
  const mark = vendors(page).first().getByRole('button', { name: 'Bookmark' });
  const toast = page.locator('ion-toast').last(); // the previous message may still be closing
  // One refusal comes as an error text in the body, the other as a failed status. Each serves one
  // tap, so the third tap further down reaches the normal answer.
  for (const refusal of [{ body: { e: 'Not today.' } }, { status: 500 }]) {
    await demo.prepareAnswer('FoodDeliveryHome/AddDeleteVendorBookmark', refusal);
    await mark.click();
    await expect(toast).toHaveClass(/error/);
    await expect(mark).toHaveAttribute('aria-pressed', 'false');
  }
  await mark.click();
  await expect(mark).toHaveAttribute('aria-pressed', 'true');

  const name = await vendors(page).first().locator('h3').innerText();
  await frontPage(page).getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('button', { name: 'My account' }).click();
  await page.getByRole('button', { name: 'Favourite places' }).click();
  const card = frontPage(page).locator('.shop', { hasText: name });
  await expect(card).toContainText('Restaurant');
  await card.getByRole('button', { name: 'Bookmark' }).click();
  await expect(card).toHaveCount(0);
  await page.goBack();
  // The bookmark was removed on another page, and the home page must show that after going back.
  await expect(mark).toHaveAttribute('aria-pressed', 'false');
});

test('a tap on a heart takes a dish off the favourites, and opens nothing', async ({ demo, page }) => {
  await openAsCustomer(page, demo, 1001, '/food-delivery-favourite-items');
  const dishes = frontPage(page).locator('.dish-tile');
  // Read before the tap, because `first()` means another dish once this one has gone.
  const name = await dishes.first().locator('h3').innerText();
  await dishes.first().getByRole('button', { name: 'Favourite' }).click();
  await expect(dishes.filter({ hasText: name })).toHaveCount(0);
  // Another dish must still be there, so the missing name is not just the result of an empty list.
  await expect(dishes.first()).toBeVisible();
  await expect(page.locator('ion-modal')).toHaveCount(0);
});

test('the shelves of the home page lead on to all there is, and down to its vendors', async ({ demo, page }) => {
  await openHomePage(page, 'maren.oduya@example.com');
  const seeAll = (shelf: string) =>
    frontPage(page).locator('app-shelf-head', { hasText: shelf }).getByRole('button', { name: 'See all' }).click();
  // `exact` keeps "Pizza" from also matching "Neapolitan Pizza".
  const tile = (name: string) => frontPage(page).getByRole('button', { name, exact: true });
  const lastSearch = async () => ((await demo.requests(search.action)).at(-1)!.request as { a: object }).a;

  await seeAll('Categories');
  await expect(frontPage(page).getByRole('heading', { name: 'All categories' })).toBeVisible();
  await tile('Pizza').click();
  await expect(frontPage(page).locator('.shop:has(.opens)').first()).toBeVisible();
  expect(await lastSearch()).toMatchObject({ CategoryId: 1, SecondaryCategoryId: null, startIndex: 0, ViewAll: true });
  await tile('Neapolitan Pizza').click();
  // The narrower category replaces the wider one: `CategoryId` goes from 1 back to null while
  // `SecondaryCategoryId` becomes 2.
  await expect.poll(lastSearch).toMatchObject({ CategoryId: null, SecondaryCategoryId: 2, startIndex: 0 });
  await expect(tile('Neapolitan Pizza')).toHaveCount(0);
  await page.goBack();
  await page.goBack();

  await seeAll('Brands');
  await frontPage(page).locator('.kinds button').first().click();
  // `toMatchObject` tells null from a missing field, so both categories must be sent as null when
  // a brand is chosen.
  await expect
    .poll(lastSearch)
    .toMatchObject({ CategoryId: null, SecondaryCategoryId: null, BrandId: expect.any(Number) });
});

test('pictures that failed come when the connection is back, or when their page is entered', async ({
  context,
  page,
}) => {
  const everyPicture = /\.(jpg|png|webp|svg)(\?|$)/;
  // Counts pictures whose loading has ended without an image. One that is still loading has
  // `complete` false and is not counted.
  const failed = () =>
    frontPage(page)
      .locator('main img')
      .evaluateAll((all: HTMLImageElement[]) => all.filter((item) => item.complete && !item.naturalWidth).length);
  await page.route(everyPicture, (route) => route.abort());
  await openHomePage(page, 'maren.oduya@example.com');
  await expect.poll(failed).toBeGreaterThan(0);
  await context.setOffline(true);
  // The block is lifted while the browser is offline, so that the return of the connection is what
  // brings the pictures.
  await page.unroute(everyPicture);
  await context.setOffline(false);
  await expect.poll(failed).toBe(0);

  await page.route(everyPicture, (route) => route.abort());
  await page.reload();
  await expect.poll(failed).toBeGreaterThan(0);
  await frontPage(page).getByRole('button', { name: 'What would you like today?' }).click();
  await page.waitForURL(/search/);
  // This time the connection never drops. The block ends while the search page is in front, so
  // entering the home page again has to start the loading.
  await page.unroute(everyPicture);
  await page.goBack();
  await expect.poll(failed).toBe(0);
});

/** Turns all texts into capitals, now and later, in the way in which Chrome translates a page. */
function translate(): void {
  // Collects all the text nodes before replacing any, since changing the tree would disturb the
  // walker on its way.
  const translateWithin = (root: Node) => {
    const texts = document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
    const found: Text[] = [];
    while (texts.nextNode()) found.push(texts.currentNode as Text);
    // A tree walker never returns its own root, so a text node that was added by itself has to be
    // included here.
    if (root instanceof Text) found.push(root);
    // Texts inside a `font` are already translated. Without this test each inserted element would
    // set off the observer again, without end.
    for (const text of found.filter(({ data, parentElement }) => data.trim() && !parentElement?.closest('font'))) {
      const translation = document.createElement('font');
      translation.textContent = text.data.toUpperCase();
      // The original node leaves the document, so anything written to it later no longer shows on
      // the page.
      text.replaceWith(translation);
    }
  };
  translateWithin(document.querySelector('ion-app')!);
  // Watches for added nodes only, not for changes inside an existing text. Nodes that have been
  // removed again by the time of the call are passed over.
  new MutationObserver((changes) =>
    changes.flatMap(({ addedNodes }) => [...addedNodes]).forEach((node) => node.isConnected && translateWithin(node)),
  ).observe(document.querySelector('ion-app')!, { childList: true, subtree: true });
}

test('a page that the browser translates still shows what changes', async ({ page }) => {
  await openHomePage(page, 'bram.okafor@example.com');
  await expect(vendors(page)).toHaveCount(10);
  // The function is sent to the browser as source text, so it can use nothing that is declared
  // outside it.
  await page.evaluate(translate);
  await frontPage(page).getByRole('button', { name: 'Change' }).click();
  await page.locator('ion-modal').getByRole('button', { name: 'Pharmacies' }).click();
  // The role lookup ignores case and finds the translated heading, while `toHaveText` insists on
  // capitals.
  await expect(frontPage(page).getByRole('heading', { name: 'Pharmacies' }).first()).toHaveText('PHARMACIES');

  await openWithState(page, '/food-delivery-vendor-details', { Id: '1' });
  const dish = frontPage(page).locator('.dish', { hasText: 'Tiramisu' });
  await dish.getByRole('button', { name: /^Add / }).click();
  // The accessible name still reads "Remove" in mixed case, while the visible text must be the
  // translated one.
  await expect(dish.getByRole('button', { name: /^Remove / })).toHaveText('REMOVE');
});
