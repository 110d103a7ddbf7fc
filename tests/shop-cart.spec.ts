/*
 * Drives the shop's cart and checkout in a browser against a demo server, from changing a line to
 * a placed order. A test usually fills the cart by a server command, opens a page as a signed-in
 * customer, and lets `review` lead it through the checkout, with a callback for its own choices.
 * It then compares what the page shows with what the server has received or stored. Many taps are
 * doubled, answers are delayed, replaced or dropped, and other devices step in, to show that a
 * change or an order still counts once. The expected totals and order ids depend on the demo's
 * starting data, so a changed price or an added order there breaks them.
 */
import type { Page, Route } from '@playwright/test';
import { decrypt } from '../server/cipher.ts';
import { localstorageKeys } from '../src/common/app-constant.ts';
import type { GoodsCheckoutModel } from '../src/records/food-order.ts';
import {
  button,
  type Demo,
  expect,
  fillNewAddress,
  frontPage,
  modal,
  openAsCustomer,
  openWithState,
  readChanges,
  stored,
  test,
  toast,
} from './fixtures.ts';
import { review } from './goods-checkout.ts';

const maren = 1001; // has 1,301 reward points, worth $65.05, and a wallet with the password 2468
const [skillet, pan] = [3001, 3003]; // $48 and $34.50
const [up, down] = ['One more', 'One less'];
const { usersWishList } = localstorageKeys;
/**
 * Serves three purposes below: it selects the recorded requests, names the answer to replace, and
 * forms the pattern of a route. The requests that add a product with attributes end in `_Details`
 * instead, so they aren't counted with these.
 */
const changes = 'ShoppingCart/AddProductToCart_Catalog';

const line = (page: Page) => frontPage(page).locator('.ware');
const question = (page: Page) => page.getByRole('alertdialog');
const total = (page: Page) => frontPage(page).locator('ion-footer .price');
const placeOrder = (page: Page) => button(page, 'Place order');

/**
 * Fills the cart on the server, without the page. `goods` maps a product id to its quantity, so `{
 * [skillet]: 2 }` puts $96 of goods in the cart.
 */
const pick = (demo: Demo, goods: Record<number, number>) =>
  demo.runCommand('customer', 'fills goods cart', { customerId: maren, goods });
/**
 * Leaves out ids up to 40067, so the first order that a test places is expected as 40068. An empty
 * list means that nothing was ordered.
 */
const newOrders = async (demo: Demo) =>
  (await demo.runCommand<number[]>('customer', 'lists orders', { customerId: maren })).filter((id) => id > 40067);

test('a line goes up and down by one, however often a button is tapped, and leaves when it is meant to', async ({
  demo,
  page,
}) => {
  const token = await demo.signIn(maren);
  // One chosen value of an attribute, in the form the server takes. The mapping id is that of the
  // colour, which both lines of this test vary.
  const variant = (value: number) => ({
    ProductAttributeMappingId: 30021,
    ProductAttributeSelectedValues: [{ ProductAttributeSelectedValueId: value }],
  });
  // The mapping id has to come after the spread, or the colour's 30021 would overwrite it.
  const size = { ...variant(3002201), ProductAttributeMappingId: 30022 };
  // Puts the same product into the cart twice, two of each colour. They become separate lines, so
  // a change to one can be told from a change to the other.
  for (const colour of [3002101, 3002102]) {
    const choice = { c: 2, cid: maren, r: 3002, s: [variant(colour), size] };
    await demo.sendRequest('POST ShoppingCart/AddProductToCart_Details', choice, token);
  }
  await openAsCustomer(page, demo, maren, '/shopping-cart');
  const [oxblood, pine] = [line(page).filter({ hasText: 'Oxblood' }), line(page).filter({ hasText: 'Pine' })];
  // The line starts at 2, and the double tap brings it to 3, not 4. The steps below then go to 2
  // and, again by a double tap, to 1.
  await oxblood.getByRole('button', { name: up }).dblclick();
  await expect(oxblood.locator('b')).toHaveText('3');
  await oxblood.getByRole('button', { name: down }).click();
  await expect(oxblood.locator('b')).toHaveText('2');
  await oxblood.getByRole('button', { name: down }).dblclick();
  await expect(oxblood.locator('b')).toHaveText('1');
  await expect(pine.locator('b')).toHaveText('2');
  // Five taps on the buttons have made three requests: one for the rise to 3, one for the fall to
  // 2 and one for the fall to 1.
  expect(await demo.requests(changes)).toHaveLength(3);

  // At a quantity of 1, one less would remove the line, so the page asks first. Cancel has to
  // leave no dialog behind, which shows that the double tap opened only one.
  await oxblood.getByRole('button', { name: down }).dblclick();
  await question(page).getByRole('button', { name: 'Cancel' }).click();
  await expect(question(page)).toHaveCount(0);
  await oxblood.getByRole('button', { name: down }).click();
  await question(page).getByRole('button', { name: 'OK' }).click();
  await expect(toast(page)).toContainText('Removed from your cart');
  await expect(line(page)).toHaveCount(1);
  await pine.getByRole('button', { name: 'Remove' }).click();
  await question(page).getByRole('button', { name: 'OK' }).click();
  await expect(frontPage(page).getByRole('heading', { name: 'Your cart is empty' })).toBeVisible();
});

test('the keyboard goes on where it was, and in the next line when one has gone', async ({ demo, page }) => {
  await pick(demo, { [skillet]: 1, [pan]: 1 });
  // Starts to listen before the page opens, as a request that has already gone by would not be
  // noticed. It is awaited only after the opening.
  const hasStarted = page.waitForRequest('**/servicedown.gif'); // the last request of the start
  await openAsCustomer(page, demo, maren, '/shopping-cart');
  await hasStarted;
  const first = line(page).first();
  const more = first.getByRole('button', { name: up });
  // `press` puts the focus on the button before it sends the key. What is tested is that the focus
  // is still there once the new quantity is shown.
  await more.press('Enter');
  await expect(first.locator('b')).toHaveText('2');
  await expect(more).toBeFocused();

  await first.getByRole('button', { name: 'Remove' }).press('Enter');
  await question(page).getByRole('button', { name: 'OK' }).press('Enter');
  // Locators are looked up afresh at each use, so once one line is left, `line(page)` means the
  // remaining one. The count has to settle first, since two lines would match two Remove buttons.
  await expect(line(page)).toHaveCount(1);
  await expect(line(page).getByRole('button', { name: 'Remove' })).toBeFocused();
  // Sends the key to whatever has the focus, without naming a button. The question appears only if
  // the focus really is on the Remove button of the remaining line.
  await page.keyboard.press('Enter');
  await question(page).getByRole('button', { name: 'OK' }).press('Enter');
  await expect(frontPage(page).locator('app-empty-cart ion-button:focus')).toHaveCount(1);
});

test('lines that change at the same time, and a coupon meanwhile, are all free again', async ({ demo, page }) => {
  await pick(demo, { [skillet]: 1, [pan]: 1 });
  await openAsCustomer(page, demo, maren, '/shopping-cart');
  // Waits until the cart has been read, so that the opening doesn't use up the delayed answers
  // prepared below.
  await expect(line(page)).toHaveCount(2);
  await button(page, 'Choose').click();
  await demo.prepareAnswer('ShoppingCart/Cart', { delay: 1000, times: 2 });
  await modal(page).getByRole('button', { name: 'KEEPS10' }).click();
  await modal(page).getByRole('button', { name: 'Close' }).click();
  for (const at of [0, 1]) {
    // Waits for the request and not for its answer, so the second line can be tapped while a slow
    // read is still open. Listening starts before the tap in order not to miss the request.
    const read = page.waitForRequest('**/ShoppingCart/Cart?*');
    await line(page).nth(at).getByRole('button', { name: up }).click();
    await read;
  }
  for (const at of [0, 1]) {
    await expect(line(page).nth(at).locator('b')).toHaveText('2');
    await expect(line(page).nth(at).getByRole('button', { name: up })).toBeEnabled();
  }
  await expect(frontPage(page).locator('.ticket').getByRole('button', { name: 'Remove' })).toBeVisible();
  // Two skillets and two pans cost 96 + 69 = $165, and the coupon takes 10% off, which leaves
  // $148.50. The pattern leaves out what stands before the number.
  await expect(total(page)).toHaveText(/148.50$/);
  await demo.prepareAnswer('ShoppingCart/Cart', { delay: 500 });
  // The checkout is opened without waiting for this change. The third skillet must still be in the
  // total: 144 + 69 = $213, less 10%, is $191.70.
  await line(page).first().getByRole('button', { name: up }).click();
  await button(page, 'Go to checkout').click();
  await expect(frontPage(page).getByRole('radio', { name: /^Home/ })).toBeVisible();
  await expect(total(page)).toHaveText(/191.70$/);
});

test('a cheque pays for one order, which costs what the review has shown', async ({ demo, page }) => {
  await pick(demo, { [skillet]: 1 });
  await openAsCustomer(page, demo, maren, '/shopping-cart');
  await button(page, 'Choose').click();
  await modal(page).getByRole('button', { name: 'KEEPS10' }).click();
  await expect(page.locator('ion-modal.custom-modal-success')).toContainText('KEEPS10 is on your order.');
  await modal(page).getByRole('button', { name: 'Close' }).click();
  await expect(total(page)).toHaveText(/48.10$/); // 10% discount, and $4.90 for the delivery

  // The callback makes the choices of this test and stops before the last Next; `review` does the
  // rest of the way. Going back and forth on purpose checks that earlier choices are kept.
  await review(page, async () => {
    const evening = frontPage(page).getByRole('radio', { name: 'Evening delivery' });
    await evening.waitFor();
    await button(page, 'Back').click();
    await button(page, 'Go to payment').click(); // the address is still chosen
    await evening.dblclick(); // a second tap doesn't remove the choice
    await frontPage(page).getByRole('radio', { name: 'Cheque' }).click();
    // Goes on with the cheque's fields still empty, to see that the form names what is missing and
    // stays where it is.
    await button(page, 'Next').click();
    await expect(frontPage(page).getByText('Enter the cheque number.')).toBeVisible();
    await frontPage(page).getByLabel('Bank name').fill('Harbour Savings Bank');
    await frontPage(page).getByLabel('Branch').fill('Old Town');
    await frontPage(page).getByLabel('Cheque number').fill('T-1');
    await frontPage(page).getByRole('button', { name: 'Date on the cheque' }).click();
    await modal(page).getByRole('button', { name: 'OK' }).click();
  });
  // The goods cost $43.20 after the discount. Evening delivery costs $8.50 in place of $4.90,
  // hence $51.70.
  await expect(total(page)).toHaveText(/51.70$/);
  await placeOrder(page).dblclick();
  await expect(page.locator('app-order-success h1')).toContainText('Thank you');
  await page.waitForURL('**/app/tabs/food-delivery-order-list');
  await frontPage(page).getByText('#40068').click();
  await expect(frontPage(page).locator('app-order-summary dd').last()).toHaveText(/51.70$/);
  // The same path is also requested with another method, so only the POST requests count as
  // attempts to order. The comparison with a list of one entry also proves that the double tap
  // sent one.
  const sent = (await demo.requests('checkout/Checkout')).filter(({ method }) => method === 'POST');
  expect(sent.map(({ request }) => (request as { a: GoodsCheckoutModel }).a)).toEqual([
    expect.objectContaining({ CustomerId: maren, BankName: 'Harbour Savings Bank', ChequeDDNo: 'T-1' }),
  ]);
  expect(await newOrders(demo)).toEqual([40068]);
  await page.goBack();
  // Waits until the list is back before going back again, so that the two steps through the
  // history don't run into each other.
  await expect(frontPage(page).getByText('#40068')).toBeVisible();
  await page.goBack(); // skips all pages of the checkout
  await expect(page).toHaveURL('about:blank');
});

for (const method of ['Wallet', 'Credit notes']) {
  test(`with its password, the wallet pays what reward points leave, and gets both back: ${method}`, async ({
    demo,
    page,
  }) => {
    const token = await demo.signIn(maren);
    // Asks the server for the balance instead of reading it from the page. The answer's `r` is
    // encrypted JSON, so it is decrypted and parsed before the number can be taken out.
    const points = async () => {
      const { body } = await demo.sendRequest('POST Order/CustomerRewardPoints', { c: 0 }, token);
      return Number((JSON.parse(decrypt(body.r)) as { RewardPointsBalance: number }).RewardPointsBalance);
    };
    await pick(demo, { [skillet]: 2 });
    await openAsCustomer(page, demo, maren, '/shopping-cart');
    await review(page, async () => {
      await frontPage(page).getByRole('radio', { name: method }).click();
      // A name given as a string matches a part of the label, so the text may end in the middle of
      // the parenthesis.
      await frontPage(page).getByRole('checkbox', { name: 'Use my reward points (1301 points' }).click();
      await frontPage(page).getByRole('checkbox', { name: 'I accept' }).click();
      await frontPage(page).getByLabel('Wallet password').fill('1357');
      await button(page, 'Next').click();
      await expect(toast(page)).toContainText('That isn’t your wallet password.');
      // A click toggles the box, so this one counts on the box being empty again after the
      // refusal. The password is typed anew as well.
      await frontPage(page).getByRole('checkbox', { name: 'I accept' }).click();
      await frontPage(page).getByLabel('Wallet password').fill('2468');
    });
    // Two skillets cost $96. The 1,301 points cover $65.05 of it, which leaves $30.95 for the
    // wallet.
    await expect(total(page)).toHaveText(/30.95$/);
    await placeOrder(page).click();
    await page.waitForURL('**/app/tabs/food-delivery-order-list');
    expect(await points()).toBe(0); // new points are added when the order can't be cancelled any more
    const { body } = await demo.sendRequest(
      'POST FoodDeliveryOrder/CancelOrder',
      { a: '', c: maren, l: 1, o: 40068 },
      token,
    );
    // Each part returns to its own source: the $30.95 to the wallet, the 1,301 points to the
    // points. Neither is converted into the other.
    expect(body.r).toMatch(/30.95 are back in your wallet/);
    expect(await points()).toBe(1301);
  });
}

test('a wallet that holds too little says so, and another method can follow', async ({ demo, page }) => {
  // Six skillets cost $288, more than the wallet can spend. The refusal has to leave the customer
  // on the same page, where cash can be chosen next.
  await pick(demo, { [skillet]: 6 });
  await openAsCustomer(page, demo, maren, '/shopping-cart');
  await review(page, async () => {
    await frontPage(page).getByRole('radio', { name: 'Wallet' }).click();
    await frontPage(page).getByRole('checkbox', { name: 'I accept' }).click();
    await frontPage(page).getByLabel('Wallet password').fill('2468');
    await button(page, 'Next').click();
    await expect(toast(page)).toContainText(/has .*195.19 to spend, and this order costs .*288.00/);
    await frontPage(page).getByRole('radio', { name: 'Cash' }).click();
    await frontPage(page).getByRole('checkbox', { name: 'I accept' }).click();
  });
});

test('a method with a page of its own opens it, and places nothing here', async ({ demo, page }) => {
  await pick(demo, { [skillet]: 1 });
  await openAsCustomer(page, demo, maren, '/shopping-cart');
  // Lets the server answer, then replaces two fields of the model. The spread of `payment` comes
  // last, as the model's own values would win otherwise.
  await page.route('**/checkout/Checkout?*', async (route) => {
    const response = await route.fetch();
    const {
      shoppingCartModel: [model],
    } = (await response.json()) as { shoppingCartModel: GoodsCheckoutModel[] };
    const payment = { paymentMethodSystemName: 'Payments.Paytm', PaymentInfo: 'a+b/c d=' };
    await route.fulfill({ response, json: { shoppingCartModel: [{ ...model, ...payment }] } });
  });
  await review(page);
  await readChanges(page); // the customer has chosen another method
  // Listens for the new window before the tap that opens it, since the event could be over before
  // a later listener is there.
  const opened = page.waitForEvent('popup');
  await placeOrder(page).click();
  // The value has to arrive as one encoded parameter: `+` becomes %2B, `/` becomes %2F, the space
  // %20 and `=` %3D. A bare `+` in a query is commonly read as a space.
  expect((await opened).url()).toMatch(/\/c1\/Checkout\/ProceedToPay\?PaymentInfo=a%2Bb%2Fc%20d%3D$/);
  await expect(placeOrder(page)).toBeDisabled();
  expect(await newOrders(demo)).toEqual([]);
});

test('a seller who doesn’t go with the cart is refused by name, and a change that nobody confirms in words counts once', async ({
  demo,
  page,
}) => {
  await pick(demo, { [pan]: 1 });
  await openAsCustomer(page, demo, maren, '/app');
  const refusal = 'Your cart holds goods of Muddy Map. Order them first.';
  await demo.prepareAnswer(changes, { body: { shoppingCart: null, ClearCartErrorMessage: refusal } });
  const card = frontPage(page).locator('article', { hasText: 'Cast-Iron Skillet, 26 cm' });
  await card.getByRole('button', { name: 'Add' }).click();
  await expect(toast(page)).toContainText(refusal);
  // The product must not look as if it were in the cart: a card offers Remove only for goods that
  // are.
  await expect(card.getByRole('button', { name: 'Remove' })).toHaveCount(0);

  // The server receives and carries out the change, but the page gets `null` for an answer. The
  // line must then show 2, neither the old 1 nor a 3 from a repeated request.
  await page.route(`**/${changes}`, async (route) => {
    await route.fetch();
    await route.fulfill({ json: null });
  });
  // Loads the app anew, which also clears away the refusal's toast. The check for no toast below
  // therefore speaks of the `null` answer alone.
  await page.goto('/shopping-cart');
  await line(page).getByRole('button', { name: up }).click();
  await expect(line(page).locator('b')).toHaveText('2');
  await expect(toast(page)).toHaveCount(0);
});

test('where the server names no way to pay, the order goes on without, to an address of its own', async ({
  demo,
  page,
}) => {
  await pick(demo, { [skillet]: 1 });
  await openAsCustomer(page, demo, maren, '/shopping-cart');
  await demo.prepareAnswer('FoodDeliveryCheckout/GetPaymentMethods', { body: {} });
  await demo.prepareAnswer('FoodDeliveryCheckout/SelectPaymentMethod', {
    body: { ResponseStatus: true, e: 'Paid at the door.' },
  });
  await button(page, 'Go to checkout').click();
  await frontPage(page).getByRole('radio', { name: /^Home/ }).click();
  // Unticks delivery to the billing address, which brings up a second group of addresses. Home
  // stays chosen in the first group, and Cabin is chosen in the second.
  await frontPage(page).getByRole('checkbox').click();
  await frontPage(page)
    .getByRole('radiogroup')
    .nth(1)
    .getByRole('radio', { name: /^Cabin/ })
    .click();
  await button(page, 'Go to payment').click();
  await frontPage(page).getByRole('checkbox', { name: 'I accept' }).click();
  await button(page, 'Next').click();
  await expect(frontPage(page).locator('app-checkout-address').first()).toContainText('Cabin');
});

test('a present goes to the address that was just added for it, the invoice home', async ({ demo, page }) => {
  const greta = 1005; // has one address
  await demo.runCommand('customer', 'fills goods cart', { customerId: greta, goods: { [skillet]: 1 } });
  await openAsCustomer(page, demo, greta, '/shopping-cart');
  await button(page, 'Go to checkout').click();
  await frontPage(page).getByRole('checkbox', { name: 'Deliver to my billing address' }).click();
  await button(page, 'Add address').click();
  await page.getByRole('button', { name: 'Choose on the map' }).click();
  await modal(page).getByRole('button', { name: 'Complete your address' }).click();
  await fillNewAddress(page, 'Boathouse', '5550141099');
  await modal(page).getByRole('button', { name: 'Save' }).click();
  // A list of texts asks for exactly as many elements, in this order: the billing address with the
  // customer's own number, then the new address, chosen without a tap.
  await expect(frontPage(page).getByRole('radio', { checked: true })).toContainText(['5550141005', 'Boathouse']);
  await button(page, 'Go to payment').click();
  // Shows that the next page has come, so the request with the addresses has been made and can be
  // looked up.
  await button(page, 'Next').waitFor();
  const [{ request }] = await demo.requests('checkout/SelectBillingAddress');
  // The two addresses go out as different ids, and `f` is the text 'false', not a boolean.
  expect(request).toMatchObject({ a: 2008, i: 3000, f: 'false' });
});

test('what customers change themselves is not named: another language, and the street of the chosen address', async ({
  demo,
  page,
}) => {
  // Finds the button by its place and not by its label, because the labels change with the
  // language halfway through the test. It needs a footer with a single button.
  const next = () => frontPage(page).locator('ion-footer ion-button').click();
  const changedTerms = frontPage(page).locator('app-changed-terms li');
  await pick(demo, { [skillet]: 1 });
  await openAsCustomer(page, demo, maren, '/shopping-cart');
  await review(page, () => frontPage(page).getByRole('radio', { name: 'Evening delivery' }).click());

  await openWithState(page, '/my-address');
  await button(page, /Edit/).first().click();
  await modal(page).getByLabel('Street and building').fill('77 Harbour Steps');
  await modal(page).getByRole('button', { name: 'Save' }).click();
  await expect(toast(page)).toContainText('Address updated');
  await openWithState(page, '/shopping-cart');
  await next();
  // Comes before the count, as a count of 0 would also hold on a page that is still loading.
  await expect(frontPage(page).getByRole('radio', { checked: true })).toContainText('77 Harbour Steps');
  await expect(changedTerms).toHaveCount(0);

  await openWithState(page, '/app/tabs/appmenu');
  await button(page, /^Choose your language/).click();
  await modal(page).getByText('العربية').click();
  await modal(page).getByRole('button', { name: 'Save' }).click();
  await page.waitForURL('**/location-detection');
  await openWithState(page, '/shopping-cart');
  await next();
  await frontPage(page)
    .getByRole('radio', { name: /77 Harbour Steps/, checked: true })
    .waitFor();
  await next();
  // The delivery chosen in English must still be chosen under its Arabic name, so a changed label
  // doesn't count as a changed choice.
  await frontPage(page)
    .getByRole('radio', { name: /^توصيل مسائي/, checked: true })
    .waitFor();
  await expect(changedTerms).toHaveCount(0);
  await frontPage(page).getByRole('checkbox').last().click();
  await next();
  // One skillet and evening delivery: 48 + 8.50 = $56.50. The pattern isn't tied to the end of the
  // text, so something may follow the number.
  await expect(total(page)).toHaveText(/56.50/);
  await expect(changedTerms).toHaveCount(0);
});

/**
 * Each entry holds a name, what happens elsewhere after the review, the words of the toast, and
 * the total shown afterwards. Low stock leaves the total at $96, and evening delivery raises it to
 * 96 + 8.50 = $104.50. In the last case `/./` asks just for some text, as the customer starts
 * again from the addresses.
 */
const surprises: [string, (demo: Demo) => Promise<unknown>, string, RegExp][] = [
  [
    'others buy the last one',
    (demo) => demo.runCommand('seller', 'sets stock', { productId: skillet, units: 1 }),
    'There are no more than 1 of Cast-iron skillet, 26 cm today.',
    /96.00$/,
  ],
  [
    'another device chooses a dearer way to send it',
    (demo) =>
      demo.runCommand('customer', 'changes goods cart', { customerId: maren, shippingMethod: 'Shipping.Evening' }),
    'How you get this order has changed meanwhile.',
    /104.50$/,
  ],
  ['another device fills the cart anew', (demo) => pick(demo, { [pan]: 1 }), 'Choose one of your saved addresses', /./],
];
for (const [what, happen, words, now] of surprises) {
  test(`nothing is ordered that the customer has not seen: ${what}`, async ({ demo, page }) => {
    await pick(demo, { [skillet]: 2 });
    await openAsCustomer(page, demo, maren, '/shopping-cart');
    await review(page);
    // Has to come after the review, so that the page still shows the old terms when the order is
    // placed.
    await happen(demo);
    await placeOrder(page).click();
    await expect(toast(page)).toContainText(words);
    await expect(total(page)).toHaveText(now);
    expect(await newOrders(demo)).toEqual([]);
  });
}

// `as const` keeps each entry a pair of a name and a function. Without it, `answer` would have the
// type of either, and could not be called.
for (const [how, answer] of [
  ['never comes', (route: Route) => route.abort('connectionreset')],
  ['names no order', (route: Route) => route.fulfill({ json: { r: '', e: '' } })],
] as const) {
  test(`an order stays one when its answer ${how}`, async ({ demo, page }) => {
    await pick(demo, { [skillet]: 1 });
    await openAsCustomer(page, demo, maren, '/shopping-cart');
    await review(page);
    await page.route('**/checkout/Checkout', async (route) => {
      if (route.request().method() !== 'POST') return route.continue();
      // Delivers the same order to the server twice at once, then hides both answers from the
      // page. The server must make one order of them, and the page must still thank the customer.
      await Promise.all([route.fetch(), route.fetch()]);
      await answer(route);
    });
    await placeOrder(page).click();
    // The reply has no order number.
    await expect(page.locator('app-order-success h1')).toHaveText('Thank you! We’ve got your order');
    expect(await newOrders(demo)).toEqual([40068]);
  });
}

test('what is put by goes into the cart once, and out of the list', async ({ demo, page }) => {
  await openAsCustomer(page, demo, maren, '/wishlist', { usersWishList: [{ ProductId: 3083 }] });
  const atlas = line(page).filter({ hasText: 'Atlas' });
  await atlas.getByRole('button', { name: /^Add to cart/ }).dblclick();
  await expect(toast(page)).toContainText('Added to your cart');
  expect(await demo.requests(changes)).toHaveLength(1);
  await button(page, /^Add to cart Dinner plates/).click(); // a product with several colours
  await expect(frontPage(page).getByRole('heading', { name: /^Dinner plates/, level: 1 })).toBeVisible();
  await page.goBack();
  // `count()` doesn't wait, so the list has to be back before it is counted.
  await expect(atlas).toBeVisible();
  const before = await line(page).count();
  await atlas.getByRole('button', { name: /^Remove/ }).click();
  await question(page).getByRole('button', { name: 'OK' }).click();
  await expect(line(page)).toHaveCount(before - 1);
  // The list kept in the browser must shrink along with the lines on the page, or the product
  // would return at the next visit.
  expect(JSON.parse((await stored(page, usersWishList))!)).toHaveLength(before - 1);

  await line(page).first().getByRole('heading').click();
  const heart = frontPage(page).locator('button[aria-pressed]').first();
  await expect(heart).toHaveAttribute('aria-pressed', 'true');
  // Taking the heart away on the product's page must also remove the line from the list behind it,
  // which is why two are missing at the end.
  await heart.click();
  await expect(heart).toHaveAttribute('aria-pressed', 'false');
  await page.goBack();
  await expect(line(page)).toHaveCount(before - 2);
});
