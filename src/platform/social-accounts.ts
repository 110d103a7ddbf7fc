import { registerPlugin } from '@capacitor/core';
import { onDevice } from './device.ts';

export type SocialNetwork = 'apple' | 'facebook' | 'google';

/** What a network tells of an account's owner. */
export interface SocialAccount {
  id?: string;
  email?: string | null;
  /** As the account shows it. */
  name?: string | null;
  givenName?: string | null;
  familyName?: string | null;
}

/** The part of the native shell that knows the networks' own sign-in. */
interface SocialAccounts {
  signIn(options: { network: SocialNetwork; scopes: readonly string[] }): Promise<SocialAccount>;
  signOut(options: { network: SocialNetwork }): Promise<void>;
}

const accounts = registerPlugin<SocialAccounts>('SocialAccounts');
const scopes = { apple: ['email', 'name'], facebook: ['public_profile', 'email'], google: ['email'] };

/** The customer's account there, chosen anew each time. Fails when the customer or the network refuses. */
export async function askForAccount(network: SocialNetwork): Promise<SocialAccount> {
  if (!onDevice()) return {}; // browsers have no such sign-in
  if (network !== 'apple') await accounts.signOut({ network }).catch(() => undefined);
  return accounts.signIn({ network, scopes: scopes[network] });
}
