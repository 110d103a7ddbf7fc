import { socialLoginType } from '../../common/app-constant.ts';
import type { SocialAccount, SocialNetwork } from '../../platform/social-accounts.ts';
import type { SocialLoginModel } from '../../records/account.ts';

/** An account as sign-in and sign-up read it. A name of more than two words loses the rest; one that is the address is none. */
export function asKnown(network: SocialNetwork, account: SocialAccount): SocialLoginModel {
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
