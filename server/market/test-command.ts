import type { Market } from './market.ts';

/** The parameters of a test command. A value of type `never` fits every type, so the commands need no casts. */
export type CommandInput = Record<string, never>;

/**
 * The commands with which tests read or change the market, for example as a vendor or as the operator. The key says who
 * does what: "customer fills cart".
 */
export type TestCommands = Record<string, (market: Market, input: CommandInput) => unknown>;
