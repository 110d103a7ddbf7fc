import type { Page } from '@playwright/test';
import type * as axeCore from 'axe-core';
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { BrowserState } from './watch.ts';

const source = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

/** Finds accessibility errors: each broken rule with the first element that breaks it. */
export async function accessibilityErrors(page: Page): Promise<string[]> {
  await page.evaluate(`${source}; undefined`);
  return page.evaluate(async () => {
    const { axe, front } = globalThis as unknown as BrowserState & { axe: typeof axeCore };
    // Ionic's calendar is left out, as its errors can't be corrected here.
    const place = { include: front(), exclude: 'ion-datetime' };
    const { violations } = await axe.run(place, { resultTypes: ['violations'], preload: false });
    return violations
      .filter(({ impact }) => impact === 'serious' || impact === 'critical')
      .map(({ id, nodes }) => `${id}: ${nodes[0].html.replace(/ _ng\w+-[\w-]+=""/g, '').slice(0, 120)}`);
  });
}
