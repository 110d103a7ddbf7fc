import type { Page } from '@playwright/test';
import type * as axeCore from 'axe-core';
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { Watched } from './watch.ts';

const source = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

/** What keeps people from using the page who can't see, hear or point: each rule with the first element that breaks it. */
export async function barriers(page: Page): Promise<string[]> {
  await page.evaluate(`${source}; undefined`);
  return page.evaluate(async () => {
    const { axe, front } = globalThis as unknown as Watched & { axe: typeof axeCore };
    // The calendar is the kit's own, and so are its faults.
    const place = { include: front(), exclude: 'ion-datetime' };
    const { violations } = await axe.run(place, { resultTypes: ['violations'], preload: false });
    return violations
      .filter(({ impact }) => impact === 'serious' || impact === 'critical')
      .map(({ id, nodes }) => `${id}: ${nodes[0].html.replace(/ _ng\w+-[\w-]+=""/g, '').slice(0, 120)}`);
  });
}
