import type { Demo } from '../fixtures.ts';

/** One page or modal to check: how to open it, and as which customer. */
export interface PageCase {
  /** The customer's id; 0 for a guest. By default it is Maren, who has data on every page. */
  customerId?: number;
  /** The path of the page, if it differs from the case's name. */
  pagePath?: string;
  /** The navigation state that another page would hand over. */
  state?: object;
  /**
   * The buttons to tap after the page has opened, by the beginning of their names. The last one opens the modal to
   * check.
   */
  taps?: (string | RegExp)[];
  /** The page loads data in advance, and shows a failure only when the data is needed. */
  loadsAhead?: true;
  /** The page shows only a picture or a video, without buttons. */
  hasNoButtons?: true;
  /** The path to which the page redirects. */
  leadsTo?: string;
  /** Texts that are in English in every language. */
  englishTexts?: string[];
  /** Prepares data on the demo server. */
  prepare?: (demo: Demo) => Promise<unknown>;
}

/** The cases by the path of the page, or by the component's name for a modal. */
export type PageCases = Record<string, PageCase>;

/** A customer with 1,000 dollars in his wallet, which has a password. */
export const bram = 1008;
