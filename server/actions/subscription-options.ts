/*
 * Converts the text in `c` to a number and returns what `subscriptionInfo` builds from it for this
 * member, encrypted in `r`.
 */
import { encryptJson } from '../cipher.ts';
import { subscriptionInfo } from '../market/subscription/options.ts';
import type { Actions } from './action.ts';

export const subscriptionOptions: Actions = {
  'POST Subscription/GetSubscriptionInfo': ({ c }: { c: string }, context) => ({
    r: encryptJson(subscriptionInfo(context.market, context.member, Number(c), context)),
  }),
};
