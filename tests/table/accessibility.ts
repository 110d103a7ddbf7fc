import type { Page } from '@playwright/test';
import type { AxeResults } from 'axe-core';
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';

const source = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

/** What keeps people from using the page who can't see, hear or point: each rule with the first element that breaks it. */
export async function barriers(page: Page): Promise<string[]> {
  await page.evaluate(source);
  // The calendar is the kit's own, and so are its faults.
  const run = "axe.run({ exclude: ['ion-datetime'] }, { resultTypes: ['violations'] })";
  const { violations } = await page.evaluate<AxeResults>(run);
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .map(({ id, nodes }) => `${id}: ${nodes[0].html.replace(/ _ng\w+-[\w-]+=""/g, '').slice(0, 120)}`);
}
