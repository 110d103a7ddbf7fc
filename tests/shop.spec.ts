/*
 * Drives the shop in a browser as one customer and compares the pages with the product data in
 * `shop.json`, from which names, option ids and reviews are taken. Each test starts with
 * `openShop`, and those about a single product usually go on through `openProduct`. The `demo`
 * fixture holds answers back, and its record of requests shows what was really sent, such as one
 * request for a double click. Locators are looked up anew at each use, so they follow the list as
 * it grows.
 */
import type { Page } from '@playwright/test';
import goods from '../server/data/life/shop.json' with { type: 'json' };
import { openHomePage, expect, frontPage, test, toast } from './fixtures.ts';

const maren = 'maren.oduya@example.com';
/**
 * Takes the first product in file order whose name begins with the text, in the same upper and
 * lower case. The `!` only quiets the compiler: a name that is not in the data gives undefined,
 * and the test breaks at the first use of it.
 */
const product = (name: string) => goods.products.find((item) => item.name.startsWith(name))!;
const dayPack = product('Day pack');

/**
 * A plain string matches any part of the accessible name, whatever its case; a click fails if
 * several buttons match.
 */
const button = (page: Page, name: string | RegExp) => frontPage(page).getByRole('button', { name });
const heading = (page: Page, name: string) => frontPage(page).getByRole('heading', { name });
const names = (page: Page) => frontPage(page).locator('app-product-list-item .opens');

async function openShop(page: Page): Promise<void> {
  await openHomePage(page, maren);
  await button(page, 'Menu').click();
  await page.getByRole('button', { name: /^Shop/ }).click();
  await page.getByRole('button', { name: /^Browse the shop/ }).click();
  await expect(heading(page, 'Bestsellers')).toBeVisible();
}

/**
 * Goes through the search, so one step back from the product leads to the search results. The name
 * must fit a single button there.
 */
async function openProduct(page: Page, name: string): Promise<void> {
  await button(page, 'Search').click();
  await frontPage(page).getByRole('searchbox').fill(name);
  await button(page, name).click();
  await expect(heading(page, name)).toBeVisible();
}

test('a sub-category lists its own products only, and what goes into the cart keeps its place in the list', async ({
  demo,
  page,
}) => {
  const action = 'Product/GetProductsByCategories';
  // `last()` is resolved at each call, so every call goes to the row that is last by then and can
  // bring the next ten.
  const scrollToEnd = () => names(page).last().scrollIntoViewIfNeeded();
  await openShop(page);
  await button(page, 'Kitchen & table').click();
  await expect(heading(page, 'Kitchen & table')).toBeVisible();
  await expect(names(page)).toHaveCount(10);
  // Prepared only after the first ten rows are there, so that the delay falls on the request for
  // the second page.
  await demo.prepareAnswer(action, { delay: 1500 });
  await scrollToEnd();
  // Two requests mean that the second page is on its way. Leaving the category earlier could mean
  // that no late answer ever comes.
  await expect.poll(async () => (await demo.requests(action)).length).toBe(2);
  await button(page, 'Table & glass').click();
  await expect(heading(page, 'Table & glass')).toBeVisible();
  await page.waitForTimeout(2000); // gives the late page time to come
  const ofTable = goods.products.filter(({ category }) => category === 1503);
  // This check passes as soon as the count fits, so without the pause it could succeed before rows
  // of the parent category were added.
  await expect(names(page)).toHaveCount(ofTable.length);

  await page.goBack();
  await button(page, 'Kitchen & table').click();
  await expect(heading(page, 'Kitchen & table')).toBeVisible();
  await expect(names(page)).toHaveCount(10);
  await scrollToEnd();
  await expect(names(page)).toHaveCount(20);
  // `nth` counts from zero: this is the thirteenth card, beyond the first ten. If adding to the
  // cart took the list back to its first page, the card would be gone.
  const card = frontPage(page).locator('article').nth(12);
  await card.getByRole('button', { name: 'Add' }).click();
  const remove = frontPage(page).getByRole('button', { name: 'Remove' });
  await expect(remove).toHaveCount(1);
  await expect(card).toBeInViewport();
  await scrollToEnd();
  await expect(names(page)).toHaveCount(30);
  // Counted again after the third page has come: new rows must neither wipe out the card's state
  // nor repeat it.
  await expect(remove).toHaveCount(1);
});

test('goods go into the cart once and as chosen, those beside them without these choices', async ({ demo, page }) => {
  const action = 'ShoppingCart/AddProductToCart_Details';
  const sheet = page.locator('ion-action-sheet');
  const add = frontPage(page).locator('ion-footer').getByRole('button', { name: 'Add to cart' });
  await openShop(page);
  await openProduct(page, dayPack.name);
  await add.click();
  await expect(toast(page)).toContainText('Please choose: Colour.');

  const choose = (name: string) => frontPage(page).getByRole('radio', { name }).click();
  await choose('Ochre');
  // The second tap on the same colour must not take the choice back. The check below needs exactly
  // one checked radio on the page, so it has to come before a size is chosen.
  await choose('Forest');
  await choose('Forest');
  await expect(frontPage(page).getByRole('radio', { checked: true })).toHaveAccessibleName('Forest');
  await choose('22 litres [+$ 12.00]');
  for (const buckle of ['Brass', 'Magnet']) {
    await frontPage(page).locator('ion-select').click();
    await sheet.getByRole('radio', { name: buckle }).click();
    // The next round opens a sheet again, and a closing one that is still in the page could be
    // taken for it.
    await expect(sheet).toHaveCount(0);
  }
  await choose('Otter');
  await expect(frontPage(page).locator('ion-footer')).toContainText('109.00');
  await add.dblclick();
  const line = frontPage(page).locator('.ware');
  await expect(line).toContainText(['Colour: Forest']);
  await expect(line).toContainText(['Buckle: Magnet']);
  await expect(line.locator('.price')).toHaveText(/109.00$/);

  const { id } = dayPack;
  const [colour, size, buckle, patch] = dayPack.options!;
  // Pairs each option with the position of its chosen value, counted from zero: Forest is value 1
  // of the colours, Magnet value 2 of the buckles. This relies on the order of options in the
  // data.
  const chosen = [
    [colour, 1],
    [size, 1],
    [buckle, 2],
    [patch, 1],
  ] as const;
  await page.goBack();
  const plain = dayPack.alsoBought.map((other) => goods.products.find((item) => item.id === other)!);
  // A product without options can be added straight from its tile, and its request must carry an
  // empty list of choices.
  const { name } = plain.find(({ options }) => !options)!;
  await frontPage(page).locator('.dish-tile', { hasText: name }).getByRole('button', { name: 'Add to cart' }).click();
  await expect(line).toHaveCount(2);
  // The skipped first request is the attempt that was refused for want of a colour. `first` comes
  // from the double click, `others` holds what followed.
  const [, first, ...others] = (await demo.requests(action)).map(({ request }) => request as { s: object });
  // Comparing the array of keys fixes their order as well as their names.
  expect(Object.keys(first)).toEqual(['c', 'cid', 'r', 's']);
  expect(first.s).toEqual(
    chosen.map(([option, at]) => ({
      ProductAttributeSelectedValues: [
        { CustomerEnterQuantity: '1', ProductAttributeSelectedValueId: option.values[at].id, ProductId: id },
      ],
      ProductId: id,
      UpdatedShoppingCartItemId: id,
      ProductAttributeMappingId: option.id,
    })),
  );
  // Exactly one more request, with no choices: a second one from the double click would show up
  // here, as would Day pack's options sent along with its neighbour.
  expect(others.map(({ s }) => s)).toEqual([[]]);
});

test('a product that opens in the place of another brings its own things only', async ({ demo, page }) => {
  await openShop(page);
  await openProduct(page, dayPack.name);
  await frontPage(page).getByText('Reviews', { exact: true }).click();
  await expect(frontPage(page).locator('.review')).toHaveCount(5);
  await button(page, 'See all reviews').click();
  await expect(frontPage(page).locator('.review')).toHaveCount(7);
  // The filter contains the shortened ending, so this locator stops matching once the text is
  // unfolded. The full text is therefore looked for on the page.
  const longText = frontPage(page).locator('.review', { hasText: 'Carried it for a year, no tear...' });
  await longText.getByRole('button', { name: 'Show more' }).click();
  await expect(frontPage(page).getByText('Carried it for a year, no tears')).toBeVisible();
  await expect(button(page, 'Show less')).toHaveCount(1);
  await page.goBack();

  // Set before Day pack is opened anew, so that its reviews are still under way when the next
  // product takes its place.
  await demo.prepareAnswer('Product/ProductReviews', { delay: 1500 });
  const [next] = dayPack.alsoBought.map((id) => goods.products.find((item) => item.id === id)!);
  await page.goBack();
  await button(page, dayPack.name).click();
  await frontPage(page).locator('.opens', { hasText: next.name }).click();
  await expect(heading(page, next.name)).toBeVisible();
  await page.waitForTimeout(2000); // gives the late reviews time to come
  await frontPage(page).getByText('Reviews', { exact: true }).click();
  // An array in `toHaveText` demands the same number and order, so a leftover review of Day pack
  // would fail the check.
  await expect(frontPage(page).locator('.review h3')).toHaveText(next.reviews.slice(0, 5).map(({ name }) => name));
});

test('a product’s page shows, and sells, the product that was opened last', async ({ page }) => {
  const [razor, lotion] = [product('Safety razor'), product('Body lotion')];
  const line = frontPage(page).locator('.ware');
  await openShop(page);
  await openProduct(page, razor.name);
  await frontPage(page).locator('.dish-tile .opens', { hasText: lotion.name }).first().click();
  await expect(heading(page, lotion.name)).toBeVisible();
  const add = frontPage(page).locator('ion-footer').getByRole('button', { name: 'Add to cart' });
  await add.click();
  await expect(line).toHaveCount(1);
  await page.goBack();
  // Back from the cart, the same button must add the lotion again. The cart then has one line with
  // quantity 2, not a second line for the razor.
  await add.click();
  await expect(line.getByRole('heading')).toHaveText(lotion.name);
  await expect(line.locator('b')).toHaveText('2');

  await page.goBack();
  await button(page, /^Sold by/).click();
  await names(page).filter({ hasText: 'Safety Razor' }).click();
  await expect(heading(page, razor.name)).toBeVisible();
});

test('a review is written once, and stands first on the product’s page', async ({ demo, page }) => {
  const action = 'Product/ProductReviewsAdd';
  const post = () => button(page, 'Post review');
  await openShop(page);
  await openProduct(page, dayPack.name);
  await frontPage(page).getByText('Reviews', { exact: true }).click();
  await button(page, 'Write a review').click();
  await frontPage(page).getByLabel('Give your review a title').fill('It’s 1st');
  await post().click();
  // The three errors answer to what is put right below: a title with a digit, a missing text and a
  // missing rating.
  await expect(frontPage(page).locator('.error')).toHaveCount(3);
  await frontPage(page).getByLabel('Give your review a title').fill('Still here');
  await frontPage(page).getByLabel('Tell us about your experience').fill('Holds two dinners');
  await frontPage(page).getByRole('radio', { name: '5 / 5' }).click();
  await frontPage(page).getByRole('radio', { name: '4 / 5' }).click();

  // The request does reach the server and is handled there; only the reply is lost. With `times:
  // 1` the next attempt passes normally.
  await page.route(`**/${action}`, (route) => route.fetch().then(() => route.abort('connectionreset')), { times: 1 });
  await post().dblclick();
  await expect(toast(page)).toBeVisible();
  await post().dblclick(); // after a lost reply the typed text is still there
  await expect(toast(page)).toContainText('Thank you for your review.');
  await expect(frontPage(page).getByLabel('Give your review a title')).toHaveValue('');
  // One request for each double click, and none for the incomplete form. Both reached the server,
  // yet the review may appear only once below.
  expect(await demo.requests(action)).toHaveLength(2);
  await page.goBack();
  const reviews = frontPage(page).locator('.review');
  await expect(reviews.first()).toContainText('Holds two dinners');
  await expect(reviews.filter({ hasText: 'Holds two dinners' })).toHaveCount(1);
});

test('a friend gets one mail about a product', async ({ demo, page }) => {
  const action = 'Product/ProductEmailAFriendSend';
  await openShop(page);
  await openProduct(page, dayPack.name);
  await button(page, 'Email a friend').click();
  const field = (name: string) => frontPage(page).getByLabel(name);
  await expect(field('Your email')).toHaveValue(maren);
  // This address has no dot after the @, and the message below contains a digit, so each field
  // brings one error.
  await field('Your friend’s email').fill('ab@shop');
  await field('Message').fill('Look, 2 foxes');
  await button(page, 'Send').click();
  await expect(frontPage(page).locator('.error')).toHaveText([
    /^Check this email address/,
    'Write your message in words, without numbers or symbols.',
  ]);
  // Both errors must be found before anything is sent.
  expect(await demo.requests(action)).toEqual([]);

  await field('Your friend’s email').fill('tomas@shop.example');
  // Accented and Arabic letters, a comma and a full stop are all accepted as words.
  await field('Message').fill('Mira, está ممتاز.');
  await button(page, 'Send').dblclick();
  await expect(toast(page)).toContainText('Your friend has mail.');
  await expect(field('Your friend’s email')).toHaveValue('');
  await expect(field('Your email')).toHaveValue(maren);
  // Narrowed to this recipient, since other mails may have been sent. A single entry proves that
  // the double click sent one mail.
  const mails = (await demo.sentMessages()).filter(({ to }) => to === 'tomas@shop.example');
  expect(mails).toEqual([expect.objectContaining({ text: expect.stringContaining(dayPack.name) as unknown })]);
});
