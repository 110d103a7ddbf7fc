import type { Market } from './market.ts';

/** What a test says beside who does what. */
export type CommandInput = Record<string, never>;

/** Deeds of people other than the customer at the screen, by who does what. */
export type TestCommands = Record<string, (market: Market, given: CommandInput) => unknown>;
