/*
 * Drives the checkout in a real browser and compares what the customer sees with what the demo
 * backend has recorded. A test first fills the customer's cart through a backend command, then
 * opens the cart page with an address and a kind of shop already chosen, and goes on with “Next”.
 * From there it uses the page like a customer, while backend commands, prepared answers and
 * intercepted requests play other devices, failures and lost replies. Success is judged twice: by
 * the order page, and by the posted requests or the ids of new orders. The expected amounts rest
 * on the customer's demo balance and cashback, so a change to that data changes sums throughout.
 */
import type { Page, Route } from '@playwright/test';
import { CalendarDay } from '../src/common/calendar-day.ts';
import type { CheckoutModel } from '../src/records/food-order.ts';
import {
  button,
  type Demo,
  expect,
  frontPage,
  modal,
  openWithState,
  goToNoon,
  openAsCustomer,
  readChanges,
  stored,
  test,
  toast,
} from './fixtures.ts';
import { applyCoupon, couponMessage, openWallet, toPay } from './paying.ts';

// A customer with 1,000 dollars in his wallet and 120 dollars of cashback, which pays for his next order.
const bram = 1008;
/**
 * A saved address has an Id other than 0. The test about a place from the map sets it to 0 and
 * keeps the coordinates.
 */
const home = { Id: 2011, Latitude: 12.97704, Longitude: 77.590043 };
/**
 * Maps a dish id to its quantity. With the cashback the customer owes 500 − 120 = 380 dollars, the
 * sum that many tests below expect.
 */
const lamb = { 111041: 1 }; // $500
const [oysters, monitor] = [{ 112012: 1 }, { 113034: 1 }]; // $200 with 5% tax; $100 from a pharmacy
const [restaurants, pharmacies] = [1, 3];
/**
 * Ids above this one count as orders that a test has made. If the demo data gets more orders, this
 * number must grow with it, or `newOrders` reports orders that no test has placed.
 */
const lastDemoOrder = 40067;

/**
 * What a test may change about the start. A field that is left out gets the default from
 * `openCart`: one lamb dish, the restaurants, the cart page and the saved home address.
 */
interface Opening {
  dishes?: Record<number, number>;
  shopType?: number;
  path?: string;
  place?: { Id: number };
}

/**
 * The cart is filled before the page opens, so the application finds it at its first load. The
 * address and the kind of shop are handed over as state of the application, not chosen by clicks.
 */
async function openCart(page: Page, demo: Demo, opening: Opening = {}): Promise<void> {
  const { dishes = lamb, path = '/food-delivery-shopping-cart', place = home, shopType = restaurants } = opening;
  await demo.runCommand('customer', 'fills cart', { customerId: bram, dishes });
  await openAsCustomer(page, demo, bram, path, {
    currentSelectedAddress: place,
    selectedTopCategory: { Id: shopType },
  });
}

/**
 * Returns once “Place order” is visible, so callers can act on the checkout at once. It doesn't
 * wait for the button to be enabled.
 */
async function checkOut(page: Page, demo: Demo, opening?: Opening): Promise<void> {
  await openCart(page, demo, opening);
  await button(page, 'Next').click();
  await expect(placeOrder(page)).toBeVisible();
}

/**
 * These helpers return locators, which look for their element anew at each use. They can therefore
 * be made before the page shows anything.
 */
const placeOrder = (page: Page) => button(page, 'Place order');
const thanks = (page: Page) => frontPage(page).getByRole('heading', { name: 'Thank you! We’ve got your order' });
const orderPage = (page: Page) => frontPage(page).getByRole('heading', { name: /^Order #/ });
/** All amounts of the summary, from the sub-total to the amount to pay. */
const amounts = async (page: Page) =>
  (await frontPage(page).locator('app-order-summary dd').allTextContents()).map((text) => /[\d.]+/.exec(text)?.[0]);

/**
 * Opening the checkout uses the same address as ordering, which is why a prepared failure of it
 * can also stop “Next”. The filter on POST keeps such loads from being counted as orders.
 */
const postedOrders = async (demo: Demo) =>
  (await demo.requests('FoodDeliveryCheckout/Checkout'))
    .filter(({ method }) => method === 'POST')
    .map(({ request }) => (request as { a: CheckoutModel }).a);
/**
 * Asks the backend, not the page, so it also finds orders whose reply never reached the browser.
 */
const newOrders = async (demo: Demo) =>
  (await demo.runCommand<number[]>('customer', 'lists orders', { customerId: bram })).filter(
    (id) => id > lastDemoOrder,
  );

// These zones are 25 hours apart (UTC+14 and UTC−11), so their dates differ at every moment. At
// least one of the two browsers therefore has another date than the shop, and code that used the
// browser's date would fail there.
for (const timezoneId of ['Pacific/Kiritimati', 'Pacific/Pago_Pago']) {
  test.describe(timezoneId, () => {
    test.use({ timezoneId });

    test('an order for a day and time is placed once, whatever the browser’s clock says', async ({ demo, page }) => {
      await checkOut(page, demo);
      const days = frontPage(page).locator('app-delivery-time .day');
      // Runs in the test process, outside the browser and its time zone. The day becomes text that
      // ends in the two digits of the day of the month.
      const day = (ahead: number) => `${CalendarDay.today().plus(ahead)}`;
      // `Number` drops a leading zero, because the page may show a plain number: “05” becomes 5
      // and then “5”.
      const shown = [1, 2, 3].map((ahead) => Number(day(ahead).slice(-2)));
      await expect(days.locator('b')).toContainText(shown.map(String));
      await expect(days.first()).toBeDisabled(); // no time of that day is free
      // The first day has no free time, so the checkout has chosen the second one by itself.
      await expect(days.nth(1)).toHaveAttribute('aria-pressed', 'true');
      // Index 2 is the third day offered, three days ahead. The posted order must therefore carry
      // `day(3)`.
      await days.nth(2).click();
      await expect(frontPage(page).getByRole('radio', { name: '1:00 - 3:00 PM' })).toBeChecked();

      await frontPage(page).getByRole('textbox', { name: 'A note for the kitchen' }).fill('No rosemary');
      // The double click is the point here: the second click must not send another order, which
      // the count of posted orders checks below.
      await placeOrder(page).dblclick();
      await expect(thanks(page)).toBeVisible();
      await expect(orderPage(page)).toBeVisible();
      await expect(frontPage(page).getByText('1:00 - 3:00 PM')).toBeVisible();
      await expect(frontPage(page).getByText('No rosemary')).toBeVisible();

      const orders = await postedOrders(demo);
      expect(orders).toHaveLength(1);
      // The slot shown as “1:00 - 3:00 PM” is sent in 24-hour form, and the date as midnight
      // without a time zone, so no conversion can move it to a neighbouring day.
      expect(orders[0]).toMatchObject({
        ScheduledDeliveryDate: `${day(3)}T00:00:00`,
        ScheduledTimeSlot: '13:00-15:00',
        AdditionalNotes: 'No rosemary',
      });
      // Polled, because this request may still be under way when the order page is already
      // visible.
      await expect.poll(() => demo.requests('FoodDeliveryCheckout/PlacedOrderNotifications')).toHaveLength(1);
    });
  });
}

test('after midnight the checkout offers the new days', async ({ demo, page }) => {
  const today = frontPage(page).locator('app-delivery-time .day b').first();
  await checkOut(page, demo);
  const before = await today.textContent();
  // The checkout stays open while the day changes. The locator `today` reads the first day again,
  // so the text must differ from the one remembered before.
  await goToNoon(page, demo, 'tomorrow');
  await expect(today).not.toHaveText(before!);
});

test('coupon, cashback and wallet on the checkout are those of the placed order', async ({ demo, page }) => {
  await checkOut(page, demo);
  await expect(toPay(page)).toHaveText('$ 380.00');
  await openWallet(page, '9999');
  await expect(toast(page)).toContainText('That isn’t your wallet password');
  await toast(page).getByRole('button', { name: 'Close' }).click();
  await openWallet(page, '1357');
  // The wallet holds 1,000 dollars and covers the 380 that are due, so nothing is left to pay.
  await expect(toPay(page)).toHaveText('$ 0.00');
  await applyCoupon(page, 'TOTAL50');
  // This coupon comes off the total: 500 − 50 − 120 = 330 dollars from the wallet, and 0 to pay.
  // Polling is needed because the summary changes only after the backend has answered.
  await expect.poll(() => amounts(page)).toEqual(['500.00', '500.00', '50.00', '120.00', '330.00', '0.00']);
  await button(page, 'Remove coupon').click();
  // Without the coupon its row disappears, so there are five amounts instead of six, and the
  // wallet pays 380 again.
  await expect.poll(() => amounts(page)).toEqual(['500.00', '500.00', '120.00', '380.00', '0.00']);

  await applyCoupon(page, 'NOPE');
  await expect.poll(() => amounts(page)).toEqual(['500.00', '500.00', '120.00', '380.00', '0.00']);
  // Takes the wallet off, not a coupon: the refused code left none behind. The row of the wallet
  // is missing from the amounts below.
  await button(page, 'Remove').click();
  await applyCoupon(page, 'SUB10');
  // This coupon comes off the sub-total, so its 10 dollars stand before the total: 500 − 10 = 490,
  // and 490 − 120 = 370 to pay.
  const shown = ['500.00', '10.00', '490.00', '120.00', '370.00'];
  await expect.poll(() => amounts(page)).toEqual(shown);
  await placeOrder(page).click();
  await expect(orderPage(page)).toBeVisible();
  expect(await amounts(page)).toEqual(shown);
});

test('what changes on another device is shown before it is ordered', async ({ demo, page }) => {
  await checkOut(page, demo);
  await openWallet(page, '1357');
  await expect(toPay(page)).toHaveText('$ 0.00');
  await frontPage(page).locator('app-delivery-time .day').nth(2).click();
  await frontPage(page).getByRole('textbox', { name: 'A note for the kitchen' }).fill('No rosemary');

  const onOtherDevice = (what: string, given: object) =>
    demo.runCommand('customer', what, { customerId: bram, ...given });
  // The changes add up from round to round. In the first one, spending 900 of 1,000 dollars leaves
  // 100 in the wallet, so 380 − 100 = 280 dollars become due. Each round expects a refusal that
  // names the change, the new value on the page, and a button that can be pressed again.
  for (const [what, given, refusal, shown] of [
    ['spends', { amount: 900 }, 'The amount to pay has changed', '$ 280.00'],
    ['edits address', { Address1: '3 Rye Lane, 12b' }, 'The delivery address has changed', '3 Rye Lane, 12b'],
    ['adds dish', { dishId: 111001 }, 'Your cart has changed', 'Mezze tray'],
    ['chooses currency', { currency: 2 }, 'Prices in your cart have changed', '€ 288.00'],
  ] as const) {
    await onOtherDevice(what, given);
    await placeOrder(page).click();
    await expect(toast(page)).toContainText(refusal);
    await expect(frontPage(page).getByText(shown).first()).toBeVisible();
    await expect(placeOrder(page)).toBeEnabled();
    await readChanges(page);
  }
  expect(await newOrders(demo)).toEqual([]);
  // After the change of currency no price in dollars may be left anywhere in the main part of the
  // page.
  await expect(frontPage(page).locator('main')).not.toContainText('$');

  // Taken after the last change has been shown. Nothing changes from here on, so this press must
  // go through, with the same amounts on the order page and the note still in place.
  const shown = await amounts(page);
  await placeOrder(page).click();
  await expect(orderPage(page)).toBeVisible();
  await expect(frontPage(page).getByText('No rosemary')).toBeVisible();
  expect(await amounts(page)).toEqual(shown);
});

test('a coupon says what the order lacks for it, and cannot be taken before', async ({ demo, page }) => {
  const salmon = { 111002: 1 }; // $349.90
  // The cart removes the coupon of the last visit. Even a late reply must not remove the coupon that is chosen now.
  await demo.prepareAnswer('FoodDeliveryShoppingCart/RemoveAllDiscountCoupons', { delay: 3000 });
  await checkOut(page, demo, { dishes: salmon });
  await button(page, 'Apply').click();
  const coupon = (code: string) => modal(page).getByRole('button', { name: code });
  // The coupon needs 500 dollars, and the dish costs 349.90: 500 − 349.90 = 150.10.
  await expect(coupon('BIGTABLE')).toContainText('Spend $ 150.10 more to use it');
  await expect(coupon('BIGTABLE')).toBeDisabled();
  // Checked after another coupon has appeared. In a list that is still loading, a count of zero
  // would prove nothing.
  await expect(coupon('WALKIN')).toHaveCount(0); // a coupon for orders that the customer picks up
  await coupon('SUB10').click();
  await expect(couponMessage(page)).toContainText('SUB10');
  // Matching an array also compares its length, so this proves that the code was sent exactly
  // once.
  expect(await demo.requests('FoodDeliveryShoppingCart/ApplyDiscountCouponCode')).toMatchObject([
    { request: { a: 'SUB10' } },
  ]);
  await couponMessage(page).getByRole('button', { name: 'Close' }).click();
  await placeOrder(page).click();
  await expect(orderPage(page)).toBeVisible();
  // The discount must still be in the placed order, although the delayed removal of the old coupon
  // may have been answered in the meantime.
  expect(await amounts(page)).toContain('10.00');
});

test('a wallet that pays everything needs no other way to pay', async ({ demo, page }) => {
  await checkOut(page, demo, { dishes: oysters });
  await button(page, 'Tax').click();
  await expect(modal(page).locator('.sums')).toHaveText(/Sales tax\s+\(5%\)\s*\$\s10\.00/);
  // Repeats the key press until the modal is gone. The short inner timeout matters: with a long
  // one, a first press that was ignored would use up the time in which the next could succeed.
  await expect(async () => {
    await page.keyboard.press('Escape'); // ignored while the modal is still opening
    await expect(modal(page)).toHaveCount(0, { timeout: 1000 });
  }).toPass();
  // Online payment is chosen first on purpose. The wallet then covers the whole sum, and the order
  // must go out as paid by wallet, without a question about a payment page.
  await frontPage(page).getByText('Online payment').click();
  await openWallet(page, '1357');
  await expect(toPay(page)).toHaveText('$ 0.00');
  await placeOrder(page).click();
  await expect(orderPage(page)).toBeVisible();
  // 200 dollars plus 5% tax are 210, and less 120 of cashback 90 are left for the wallet.
  expect(await postedOrders(demo)).toMatchObject([{ PaymentMethodSystemName: 'Payments.EWallet', EwalletAmount: 90 }]);
});

test('a cart of another kind of shop goes, or the choice changes', async ({ demo, page }) => {
  // The cart holds a dish from a restaurant while the pharmacies are selected. That mismatch makes
  // “Next” ask a question.
  await openCart(page, demo, { shopType: pharmacies });
  await button(page, 'Next').click();
  const question = page.locator('ion-alert');
  await expect(question).toContainText('Your cart is from “Restaurants”.');
  // Going back answers the question with neither choice, so the next press of “Next” has to ask it
  // again.
  await page.goBack(); // also ignored
  await button(page, 'Next').click();
  await question.getByRole('button', { name: 'Clear cart' }).click();
  await expect(page).toHaveURL(/food-delivery-home/);
  expect(await demo.requests('FoodDeliveryCheckout/ClearCart')).toHaveLength(1);
  await page.goBack(); // skips the checkout, which had nothing to show
  await expect(frontPage(page)).toContainText('Your cart is empty');
});

test('one dish that has sold out does not cost the whole cart', async ({ demo, page }) => {
  const goose = 111048;
  await openCart(page, demo, { dishes: { ...lamb, [goose]: 1 } });
  await button(page, 'Next').click();
  const question = page.locator('ion-alert');
  await expect(question).toContainText('Goose with red cabbage can’t be ordered any more.');
  await question.getByRole('button', { name: 'Change' }).click();
  // `hasText` with a string ignores case, so the spelling here may differ from the one in the
  // question. Only the goose is removed; the lamb stays and gives 500 − 120 = 380 dollars.
  await frontPage(page)
    .locator('app-vendor-menu article', { hasText: 'Goose With Red Cabbage' })
    .getByRole('button', { name: 'Remove' })
    .click();
  await button(page, 'View cart').click();
  await button(page, 'Next').click();
  await expect(toPay(page)).toHaveText('$ 380.00');
});

test('a place from the map is no address: the customer chooses one on the way to the checkout', async ({
  demo,
  page,
}) => {
  await openCart(page, demo, { place: { ...home, Id: 0 } });
  await button(page, 'Next').click();
  await expect(toast(page)).toContainText('Choose one of your saved addresses first.');
  await modal(page)
    .getByRole('button', { name: /^Home,/ })
    .click();
  // “Next” isn't pressed again: choosing the address continues the way to the checkout that was
  // interrupted.
  await expect(placeOrder(page)).toBeVisible();
});

test('both ways back from the checkout lead to the cart as it was', async ({ demo, page }) => {
  await openCart(page, demo); // the cart is the first page of this visit
  const pickUp = frontPage(page).getByRole('radio', { name: 'Pick up' });
  await pickUp.click();
  const note = frontPage(page).getByRole('textbox', { name: 'A note for the kitchen' });
  const day = frontPage(page).locator('app-delivery-time .day').nth(2);
  // The two ways are kept as functions, so that each goes back only when its round has reached
  // that step. The second round also shows that the checkout can be opened again after the first.
  for (const goBack of [() => button(page, 'Back').click(), () => page.goBack()]) {
    await button(page, 'Next').click();
    await expect(placeOrder(page)).toBeVisible();
    // The customer picks the order up, so the checkout has no delivery address to show.
    await expect(frontPage(page).getByRole('heading', { name: 'Delivery address' })).toBeHidden();
    await expect(page.locator('app-food-delivery-shopping-cart')).toBeHidden(); // hidden from the keyboard, too
    await note.fill('No nuts');
    await day.click();
    await goBack();
    await expect(pickUp).toBeChecked();
  }
  await button(page, 'Next').click();
  await expect(note).toHaveValue('No nuts');
  await expect(day).toHaveAttribute('aria-pressed', 'true');
  await applyCoupon(page, 'SUB10');
  // Remembered with the coupon applied. If going back and forth lost the coupon, the amount would
  // be different afterwards.
  const due = await toPay(page).innerText();
  await button(page, 'Back').click();
  await button(page, 'Next').click();
  await expect(placeOrder(page)).toBeVisible();
  await expect(toPay(page)).toHaveText(due);
  await button(page, 'Remove coupon').click();
  await button(page, 'Apply').click();
  await expect(modal(page).getByRole('heading', { name: 'Coupons' })).toBeVisible();
  // With a modal open, going back closes just the modal. The checkout below it must stay.
  await page.evaluate(() => history.back());
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(placeOrder(page)).toBeVisible();
});

test('whoever goes back calls off what is not ordered yet', async ({ demo, page }) => {
  await checkOut(page, demo);
  // Checking the address is part of both ordering and opening the checkout. The first round leaves
  // the checkout during that check, the second one leaves the cart.
  for (const step of ['Place order', 'Next']) {
    const left = Promise.withResolvers<void>();
    // Holds the request until the customer has gone back, then lets it continue as usual. The late
    // answer must neither place an order nor open the checkout.
    const answer = (route: Route) => left.promise.then(() => route.fallback());
    // `times: 1` ends the interception after one request, so the second round gets a handler with
    // its own promise.
    await page.route('**/VerifyAddress', answer, { times: 1 });
    await button(page, step).click();
    await button(page, 'Back').click();
    left.resolve();
  }
  await button(page, /^Cart/).click();
  await expect(button(page, 'Next')).toBeEnabled();
  expect(await newOrders(demo)).toEqual([]);
});

test.describe('paying online', () => {
  /** Opens the payment page from the checkout. */
  async function openPayment(page: Page): Promise<Page> {
    await placeOrder(page).click();
    // Waiting for the popup has to start before the click. Otherwise the window could open before
    // anyone listens, and the wait would never end well.
    const [payment] = await Promise.all([
      page.waitForEvent('popup'),
      page.locator('ion-alert').getByRole('button', { name: 'OK' }).click(),
    ]);
    return payment;
  }

  test('a declined card, a closed window and a payment at last make one order', async ({ demo, page }) => {
    await checkOut(page, demo);
    await frontPage(page).getByText('Online payment').click();
    await placeOrder(page).click();
    await expect(page.locator('ion-alert')).toBeVisible();
    // Going back closes the question before a payment page has opened, and the order can be placed
    // again.
    await page.goBack();
    await expect(placeOrder(page)).toBeEnabled();
    // Two rounds show that a declined card leaves the checkout usable more than once.
    for (let time = 0; time < 2; time++) {
      const payment = await openPayment(page);
      await expect(payment.getByText('$ 380.00')).toBeVisible();
      await payment.getByRole('button', { name: 'Decline the card' }).click();
      await expect(toast(page)).toContainText('Your bank has declined the card.');
      await toast(page).getByRole('button', { name: 'Close' }).click();
      await expect(placeOrder(page)).toBeEnabled();
    }
    await (await openPayment(page)).close();
    await expect(placeOrder(page)).toBeEnabled();
    expect(await newOrders(demo)).toEqual([]);

    // The bank's page doesn't learn that the payment has succeeded, and the customer closes it.
    const payment = await openPayment(page);
    // `route.fetch` lets the request reach the server, so the payment counts there, and `abort`
    // then keeps the reply from the page.
    await payment.route(payment.url(), (route) => route.fetch().then(() => route.abort()));
    await payment.getByRole('button', { name: 'Pay now' }).click();
    // A text in the status shows that the page has dealt with the lost reply. Closing the window
    // earlier could cut off the payment itself.
    await expect(payment.getByRole('status')).not.toBeEmpty();
    await payment.close();
    await expect(orderPage(page)).toBeVisible();
    expect(await newOrders(demo)).toHaveLength(1);
  });

  test('the bank’s page says that it has been paid, also where the browser refuses storage', async ({ page, demo }) => {
    await checkOut(page, demo);
    await frontPage(page).getByText('Online payment').click();
    const payment = await openPayment(page);
    // Replaced inside the payment window before the payment starts, so that writing to storage
    // throws there as in a browser that forbids it.
    await payment.evaluate(() => {
      Storage.prototype.setItem = () => {
        throw new DOMException('The operation is insecure.', 'SecurityError');
      };
    });
    await payment.getByRole('button', { name: 'Pay now' }).click();
    await expect(payment.getByRole('status')).toHaveText('Done. You can close this page.');
    await payment.close();
    await expect(orderPage(page)).toBeVisible();
  });

  test('whoever pays for a dish that has just sold out reads once that nothing has been charged', async ({
    demo,
    page,
  }) => {
    await checkOut(page, demo);
    await frontPage(page).getByText('Online payment').click();
    const payment = await openPayment(page);
    // The dish is withdrawn after the payment page has opened. The checks made when ordering have
    // passed by then, so the payment step has to notice it.
    await demo.runCommand('vendor', 'changes dish', { dishId: 111041, keys: { published: false } });
    await payment.getByRole('button', { name: 'Pay now' }).click();
    const question = page.getByRole('alertdialog', { name: 'Heads up' });
    await expect(question).toContainText('can’t be ordered any more. Nothing has been charged.');
    // The dialog already tells the customer. A toast as well would say it a second time.
    await expect(toast(page)).toHaveCount(0);
    expect(await newOrders(demo)).toEqual([]);
  });

  test('on the phone the page opens inside the application', async ({ demo, page }) => {
    await checkOut(page, demo, { path: '/food-delivery-shopping-cart?phone=android' });
    await frontPage(page).getByText('Online payment').click();
    await placeOrder(page).click();
    await page.locator('ion-alert').getByRole('button', { name: 'OK' }).click();
    const payment = page.frameLocator('iframe');
    await payment.getByRole('button', { name: 'Pay by slow transfer' }).click();
    // The longer timeout leaves room for one full interval between two questions.
    await expect(orderPage(page)).toBeVisible({ timeout: 10_000 }); // the application asks every six seconds
    await expect(page.locator('iframe')).toBeHidden();
  });

  test('a phone that ends the application after “Pay now” names the order at the next start', async ({
    demo,
    page,
  }) => {
    await checkOut(page, demo, { path: '/food-delivery-shopping-cart?phone=ios' });
    await frontPage(page).getByText('Online payment').click();
    await placeOrder(page).click();
    await page.locator('ion-alert').getByRole('button', { name: 'OK' }).click();
    const payment = page.frameLocator('iframe');
    // The page must have loaded before the route is set, or the route could also swallow requests
    // that load it.
    await expect(payment.getByRole('button', { name: 'Pay now' })).toBeVisible();
    await page.route('**/PaymentGateway/**', (route) => route.fetch().then(() => route.abort())); // the reply is lost
    await payment.getByRole('button', { name: 'Pay now' }).click();
    // The order now exists on the server, although the application hasn't heard of it. Only then
    // does the next line start the application anew.
    await expect.poll(() => newOrders(demo)).toHaveLength(1);
    await page.goto('/');
    const news = page.getByRole('alertdialog');
    await expect(news).toContainText('The Long Table has been ordered after all ($ 380.00).');
    await news.getByRole('button', { name: 'Show it' }).click();
    await expect(orderPage(page)).toBeVisible();
    // Once the order has been shown, its entry is gone from storage, so a later start has nothing
    // left to announce.
    expect(await stored(page, '_sentPurchases')).toBeUndefined();
  });
});

test('a wallet that pays everything is opened before the checkout, which does not learn its password', async ({
  demo,
  page,
}) => {
  await openCart(page, demo);
  await demo.runCommand('customer', 'changes cart', { customerId: bram, addressId: home.Id });
  await expect(button(page, 'Next')).toBeEnabled();
  const checkoutRawData = { selectedBillingAddressId: home.Id, selectedShippingAddressId: home.Id, VendorId: 11 };
  const delivery = { DeliveryMethodId: '1', DeliveryMethodText: 'Delivery' };
  // Hides the helper of the same name within this test. Here it is state that is handed to the
  // payment page.
  const amounts = { orderTotal: '$ 300.00', orderTotalInt: 300 };
  await openWithState(page, '/food-delivery-payment', { checkoutRawData, ...amounts, ...delivery });
  await frontPage(page)
    .getByRole('radio', { name: /^Standard delivery/ })
    .click();
  await frontPage(page)
    .getByRole('checkbox', { name: /^I accept/ })
    .click();
  // Closing the password prompt doesn't undo the choice of the wallet: cash stays hidden until
  // “Remove” is pressed.
  await button(page, 'Use wallet').click();
  await modal(page).getByRole('button', { name: 'Close' }).click();
  await expect(frontPage(page).getByRole('radio', { name: /^Cash/ })).toBeHidden();
  await button(page, 'Remove').click();
  await expect(frontPage(page).getByRole('radio', { name: /^Cash/ })).toBeChecked();
  await button(page, 'Use wallet').click();
  await modal(page).getByPlaceholder('Enter your wallet password').fill('1357');
  await modal(page).getByRole('button', { name: 'Continue' }).click();

  await expect(placeOrder(page)).toBeVisible();
  const steps = (await demo.journal()).map(({ action }) => action.split('/')[1]);
  const sent = steps.filter((name) => /^(CheckEwallet|Select(Shipping|Payment))/.test(name));
  // The order of the calls matters: the password is checked first, and shipping and payment are
  // selected after that, each once.
  expect(sent).toEqual(['CheckEwalletCredential', 'SelectShippingMethod', 'SelectPaymentMethod']);
  // The history state is what one page hands to the next, and it outlives the page that wrote it,
  // so the password must not be in it.
  expect(JSON.stringify(await page.evaluate(() => history.state as object))).not.toContain('1357');
});

test.describe('when something fails', () => {
  for (const [step, status] of [
    ['VerifyAddress', 500],
    ['Checkout', 500],
  ] as const) {
    test(`a failed ${step} leaves the order to be placed again`, async ({ demo, page }) => {
      await checkOut(page, demo);
      // The test relies on this failure being used up by the first press, as the second one has to
      // succeed.
      await demo.prepareAnswer(`FoodDeliveryCheckout/${step}`, { status });
      await placeOrder(page).click();
      await expect(toast(page)).toContainText('Something went wrong on our side.');
      await placeOrder(page).click();
      await expect(orderPage(page)).toBeVisible();
      expect(await newOrders(demo)).toHaveLength(1);
    });
  }

  for (const [what, answer, phone] of [
    ['never answered', (route: Route) => route.abort('connectionreset'), ''],
    ['answered without its number', (route: Route) => route.fulfill({ json: { Status: 1, r: '' } }), 'ios'],
  ] as const) {
    test(`an order that is sent twice and ${what} is shown, and found at its day`, async ({ demo, page }) => {
      // Init scripts run before the application's own code at each page load, so this has to be
      // registered before the checkout opens. An empty name stands for no phone.
      await page.addInitScript((name) => sessionStorage.setItem('phone', name), phone);
      await checkOut(page, demo);
      await page.route('**/FoodDeliveryCheckout/Checkout', async (route) => {
        // The same request reaches the server twice, as after a repeated transmission, and neither
        // real reply gets to the page. The server must still make one order, and the application
        // must find it by itself.
        await Promise.all([route.fetch(), route.fetch()]);
        await answer(route);
      });
      await placeOrder(page).click();
      await expect(orderPage(page)).toBeVisible();
      await expect(thanks(page)).toBeVisible();
      // An empty rest proves that there is no second order. The id is needed to find the button of
      // that order below.
      const [id, ...others] = await newOrders(demo);
      expect(others).toEqual([]);
      await button(page, 'Back').click(); // the order is for tomorrow
      await frontPage(page)
        .getByRole('button', { name: `#${id}` })
        .click();
      await expect(orderPage(page)).toBeVisible();
      // The thanks belong to the moment after ordering and don't appear when the order is opened
      // later.
      await expect(thanks(page)).toBeHidden();
    });
  }

  test('a cart that was emptied elsewhere is said to be empty', async ({ demo, page }) => {
    await checkOut(page, demo);
    await demo.runCommand('customer', 'fills cart', { customerId: bram, dishes: {} });
    await placeOrder(page).click();
    await expect(toast(page)).toContainText('Your cart is empty.');
    await expect(frontPage(page).getByRole('heading', { name: 'Your cart is empty' })).toBeVisible();
  });

  test('a cart that was emptied before the checkout opens is no failure', async ({ demo, page }) => {
    await openCart(page, demo);
    await expect(button(page, 'Next')).toBeVisible();
    await demo.runCommand('customer', 'fills cart', { customerId: bram, dishes: {} });
    await button(page, 'Next').click();
    await expect(frontPage(page).getByRole('heading', { name: 'Your cart is empty' })).toBeVisible();
    // Unlike in the test before, the customer hasn't tried to order yet, so the empty cart is
    // shown without a message of failure.
    await expect(toast(page)).toHaveCount(0);
  });

  test('a checkout that does not load goes back to the cart', async ({ demo, page }) => {
    await demo.prepareAnswer('FoodDeliveryCheckout/GetPaymentMethods', { status: 500 });
    // Opened by its address, the page redirects to the cart.
    await checkOut(page, demo, { path: '/food-delivery-payment-information' });
    // The amounts load even though the payment methods have failed, so only ordering is blocked
    // until they are there.
    await expect(toPay(page)).toHaveText('$ 380.00');
    await expect(placeOrder(page)).toBeDisabled(); // no payment method has loaded
    await button(page, 'Try again').click();
    await expect(placeOrder(page)).toBeEnabled();
    await button(page, 'Back').click();
    // Now loading the checkout itself fails, so the customer stays on the cart with a message and
    // can press “Next” again.
    await demo.prepareAnswer('FoodDeliveryCheckout/Checkout', { status: 500 });
    await button(page, 'Next').click();
    await expect(toast(page)).toContainText('Something went wrong on our side.');
    await expect(button(page, 'Next')).toBeEnabled();
  });
});

test('a pharmacy gets its prescription before the order', async ({ demo, page }) => {
  // 5,242,880 bytes are 5 × 1024 × 1024, the 5 MB that the message below names.
  await demo.runCommand('operator', 'changes configuration', { keys: { maxSizeInBytes: '5242880' } });
  await checkOut(page, demo, { dishes: monitor, shopType: pharmacies });
  const required = frontPage(page).getByText('Upload the document to place your order.');
  const choose = async (name: string, buffer: Buffer) => {
    // The wait starts before the click, because the chooser's event isn't repeated for a late
    // listener.
    const chooser = page.waitForEvent('filechooser');
    await button(page, 'Upload file').click();
    await (await chooser).setFiles({ name, mimeType: 'application/pdf', buffer });
  };

  await placeOrder(page).click();
  await expect(required).toBeVisible();
  // One byte above the limit. The content begins like a PDF, so the size is the reason for the
  // refusal, not the type.
  await choose('huge.pdf', Buffer.alloc(5 * 1024 * 1024 + 1, '%PDF-'));
  await expect(toast(page)).toContainText('Choose one of up to 5 MB.');
  // The name and the type claim a PDF, but the content doesn't begin like one. It has to be
  // refused for what it contains.
  await choose('renamed.pdf', Buffer.from('only words'));
  await expect(toast(page)).toContainText('We can’t use that kind of file.');
  await expect(frontPage(page).getByText('No file chosen')).toBeVisible();
  await placeOrder(page).click();
  await expect(required).toBeVisible();
  expect(await postedOrders(demo)).toEqual([]);

  // A name with two dots must be shown whole. The content is just the beginning of a PDF, which is
  // enough to be accepted.
  await choose('my.scan.pdf', Buffer.from('%PDF-1.7'));
  await expect(frontPage(page).getByText('my.scan.pdf')).toBeVisible();
  await expect(required).toBeHidden();
  const uploads = await demo.requests('FoodDeliveryCheckout/UploadCheckoutDocumentWeb');
  // The last upload is the accepted one. Its `Extension` field carries the MIME type, not the
  // ending of the file name.
  expect(uploads.at(-1)?.request).toMatchObject({ s: { Extension: 'application/pdf' } });

  await button(page, 'Back').click();
  await button(page, 'Next').click();
  // The document survives the way back to the cart, but not its name: the checkout now shows a
  // general one. The order can be placed without another upload.
  await expect(frontPage(page).getByText('document.pdf')).toBeVisible();
  await placeOrder(page).click();
  await expect(orderPage(page)).toBeVisible();
});
