/*
 * Leads through a vendor's page in the browser: the menu that loads in pages, the offer of the
 * phone application, failures and their repetition, and the cart up to the checkout. Answers
 * queued for one action are used in the order in which they were prepared, so an empty one lets a
 * request through as usual and moves the fault to the next. The helpers build their locators anew
 * from the front page, and the recorded requests show which menu pages were fetched and that a
 * double tap counted once.
 */
import type { Page } from '@playwright/test';
import { button, openHomePage, expect, frontPage, modal, test, type Demo, toast } from './fixtures.ts';

const bram = 'bram.okafor@example.com';
/**
 * Shared by the prepared answers and by the helper that lists the requested pages, so both always
 * mean the same request.
 */
const menuAction = 'FoodDeliveryDetails/GetMenuCategoriesAndProductsSP';

/** Opens a vendor with 120 dishes from its banner on the home page. */
async function openLongTable(page: Page): Promise<void> {
  await openHomePage(page, bram);
  await frontPage(page).getByRole('button', { name: 'Offer 2' }).click();
  await expect(frontPage(page).getByRole('heading', { name: 'The Long Table' })).toBeVisible();
}
/** The pages of the menu that were requested from the server. */
const pages = async (demo: Demo) =>
  (await demo.requests(menuAction)).map(({ request }) => (request as { pi: number }).pi);
/**
 * Counts only dishes that are visible, so those hidden by a chip or a search drop out.
 */
const dishes = (page: Page) => frontPage(page).locator('app-vendor-menu .dish').filter({ visible: true });
/**
 * The name must match exactly, since by default a button whose name merely contains it would be
 * found too.
 */
const chip = (page: Page, name: string) => frontPage(page).getByRole('button', { name, exact: true });
test('a menu comes page by page; chips, search and categories then lead through it', async ({ demo, page }) => {
  await demo.prepareAnswer(menuAction, {});
  // The first menu page comes at once and the second is held back. This leaves time to see 50
  // dishes without the chips, which appear only later.
  await demo.prepareAnswer(menuAction, { delay: 1500 });
  await openLongTable(page);
  await expect(frontPage(page).getByText('Minimum order: $ 150.00')).toBeVisible();
  await expect(dishes(page)).toHaveCount(50);
  await expect(chip(page, 'Veg')).toBeHidden();
  await expect(chip(page, 'Veg')).toBeVisible();
  await expect(dishes(page)).toHaveCount(120);
  // At 50 dishes a page, 120 fill pages 0 to 2 with 50, 50 and 20; page 3 is requested all the
  // same.
  expect(await pages(demo)).toEqual([0, 1, 2, 3]);

  await frontPage(page).getByRole('button', { name: 'About' }).click();
  await expect(frontPage(page).getByText('Platters, roasts and whole menus')).toBeVisible();
  // The vendor's description contains a script that would change the title.
  await expect(page).toHaveTitle('The Long Table');

  await chip(page, 'Veg').click();
  const search = frontPage(page).getByPlaceholder('Search');
  // Typing alone must not filter: more than two dishes remain until Enter is pressed, and then
  // exactly the two cheesecakes, in this order. The space at the end must not spoil the search.
  await search.fill('cheesecake ');
  expect(await dishes(page).count()).toBeGreaterThan(2);
  await search.press('Enter');
  await expect(dishes(page)).toContainText(['Cheesecake, Baked', 'Basque Burnt Cheesecake']);
  await search.fill('');
  await search.press('Enter');
  const sections = modal(page).getByRole('button');
  await frontPage(page).getByRole('button', { name: 'Categories' }).click();
  // The first button of the modal has no text. A section without a dish to show stays in the list
  // with a count of 0.
  await expect(sections).toHaveText(['', /^Platters.*\(\d+\)/, /^Roasts/, /^Sweets/, /^Breakfast.*\(0\)/]);
  await modal(page).getByRole('button', { name: 'Sweets' }).click();
  await expect(frontPage(page).getByRole('heading', { name: 'Sweets For The Whole Table' })).toBeInViewport();
  await expect(frontPage(page).locator('ion-header').getByPlaceholder('Search')).toBeVisible();
});

test('the phone application is offered over the first menu only', async ({ page }) => {
  await openHomePage(page, bram);
  // Takes away the mark that the offer was already made. This has to follow the opening of the
  // home page, as the storage belongs to the page's origin.
  await page.evaluate(() => localStorage.removeItem('KORVALO_1_isAppOffered'));
  const openMenu = async (offer: string) => {
    await frontPage(page).getByRole('button', { name: offer }).click();
    await expect(dishes(page).first()).toBeVisible();
  };
  const download = page.locator('app-app-download');
  await openMenu('Offer 2');
  // This tap also proves that the offer appeared over the first menu, as it would time out without
  // the button.
  await download.getByRole('button', { name: 'Close' }).click();
  await expect(download).toHaveCount(0);
  await page.goBack();
  await openMenu('Offer 3');
  await page.waitForTimeout(4000); // gives the page time to open by mistake
  await expect(download).toHaveCount(0);
});

test('what fails on a vendor page says so, and can be had by trying again', async ({ demo, page }) => {
  await demo.prepareAnswer('FoodDeliveryDetails/GetVendorViewDetails', { status: 500 });
  await demo.prepareAnswer('FoodDeliveryDetails/GetVendorPhotoes', { body: { e: 'No pictures today.' } });
  await demo.prepareAnswer(menuAction, {});
  // The first menu page succeeds and the second fails. Scrolling to the last dish then asks for
  // page 1 again, which is why it stands twice in the list of pages.
  await demo.prepareAnswer(menuAction, { status: 500 });
  await openHomePage(page, bram);
  await frontPage(page).getByRole('button', { name: 'Offer 2' }).click();
  await expect(dishes(page)).toHaveCount(50);
  await expect(chip(page, 'Veg')).toBeVisible();
  await dishes(page).getByRole('heading').last().scrollIntoViewIfNeeded();
  await expect(dishes(page)).toHaveCount(120);
  // Polls, because the request for the last page can still be on its way when all 120 dishes are
  // visible.
  await expect.poll(() => pages(demo)).toEqual([0, 1, 1, 2, 3]);

  // Queued before "Try again", so that the vendor's details now load while the reviews fail in
  // their turn.
  await demo.prepareAnswer('FoodDeliveryDetails/GetVendorReviewsDetails', { status: 500 });
  await frontPage(page).getByRole('button', { name: 'Try again' }).click();
  await expect(frontPage(page).getByRole('heading', { name: 'The Long Table' })).toBeVisible();
  await expect(button(page, 'Reviews')).toHaveText('Reviews'); // without a rating, as there are no reviews
  await demo.prepareAnswer('FoodDeliveryHome/AddDeleteVendorBookmark', { status: 500 });
  const bookmark = frontPage(page).getByRole('button', { name: 'Favourite' });
  // The vendor is a favourite at the start, so this tap tries to remove it. After the failure the
  // button must still be pressed, and only the second tap, which the server accepts, releases it.
  await bookmark.click();
  await expect(toast(page)).toContainText('We couldn’t update your favourites.');
  await expect(bookmark).toHaveAttribute('aria-pressed', 'true');
  await bookmark.click();
  await expect(toast(page)).toContainText('Removed from your favourites');
  await expect(bookmark).toHaveAttribute('aria-pressed', 'false');
});

test('a cart below the minimum waits; a full one goes to the checkout once, with the chosen delivery', async ({
  demo,
  page,
}) => {
  const [mezze, lamb] = [111001, 111041];
  await demo.runCommand('customer', 'fills cart', { customerId: 1008, dishes: { [mezze]: 1 } });
  await openLongTable(page);
  await frontPage(page).getByRole('button', { name: 'View cart' }).click();
  // The dish costs 40.00, and 150.00 - 40.00 leaves 110.00 to add.
  await expect(frontPage(page).getByText('Add $ 110.00 more.')).toBeVisible();
  await expect(frontPage(page).getByRole('button', { name: 'Next' })).toBeDisabled();
  await frontPage(page).getByRole('button', { name: 'Choose more' }).click();

  // The command changes the cart on the server while the vendor's page is open; "View cart" must
  // then show the new content.
  await demo.runCommand('customer', 'fills cart', { customerId: 1008, dishes: { [mezze]: 1, [lamb]: 1 } });
  await frontPage(page).getByRole('button', { name: 'View cart' }).click();
  await frontPage(page).getByRole('radio', { name: 'Pick up' }).click();
  await frontPage(page).getByRole('button', { name: 'Next' }).dblclick();
  await expect(frontPage(page).getByRole('heading', { name: 'Review your order' })).toBeVisible();
  await expect(page).toHaveURL('/food-delivery-shopping-cart?step=checkout');
  const [checkout] = (await demo.requests('FoodDeliveryCheckout/Checkout')).map(({ request }) => request);
  // The value of dm follows from the tap on "Pick up".
  expect(checkout).toMatchObject({ dm: '2', vendorId: '11' });
  const [address, ...more] = await demo.requests('FoodDeliveryCheckout/SelectBillingAddress');
  // The amount is 40.00 for the first dish and 500.00 for the second. The empty rest below shows
  // that the double tap asked for the address once.
  expect(address.request).toMatchObject({ b: '540.00', a: 2011, i: 2011, f: 'true' });
  expect(more).toEqual([]);
  await frontPage(page).getByRole('button', { name: 'Back' }).click();
  // Going back from the checkout must not reset the chosen delivery.
  await expect(frontPage(page).getByRole('radio', { name: 'Pick up' })).toBeChecked();
});

test('a cart that can’t be delivered: another address, or none of it', async ({ demo, page }) => {
  const next = () => frontPage(page).getByRole('button', { name: 'Next' });
  const openCart = () => frontPage(page).getByRole('button', { name: /^Cart/ }).click();
  await demo.runCommand('customer', 'fills cart', { customerId: 1008, dishes: { 111041: 1 } });
  // Starts at an address to which this vendor does not deliver. The one dish in the cart is above
  // the minimum, so only the address stands in the way.
  await openHomePage(page, bram, 'Studio');
  await openCart();
  // The first check of the address fails with an error, which must not be taken for a refusal: a
  // second tap asks again and brings up the real question.
  await demo.prepareAnswer('FoodDeliveryCheckout/BillingAddress', { status: 500 });
  await next().click();
  await expect(toast(page)).toContainText('Something went wrong on our side.');
  await next().click();
  // A locator is resolved anew at each use, so this one also finds the later question about
  // clearing the cart.
  const question = page.getByRole('alertdialog').last();
  await expect(question).toContainText('The Long Table');
  await question.getByRole('button', { name: 'Change address' }).click();
  await modal(page)
    .getByRole('button', { name: /^Home,/ })
    .click();
  await page.waitForURL(/food-delivery-home/);

  await openCart();
  await frontPage(page).getByRole('button', { name: 'Clear cart' }).click();
  await question.getByRole('button', { name: 'Cancel' }).click();
  // After "Cancel" the cart must still be there, which the button "Next" shows; only the confirmed
  // question empties it.
  await expect(next()).toBeVisible();
  await frontPage(page).getByRole('button', { name: 'Clear cart' }).click();
  await question.getByRole('button', { name: 'Clear cart' }).click();
  await expect(frontPage(page).getByRole('heading', { name: 'Your cart is empty' })).toBeVisible();
  await frontPage(page).getByRole('button', { name: 'Start shopping' }).click();
  await page.waitForURL(/food-delivery-home/);
});
