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

/** The plugin that signs the customer in at a social network. It isn't included in this project. */
interface SocialAccountsPlugin {
  signIn(options: { network: SocialNetwork; scopes: readonly string[] }): Promise<SocialAccount>;
  signOut(options: { network: SocialNetwork }): Promise<void>;
}

const accountsPlugin = registerPlugin<SocialAccountsPlugin>('SocialAccounts');
const scopes = { apple: ['email', 'name'], facebook: ['public_profile', 'email'], google: ['email'] };

/** Lets the customer choose an account at a social network. Rejects if the customer cancels or the sign-in fails. */
export async function askForAccount(network: SocialNetwork): Promise<SocialAccount> {
  if (!isOnDevice()) return {}; // browsers have no such sign-in
  if (network !== 'apple') await accountsPlugin.signOut({ network }).catch(() => undefined);
  return accountsPlugin.signIn({ network, scopes: scopes[network] });
}
