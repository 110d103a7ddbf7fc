/*
 * Checks how customers change their password, profile and picture, above all when a request is
 * refused, slow or left without an answer. The tests work on the visible form and prepare the demo
 * server's answers, or cut the connection, just before the step that is to suffer from it. They
 * then compare the form with what the browser has stored and with the requests the server
 * recorded. A prepared answer has to be in place before the tap that causes its request.
 */
import type { Locator } from '@playwright/test';
import {
  openHomePage,
  expect,
  frontPage,
  modal,
  openWithState,
  openAsCustomer,
  signIn,
  stored,
  test,
  toast,
} from './fixtures.ts';

const maren = 1001;

test.describe('with a keyboard on the screen', () => {
  test.use({ hasTouch: true, isMobile: true });

  test('a forgotten password is replaced by whoever reads the account’s mail, and by nobody else', async ({
    demo,
    page,
  }) => {
    await page.goto('/');
    await frontPage(page).getByRole('button', { name: 'Forgot your password?' }).click();
    const form = frontPage(page);
    // One button serves all steps: it sends the email address, then the new password, then the
    // code.
    const send = form.getByRole('button', { name: 'Reset password' });
    await form.getByLabel('Email address').fill('maren.oduya@example.com');
    await send.click();
    // The name must match exactly, because "New password" is also part of "Repeat new password".
    await form.getByRole('textbox', { name: 'New password', exact: true }).fill('breakfast-at-8');
    await form.getByLabel('Repeat new password').fill('breakfast-at-8');
    await send.click();
    await expect(form.getByText('Enter the code we sent you.')).toBeVisible();
    // The new password stays in the page until a code is entered; no reset may be sent before
    // that.
    expect(await demo.requests('customer/ResetPassword')).toEqual([]);

    const [{ code }] = await demo.sentMessages();
    const type = async (digits: string) => {
      // The digits go to whatever has the focus. The first box must have it without a tap, also
      // after a wrong code.
      await expect(form.locator('ion-input-otp input').first()).toBeFocused();
      await page.keyboard.type(digits);
      await send.click();
    };
    // Picks a code that is sure to be wrong, even if the one sent happens to be 0000.
    await type(code === '0000' ? '1111' : '0000');
    await expect(toast(page)).toContainText('That code isn’t right.');
    await form.getByRole('button', { name: 'Send a new one' }).click();
    await expect(toast(page)).toContainText('A new code is on its way');
    // The messages are read again because a new code was sent; the first entry is the latest.
    await type((await demo.sentMessages())[0].code!);
    await modal(page).getByRole('button', { name: 'Close' }).click();
    await page.waitForURL('/sign-in');
    await signIn(page, 'maren.oduya@example.com', 'breakfast-at-8');
    await expect.poll(() => stored(page, '_isLogin')).toBe('true');
  });
});

test('a changed password ends every other login', async ({ demo, page }) => {
  await openAsCustomer(page, demo, maren, '/change-password');
  const other = await demo.signIn(maren);
  // Read before the change, because afterwards the page keeps a different token. This one must be
  // refused below like that of the other login.
  const old = await stored(page, '_loginToken');
  const form = frontPage(page);
  // The first attempt gives a wrong current password. The new one stays filled in, so only this
  // field is corrected for the second attempt.
  await form.getByLabel('Current password').fill('dinner-at-6');
  await form.getByRole('textbox', { name: 'New password', exact: true }).fill('breakfast-at-8');
  await form.getByLabel('Repeat new password').fill('breakfast-at-8');
  await form.getByRole('button', { name: 'Change password' }).click();
  await expect(toast(page)).toContainText('That password isn’t right.');
  await form.getByLabel('Current password').fill('dinner-at-7');
  await form.getByRole('button', { name: 'Change password' }).click();
  await expect(page.getByRole('alertdialog')).toContainText('Your new password is set.');
  await expect(page.locator('ion-toast')).toHaveCount(0); // the message of the first try is gone
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await expect(form.getByLabel('Current password')).toHaveValue('');

  // Loads the application afresh, so the login has to go on from what is stored in the browser.
  await page.goto('/edit-profile');
  await expect(frontPage(page).getByLabel('First name')).toHaveValue('Maren');
  for (const token of [old!, other]) {
    expect((await demo.sendRequest('GET Customer/GetCustomerMenuInfo', {}, token)).status).toBe(401);
  }
});

test('a password whose change got no answer is tried, and the login goes on with it', async ({ page }) => {
  await openHomePage(page, 'maren.oduya@example.com');
  await openWithState(page, '/change-password');
  const form = frontPage(page);
  await form.getByLabel('Current password').fill('dinner-at-7');
  await form.getByRole('textbox', { name: 'New password', exact: true }).fill('breakfast-at-8');
  await form.getByLabel('Repeat new password').fill('breakfast-at-8');
  // The request doesn't reach the server.
  await page.route('**/PostChangePassword', (route) => route.abort(), { times: 1 });
  await form.getByRole('button', { name: 'Change password' }).click();
  await expect(toast(page)).toContainText('Check your internet connection');
  // This time the server does change the password and only its answer is lost. The current
  // password in the form is then out of date, so the page has to find out that the new one already
  // works. Both routes last for one request, which leaves later attempts undisturbed.
  await page.route('**/PostChangePassword', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await form.getByRole('button', { name: 'Change password' }).click();
  await expect(page.getByRole('alertdialog')).toContainText('Your new password is set.');
  await page.goto('/edit-profile');
  await expect(frontPage(page).getByLabel('First name')).toHaveValue('Maren');
});

test('the profile goes back whole, with what belongs together, and loses nothing by a refusal', async ({
  demo,
  page,
}) => {
  await openAsCustomer(page, demo, 1009, '/edit-profile');
  const form = frontPage(page);
  const save = form.getByRole('button', { name: 'Save' });
  const pick = async (list: string, entry: string) => {
    await form.getByRole('button', { name: new RegExp(`^${list}`) }).click();
    await page.getByRole('button', { name: entry }).last().click(); // the previous list may still be closing
  };
  await form.getByLabel('First name').fill('');
  await form.getByText('Address', { exact: true }).click();
  await pick('State or province', 'Merovan');
  // This reply comes after another state has been chosen.
  await demo.prepareAnswer('Common/GetCitiesByStateId', { delay: 1000 });
  await pick('State or province', 'Sellandre');
  // Chosen while the cities of Sellandre are still on their way. Their late arrival must not
  // replace the list or the choice that belongs to Tarquine.
  await pick('State or province', 'Tarquine');
  await pick('City', 'Another city');
  await form.getByRole('textbox', { name: 'City' }).fill('Lower Amberlo');
  await save.click();
  // The missing name belongs to another section than the open one. Saving must bring the message
  // into view and send nothing.
  await expect(form.getByText('Enter your first name.')).toBeVisible();
  expect(await demo.requests('Customer/PostInfo')).toEqual([]);

  await form.getByLabel('First name').fill('Luz');
  await demo.prepareAnswer('Customer/PostInfo', { body: { e: 'Not today.' } });
  await save.click();
  await expect(toast(page)).toContainText('Not today.');
  // The server's refusal must not reset the form; the same values are saved again with the next
  // tap.
  await expect(form.getByLabel('First name')).toHaveValue('Luz');
  await save.click();
  await expect.poll(() => stored(page, '_memFullName')).toBe('Luz Serrano');
  // Takes the last request, since the refused attempt may be recorded too.
  const [{ request }] = (await demo.requests('Customer/PostInfo')).slice(-1);
  // A city typed by hand goes out with the id -1. Fields that the form doesn't show have to come
  // back as well, or saving would lose them.
  expect(request).toMatchObject({
    s: {
      City: 'Lower Amberlo',
      CityId: -1,
      Email: 'lucia-serrano+casa@example.com',
      AvatarMaximumSizeBytes: expect.any(Number) as unknown, // not shown in the form
    },
  });
});

test('what is changed after saving outlives the record that is read again', async ({ demo, page }) => {
  await openAsCustomer(page, demo, 1009, '/edit-profile');
  const form = frontPage(page);
  const state = form.getByRole('button', { name: /^State or province/ });
  const city = form.getByRole('button', { name: /^City/ });
  const pick = async (list: Locator, entry: string) => {
    await list.click();
    await page.getByRole('button', { name: entry }).click();
  };
  await form.getByLabel('First name').fill('Luz');
  await form.getByText('Address', { exact: true }).click();
  await expect(city).toBeDisabled(); // disabled until a state is chosen
  // The first list of cities fails to load. The state stays chosen, and tapping the city field has
  // to ask for the list again.
  await demo.prepareAnswer('Common/GetCitiesByStateId', { status: 500 });
  await pick(state, 'Tarquine');
  await expect(toast(page)).toContainText('Something went wrong');
  await demo.prepareAnswer('Common/GetCitiesByStateId', { delay: 500 });
  await pick(city, 'Another city'); // the list loads again, and then opens
  await form.getByRole('textbox', { name: 'City' }).fill('Lower Amberlo');
  await form.getByText('Personal details').click();
  await demo.prepareAnswer('Customer/GetInfo', { delay: 3000 });
  // The wait starts before Save, so the response can't be missed. Its delay of three seconds
  // leaves time for the edits below.
  const again = page.waitForResponse(/Customer\/GetInfo/);
  await form.getByRole('button', { name: 'Save' }).click();
  // The save has succeeded by now, while the record is still being read again. What is typed from
  // here on is newer than that record.
  await expect.poll(() => stored(page, '_memFullName')).toBe('Luz Serrano');
  await form.getByLabel('First name').fill('Lucinda');
  await form.getByText('Address', { exact: true }).click();
  await pick(state, 'Merovan');
  await again;
  // The heading follows the saved record, but the fields must keep the later edits: the other
  // state, and the city that was emptied with it.
  await expect(form.getByRole('heading', { name: 'Luz Serrano' })).toBeVisible();
  await expect(state).toHaveText('Merovan');
  await expect(city).toHaveText('');
  await form.getByText('Personal details').click();
  await expect(form.getByLabel('First name')).toHaveValue('Lucinda');
});

test('a new picture shows everywhere, one that is refused nowhere', async ({ demo, page }) => {
  await openAsCustomer(page, demo, maren, '/edit-profile');
  const choose = async (file: string) => {
    // The wait for the file chooser begins before the tap that opens it.
    const chooser = page.waitForEvent('filechooser');
    await frontPage(page).getByRole('button', { name: 'Photo' }).click();
    await (await chooser).setFiles(file);
  };
  const picture = frontPage(page).locator('app-profile-picture img');
  const old = await picture.getAttribute('src');
  await demo.prepareAnswer('Customer/PostAvatarWeb', { body: { Status: 0, e: 'Too blurred.' } });
  await choose('src/assets/logo.png');
  await expect(toast(page)).toContainText('Too blurred.');
  // A refused picture must not stay as a preview; the former address has to be back.
  await expect(picture).toHaveAttribute('src', old!);
  // The same file again: a browser reports no change for an input that still holds it, so the page
  // must have cleared its input after the refusal.
  await choose('src/assets/logo.png');
  await expect(picture).toHaveAttribute('src', /files\/.*portrait\.png$/);
  // The stored address has to match the picture shown, so that other readers of the stored value
  // get the new one.
  expect(await stored(page, '_memProfuilePictureUrl')).toBe(await picture.getAttribute('src'));
});

test('a phone’s picture comes from its photos, and goes on request', async ({ demo, page }) => {
  await openAsCustomer(page, demo, maren, '/edit-profile?phone=android');
  // On a phone the photo button opens a sheet of choices first, so the file chooser appears after
  // the second tap.
  const tap = async (choice: string) => {
    await frontPage(page).getByRole('button', { name: 'Photo' }).click();
    await page.locator('ion-action-sheet').getByRole('button', { name: choice }).click();
  };
  const picture = frontPage(page).locator('app-profile-picture img');
  // Begins waiting before the taps, and is awaited after them.
  const chooser = page.waitForEvent('filechooser');
  await tap('Choose from your photos');
  await (await chooser).setFiles('src/assets/support-sign.jpg');
  await expect(picture).toHaveAttribute('src', /files\/.*\.jpe?g\?t=/);
  await tap('Remove photo');
  await expect(picture).toHaveAttribute('src', /no-image/);
});
