import type { ScriptedPhone } from '../src/platform/scripted-phone.ts';
import { button, enter, expect, front, returnAs, test } from './fixtures.ts';

declare const phone: ScriptedPhone;

const maren = 1001;

test('the back button closes what lies on top, then goes where the page’s arrow leads', async ({ demo, page }) => {
  const back = () => page.evaluate(() => phone.back());
  const question = page.getByRole('alertdialog');
  await page.goto('/location-detection?phone=android');
  await expect(button(page, 'Use my current location')).toBeVisible();
  await back();
  await expect(question).toContainText('Do you want to close the app?');
  await back();
  await expect(question).toHaveCount(0);
  await expect(button(page, 'Use my current location')).toBeVisible();

  await enter(page, 'maren.oduya@example.com');
  await expect(button(page, /^Cart/)).toBeVisible();
  await button(page, /^Cart/).click();
  await back(); // while the cart is still opening
  await expect(button(page, /^Cart/)).toBeVisible();
  await expect(question).toHaveCount(0);
  await expect(page).toHaveURL(/food-delivery-home/);

  await returnAs(page, demo, maren, '/tickets-new');
  const subject = front(page).getByRole('textbox').first();
  await subject.fill('The lid is missing');
  await demo.answers('Tickets/PostUploadAttachment', { delay: 60_000 });
  const chooser = page.waitForEvent('filechooser');
  await button(page, /Upload file/).click();
  await page.getByRole('button', { name: 'Choose from this device' }).click();
  await (await chooser).setFiles({ name: 'lid.txt', mimeType: 'text/plain', buffer: Buffer.from('See above.') });
  await expect(page.locator('ion-loading')).toBeVisible();
  await back();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expect(subject).toHaveValue('The lid is missing');
  await expect(button(page, /No file chosen/)).toBeEnabled();
  await back();
  await expect(page).not.toHaveURL(/tickets-new/);
});
