/*
 * Takes money that a customer spent elsewhere out of the wallet.
 */
import type { Deeds } from '../deed.ts';

export const walletDeeds: Deeds = {
  'customer spends': ({ wallets }, { amount, customerId }) => wallets.pay(customerId, amount, 'Spent elsewhere'),
};
