import type { Market } from './market.ts';

/** The parameters of a test command. With the type `never`, a command can use each of them as any other type. */
export type CommandInput = Record<string, never>;

/**
 * The commands with which tests change the market, for example as a vendor or as the operator. The key says who does
 * what: "customer fills cart".
 */
export type TestCommands = Record<string, (market: Market, input: CommandInput) => unknown>;
