/*
 * Checks both forms of an invitation: a referral code appears in text and link, and without one
 * its whole sentence is dropped.
 */
import { createInvitation } from './share-app.ts';

const texts = {
  text: 'I order with %Store.Name%. Join me with my code {0}',
  link: 'https://store.example/?app=%Store.Name%',
  storeName: 'Korvalo',
  referralCode: '',
};

// The first message ends with the space that createInvitation adds after a text with a code.
it.each([
  ['KV17', 'I order with Korvalo. Join me with my code KV17 ', 'https://store.example/?app=Korvalo&referralCode=KV17'],
  ['', 'I order with Korvalo.', 'https://store.example/?app=Korvalo'],
])('an invitation with the code "%s"', (referralCode, message, url) => {
  expect(createInvitation({ ...texts, referralCode })).toMatchObject({ message, url });
});
