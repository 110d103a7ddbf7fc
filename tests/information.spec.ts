/*
 * Checks the pages that show texts rather than take orders. The first test opens each legal text,
 * compares its numbers of elements with a table, and then follows one entry of the contents. The
 * second gives the page for external links two addresses of the same server, and expects a frame
 * for one and a button for the other.
 */
import { expect, frontPage, test } from './fixtures.ts';

/** How many headings of levels two to four, paragraphs, lists and list entries each text has. */
const legalTexts: [path: string, counts: number[]][] = [
  ['terms-of-service', [18, 27, 7, 39, 32, 166]],
  ['privacy-policy', [12, 8, 3, 37, 6, 36]],
  ['cookies-policy', [6, 1, 6, 20, 0, 0]],
  ['cancelation-and-refund-policy', [2, 0, 0, 2, 5, 23]],
];

test('the legal texts are complete, and their contents lead to each section', async ({ page }) => {
  for (const [path, counts] of legalTexts) {
    await page.goto(`/${path}`);
    const text = frontPage(page).locator('.prose');
    await expect(text).toBeVisible();
    // `count()` does not wait, hence the check above that the text is visible. The order of the
    // selectors must match the columns of `legalTexts`.
    const found = ['h2', 'h3', 'h4', 'p', 'ul, ol', 'li'].map((kind) => text.locator(kind).count());
    // A soft failure lets the remaining texts be checked too.
    expect.soft(await Promise.all(found), path).toEqual(counts);
  }
  await page.goto('/terms-of-service');
  await frontPage(page).getByRole('button', { name: 'Contents' }).click();
  await frontPage(page).getByRole('link', { name: 'Grievance redressal' }).click();
  await expect(frontPage(page).getByRole('heading', { name: '18. Grievance redressal' })).toBeInViewport();
  await expect(page).toHaveURL('/terms-of-service');
});

test('only the operator’s pages show inside the application, whatever a link calls them', async ({ page, server }) => {
  const open = (address: string) => {
    const query = { pageName: '"Korvalo Bank"', externalLinkUrl: JSON.stringify(address) };
    return page.goto(`/external-link?${new URLSearchParams(query)}`);
  };
  await open(`${server}/c1/terms/cancellation-terms-conditions.html`);
  await expect(frontPage(page).locator('iframe')).toBeVisible();
  // Only the host name differs, so the same server counts as foreign.
  await open(`${server.replace('localhost', '127.0.0.1')}/c1/terms/cancellation-terms-conditions.html`);
  await expect(frontPage(page).getByRole('heading', { level: 1 })).toContainText('127.0.0.1');
  await expect(frontPage(page).locator('iframe')).toHaveCount(0);
  // Listening starts before the click, or the popup could be missed.
  const [outside] = await Promise.all([
    page.waitForEvent('popup'),
    frontPage(page).getByRole('button', { name: '127.0.0.1' }).click(),
  ]);
  await expect(outside).toHaveURL(/127\.0\.0\.1/);
});
