/*
 * Gathers the test commands of the market's areas in one table and runs a single one of them
 * against a market. The caller's record names the command with `as` and `what`; its other fields
 * become the command's input. The command's result goes back to the caller unchanged.
 */
import { accountTestCommands } from './account/test-commands.ts';
import { bookingTestCommands } from './booking/test-commands.ts';
import type { TestCommands, CommandInput } from './test-command.ts';
import { foodOrderTestCommands } from './food-order/test-commands.ts';
import { locationTestCommands } from './location/test-commands.ts';
import type { Market } from './market.ts';
import { orderTestCommands } from './orders/test-commands.ts';
import { shellTestCommands } from './shell/test-commands.ts';
import { shopTestCommands } from './shop/test-commands.ts';
import { subscriptionTestCommands } from './subscription/test-commands.ts';
import { chatTestCommands } from './support/chat-test-commands.ts';
import { supportTestCommands } from './support/test-commands.ts';
import { walletTestCommands } from './wallet/test-commands.ts';

/**
 * If two tables had the same key, the one that is spread later would silently win, so keys have to
 * be unique across the tables.
 */
const testCommands: TestCommands = {
  ...accountTestCommands,
  ...bookingTestCommands,
  ...chatTestCommands,
  ...foodOrderTestCommands,
  ...locationTestCommands,
  ...orderTestCommands,
  ...shellTestCommands,
  ...shopTestCommands,
  ...subscriptionTestCommands,
  ...walletTestCommands,
  ...supportTestCommands,
};

export function runTestCommand(market: Market, { as: role, what: action, ...input }: Record<string, unknown>): unknown {
  // With `as: 'customer'` and `what: 'lists orders'`, the key is "customer lists orders". It has
  // to match the table exactly, spaces included.
  const command = testCommands[`${role} ${action}`];
  if (!command) throw new Error(`Nobody "${role}" knows how to do "${action}".`);
  return command(market, input as CommandInput);
}
