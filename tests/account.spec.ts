/*
 * Drives the application in a browser against the demo server through signing in, signing up and
 * signing out. The tests change the operator's settings or prepare failing answers first, then act
 * on the page as a customer would. They judge the result by what the page shows, by what it has
 * stored, and by the requests, messages and journal that the server kept. Stored values and
 * journal entries appear some time after a click, so they are mostly polled.
 */
import { decrypt, encrypt } from '../server/cipher.ts';
import type { SimulatedPhone } from '../src/platform/scripted-phone.ts';
import {
  button,
  openHomePage,
  expect,
  frontPage,
  inArabicDigits,
  modal,
  openAsCustomer,
  signIn,
  stored,
  test,
  toast,
} from './fixtures.ts';

/**
 * Exists in the browser, not in the test's process, so it may be used just inside page.evaluate.
 * The page is opened with ?phone= where a test needs it.
 */
declare const phone: SimulatedPhone;

const maren = 'maren.oduya@example.com';

test('a wrong password is refused in words, the right one signs in for good', async ({ demo, page }) => {
  await page.goto('/');
  await frontPage(page).getByRole('button', { name: 'Continue' }).click();
  await expect(frontPage(page).getByText('Enter your password.')).toBeVisible();
  // The empty password is caught on the page: nothing has reached the server.
  expect(await demo.requests('Customer/PostLogin')).toEqual([]);

  await signIn(page, maren, 'wrong');
  await expect(toast(page)).toContainText('That password isn’t right.');
  await signIn(page, maren);
  await expect.poll(() => stored(page, '_isLogin')).toBe('true');
  expect(await stored(page, '_userName')).toBe('KV17007');

  // Loading the page anew drops what it held in memory. The journal's last entry still names
  // customer 1001, so the login was taken from storage.
  await page.goto('/');
  await expect.poll(async () => (await demo.journal()).at(-1)?.customerId).toBe(1001);
});

test('a sign-in that needs a code begins only when the server accepts the code', async ({ demo, page }) => {
  await demo.runCommand('operator', 'changes sign-in', { keys: { OtpEnabled: true, SignInOtpEnabled: true } });
  await page.goto('/');
  // The prepared answer serves one request. The reply is empty, so the application must not ask
  // for a code that nobody received; the second try reaches the real server.
  await demo.prepareAnswer('Common/GenerateAndSendSendOTP', { body: {} }); // no code has been sent
  await signIn(page, 'jonas.pell@example.com');
  await expect(toast(page)).toContainText('Something went wrong');
  await signIn(page, 'jonas.pell@example.com');
  // Hides the imported helper of the same name within this test, so modal is a locator here and
  // not a function.
  const modal = page.locator('ion-modal');
  await expect(modal.getByText('jonas.pell@example.com')).toBeVisible();
  await expect(modal.getByText('00:45 sec')).toBeVisible();
  // The password alone must not leave a login behind, or closing the question would be a way
  // around the code.
  expect(await stored(page, '_loginToken')).toBeUndefined();

  const [{ code }] = await demo.sentMessages();
  // The real code could happen to be 0000, so the wrong one is chosen to differ from it.
  const wrong = code === '0000' ? '1111' : '0000';
  const type = async (digits: string) => {
    await modal.locator('input').first().focus();
    await page.keyboard.type(digits);
    await modal.getByRole('button', { name: 'Verify' }).click();
  };
  await type(wrong);
  await expect(toast(page)).toContainText('That code isn’t right.');
  expect(await stored(page, '_loginToken')).toBeUndefined();

  // Continue is pressed again for a second code. The test waits until two messages exist, as it
  // would otherwise read the first code again.
  await frontPage(page).getByRole('button', { name: 'Continue' }).click();
  await expect(modal).toBeVisible();
  await expect.poll(async () => (await demo.sentMessages()).length).toBe(2);
  // The newest message comes first in the list. The code is typed in Arabic digits, which have to
  // be accepted like Latin ones.
  await type(inArabicDigits((await demo.sentMessages())[0].code!));
  await expect.poll(() => stored(page, '_isLogin')).toBe('true');
});

// The page was loaded while codes were off, so it can't know of them from its own settings and has
// to go by the server's reply to the sign-in.
test('whoever has the sign-in page open when codes are switched on is asked for one', async ({ demo, page }) => {
  await page.goto('/');
  await expect(frontPage(page).getByPlaceholder('Password')).toBeVisible();
  await demo.runCommand('operator', 'changes sign-in', { keys: { OtpEnabled: true, SignInOtpEnabled: true } });
  await signIn(page, 'jonas.pell@example.com');
  await expect(modal(page).getByText('jonas.pell@example.com')).toBeVisible();
  expect(await stored(page, '_loginToken')).toBeUndefined();
});

test('the phone’s back button closes the question for the code and leaves what lies below', async ({ demo, page }) => {
  await demo.runCommand('operator', 'changes sign-in', { keys: { OtpEnabled: true, SignInOtpEnabled: true } });
  await page.goto('/?phone=android');
  await signIn(page, 'jonas.pell@example.com');
  await expect(page.locator('ion-modal').getByText('jonas.pell@example.com')).toBeVisible();
  // Sends the event by which a phone's shell reports its back button, as the browser has no such
  // button.
  await page.evaluate(() => document.dispatchEvent(new Event('backbutton')));
  await expect(page.locator('ion-modal')).toHaveCount(0);
  // An alert here would mean that the same press had also reached the page below the modal.
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('a refusal and addresses that do not load have words and another try', async ({ demo, page }) => {
  await page.goto('/');
  // A 401 without any content gives no reason to show, so the page needs general words of its own.
  await demo.prepareAnswer('Customer/PostLogin', { status: 401, body: {} });
  await signIn(page, maren);
  await expect(toast(page)).toContainText('Something went wrong on our side.');

  // The password is accepted this time, but the addresses that are loaded next fail twice. The
  // sign-in has to go on from the modal without starting over.
  await demo.prepareAnswer('customer/Addresses', { status: 500, times: 2 });
  await signIn(page, maren);
  await modal(page).getByRole('button', { name: 'Try again' }).click();
  await modal(page)
    .getByRole('button', { name: /^Home,/ })
    .click();
  await expect(page).toHaveURL('/select-top-category');
});

test('a phone signs in, and out, while its push service is silent', async ({ demo, page }) => {
  // The script runs before those of the page, when phone doesn't exist yet. It therefore looks
  // again and again until phone is there, and then replaces the answer before the push service is
  // started.
  await page.addInitScript(() => {
    const wait = setInterval(() => {
      const { phone } = globalThis as { phone?: { answers: object } };
      if (!phone) return;
      clearInterval(wait);
      // This promise never settles, so whatever waits for it without a limit would hang and fail
      // the test.
      Object.assign(phone.answers, { 'OneSignalCapacitor.initialize': () => new Promise(() => undefined) });
    });
  });
  await page.goto('/?phone=android');
  await signIn(page, maren);
  await expect.poll(() => stored(page, '_isLogin')).toBe('true');

  // The token is read before signing out, as it is needed afterwards to ask the server about it.
  // The 401 at the end shows that the login has ended there too, not just on the phone.
  const token = await stored(page, '_loginToken');
  await page.goto('/app/tabs/appmenu');
  await frontPage(page).getByRole('button', { name: 'Sign out' }).click();
  await page.waitForURL('/sign-in');
  await expect
    .poll(async () => (await demo.sendRequest('GET Notifications/NotificationCount', {}, token)).status)
    .toBe(401);
});

test('a tab whose login has ended goes along with the newer one of another tab', async ({ demo, page }) => {
  await openHomePage(page, maren);
  const old = await stored(page, '_loginToken');
  const newer = await demo.signIn(1002);
  // Writes the newer login as another tab would, encrypted like the application's own. A browser
  // sends the storage event to other tabs but not to the one that wrote, so this tab isn't told
  // and must find the login when its old one is refused.
  await page.evaluate((text) => localStorage.setItem('KORVALO_1_loginToken', text), encrypt(newer));
  await demo.runCommand('operator', 'ends login', { token: old });
  // Opening the cart makes the tab send a request with the ended login. The journal then has to
  // name customer 1002, without a new sign-in on the page.
  await frontPage(page).getByRole('button', { name: /^Cart/ }).click();
  await expect.poll(async () => (await demo.journal()).at(-1)?.customerId).toBe(1002);
  expect(await stored(page, '_loginToken')).toBe(newer);
});

test('a tab goes along when somebody else signs in in another one', async ({ context, demo, page }) => {
  await openHomePage(page, maren);
  await expect(frontPage(page).getByText('Hi Maren Oduya')).toBeVisible();
  // The new page belongs to the same context and so shares its storage with the first. There the
  // first page does get the storage event, and must greet the new customer without a click.
  await openAsCustomer(await context.newPage(), demo, 1002, '/');
  await expect(frontPage(page).getByText('Hi Tomas Lindgaard')).toBeVisible();
});

test('a stranger becomes a customer with an address, and types nothing twice', async ({ demo, page }) => {
  await demo.runCommand('operator', 'changes sign-in', { keys: { SignInOtpEnabled: true } });
  await page.goto('/');
  await signIn(page, 'stella@example.com', 'a-secret');
  const form = frontPage(page);
  await expect(form.getByLabel('Email')).toHaveValue('stella@example.com');
  // The email is carried over to the sign-up form, but the password must not travel in the history
  // state, which the browser keeps with the entry.
  expect(await page.evaluate(() => JSON.stringify(history.state))).not.toContain('a-secret');

  const send = form.getByRole('button', { name: 'Create account' });
  await form.getByLabel('First name').fill('Stella');
  await form.getByLabel('Last name').fill('Ranger');
  await form.getByLabel('Phone number').fill(inArabicDigits('5550149999'));
  await form.getByRole('textbox', { name: 'Password', exact: true }).fill('a-new-secret');
  await form.getByLabel('Repeat password').fill('a-new-secret');
  await form.getByLabel('Date of birth').click();
  await modal(page).getByRole('button', { name: 'OK' }).click();
  await form.getByLabel('Referral code').fill('NOBODY');
  await send.click();
  await expect(form.getByText('Tick the box to accept')).toBeVisible();
  // The unticked box stops the form before a code is sent, so the customer isn't asked to confirm
  // something that can't succeed.
  expect(await demo.sentMessages()).toEqual([]);
  await form.getByRole('checkbox').click();

  // Used twice, as each attempt to register sends a fresh code. The first message in the list is
  // the latest one.
  const confirm = async () => {
    await send.click();
    await modal(page).getByRole('textbox').first().focus();
    await page.keyboard.type((await demo.sentMessages())[0].code!);
    await modal(page).getByRole('button', { name: 'Verify' }).click();
  };
  // The unknown referral code is refused after the code was confirmed. The form keeps its other
  // entries, so just the referral code is filled in again.
  await confirm();
  await expect(form.getByText('We don’t know this code.')).toBeVisible();
  await form.getByLabel('Referral code').fill('MAREN7');
  await confirm();

  const complete = modal(page).getByRole('button', { name: 'Complete your address' });
  await expect(complete).toBeEnabled(); // waits for the map to find the address
  await expect(toast(page)).toContainText('Welcome to Korvalo!');
  await complete.click();
  // One registration was refused for its referral code and one succeeded. The two logins are the
  // first try as a stranger and the one that follows the registration; more would mean that
  // something was repeated.
  expect(await demo.requests('Customer/PostRegister')).toHaveLength(2);
  expect(await demo.requests('Customer/PostLogin')).toHaveLength(2);
  await expect.poll(async () => (await demo.journal()).at(-1)?.customerId).toBeGreaterThan(1013);
  expect(await stored(page, '_isLogin')).toBe('true');
});

test('a guest’s euros hold for the new account, which needs no email address where nobody asks for one', async ({
  demo,
  page,
}) => {
  // Without codes, the registration follows directly on the button. The next keys drop the
  // requirements for an email address, a last name and the tick, so the form below leaves them
  // out.
  await demo.runCommand('operator', 'changes sign-in', { keys: { OtpEnabled: false } });
  const keys = { AcceptPrivacyPolicyEnabled: false, EmailAddressRequired: false, LastNameRequired: false };
  await demo.runCommand('operator', 'changes sign-up', { keys });
  await page.goto('/app/tabs/appmenu');
  // The currency is chosen before there is an account, so it is known to the browser alone until
  // somebody signs in.
  await button(page, /^Choose your currency/).click();
  await modal(page).getByText('Euro').click();
  await modal(page).getByRole('button', { name: 'Save' }).click();
  await expect(modal(page)).toHaveCount(0);

  await page.goto('/sign-up');
  const form = frontPage(page);
  await form.getByLabel('First name').fill('Stella');
  await form.getByLabel('Phone number').fill('5550149999');
  await form.getByRole('textbox', { name: 'Password', exact: true }).fill('a-new-secret');
  await form.getByLabel('Repeat password').fill('a-new-secret');
  // The reply to the registration is lost, so only signing in shows that the account exists.
  await page.route('**/PostRegister', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await form.getByRole('button', { name: 'Create account' }).click();
  await expect(modal(page).getByRole('button', { name: 'Complete your address' })).toBeVisible();
  const token = await stored(page, '_loginToken');
  // Asks the server directly with the new login. The result shows the currency that the server has
  // for the customer, not what the page displays.
  const withdrawalDetails = async () => {
    const request = { cid: 0, languageId: 1 };
    return decrypt((await demo.sendRequest('GET EWallet/EwalletFetchDetailsToEncash', request, token)).body.r);
  };
  await expect.poll(withdrawalDetails).toContain('€'); // the application names the currency after it has signed in
});

test('an account is there though the sign-in after it fails', async ({ demo, page }) => {
  await demo.runCommand('operator', 'changes sign-in', { keys: { OtpEnabled: false } });
  await page.goto('/sign-in');
  await frontPage(page).getByRole('button', { name: 'Sign up' }).click();
  const form = frontPage(page);
  await form.getByLabel('First name').fill('Stella');
  await form.getByLabel('Last name').fill('Ranger');
  await form.getByLabel('Email').fill('stella@example.com');
  await form.getByLabel('Phone number').fill('5550149999');
  await form.getByRole('textbox', { name: 'Password', exact: true }).fill('a-new-secret');
  await form.getByLabel('Repeat password').fill('a-new-secret');
  await form.getByLabel('Date of birth').click();
  await modal(page).getByRole('button', { name: 'OK' }).click();
  await form.getByRole('checkbox').click();
  // Just the sign-in after the registration fails. The account exists by then, so the application
  // has to say so and lead to the sign-in page instead of reporting a failed registration.
  await demo.prepareAnswer('Customer/PostLogin', { status: 500 });
  await form.getByRole('button', { name: 'Create account' }).click();
  await page.waitForURL('/sign-in');
  // An earlier toast may still be on its way out, so the last one is read.
  await expect(page.locator('ion-toast').last()).toContainText('Your account is ready.');
  await expect(frontPage(page).getByPlaceholder('Email or username')).toHaveValue('stella@example.com');
  // The prepared failure is used up, so this sign-in reaches the server and proves that the
  // account was created with the new password.
  await signIn(page, 'stella@example.com', 'a-new-secret');
  await expect.poll(() => stored(page, '_isLogin')).toBe('true');
});

test('an account of a social network opens sign-up for a stranger, and signs in whom it belongs to', async ({
  demo,
  page,
}) => {
  await demo.runCommand('operator', 'changes sign-in', { keys: { SocialSigninGoogleEnabled: true } });
  await page.goto('/?phone=android');
  const google = page.locator('app-social-block ion-button'); // the button is hidden
  await google.first().waitFor({ state: 'attached' });
  // Sets the answer of the social account anew for each use, as loading the page again creates a
  // new phone without it.
  const choose = async () => {
    await page.evaluate(() => {
      phone.answers['SocialAccounts.signIn'] = () => ({ id: 'g-1', email: 'maren@example.com', name: 'Maren Oduya' });
    });
    // A normal click waits for the button to become visible, which it doesn't here, so the event
    // is sent to it directly.
    await google.dispatchEvent('click');
  };
  await choose();
  await expect(frontPage(page).getByRole('textbox', { name: 'Email' })).toHaveValue('maren@example.com');
  expect((await demo.requests('Customer/CheckIsUserExist')).map(({ request }) => request)).toMatchObject([
    { s: { Username: 'maren@example.com', SocialAccountId: 'g-1', IsSocialSignIn: true } },
  ]);

  // Gets a genuine login reply for customer 1001 and uses it as the answer to the question whether
  // the social account is known. That stands for an account that is already linked, so the same
  // button now signs in instead of opening sign-up.
  const login = { Username: maren, Password: 'dinner-at-7', CustomerRoleId: 4, VendorTypeId: 0 };
  const { body } = await demo.sendRequest('POST Customer/PostLogin', { s: login, l: 1 });
  await demo.prepareAnswer('Customer/CheckIsUserExist', { body });
  await page.goto('/?phone=android');
  await google.first().waitFor({ state: 'attached' });
  await choose();
  await expect.poll(() => stored(page, '_customerId')).toBe('1001');
});

test('a phone signs in with the id that its push service gives it at that moment', async ({ demo, page }) => {
  await page.goto('/?phone=ios');
  await expect.poll(() => stored(page, '_OneSignalPushPlayerId')).toMatch(/^[\da-f-]{36}$/);
  const registered = () => page.evaluate(() => phone.calls.find(({ method }) => method === 'initialize')?.options);
  expect(await registered()).toEqual({ appId: '00000000-0000-4000-8000-000000000002' });

  // At sign-in the push service has no id at first and reports one 300 ms later through its event.
  // The application must wait for that event, and send neither nothing nor the older id that it
  // has stored.
  await page.evaluate(() => {
    phone.answers['OneSignalCapacitor.getPushSubscriptionId'] = () => {
      setTimeout(() => phone.tell('OneSignalCapacitor', 'pushSubscriptionChange', { current: { id: 'newer' } }), 300);
      return { id: null };
    };
  });
  await signIn(page, maren);
  await expect
    .poll(async () => (await demo.requests('Customer/PostLogin')).at(-1)?.request)
    .toMatchObject({ s: { PushPlayerId: 'newer' } });
});

test('a browser registers for notifications, and signs in with what the push service calls it', async ({
  demo,
  page,
}) => {
  await page.goto('/');
  // The registration runs on its own after loading. The test waits for the stored id, so that it
  // can compare it with what the sign-in sends.
  await expect.poll(() => stored(page, '_OneSignalPushPlayerId')).toMatch(/^[\da-f-]{36}$/);
  const id = await stored(page, '_OneSignalPushPlayerId');
  await signIn(page, maren);
  await expect
    .poll(async () => (await demo.requests('Customer/PostLogin')).at(-1)?.request)
    .toMatchObject({ s: { PushPlayerId: id } });
});
