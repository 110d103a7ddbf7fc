import type { SocialAccount, SocialNetwork } from '../../platform/social-accounts.ts';
import { toSocialLogin } from './social-account.ts';

const email = 'ada@example.com';

it.each<[SocialNetwork, SocialAccount, [string, string]]>([
  ['google', { email, name: 'Ada Maria Lund' }, ['Ada', 'Maria']],
  ['google', { email, name: email }, ['', '']],
  ['google', { email, name: null }, ['', '']],
  ['facebook', { email, name: 'Ada' }, ['Ada', '']],
  ['apple', { email, name: 'ignored', givenName: 'Ada', familyName: null }, ['Ada', '']],
])('reads the names of a %s account %j', (network, account, names) => {
  const { emailAddress, firstName, lastname } = toSocialLogin(network, account);
  expect([emailAddress, firstName, lastname]).toEqual([email, ...names]);
});
