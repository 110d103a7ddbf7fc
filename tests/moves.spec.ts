/*
 * Tests how the app copes with steps back and forward, repeated taps and slow loading, mostly by
 * comparing the page in front and its address before and after. The helpers build on each other: a
 * cart is filled on the server, the home page leads to a vendor, and from there the way goes to
 * the cart or on with delayed scripts. Where milliseconds matter, the taps and steps are made
 * inside the page, because a call from the test takes too long to time them.
 */
import type { Page } from '@playwright/test';
import { button, type Demo, openHomePage, expect, frontPage, signIn, stored, test } from './fixtures.ts';

const maren = 'maren.oduya@example.com';
const order = (page: Page) => frontPage(page).getByRole('heading', { name: /^Order #/ });

/**
 * The cart is filled before the app loads, because "View cart" is what tells that the vendor's
 * page is ready.
 */
async function openVendor(page: Page, demo: Demo): Promise<void> {
  await demo.runCommand('customer', 'fills cart', { customerId: 1001, dishes: { 101002: 3 } });
  await openHomePage(page, maren);
  await frontPage(page).locator('app-near-by-vendors .opens').first().click();
  await button(page, 'View cart').waitFor();
}

/** Opens a vendor's page, and then the cart. */
async function openCart(page: Page, demo: Demo): Promise<void> {
  await openVendor(page, demo);
  await button(page, 'View cart').click();
  await expect(button(page, 'Next')).toBeEnabled();
}

/**
 * The delay is set once the vendor's page is open, so it slows only what is loaded later. Its 600
 * ms are longer than the longest pause of 150 ms before a step back, which therefore comes while
 * the next page is loading.
 */
async function openVendorOnSlowLine(page: Page, demo: Demo): Promise<void> {
  await openVendor(page, demo);
  await page.route('**/*.js', (route) => setTimeout(() => void route.continue(), 600));
}

test('a page whose animation never ends comes all the same, and so do those after it', async ({ demo, page }) => {
  // A cancelled animation never reports its end, so a page that waits for that would stay hidden.
  // Ionic's event does not bubble, which is why the listener on the document has to capture it.
  await page.addInitScript(() => {
    const stop = (view: Element) => view.getAnimations().forEach((item) => item.cancel());
    document.addEventListener('ionViewWillEnter', ({ target }) => setTimeout(stop, 50, target), true);
  });
  await openCart(page, demo);
  await button(page, 'Next').click();
  await button(page, 'Place order').click();
  await expect(order(page)).toBeVisible();
});

test('a step back from an order leads to where it was chosen', async ({ demo, page }) => {
  await openCart(page, demo);
  await button(page, 'Next').click();
  await button(page, 'Place order').click();
  await expect(order(page)).toBeVisible();
  // A single step leads from the order to the dishes, so neither the cart nor the checkout may
  // remain in the history between them.
  await page.goBack();
  await expect(frontPage(page).locator('.dish').first()).toBeVisible();
  await page.goForward();
  await expect(order(page)).toBeVisible();
});

for (const [name, open] of [
  ['Menu', (page: Page) => openHomePage(page, maren)], // the first page of a visit
  ['Clear cart', openCart],
  ['View cart', openVendorOnSlowLine], // another page
] as const) {
  test(`a step back calls off "${name}", however far that has come`, async ({ demo, page }) => {
    await open(page, demo);
    const tapped = button(page, name);
    const address = page.url();
    // The pauses in milliseconds go from a step back right after the tap to one in the middle of
    // the opening. All rounds use the same page, so each also shows that the one before left the
    // history in order.
    for (const time of [0, 10, 40, 150]) {
      await tapped.evaluate(async (control: HTMLElement, pause) => {
        control.click();
        await new Promise((resolve) => setTimeout(resolve, pause));
        history.back();
      }, time);
      await page.waitForTimeout(1000); // gives the page time to open by mistake
      await expect(page.locator('ion-alert, ion-menu.show-menu')).toHaveCount(0);
      expect(page.url()).toBe(address);
      await expect(tapped).toBeVisible();
    }
  });
}

for (const [when, delayMs] of [
  ['is loading', 0],
  ['is about to show', 500], // the page comes before the step back is undone
] as const) {
  test(`a step back while the page of a new order ${when} keeps it from nobody`, async ({ demo, page }) => {
    await openCart(page, demo);
    await button(page, 'Next').click();
    await expect(button(page, 'Place order')).toBeEnabled();
    await page.waitForLoadState('networkidle');
    // Makes the app's own step forward come delayMs later. The function is bound because the
    // browser refuses to run it without its history object.
    await page.evaluate((delayMs) => {
      const forward = history.forward.bind(history);
      history.forward = () => setTimeout(forward, delayMs);
      // The application itself goes back to the cart, to open the order in its place. After a tap it opens a page only
      // when the tap has been painted, so the step back comes in time.
      const stepBack = () => {
        document.body.click();
        history.back();
      };
      // The app's own step back starts this one. It may happen once only, as it causes a popstate
      // itself and would otherwise go on and on.
      addEventListener('popstate', stepBack, { once: true });
    }, delayMs);
    await button(page, 'Place order').click();
    // With a delay of 500 this waits 1000 ms, until the late step forward is over. Without it the
    // checks could pass on an order page that is about to vanish.
    await page.waitForTimeout(delayMs * 2);
    await expect(order(page)).toBeVisible();
    await expect(page).toHaveURL(/order-details/);
  });
}

test('while an order is on its way nothing of it can be changed', async ({ demo, page }) => {
  await openCart(page, demo);
  await button(page, 'Next').click();
  await expect(button(page, 'Place order')).toBeEnabled(); // loading the page uses the same action
  // Keeps the order on its way for 1.5 seconds, long enough to see that the page is inert before
  // the order takes its place.
  await demo.prepareAnswer('FoodDeliveryCheckout/Checkout', { delay: 1500 });
  await button(page, 'Place order').click();
  await expect(frontPage(page).locator('main')).toHaveAttribute('inert');
  await expect(order(page)).toBeVisible();
});

test('after a step forward the arrow leads to the page below', async ({ page }) => {
  await openHomePage(page, maren);
  await frontPage(page)
    .getByRole('button', { name: /^Favourite / })
    .first()
    .waitFor();
  const opens = frontPage(page).locator('app-near-by-vendors .opens').first();
  await opens.click();
  await button(page, 'Back').waitFor();
  await page.goBack();
  await expect(opens).toBeVisible();
  await page.goForward();
  await button(page, 'Back').click();
  await expect(opens).toBeVisible();
  // The arrow must have gone back in the history and not added a page to it, or this step would
  // not leave the app.
  await page.goBack();
  await expect(page).toHaveURL('about:blank');
});

test('a step back from the home page leads out of it, also after signing in there', async ({ demo, page }) => {
  // Gives the history a page before the home page, by which the last step can be recognised.
  await page.goto('/contact-us');
  await openHomePage(page, maren);
  await page.waitForLoadState('networkidle');
  await demo.runCommand('operator', 'ends login', { token: await stored(page, '_loginToken') });
  // The app does not know yet that its login has ended. This tap needs one and so brings up the
  // sign-in.
  await frontPage(page)
    .getByRole('button', { name: /^Favourite / })
    .first()
    .click();
  await signIn(page, maren);
  await expect(page).toHaveURL(/food-delivery-home/);
  await page.goBack();
  await expect(page).toHaveURL(/contact-us/);
});

test('however often a picture is tapped, it opens once', async ({ page }) => {
  await openHomePage(page, maren);
  await frontPage(page).locator('app-near-by-vendors .opens').first().click();
  const pictures = page.locator('app-photo-viewer');
  const picture = frontPage(page).locator('.dish button:has(.picture)').first();
  await picture.evaluate(async (button: HTMLElement) => {
    // Taps up to 30 times, 10 ms apart, and stops once a modal shows. Clicks made by script would
    // reach the button even behind it.
    for (let taps = 0; taps < 30 && !document.querySelector('ion-modal:not(.overlay-hidden)'); taps++) {
      button.click();
      await new Promise((resolve) => setTimeout(resolve, 10));
    }
  });
  await expect(pictures).toHaveCount(1);
  await page.goBack();
  await expect(pictures).toHaveCount(0);

  await picture.click();
  await page.goBack(); // before the page is visible
  await page.waitForTimeout(500);
  await expect(pictures).toHaveCount(0);
  await expect(picture).toBeVisible();
});
