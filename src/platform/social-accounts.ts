import { registerPlugin } from '@capacitor/core';
import { isOnDevice } from './device.ts';

export type SocialNetwork = 'apple' | 'facebook' | 'google';

/** What a social network tells about the owner of an account. */
export interface SocialAccount {
  id?: string;
  email?: string | null;
  /** The full name. */
  name?: string | null;
  givenName?: string | null;
  familyName?: string | null;
}

/** The phone application's own plugin, which signs the customer in at a social network. */
interface SocialAccounts {
  signIn(options: { network: SocialNetwork; scopes: readonly string[] }): Promise<SocialAccount>;
  signOut(options: { network: SocialNetwork }): Promise<void>;
}

const accounts = registerPlugin<SocialAccounts>('SocialAccounts');
const scopes = { apple: ['email', 'name'], facebook: ['public_profile', 'email'], google: ['email'] };

/** Lets the customer choose their account at a network. Rejects if the customer cancels or the network refuses. */
export async function askForAccount(network: SocialNetwork): Promise<SocialAccount> {
  if (!isOnDevice()) return {}; // browsers have no such sign-in
  if (network !== 'apple') await accounts.signOut({ network }).catch(() => undefined);
  return accounts.signIn({ network, scopes: scopes[network] });
}
