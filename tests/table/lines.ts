import type { Demo } from '../fixtures.ts';

/** How a customer gets to a page or modal, and who has something to see there. */
export interface Line {
  /** The customer's id, unless it is Maren's, who has a full history everywhere; 0 for a guest. */
  as?: number;
  /** The path of the page that opens, when the line isn't named after it. */
  at?: string;
  /** What the page before hands over. */
  state?: object;
  /** Buttons to tap there, by how their names begin: the last one opens what the line is about. */
  taps?: (string | RegExp)[];
  /** It asks for things before they are wanted, and tells of a failure when they are. */
  asksAhead?: true;
  /** A picture or a film, where there is nothing to tap. */
  isScenery?: true;
  /** Where the page leads by itself. */
  leadsTo?: string;
  /** Texts that the page keeps in English. */
  fixed?: string[];
  /** What has to exist in the market. */
  given?: (demo: Demo) => Promise<unknown>;
}

/** By the path of the page; a modal without one by the name of its component. */
export type Lines = Record<string, Line>;

/** Ready to pay: 1,000 dollars in a wallet with a password. */
export const bram = 1008;
