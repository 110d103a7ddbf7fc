/*
 * Checks the text helpers against fixed results: dates, e-mail addresses, query parameters, GUIDs
 * and share addresses.
 */
import { changeDateFormat, toIsoString } from './date-texts.ts';
import { fillShareUrl } from './sharing.ts';
import { createGuid, getParameterByName, validateEmailAddress } from './typed-texts.ts';

it.each([
  [-330, '2024-03-05T09:07:03+05:30'],
  [180, '2024-03-05T09:07:03-03:00'],
  [0, '2024-03-05T09:07:03+00:00'],
  [210, '2024-03-05T09:07:03-03:30'],
])('writes a local time %d minutes before UTC', (offset, text) => {
  // The parts are local and month 2 is March, so the date reads the same in whatever zone the test
  // runs.
  const date = new Date(2024, 2, 5, 9, 7, 3);
  // The offset counts minutes from local time to UTC, so it is negative east of Greenwich: -330 is
  // 5 hours 30 minutes ahead, written +05:30.
  date.getTimezoneOffset = () => offset;
  expect(toIsoString(date)).toBe(text);
  expect(changeDateFormat(date)).toBe('05/03/2024');
});

it.each([
  ['maren.o+dinner@mail.korvalo.example', true],
  ['a-b_c%@x-1.org', true],
  ['a@b.c', false],
  ['a@b', false],
  ['a b@c.org', false],
  ['a@c.org ', false],
  ['@c.org', false],
])('%j is an e-mail address: %s', (text, isOne) => expect(validateEmailAddress(text)).toBe(isOne));

// A longer name that ends in the wanted one must not match, the first of two equal parameters
// wins, and a lone % that can't be decoded comes back unchanged.
it.each([
  ['?a=1&referralCode=AB%20C+D', 'AB C D'],
  ['?referralCode&a=1', ''],
  ['?a=1', undefined],
  ['?xreferralCode=1&referralCode=2&referralCode=3#x', '2'],
  ['?referralCode=100%', '100%'],
])('reads the code from %s', (query, code) => {
  expect(getParameterByName('referralCode', `https://korvalo.example/sign-up${query}`)).toBe(code);
});

it('makes GUIDs of the random kind', () => {
  expect(createGuid()).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
});

it('puts what is shared into an address without breaking it', () => {
  const content = { message: 'Dinner & more', subject: 'Share', url: 'https://x.example/?a=1&b=2' };
  expect(fillShareUrl('sms:?&body={message}.%20{url}', content)).toBe(
    'sms:?&body=Dinner%20%26%20more.%20https%3A%2F%2Fx.example%2F%3Fa%3D1%26b%3D2',
  );
});
