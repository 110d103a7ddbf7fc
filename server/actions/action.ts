import { ApiResultStatus } from '../../src/common/enums.ts';
import type { ActionName } from '../contract.ts';
import type { Customer } from '../market/account/customers.ts';
import type { Market } from '../market/market.ts';
import type { LanguageId } from '../texts.ts';

/** What an action knows beside its request. */
export interface Context {
  market: Market;
  /** The site's address, ending in "/": pictures and files lie below it. */
  site: string;
  country: number;
  language: LanguageId;
  /** That of the login; for guests the country's own. */
  currency: number;
  token: string;
  /** Nobody for a guest. */
  customer?: Customer;
  /** The customer; a guest has to sign in first. */
  readonly member: Customer;
  headers: NodeJS.Dict<string | string[]>;
}

/** What most actions answer when there is no more to say. */
export const success = { Status: ApiResultStatus.Success };

/** By its wire name, each action in a few lines. It gets its request deciphered and parsed; the rules live in the market. */
export type Actions = Partial<Record<ActionName, (request: never, context: Context) => unknown>>;
