import { socialLoginType } from '../../common/app-constant.ts';
import type { SocialAccount, SocialNetwork } from '../../platform/social-accounts.ts';
import type { SocialLoginModel } from '../../records/account.ts';

/**
 * Converts a social account into the record that sign-in and sign-up use. Apple sends the first and last name
 * separately. For other networks, they are the first two words of the name. If the name is just the email address, both
 * stay empty.
 */
export function toSocialLogin(network: SocialNetwork, account: SocialAccount): SocialLoginModel {
  const { email, familyName, givenName, id, name } = account;
  const emailAddress = email ?? '';
  const [firstName = '', lastName = ''] =
    network === 'apple' ? [givenName ?? '', familyName ?? ''] : (name ?? '').split(' ');
  const hasRealName = firstName !== emailAddress;
  return {
    uniqueId: id ?? '',
    socialLoginType: socialLoginType[network],
    emailAddress,
    firstName: hasRealName ? firstName : '',
    lastname: hasRealName ? lastName : '',
    ...(network === 'apple' && { fromAppleSignIn: true }),
  };
}
