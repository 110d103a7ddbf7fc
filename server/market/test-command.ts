import type { Market } from './market.ts';

/** The parameters of a test command. Their type is `never`, which a command can use as any other type. */
export type CommandInput = Record<string, never>;

/**
 * The commands with which tests change the market, for example as a vendor or as the operator. The key says who does
 * what.
 */
export type TestCommands = Record<string, (market: Market, input: CommandInput) => unknown>;
