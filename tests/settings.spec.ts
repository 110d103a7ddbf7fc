/*
 * Turns a table of operator settings into Playwright tests, each of which changes one area of the
 * demo server's settings and checks what a customer then sees. The key of an entry ends the test's
 * title, and its function gets the demo server and the page. The command has to run before the
 * page load that should show its effect.
 */
import type { Page } from '@playwright/test';
import { button, type Demo, expect, frontPage, modal, openWithState, openAsCustomer, test } from './fixtures.ts';

const maren = 1001;
/**
 * Both kinds of visit are set here, so what the booking page leaves out comes from the operator's
 * keys and not from the service.
 */
const service = { Id: 1701, Name: 'Home visit', IsInCall: true, IsOutCall: true };

/** The operator's settings, each with a check of its effect on the pages. */
const settings: Record<string, (demo: Demo, page: Page) => Promise<void>> = {
  'no orders from the web': async (demo, page) => {
    // This switch is sent as the text 'false', whereas the booking, profile and sign-in commands
    // send real booleans.
    await demo.runCommand('operator', 'changes configuration', { keys: { PlaceOrderFromWebEnabled: 'false' } });
    await openAsCustomer(page, demo, maren, '/wishlist');
    await openWithState(page, '/product-details', { productId: '3070' });
    // The price shows that the product page is drawn. Without this wait the count of zero below
    // would also hold on an empty page.
    await expect(frontPage(page).locator('ion-footer .price')).toBeVisible();
    await expect(frontPage(page).getByRole('button', { name: 'Add' })).toHaveCount(0);
    await page.goto('/shopping-cart');
    await expect(page).not.toHaveURL('/shopping-cart');
    await expect(frontPage(page).locator('main')).toBeVisible();
  },
  'no visits to providers, and none on a chosen day': async (demo, page) => {
    const keys = { LookingForInCallEnabled: false, BookingTypeSingleShiftEnabled: false };
    await demo.runCommand('operator', 'changes booking', { keys });
    await openAsCustomer(page, demo, maren, '/service-booking-history');
    await openWithState(page, '/service-booking-options', { serviceDetails: JSON.stringify(service) });
    await expect(frontPage(page).getByRole('radio', { name: 'At your place' })).toBeChecked();
    // Counts the checked radios of the whole page, so a second group with a choice of its own
    // would fail here.
    await expect(frontPage(page).getByRole('radio', { checked: true })).toHaveCount(1);
    await expect(frontPage(page).getByText('Choose a date')).toHaveCount(0);
  },
  'everybody signed out': async (demo, page) => {
    await demo.runCommand('operator', 'changes configuration', { keys: { ClearStorage: 'true' } });
    await demo.prepareAnswer('Common/FetchLocaleResources', { delay: 1000 });
    await openAsCustomer(page, demo, maren, '/');
    await expect(frontPage(page).getByRole('heading')).toHaveText('Sign in or sign up');
  },
  'a profile without states': async (demo, page) => {
    await demo.runCommand('operator', 'changes profile', { keys: { StateProvinceEnabled: false } });
    await openAsCustomer(page, demo, maren, '/edit-profile');
    await frontPage(page).getByText('Address', { exact: true }).click();
    await frontPage(page).getByRole('textbox', { name: 'City' }).fill('Amberlo');
    await frontPage(page).getByRole('textbox', { name: 'Postal code' }).fill('480101');
    await button(page, 'Save').click();
    // Waits for the second read of the customer before loading the page anew, because leaving
    // right after the click could cut off the save.
    await expect.poll(async () => (await demo.requests('Customer/GetInfo')).length).toBe(2);
    await page.goto('/edit-profile');
    await frontPage(page).getByText('Address', { exact: true }).click();
    await expect(frontPage(page).getByRole('textbox', { name: 'City' })).toHaveValue('Amberlo');
  },
  'no passwords': async (demo, page) => {
    await demo.runCommand('operator', 'changes sign-in', { keys: { PasswordEnabled: false } });
    await page.goto('/');
    await frontPage(page).getByPlaceholder('Email or username').fill('maren.oduya@example.com');
    await button(page, 'Continue').click();
    await modal(page).getByRole('textbox').first().focus();
    // The keys go to whatever has the focus, hence the focus call before.
    await page.keyboard.type((await demo.sentMessages())[0].code!);
    await modal(page).getByRole('button', { name: 'Verify' }).click();
    await expect(modal(page).getByRole('button', { name: 'Home,' })).toBeVisible();
  },
  'another theme, for a page that stands already': async (demo, page) => {
    // Loaded once before the command, so the second load starts in a browser that already knows
    // the green theme.
    await page.goto('/');
    await expect(page.locator('body')).toHaveClass(/green-theme/);
    await demo.runCommand('operator', 'changes configuration', { keys: { ThemeId: 2 } });
    await page.goto('/');
    await expect(page.locator('body')).toHaveClass(/red-theme/);
    await expect(page.locator('body')).not.toHaveClass(/green-theme/);
  },
};

for (const [name, check] of Object.entries(settings)) {
  test(`the operator wants ${name}`, ({ demo, page }) => check(demo, page));
}
