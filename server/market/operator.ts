/*
 * Merges the deeds of all areas into one table and runs the one that a request names.
 */
import { accountDeeds } from './account/deeds.ts';
import { bookingDeeds } from './booking/deeds.ts';
import type { Deeds, Given } from './deed.ts';
import { foodOrderDeeds } from './food-order/deeds.ts';
import { locationDeeds } from './location/deeds.ts';
import type { Market } from './market.ts';
import { orderDeeds } from './orders/deeds.ts';
import { shellDeeds } from './shell/deeds.ts';
import { shopDeeds } from './shop/deeds.ts';
import { subscriptionDeeds } from './subscription/deeds.ts';
import { chatDeeds } from './support/chat-deeds.ts';
import { supportDeeds } from './support/deeds.ts';
import { walletDeeds } from './wallet/deeds.ts';

/**
 * If two areas used the same key, the later one would silently replace the earlier.
 */
const deeds: Deeds = {
  ...accountDeeds,
  ...bookingDeeds,
  ...chatDeeds,
  ...foodOrderDeeds,
  ...locationDeeds,
  ...orderDeeds,
  ...shellDeeds,
  ...shopDeeds,
  ...subscriptionDeeds,
  ...walletDeeds,
  ...supportDeeds,
};

export function operate(market: Market, { as, what, ...given }: Record<string, unknown>): unknown {
  // With as "operator", what "lists cities" and isOn true, the key is "operator lists cities", and
  // the deed receives only isOn.
  const deed = deeds[`${as} ${what}`];
  if (!deed) throw new Error(`Nobody "${as}" knows how to do "${what}".`);
  return deed(market, given as Given);
}
