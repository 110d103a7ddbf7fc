/*
 * Sends requests straight to the demo server, without a page, and checks what a login may do, how
 * long it lasts and what happens when something is sent again. The tests sign in through `demo`,
 * pass the token on with each request, and compare the answers or the whole state of the market.
 * The server's clock is moved forward instead of waiting. The form data at the top is shared, so
 * the tests copy it and never change it.
 */
import { decrypt } from '../server/cipher.ts';
import type { ActionName } from '../server/contract.ts';
import type { FundTransferModel } from '../src/records/wallet.ts';
import { type Demo, expect, test } from './fixtures.ts';

const [maren, tomas] = [1001, 1002];
const person = { FirstName: 'Stella', LastName: 'Ranger' };
const secret = { Password: 'a-new-secret', ConfirmPassword: 'a-new-secret' };
const birthday = { DateOfBirthDay: 1, DateOfBirthMonth: 2, DateOfBirthYear: 1990 };
const stranger = { ...person, ...secret, ...birthday, Email: 'stella@example.com', Phone: '5550149999', CountryId: 1 };
const place = { CountryId: 1, StateProvinceId: 101, CityId: 10101, ZipPostalCodeId: 460001 };
const Address = { ...place, ...person, PhoneNumber: '1', Tag: 'New', Address1: 'Left', Address2: '1 Quay' };

/**
 * Prepares a transfer for one login. The wallet has to be opened with its password before the form
 * is fetched. All fields of the decrypted form go back with the filled ones, so that a one-time
 * key in it returns to the server.
 */
async function transfer(demo: Demo, token: string): Promise<Record<string, unknown>> {
  await demo.sendRequest('POST EWallet/EwalletPasswordStatus', { s: { Password: '2468' }, cid: 0 }, token);
  const { body } = await demo.sendRequest('GET EWallet/GetFundTransfer', {}, token);
  const form = JSON.parse(decrypt(body.r)) as FundTransferModel;
  return { s: { ...form, txtamt: '10', txtremark: 'Cake', txtspon: 'KV17049' } };
}

const topUp = { Amount: '120', Remark: 'Weekend', Paymode: 'Payments.CashDeposit', OneTimeKey: '5' };
const newPassword = { OldPassword: 'dinner-at-7', NewPassword: 'supper-at-8', ConfirmPass: 'supper-at-8' };
const newWalletPassword = { txtOldPassword: '2468', txtNewPassword: '864200', txtConfirmPassword: '864200' };

/**
 * Each action comes with its request, or with a function that makes one when the request depends
 * on the login.
 */
const sendings: [ActionName, object | ((demo: Demo, token: string) => Promise<object>)][] = [
  ['POST EWallet/FundTransfer', transfer],
  ['POST EWallet/EWalletMemberAddMoney', { s: topUp, cid: 0, l: 1 }],
  ['POST customer/PostAddAddress', { s: { Address }, cid: 0 }],
  ['POST EWallet/CancelAddMoneyRequest', { s: 8001, cid: 0, l: 1 }],
];

test('what is sent again because its answer got lost is done once, and answers the same', async ({ demo }) => {
  for (const [action, given] of sendings) {
    // Each action starts from fresh data, and signs in after the reset, so nothing done by the
    // action before can count.
    await demo.reset();
    await demo.setCompleteness(); // forms then have one-time keys
    const token = await demo.signIn(maren);
    const request = (typeof given === 'function' ? await given(demo, token) : given) as Record<string, unknown>;
    const first = await demo.sendRequest(action, request, token);
    // A missing and an empty error are treated alike. The soft checks let the other actions run
    // after a failure, and the message names the action.
    expect.soft([first.status, first.body.e || ''], action).toEqual([200, '']);
    const after = await demo.marketState();
    // The repetition must bring the same status and body, and leave the state as the first sending
    // left it.
    expect.soft(await demo.sendRequest(action, request, token), action).toEqual(first);
    expect.soft(await demo.marketState(), action).toEqual(after);
  }
});

test('a withdrawal, and a top-up without a key, are made as often as they are sent', async ({ demo }) => {
  const token = await demo.signIn(maren);
  const requests = {
    'POST EWallet/EwalletAmountRequestTransaction': { txtuname: '60', txtha: 'Rent' },
    'POST EWallet/EWalletMemberAddMoney': { ...topUp, OneTimeKey: undefined },
  };
  for (const [action, s] of Object.entries(requests)) {
    // Each sending must make the state longer than the one before has left it. A sending taken for
    // a repetition would leave the length as it was, and fail.
    for (let size = 0, times = 0; times < 3; times++) {
      await demo.sendRequest(action as ActionName, { s, cid: 0, l: 1 }, token);
      const { length } = await demo.marketState();
      expect(length, action).toBeGreaterThan(size);
      size = length;
    }
  }
});

test('codes can’t be guessed by asking for many, nor wallet passwords by asking for a new one', async ({ demo }) => {
  await demo.setCompleteness();
  await demo.runCommand('operator', 'changes sign-in', { keys: { OtpEnabled: true, SignInOtpEnabled: true } });
  const login = { Username: 'jonas.pell@example.com', Password: 'dinner-at-7' };
  const sendCode = () =>
    demo.sendRequest('POST Common/GenerateAndSendSendOTP', { s: { email: login.Username, otpType: 1 } });
  // Asks for a new code each time and then gives a wrong one. The customer's id comes encrypted in
  // the answer to the first request and is needed for the second.
  const reset = async () => {
    const { body } = await demo.sendRequest('POST customer/PasswordRecoverySend', { s: { Email: login.Username } });
    const s = { Otp: 'none', NewPassword: 'supper-at-8', ConfirmPass: 'supper-at-8' };
    return (await demo.sendRequest('POST customer/ResetPassword', { s, cid: Number(decrypt(body.l)) })).body.e;
  };
  const signIn = async (Otp: string) =>
    (await demo.sendRequest('POST Customer/PostLogin', { s: { ...login, Otp }, l: 1 })).body.e;
  // Five wrong codes are called wrong, and the sixth try has to wait, although each try had a
  // newly sent code. So new codes don't bring new tries.
  for (let times = 0; times < 5; times++) expect(await reset()).toContain('That code isn’t right');
  expect(await reset()).toContain('Wait 1 min');
  // Signing in has a count of its own: it still allows five tries while the new password is
  // already locked.
  for (let times = 0; times < 5; times++) {
    await sendCode();
    // A code for a new password doesn't work for signing in.
    expect(await signIn('none')).toContain('That code isn’t right');
  }
  await sendCode();
  // Even the right code is refused during the wait. The newest message comes first in the list.
  expect(await signIn((await demo.sentMessages())[0].code!)).toContain('Wait 1 min');
  await demo.advanceClock(1);
  await sendCode();
  expect(await signIn((await demo.sentMessages())[0].code!)).toBeFalsy();

  const token = await demo.signIn(maren);
  const open = async (Password: string) =>
    (await demo.sendRequest('POST EWallet/EwalletPasswordStatus', { s: { Password }, cid: 0 }, token)).body.e;
  for (let times = 0; times < 5; times++) expect(await open('0000')).toContain('That isn’t your wallet password');
  await demo.sendRequest('POST EWallet/EWalletForgotPassword', { a: '' }, token);
  const next = (await demo.sentMessages())[0].text.match(/\d{6}/)![0];
  // The new password is right, but five wrong ones came before it, so it is accepted only after
  // the 15 minutes.
  expect(await open(next)).toContain('15 minutes');
  await demo.advanceClock(15);
  expect(await open(next)).toBeFalsy();
});

test('a new wallet password counts at once, also where the last one was typed', async ({ demo }) => {
  const [here, there] = [await demo.signIn(maren), await demo.signIn(maren)];
  // The request must be ready before the password changes: this login has then opened its wallet
  // with the old one, and has to lose that at once.
  const request = await transfer(demo, there);
  await demo.sendRequest('POST EWallet/EWalletChangePassword', { s: newWalletPassword, cid: 0 }, here);
  const { body } = await demo.sendRequest('POST EWallet/FundTransfer', request, there);
  expect(body).toMatchObject({ Status: -1, e: 'Open your wallet with its password first.' });
  // The login that made the change can go on paying: `transfer` still sends '2468' here, and the
  // money is transferred all the same.
  const own = await demo.sendRequest('POST EWallet/FundTransfer', await transfer(demo, here), here);
  expect(own.body).toMatchObject({ Status: 1 });
});

test('a login lives on until its new token is used: the answer with it may get lost', async ({ demo }) => {
  const [token, other] = [await demo.signIn(tomas), await demo.signIn(tomas)];
  const { body } = await demo.sendRequest('POST customer/PostChangePassword', { s: newPassword, cid: 0 }, token);
  const count = async (as: string) => (await demo.sendRequest('GET Notifications/NotificationCount', {}, as)).status;
  // The order of these four checks matters. Another login of the customer ends with the change,
  // but the token that made it works until the new one, sent in `l`, is used for the first time.
  // Asking with the new one earlier would end the old one too soon.
  expect(await count(other)).toBe(401);
  expect(await count(token)).toBe(200);
  expect(await count(body.l)).toBe(200);
  expect(await count(token)).toBe(401);
});

test('nobody without a login has a file read, and a long address keeps nobody waiting', async ({ demo }) => {
  // These are 2,097,152 characters, which stand for 1.5 MiB of data. Without a token the answer is
  // 400, and with one that isn't valid 401.
  const s = { Base64: 'A'.repeat(2 ** 21) };
  const refused = await demo.sendRequest('POST Customer/PostAvatarWeb', { s });
  expect(refused.status).toBe(400);
  expect((await demo.sendRequest('POST Customer/PostAvatarWeb', { s }, 'ended')).status).toBe(401);

  const begun = Date.now();
  // An address of 8,002 characters with 4,000 places to split it. A pattern that tries them again
  // and again would get slow, so the answer has to come within a second.
  const Email = `${'@.'.repeat(4000)} x`;
  await demo.sendRequest('POST Customer/PostRegister', { s: { ...stranger, Email }, l: 1 });
  expect(Date.now() - begun).toBeLessThan(1000);
});
