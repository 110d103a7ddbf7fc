import type { Page } from '@playwright/test';
import type { ActionName } from '../../server/contract.ts';
import type { Demo } from '../fixtures.ts';

/** Something that happens elsewhere while the customer is about to buy, and how the page reacts. */
export interface Change {
  customerId: number;
  /** Goes to the page with the button that buys, and makes the customer's choices there. */
  open: (page: Page, demo: Demo) => Promise<unknown>;
  /** What happens while the page is open. */
  happens: (demo: Demo, page: Page) => Promise<unknown>;
  /** The button that buys, and the button that confirms the question after it, if there is one. */
  taps: [string, string?];
  /** The texts that customers read before anything is bought. Empty if the first tap buys what the page shows. */
  reads: (string | RegExp)[];
  /** What the customer does then, to go on. Afterwards the last button is tapped again. */
  goesOn?: (page: Page, demo: Demo) => Promise<unknown>;
  /** The request that buys, and what it has to contain. */
  order: ActionName;
  sends?: object;
  /** The component of the page with the result. */
  opens: string;
}

/** The changes by a short description of what happens. */
export type Changes = Record<string, Change>;
