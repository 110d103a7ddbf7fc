import { ApiResultStatus } from '../../src/common/enums.ts';
import type { ActionName } from '../contract.ts';
import type { Customer } from '../market/account/customers.ts';
import type { Market } from '../market/market.ts';
import type { LanguageId } from '../texts.ts';

/** What an action gets besides its request. */
export interface Context {
  market: Market;
  /** The address of the country's site, ending in "/". Pictures and files are below it. */
  site: string;
  country: number;
  language: LanguageId;
  /** Id of the currency that was chosen for this login; for guests, the currency of the country. */
  currency: number;
  token: string;
  /** The signed-in customer; undefined for a guest. */
  customer?: Customer;
  /** The signed-in customer. Reading it as a guest answers the request with HTTP 401. */
  readonly member: Customer;
  headers: NodeJS.Dict<string | string[]>;
}

/** The reply of actions that have nothing to return. */
export const success = { Status: ApiResultStatus.Success };

/**
 * The actions by their method and path. Each gets its request decrypted and parsed, and leaves the business rules to
 * the market.
 */
export type Actions = Partial<Record<ActionName, (request: never, context: Context) => unknown>>;
