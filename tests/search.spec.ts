/*
 * Drives the catalogue search in a browser, first by typing and then by voice on simulated phones.
 * The typed test is one long session: recorded requests, prepared answers and the stored recent
 * searches build up from step to step, so a search that is moved or dropped changes what later
 * lines must expect. An answer has to be prepared before the search that is to receive it. The
 * voice test scripts the speech plugin inside the page before it presses the button.
 */
import type { SimulatedPhone } from '../src/platform/scripted-phone.ts';
import { openHomePage, expect, frontPage, modal, stored, test, toast } from './fixtures.ts';

/**
 * Exists in the browser page, not in the test process, so it can be used only inside page.evaluate
 * callbacks.
 */
declare const phone: SimulatedPhone;

const action = 'Catalog/SearchCategoryProductsVendor';

test('a search finds vendors, brands, categories and dishes, and leads on to them', async ({ demo, page }) => {
  await openHomePage(page, 'maren.oduya@example.com');
  await frontPage(page).getByRole('button', { name: 'What would you like today?' }).click();
  const field = frontPage(page).getByPlaceholder('What are you looking for?');
  const results = frontPage(page).locator('.results');
  const search = async (text: string) => {
    await field.fill(text);
    await field.press('Enter');
  };
  const asked = async () => (await demo.requests(action)).map(({ request }) => request);

  // One letter must not reach the server: the first request recorded below is already the one for
  // 'ramen'.
  await search('P');
  await demo.prepareAnswer(action, { delay: 2000 });
  await search('Ramen');
  // Waits until the slow request is on its way. Without this the next search could start first,
  // and no late reply would be left to ignore.
  await expect.poll(asked).toMatchObject([{ r: 'ramen' }]);
  await search(' Pizza');
  await expect(results.getByRole('button').first()).toHaveText(/Pizza Perpetua\s*Restaurant/);
  await expect(results.getByRole('heading')).toHaveText(['Brands', 'Categories']);
  await page.waitForTimeout(2000); // gives the first reply time to come, which must be ignored
  await expect(results).not.toContainText('Ramen');
  const { Latitude, Longitude, Id } = JSON.parse((await stored(page, 'currentSelectedAddress'))!);
  // The text goes out in lower case but keeps its leading space, and the coordinates and address
  // id go out as strings.
  expect((await asked())[1]).toEqual({
    r: ' pizza',
    a: `${Latitude}`,
    c: `${Longitude}`,
    b: `${Id}`,
    d: '1',
    l: '1',
    o: '1001',
  });

  await demo.prepareAnswer(action, { status: 500 });
  await search('sushi');
  await expect(frontPage(page).getByText('Something went wrong')).toBeVisible();
  // A failed search leaves the previous results in place.
  await expect(results).toContainText('Pizza Perpetua');
  await demo.prepareAnswer(action, { body: { e: 'Not now.' } });
  await search('soup');
  await expect(toast(page)).toContainText('Not now.');
  await search('no such thing');
  await expect(frontPage(page).getByText('Nothing here right now')).toBeVisible();
  await expect(page.locator('ion-toast')).toHaveCount(0, { timeout: 3000 });
  await expect(field).toBeFocused();
  await field.fill('');
  await expect(frontPage(page).getByText('Nothing here right now')).toHaveCount(0);
  await expect(frontPage(page).getByRole('button', { name: 'no such thing' })).toBeVisible();
  // Newest first and as typed, with the capital and the space. Searches that failed or found
  // nothing are kept too, while the single letter 'P' is not.
  expect(JSON.parse((await stored(page, 'foodDeliveryRecentSearch'))!)).toEqual([
    'no such thing',
    'soup',
    'sushi',
    ' Pizza',
    'Ramen',
  ]);
  await frontPage(page).getByRole('button', { name: 'Pizza', exact: true }).click();

  await results.getByRole('button', { name: 'Pizza fritta' }).click();
  await expect(modal(page).getByRole('button', { name: 'Add to cart' })).toBeVisible();
  await modal(page).getByRole('button', { name: 'Close' }).click();
  await results.getByRole('button', { name: 'Pizza Perpetua' }).click();
  await expect(frontPage(page).getByRole('heading', { name: 'Pizza Perpetua' })).toBeVisible();
  await page.goBack();
  await expect(field).toHaveValue(' Pizza');
  await expect(results).toContainText('Pizza Perpetua');
});

for (const device of ['android', 'ios']) {
  test(`${device}: a phone finds what is spoken, once its owner has chosen a kind of shop`, async ({ demo, page }) => {
    await page.goto(`/food-delivery-search?phone=${device}`);
    await frontPage(page).getByRole('button', { name: 'Restaurants' }).click();
    await page.getByRole('tab', { name: 'Search' }).click();
    await page.evaluate(() => {
      const say = (...matches: string[]) => phone.tell('SpeechRecognition', 'partialResults', { matches });
      // Without partialResults the plugin would answer at once with a list. With it, the call
      // returns nothing and the words arrive as events, 'Rah' after 500 ms and 'Ramen' after 1000
      // ms.
      phone.answers['SpeechRecognition.start'] = ({ partialResults }: { partialResults?: boolean }) => {
        if (!partialResults) return { matches: ['Ramen', 'Rum'] };
        setTimeout(say, 500, 'Rah');
        setTimeout(say, 1000, 'Ramen');
        return undefined;
      };
    });
    await frontPage(page).getByRole('button', { name: 'Search by voice' }).click();
    await expect(frontPage(page).locator('.results')).toContainText('Ramen');
    await expect(frontPage(page).getByPlaceholder('What are you looking for?')).toHaveValue('Ramen');
    // Two partial results came in but one request went out, so the interim 'Rah' was not searched
    // for.
    expect(await demo.requests(action)).toHaveLength(1);

    await page.evaluate(() => {
      phone.answers['SpeechRecognition.requestPermissions'] = () => ({ speechRecognition: 'denied' });
    });
    await frontPage(page).getByRole('button', { name: 'Search by voice' }).click();
    const refusal = page.getByRole('alertdialog');
    await expect(refusal).toContainText('Allow access to your microphone in your settings');
    await expect(refusal.getByRole('button', { name: 'Open settings' })).toBeVisible();
  });
}
