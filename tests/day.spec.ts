/*
 * Drives one browser session from sign-up through two food orders, a shop purchase with a return,
 * a service booking and a meal plan, then compares the wallet and the order list with the amounts
 * collected on the way. The helpers run in a fixed order, as several of them start on the screen
 * where the one before ended. Amounts travel as whole cents, read from the screen before the page
 * moves on. The demo object plays the other parties: operator, vendor and provider act through its
 * commands, and it moves the clock.
 */
import type { Page } from '@playwright/test';
import { CalendarDay } from '../src/common/calendar-day.ts';
import { button, chooseDay, type Demo, expect, frontPage, modal, openFromMenu, test, toast } from './fixtures.ts';
import { review } from './goods-checkout.ts';
import { applyCoupon, toPay } from './paying.ts';

// The first day of a new customer, through all areas. The details of each area have their own tests; this one checks
// that they work together.

test.use({ viewport: { width: 1280, height: 800 } });

/**
 * Keeps digits, dots and minus signs, so "Order #123" gives 123 and "$ 1,234.50" gives 1234.5.
 * Text without a digit gives 0, and a second dot or an inner hyphen gives NaN.
 */
const numberIn = (text: string) => Number(text.replace(/[^\d.-]/g, ''));
/**
 * Whole cents let sums be compared exactly. The rounding is needed because 19.99 * 100 is
 * 1998.9999999999998 in floating point.
 */
const cents = (text: string) => Math.round(numberIn(text) * 100);
const sum = (amounts: readonly number[]) => amounts.reduce((all, one) => all + one, 0);
/**
 * Waits for the element but not for a particular value, so call it when the total has settled.
 */
const amount = async (page: Page) => cents(await toPay(page).innerText());

async function register(page: Page, demo: Demo): Promise<void> {
  await demo.runCommand('operator', 'changes sign-in', { keys: { SignInOtpEnabled: true } });
  await page.goto('/');
  await button(page, 'Sign up').click();
  const form = frontPage(page);
  const secret = 'plum-tart-42';
  await form.getByLabel('First name').fill('Nora');
  await form.getByLabel('Last name').fill('Quill');
  await form.getByLabel('Email').fill('nora@example.com');
  await form.getByLabel('Phone number').fill('5550142277');
  // Needs the exact name, because "Password" would also match the field "Repeat password".
  await form.getByRole('textbox', { name: 'Password', exact: true }).fill(secret);
  await form.getByLabel('Repeat password').fill(secret);
  await form.getByRole('checkbox').click();
  await button(page, 'Create account').click();
  await modal(page).getByRole('textbox').first().focus();
  // Types real keys into the focused box, so the dialog can carry the focus onwards while the code
  // comes in. Focusing waits for the dialog, so the message is read after it has appeared.
  await page.keyboard.type((await demo.sentMessages())[0].code!);
  await modal(page).getByRole('button', { name: 'Verify' }).click();

  await modal(page).getByRole('button', { name: 'Complete your address' }).click();
  // Entries keep the order in which they are written: state, then city, then postal code. The
  // pattern matches just the start of a button's name, so a value shown after the label does no
  // harm.
  for (const [field, entry] of Object.entries({ State: 'Merovan', City: 'Talvenna', Postal: '460002' })) {
    await modal(page)
      .getByRole('button', { name: new RegExp(`^${field}`) })
      .click();
    await modal(page).getByRole('button', { name: entry, exact: true }).click();
  }
  await modal(page).getByLabel('Street and building').fill('277 Lantern Avenue');
  await modal(page).getByRole('button', { name: 'Save' }).click();
  await frontPage(page).getByText('Restaurants').click();
}

async function openVendor(page: Page, name: string): Promise<void> {
  await button(page, 'What would you like today?').click();
  const field = frontPage(page).getByRole('searchbox');
  await expect(field).toBeFocused(); // the page moves the focus there when it has opened
  await field.fill(name);
  await field.press('Enter');
  // The name goes into the pattern unescaped, so a vendor whose name has characters such as "(" or
  // "+" would need escaping here.
  await button(page, new RegExp(`^${name}`)).click();
}

/**
 * The dish text has to match a single entry of the menu. A dish that asks for choices opens a
 * dialog, which the caller has to finish.
 */
const add = (page: Page, dish: string) =>
  frontPage(page).locator('.dish', { hasText: dish }).getByRole('button', { name: 'Add' }).click();

/**
 * Stops before the order is placed, which leaves room to apply a coupon and to read the total.
 */
async function checkOut(page: Page): Promise<void> {
  await button(page, 'View cart').click();
  await button(page, 'Next').click();
  await frontPage(page).getByText('Online payment').click();
}

/** Pays online, and returns the order's number and the amount paid. */
async function payOnline(page: Page): Promise<{ id: number; paid: number }> {
  const due = await amount(page);
  await button(page, 'Place order').click();
  // Starts waiting before the click that opens the bank's window, otherwise the event could be
  // missed. The promise is awaited twice below and yields the same window both times.
  const bank = page.waitForEvent('popup');
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  const paid = cents(await (await bank).getByText(/^\$/).innerText());
  expect(paid).toBe(due);
  await (await bank).getByRole('button', { name: 'Pay now' }).click();
  const heading = await frontPage(page)
    .getByRole('heading', { name: /^Order #/ })
    .innerText();
  return { id: numberIn(heading), paid };
}

/**
 * Returns the only product of an order in the shop, and returns its price, which is refunded without the delivery
 * costs.
 */
async function sendBack(page: Page, demo: Demo): Promise<number> {
  await openFromMenu(page, 'Shop', 'Shop orders');
  await button(page, /^View details/).click();
  await button(page, 'Request return').click();
  const price = cents(await frontPage(page).getByText('Price: ').innerText());
  const answers = {
    'How many': '1',
    Reason: 'Damaged or broken',
    'How can we put it right': 'Money back to my wallet',
  };
  for (const [question, answer] of Object.entries(answers)) {
    await button(page, new RegExp(`^${question}`)).click();
    await page.locator('ion-action-sheet').getByRole('button', { name: answer, exact: true }).click();
  }
  // Same label as the button clicked above: the first click opened the form, this one sends it.
  await button(page, 'Request return').click();
  await expect(modal(page)).toContainText('We’ve got your return request');
  await demo.advanceClock(3);
  return price;
}

async function bookPlumber(page: Page, demo: Demo): Promise<void> {
  await openFromMenu(page, 'Services', 'Search services');
  await frontPage(page).getByRole('searchbox').fill('plumber');
  await frontPage(page).getByRole('searchbox').press('Enter');
  await button(page, /^Dripping tap/).click();
  // Counting starts at zero, so this is the third day on the shelf.
  await frontPage(page).locator('app-day-shelf .box').nth(2).click();
  await button(page, 'Find providers').click();
  await button(page, 'Drip & Daughters Plumbing').click();
  await button(page, 'Add to cart').click();
  await button(page, 'Continue').click();
  await button(page, 'Confirm booking').click();
  const id = await frontPage(page).getByText('Booking number ').innerText();
  // The number read from the screen makes the provider confirm this very booking before it is
  // opened.
  await demo.runCommand('provider', 'sets booking status', { bookingId: numberIn(id), status: 'Confirmed' });
  await button(page, 'View booking').click();
}

/** Moves the booking to the first free day. */
async function moveBooking(page: Page): Promise<void> {
  const before = await frontPage(page).locator('.leaf').innerText();
  await button(page, 'More actions').click();
  await page.locator('ion-popover').getByRole('button', { name: 'Change the date' }).click();
  // The calendar disables booked days only after it has been shown.
  const day = frontPage(page).locator('.calendar-day:enabled').first();
  // The short timeout makes a click on a day that has just been disabled give up, and the next
  // attempt looks for the first enabled day afresh.
  await expect(() => day.click({ timeout: 1000 })).toPass();
  await button(page, 'Save new date').click();
  await expect(frontPage(page).locator('.leaf')).not.toHaveText(before);
}

async function subscribe(page: Page): Promise<number> {
  await page.goto('/');
  await button(page, 'Change').click();
  await modal(page).getByText('Tiffin And Meal Plans').click();
  await frontPage(page)
    .locator('article', { hasText: 'Soup In The Evening' })
    .getByRole('button', { name: 'Subscribe' })
    .click();
  for (const [field, entry] of Object.entries({ Duration: /^6 delivery days/, 'Delivery time': /PM$/ })) {
    await button(page, new RegExp(`^${field}`)).click();
    await page.locator('ion-action-sheet').getByRole('button', { name: entry }).last().click();
  }
  await button(page, 'Review your plan').click();
  // Read before the wallet is used, because the amount to pay drops to $ 0.00 afterwards.
  const price = await amount(page);
  await button(page, 'Use wallet').click();
  await expect(toPay(page)).toHaveText('$ 0.00');
  await button(page, 'Start subscription').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }).click();
  await button(page, 'View my subscriptions').click();
  return price;
}

/** Pauses the subscription. The missed meals are delivered at its end. */
async function pause(page: Page): Promise<void> {
  // A locator is looked up again at each use, so it still works after the list has been reopened
  // below.
  const end = frontPage(page).getByText('Ends: ');
  const before = await end.innerText();
  await button(page, /^Pause /).click();
  await chooseDay(page, 'Last day', CalendarDay.today().plus(3));
  await button(page, /^Days off: \d/).click();
  await expect(toast(page)).toContainText('No deliveries:');
  await openFromMenu(page, 'Subscriptions', 'My subscriptions');
  await expect(end).not.toHaveText(before);
}

/** Sets the first password of the wallet, and opens the wallet with it. */
async function readWallet(page: Page): Promise<void> {
  await openFromMenu(page, 'Wallet', 'Wallet activity');
  // Exact, because the name is also part of "Repeat new password".
  await frontPage(page).getByRole('textbox', { name: 'New password', exact: true }).fill('4711');
  await frontPage(page).getByRole('textbox', { name: 'Repeat new password' }).fill('4711');
  await button(page, 'Save').click();
  await modal(page).getByRole('button', { name: 'Close' }).click();
  await frontPage(page).getByLabel('Enter your wallet password').fill('4711');
  await button(page, 'Sign in').click();
}

test('a new customer’s first day adds up to the cent', async ({ demo, page }) => {
  test.slow();
  await demo.runCommand('operator', 'changes configuration', { keys: { orderDetailsTrackingInterval: 1000 } });
  await register(page, demo);

  await openVendor(page, 'Kumo Ramen Bar');
  await add(page, 'Spicy Miso');
  await modal(page).getByRole('button', { name: 'Add to cart' }).click();
  await checkOut(page);
  await applyCoupon(page, 'HELLO20');
  const lunch = await payOnline(page);
  await demo.runCommand('vendor', 'sets order status', { orderId: lunch.id, status: 'Complete' });
  // The page is not reloaded, so the button shows that the order page noticed the vendor's change
  // by itself.
  await expect(button(page, 'Invoice')).toBeVisible();

  await page.goto('/');
  await openVendor(page, 'Salt & Rope');
  await add(page, 'Half A Lobster');
  await checkOut(page);
  const dinner = await payOnline(page);
  await button(page, 'Cancel order').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }).click();
  // Dinner was paid online, but its refund goes to the wallet. That money pays for the timer and
  // the meal plan below.
  await expect(toast(page)).toContainText('back in your wallet');

  await openFromMenu(page, 'Shop', 'Browse the shop');
  await button(page, 'Search').click();
  await frontPage(page).getByRole('searchbox').fill('timer');
  await button(page, 'Wind-up kitchen timer').click();
  await frontPage(page).locator('ion-footer').getByRole('button', { name: 'Add to cart' }).click();
  await review(page, () => frontPage(page).getByRole('radio', { name: 'Wallet' }).click());
  const timer = await amount(page);
  await button(page, 'Place order').click();
  // Waits until the order has gone through; moving the clock earlier could overtake it.
  await page.waitForURL('**/food-delivery-order-list');
  await demo.advanceClock(10);
  const refund = await sendBack(page, demo);

  await bookPlumber(page, demo);
  await moveBooking(page);
  const soups = await subscribe(page);
  await pause(page);

  await readWallet(page);
  const amounts = async (place: string) => (await frontPage(page).locator(place).allInnerTexts()).map(cents);
  // Newest first. With dinner 4000, timer 1500, refund 1200 and soups 3000 the ledger reads -3000,
  // 1200, -1500, 4000, and the balance is 700. Lunch is missing because it was paid online and not
  // refunded.
  const movements = [-soups, refund, -timer, dinner.paid];
  await expect.poll(() => amounts('.ledger .price')).toEqual(movements);
  // One reading is enough here, since the ledger above has already loaded.
  expect(await amounts('.balance h2')).toEqual([sum(movements)]);

  await page.goto('/app/tabs/food-delivery-order-list');
  await button(page, 'Show all orders').click(); // each meal of the subscription is an order
  // The cancelled dinner and the returned timer still count with what was paid, as the list shows
  // order prices, not refunds.
  const ordered = sum([lunch.paid, dinner.paid, timer, soups]);
  await expect.poll(async () => sum(await amounts('article .price'))).toBe(ordered);
});
