/*
 * Plays a customer who fills, changes and empties the cart from the dish cards, and compares three
 * views of it: the count on the card, the badge in the banner and the journal of requests. A test
 * brings the server into a state with demo.runCommand or demo.prepareAnswer, then taps, then waits
 * for what the page shows. That order matters, because a prepared answer has to be there before
 * the request it is meant for. Locators are looked up again on use, so one constant serves before
 * and after the page has changed.
 */
import type { Locator, Page } from '@playwright/test';
import type { Demo } from './fixtures.ts';
import { openHomePage, expect, frontPage, modal, stored, test, toast } from './fixtures.ts';

/**
 * Signs in as customer 1001, the id that the commands fill the cart for and that the add request
 * has to carry.
 */
const maren = 'maren.oduya@example.com';
/**
 * Written with its controller, as prepareAnswer, requests and the URL pattern need it; changes()
 * returns only the part after the slash.
 */
const addAction = 'FoodDeliveryShoppingCart/AddProductToCart_Catalog';

/** The first card of a dish on the visible page. */
const card = (page: Page, name: string) =>
  frontPage(page)
    .locator('app-product-list-item article')
    .filter({ has: page.getByRole('button', { name, exact: true }) })
    .first();
/** The add button of a dish, while no request is running. */
const add = (dish: Locator) =>
  dish.getByRole('button', { name: /^Add / }).and(dish.page().locator(':not([aria-busy=true])'));
/**
 * The count stands in the card while the dish is in the cart. Once the last unit is gone, the add
 * button is expected instead.
 */
const units = (dish: Locator) => dish.locator('b');
/**
 * Matches only the start of the name, so the button is found whatever follows "Cart". Its text is
 * empty, not 0, when the cart is empty.
 */
const badge = (page: Page) => frontPage(page).getByRole('banner').getByRole('button', { name: /^Cart/ });
const question = (page: Page) => page.getByRole('alertdialog');

/** The requests that change the cart, the oldest first. */
async function changes(demo: Demo): Promise<string[]> {
  const actions = (await demo.journal()).map(({ action }) => action.split('/')[1]);
  // The pattern has no anchors, so it also finds FoodDeliveryAddProductToCartDetails, the request
  // for a dish with options.
  return actions.filter((action) => /ToCart|FromCart|ClearCart/.test(action));
}

test('one tap on a dish is one unit, up and down, also when it comes twice', async ({ demo, page }) => {
  await openHomePage(page, maren);
  const dish = card(page, 'Tiramisu');
  // Both clicks of a double click go out without a wait between them, so the page itself has to
  // ignore the second.
  await add(dish).dblclick();
  await expect(toast(page)).toContainText('Added to your cart');
  await expect(units(dish)).toHaveText('1');
  await expect(badge(page)).toHaveText('1');
  // Takes the first request apart and collects the others, so the empty rest below proves that
  // exactly one was sent.
  const [{ request }, ...more] = await demo.requests(addAction);
  expect(more).toEqual([]);
  const line = { shoppingCartTypeId: 1, customerId: 1001, forceredirection: false, ClearCart: false };
  expect(request).toMatchObject({ a: { ...line, quantity: 1, DeleteQuantityFlag: false } });

  await dish.getByRole('button', { name: 'One more' }).press('Enter');
  await expect(units(dish)).toHaveText('2');
  await dish.getByRole('button', { name: 'One less' }).click();
  await expect(units(dish)).toHaveText('1');
  // While a unit remains, taking one away is the same action as adding, with quantity -1 and the
  // delete flag set.
  expect((await demo.requests(addAction)).at(-1)?.request).toMatchObject({
    a: { ...line, quantity: -1, DeleteQuantityFlag: true },
  });
  // At one unit the button removes the whole line through RemoveProductFromCart, and a double tap
  // must again count once.
  await dish.getByRole('button', { name: 'One less' }).dblclick();
  await expect(toast(page)).toContainText('Removed from your cart');
  await expect(add(dish)).toBeVisible();
  await expect(badge(page)).toHaveText('');
  // The three adds are +1, +1 and -1; the last tap is the removal. A double tap that got through
  // would make the list longer.
  expect(await changes(demo)).toEqual([...Array<string>(3).fill('AddProductToCart_Catalog'), 'RemoveProductFromCart']);
  // A reload drops what the page held in memory, so the empty cart has to come out of a fresh load
  // as well.
  await page.reload();
  await expect(add(card(page, 'Tiramisu'))).toBeVisible();
});

for (const { shopType, other, answer } of [
  { shopType: 'Restaurants', other: 'Gulab Jamun', answer: 'in words' },
  { shopType: 'Pharmacies', other: 'Fever Syrup For Children', answer: 'with a failure' },
]) {
  test(`a dish of another vendor takes the cart only when the customer agrees; asked ${answer}`, async ({
    demo,
    page,
  }) => {
    // Two units from another vendor are what makes the server object to the dish added below.
    await demo.runCommand('customer', 'fills cart', { customerId: 1001, dishes: { 111001: 2 } });
    await openHomePage(page, maren, 'Home', shopType);
    const dish = card(page, other);
    // Holds the answer back for 1.5 seconds, long enough to leave the page before it arrives.
    await demo.prepareAnswer(addAction, { delay: 1500 });
    // Starts waiting before the tap, so the response can't be missed. Within the test this name
    // hides the loop's answer, which only the title uses.
    const answer = page.waitForResponse(`**/${addAction}`);
    await add(dish).click();
    await badge(page).click(); // leaves the page, so the question must not open
    await answer;
    await frontPage(page).getByRole('button', { name: 'Back' }).click();

    await add(dish).click();
    await expect(question(page)).toContainText('Your cart holds dishes from The Long Table.');
    // Taps the corner outside the dialog. The question must stay open, or the tap on "No" below
    // finds nothing.
    await page.mouse.click(5, 5);
    await question(page).getByRole('button', { name: 'No' }).click();
    await expect(add(dish)).toBeVisible();
    await expect(badge(page)).toHaveText('2');

    await add(dish).click();
    await question(page).getByRole('button', { name: 'Clear cart' }).click();
    await expect(units(dish)).toHaveText('1');
    await expect(badge(page)).toHaveText('1');
    // The refused attempts are in the journal too, so only the last two entries belong to this
    // agreement: the cart is cleared first, then the dish is added again.
    expect((await changes(demo)).slice(-2)).toEqual(['ClearCart', 'AddProductToCart_Catalog']);
    expect((await demo.requests(addAction)).at(-1)?.request).toMatchObject({ a: { ClearCart: true } });
  });
}

// The cart starts with another vendor's dishes, so the choices also have to survive a question
// that is answered with "No".
test('what is chosen of a dish is what it costs and what goes into the cart, even after another one', async ({
  demo,
  page,
}) => {
  await demo.runCommand('customer', 'fills cart', { customerId: 1001, dishes: { 111001: 2 } });
  await openHomePage(page, maren);
  const dish = card(page, 'The Plain One');
  await add(dish).click();
  const sheet = modal(page);
  await expect(sheet.getByRole('radio', { name: /^Single/ })).toBeChecked();
  await sheet.getByRole('radio', { name: /^Triple/ }).click();
  // The egg is ticked here and unticked two taps later, so the total of 14.50 has to hold only
  // Triple and the bacon.
  await sheet.getByRole('checkbox', { name: /^Fried Egg/ }).click();
  await sheet.getByRole('checkbox', { name: /^Smoked Bacon/ }).click();
  await sheet.getByRole('checkbox', { name: /^Fried Egg/ }).click();
  const total = sheet.locator('ion-footer').getByText('$ 14.50');
  await expect(total).toBeVisible();

  const toCart = sheet.getByRole('button', { name: 'Add to cart' });
  // Sends one request despite two clicks; the journal check below would show a second one.
  await toCart.dblclick();
  await expect(question(page)).toContainText('Your cart holds dishes from The Long Table.');
  await question(page).getByRole('button', { name: 'No' }).click();
  await expect(sheet.getByRole('radio', { name: /^Triple/ })).toBeChecked();
  await expect(total).toBeVisible();
  await toCart.click();
  await question(page).getByRole('button', { name: 'Clear cart' }).click();
  await expect(modal(page)).toHaveCount(0);
  await expect(units(dish)).toHaveText('1');
  const details = 'FoodDeliveryAddProductToCartDetails';
  // The first entry is the double tap that ended in "No", the second is the next tap. After "Clear
  // cart" the cart is emptied and the same request is sent again.
  expect(await changes(demo)).toEqual([details, details, 'ClearCart', details]);

  await badge(page).click();
  await expect(frontPage(page)).toContainText('The Plain One');
  await expect(frontPage(page)).toContainText('Triple');
  await expect(frontPage(page)).toContainText('$ 14.50');

  await frontPage(page).getByRole('button', { name: 'Back' }).click();
  await dish.getByRole('button', { name: 'One more' }).click();
  // The sheet has opened afresh and is confirmed untouched, so this unit is a Single beside the
  // Triple already in the cart.
  await toCart.click();
  await expect(units(dish)).toHaveText('2');
  // Takes away the Single added last, not the Triple. The toast names the variant, and the cart
  // opened below must still hold the other.
  await dish.getByRole('button', { name: 'One less' }).click();
  await expect(toast(page)).toContainText(/Removed from your cart \(.*Single/);
  await badge(page).click();
  await expect(frontPage(page)).toContainText('Triple');
});

test('when the server fails or refuses, the card says why and goes on as before', async ({ demo, page }) => {
  await openHomePage(page, maren);
  const dish = card(page, 'Kunafa');
  // Four ways to fail: a bare status gives the general text; listed errors are joined, and "No
  // spoons" gets its missing full stop; a message in a successful answer is shown as it is; an
  // empty cart without a message counts as a failure.
  for (const { answer, text } of [
    { answer: { status: 500 }, text: 'Something went wrong on our side.' },
    {
      answer: { status: 400, body: { errors: { Error: ['No spoons', 'No plates.'] } } },
      text: 'No spoons. No plates.',
    },
    { answer: { body: { shoppingCart: [], ErrorMessage: 'Eaten.', ClearCartErrorMessage: null } }, text: 'Eaten.' },
    { answer: { body: { shoppingCart: [] } }, text: 'Something went wrong on our side.' },
  ]) {
    await demo.prepareAnswer(addAction, answer);
    // Finding the add button again in the next round shows that the failure before it left the
    // dish out of the cart and the card usable.
    await add(dish).click();
    await expect(toast(page)).toContainText(text);
  }
  const both = { ErrorMessage: 'Not beside the soup.', ClearCartErrorMessage: 'Shall the soup go?' };
  // A conflict between vendors arrives either as an error under its own key or as
  // ClearCartErrorMessage. Both must open the question instead of a toast, and with two messages
  // the one about clearing wins.
  for (const { answer, text } of [
    {
      answer: { status: 400, body: { errors: { 'Vendor exist error': ['Another shop’s.'] } } },
      text: 'Another shop’s.',
    },
    { answer: { body: { shoppingCart: [], ...both } }, text: 'Shall the soup go?' },
  ]) {
    await demo.prepareAnswer(addAction, answer);
    await add(dish).click();
    await expect(question(page)).toContainText(text);
    await question(page).getByRole('button', { name: 'No' }).click();
  }
  // No prepared answer is left, so the same button now works after six failed attempts.
  await add(dish).click();
  await expect(units(dish)).toHaveText('1');
  await demo.prepareAnswer('ShoppingCart/RemoveProductFromCart', { status: 500 });
  await dish.getByRole('button', { name: 'One less' }).click();
  await expect(toast(page)).toContainText('Something went wrong on our side.');
  await expect(units(dish)).toHaveText('1');
  // The server replies without a message and removes nothing.
  await demo.prepareAnswer('ShoppingCart/RemoveProductFromCart', { status: 200 });
  await dish.getByRole('button', { name: 'One less' }).click();
  await expect(toast(page)).toContainText('Removed from your cart');
  await expect(units(dish)).toHaveText('1');

  const heart = dish.getByRole('button', { name: 'Favourite' });
  await demo.prepareAnswer('FoodDeliveryHome/AddDeleteProductBookmark', { status: 500 });
  await heart.click();
  await expect(toast(page)).toContainText('We couldn’t update your favourites.');
  // After the failed request the heart must not stay pressed.
  await expect(heart).toHaveAttribute('aria-pressed', 'false');
  await heart.click();
  await expect(toast(page)).toContainText('Added to your favourites');

  await demo.prepareAnswer('FoodDeliveryDetails/GetVendorMenuProductById', { status: 500 });
  await dish.getByRole('button', { name: 'Kunafa', exact: true }).click();
  await expect(toast(page)).toContainText('Something went wrong on our side.');
  // The sheet opens even though its details failed to load, so it has to be closed before the next
  // try.
  await modal(page).getByRole('button', { name: 'Close' }).click();
  await dish.getByRole('button', { name: 'Kunafa', exact: true }).click();
  // The favourite set on the card must show in the sheet as well.
  await expect(modal(page).getByRole('button', { name: 'Favourite' })).toHaveAttribute('aria-pressed', 'true');

  // Ends the login while the sheet is open, so the next tap is the first to find out. It must lead
  // to the sign-in page and take the sheet along.
  await demo.runCommand('operator', 'ends login', { token: await stored(page, '_loginToken') });
  await modal(page).getByRole('button', { name: 'Add to cart' }).click();
  await expect(page).toHaveURL('/sign-in');
  await expect(modal(page)).toHaveCount(0);
});

test('a cart that goes on the way to the checkout goes from the cards, too', async ({ demo, page }) => {
  await demo.runCommand('customer', 'fills cart', { customerId: 1001, dishes: { 101026: 9 } });
  await openHomePage(page, maren);
  const dish = card(page, 'Tiramisu');
  await expect(units(dish)).toHaveText('9');
  await badge(page).click();
  // With this answer, "Next" leads to a question that offers to clear the cart instead of going on
  // to the checkout.
  await demo.prepareAnswer('FoodDeliveryCheckout/VerifyAddress', { body: { Status: 20, e: 'Too far.' } });
  await frontPage(page).getByRole('button', { name: 'Next' }).click();
  await question(page).getByRole('button', { name: 'Clear cart' }).click();
  // The cart was cleared on another page, yet the card behind it must drop its 9 units and offer
  // the add button again.
  await expect(add(dish)).toBeVisible();
});

test('without an address the customer chooses one first, and the dish goes in at once', async ({ demo, page }) => {
  await openHomePage(page, maren);
  const dish = card(page, 'Tiramisu');
  // Removed after the page has opened, so the tap itself has to notice that there is no address.
  await page.evaluate(() => localStorage.removeItem('KORVALO_1currentSelectedAddress'));
  await add(dish).click();
  await modal(page).getByRole('button', { name: 'Back' }).click();
  await expect(modal(page)).toHaveCount(0);
  // Going back without choosing gives up the dish: nothing may have been sent.
  expect(await changes(demo)).toEqual([]);
  await add(dish).click();
  // Choosing an address loads the lists again. At 1.5 seconds they come in after the dish, which
  // takes 1 second, and must not wipe out its count.
  for (const list of ['GetHomepageCategoriesWithProducts', 'GetHomepageProducts']) {
    await demo.prepareAnswer(`Catalog/${list}`, { delay: 1500 });
  }
  await demo.prepareAnswer(addAction, { delay: 1000 });
  await modal(page)
    .getByRole('button', { name: /^Home,/ })
    .click();
  await expect(modal(page)).toHaveCount(0);
  await badge(page).click(); // while the request for the dish is running
  await expect(frontPage(page).getByRole('heading', { name: 'Tiramisu' })).toBeVisible();
  await frontPage(page).getByRole('button', { name: 'Back' }).click();
  await page.waitForTimeout(1000); // gives the lists time to load
  await expect(units(dish)).toHaveText('1');
  await expect(badge(page)).toHaveText('1');
});

test('a guest who adds a dish is sent to sign in', async ({ context, demo, page }) => {
  // Permission and position have to be set before the button that asks for them is tapped. A guest
  // gets to the dishes this way, without openHomePage.
  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: 12.9716, longitude: 77.5946 });
  await page.goto('/location-detection');
  await frontPage(page).getByRole('button', { name: 'Use my current location' }).click();
  await frontPage(page).getByRole('button', { name: 'Restaurants' }).click();
  await page.waitForURL(/food-delivery-home/);
  await add(card(page, 'Tiramisu')).click();
  await expect(page).toHaveURL('/sign-in');
  expect(await changes(demo)).toEqual([]);
});
