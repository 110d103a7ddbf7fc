import { socialLoginType } from '../../common/app-constant.ts';
import type { SocialAccount, SocialNetwork } from '../../platform/social-accounts.ts';
import type { SocialLoginModel } from '../../records/account.ts';

/**
 * Converts a social account into the form that sign-in and sign-up use. Of the name only the first two words are kept.
 * A name that is just the mail address is dropped.
 */
export function toSocialLogin(network: SocialNetwork, account: SocialAccount): SocialLoginModel {
  const { email, familyName, givenName, id, name } = account;
  const emailAddress = email ?? '';
  const [first = '', last = ''] = network === 'apple' ? [givenName ?? '', familyName ?? ''] : (name ?? '').split(' ');
  const isName = first !== emailAddress;
  return {
    uniqueId: id ?? '',
    socialLoginType: socialLoginType[network],
    emailAddress,
    firstName: isName ? first : '',
    lastname: isName ? last : '',
    ...(network === 'apple' && { fromAppleSignIn: true }),
  };
}
