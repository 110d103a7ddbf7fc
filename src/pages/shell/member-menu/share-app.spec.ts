import { shareSheet } from './share-app.ts';

const facts = {
  text: 'I order with %Store.Name%. Join me with my code {0}',
  link: 'https://store.example/?app=%Store.Name%',
  store: 'Korvalo',
  referralCode: '',
};

it.each([
  ['KV17', 'I order with Korvalo. Join me with my code KV17 ', 'https://store.example/?app=Korvalo&referralCode=KV17'],
  ['', 'I order with Korvalo.', 'https://store.example/?app=Korvalo'],
])('an invitation with the code "%s"', (referralCode, message, url) => {
  expect(shareSheet({ ...facts, referralCode })).toMatchObject({ message, url });
});
