import { readdirSync } from 'node:fs';
import type { Page } from '@playwright/test';
import type { Changes } from './changes/change.ts';
import { button, expect, frontPage, readChanges, test } from './fixtures.ts';

// Prices, times and addresses change while a customer is buying. Whatever the page has shown before has to be named
// before anything is bought, and the customer has to be able to go on.

const areas = readdirSync(new URL('./changes/', import.meta.url)).filter((file) => file !== 'change.ts');
const all = await Promise.all(areas.map(async (file) => (await import(`./changes/${file}`)) as { changes: Changes }));
const changes: Changes = Object.assign({}, ...all.map((area) => area.changes));

/** The text that is visible anywhere: on the page, in a dialog or in a short message. */
async function visibleText(page: Page): Promise<string> {
  const texts = await frontPage(page)
    .or(page.locator('ion-alert, ion-modal, ion-toast, ion-action-sheet'))
    .evaluateAll((all) =>
      all.map((item) => `${(item as HTMLIonToastElement).message ?? ''} ${(item as HTMLElement).innerText}`),
    );
  return texts.join(' ').replaceAll(/\s+/g, ' ');
}

for (const [name, change] of Object.entries(changes)) {
  const { customerId, goesOn, happens, open, opens, order, reads, sends, taps } = change;
  const [action, path] = [order.split(' ')[0], order.split(' ')[1]];

  test(`nothing is bought that the page has not shown: ${name}`, async ({ demo, page }) => {
    const purchases = () => demo.runCommand<number[]>('customer', 'lists purchases', { customerId });
    const buy = async () => {
      await button(page, taps[0]).click();
      if (taps[1]) await page.getByRole('alertdialog').getByRole('button', { name: taps[1] }).click();
    };

    await open(page, demo);
    const before = await purchases();
    await happens(demo, page);
    await buy();
    if (reads.length) {
      for (const text of reads) await expect.poll(() => visibleText(page)).toMatch(text);
      expect(await purchases()).toEqual(before);
      await readChanges(page);
      await goesOn?.(page, demo);
      await buy();
    }
    await expect(page.locator(opens)).toBeVisible();
    expect((await purchases()).length).toBe(before.length + 1);
    const sent: unknown = (await demo.requests(path)).filter(({ method }) => method === action).at(-1)?.request;
    if (sends) expect([sent]).toMatchObject([sends]);
  });
}
