import { ApiResultStatus } from '../../src/common/enums.ts';
import type { ActionName } from '../contract.ts';
import type { Customer } from '../market/account/customers.ts';
import type { Market } from '../market/market.ts';
import type { LanguageId } from '../texts.ts';

/** What an action knows about the caller and the server, apart from the request itself. */
export interface Context {
  market: Market;
  /**
   * The URL of the operator's site for the chosen country, ending in "/". The paths of pictures and files are relative
   * to it.
   */
  site: string;
  countryId: number;
  language: LanguageId;
  /** Id of the currency that was chosen for this login; for guests, the currency of the country. */
  currency: number;
  token: string;
  /** The signed-in customer; undefined for a guest. */
  customer?: Customer;
  /** The signed-in customer. If an action reads this field for a guest, the server answers with HTTP 401. */
  readonly member: Customer;
  headers: NodeJS.Dict<string | string[]>;
}

export const success = { Status: ApiResultStatus.Success };

/**
 * The functions that answer requests, by the name of the action, such as 'POST Customer/PostLogin'. The request is
 * already decrypted and parsed. The business rules are in `server/market/`.
 */
export type Actions = Partial<Record<ActionName, (request: never, context: Context) => unknown>>;
