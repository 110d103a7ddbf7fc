import { sameInAllLanguages } from '../../texts.ts';
import type { TestCommands } from '../test-command.ts';

/** `id` is the id of the top-up or the payout. */
export const walletTestCommands: TestCommands = {
  'customer reads balance': ({ wallets }, { customerId }) => wallets.balance(customerId),
  'customer spends': ({ wallets }, { amount, customerId }) =>
    wallets.pay(customerId, amount, sameInAllLanguages('Spent elsewhere')),
  /** Like an order on another device, after which the wallet's password is needed again. */
  'customer locks wallet': ({ walletPasswords }, { customerId }) => walletPasswords.lockPayment(customerId),
  'operator confirms top-up': ({ topUps }, { id }) => topUps.confirm(topUps.byId(id)!),
  'operator rejects top-up': ({ topUps }, { id, reason }) =>
    topUps.reject(topUps.byId(id)!, sameInAllLanguages(reason)),
  'operator confirms payout': ({ payouts }, { id }) => payouts.confirm(payouts.byId(id)!),
  /** `status` is "Cancelled", "Rejected" or "Un-confirm". */
  'operator refuses payout': ({ payouts }, { id, status }) => payouts.decide(payouts.byId(id)!, status),
  /** `keys` contains the wallet settings to change, with their new values. */
  'operator changes wallets': ({ settings }, { keys }) => Object.assign(settings.wallet, keys),
};
