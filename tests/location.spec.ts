/*
 * Walks a browser through the ways of telling the application where to deliver: searching by name,
 * using the device's position, dragging the marker, filling in the address form and choosing a
 * saved address. The tests mostly act through the visible buttons and then compare three things:
 * what the page shows, what it has stored, and which requests reached the demo server. Replies
 * that are late, failing or refused are prepared before the step that asks for them. The last test
 * runs against a small scripted map, which is put into the page before the application starts.
 */
import type { Page } from '@playwright/test';
import type { CustomerAddress } from '../src/records/location.ts';
import {
  expect,
  fillNewAddress,
  frontPage,
  modal,
  openHomePage,
  openWithState,
  signIn,
  stored,
  test,
  toast,
} from './fixtures.ts';

const maren = 'maren.oduya@example.com';
/**
 * A key that isn't stored gives undefined, which is replaced by the text 'null' and so parses to
 * null. Without the replacement, JSON.parse would throw while a poll is still waiting for the
 * value.
 */
const place = async (page: Page, key: string) => JSON.parse((await stored(page, key)) ?? 'null') as CustomerAddress;

const marker = (page: Page) => modal(page).getByRole('button', { name: 'Place on the map' });
async function dragMarker(page: Page): Promise<void> {
  // Hovering waits until the button is visible and no longer moves, so the box read next is that
  // of its final position.
  await marker(page).hover(); // the map may still be loading
  const { x, y } = (await marker(page).boundingBox())!;
  // The marker is grabbed 32 pixels right of and below its corner and dropped 60 to the right and
  // 40 down from there: with a corner at (100, 200) it goes from (132, 232) to (192, 272). The
  // four steps send moves in between, as a real drag does.
  await page.mouse.move(x + 32, y + 32);
  await page.mouse.down();
  await page.mouse.move(x + 92, y + 72, { steps: 4 });
  await page.mouse.up();
}

/**
 * Signs in and opens the list of addresses. With `served`, the saved address matching it is chosen
 * first and becomes the place of delivery; without it, none is chosen.
 */
async function openAddressBook(page: Page, served?: RegExp): Promise<void> {
  await page.goto('/');
  await signIn(page, maren);
  if (served) await modal(page).getByRole('button', { name: served }).click();
  // The next line loads the page anew, so what the sign-in or the choice stores has to be there
  // before.
  await expect.poll(() => stored(page, served ? 'currentSelectedAddress' : '_isLogin')).toBeTruthy();
  await page.goto('/my-address');
}

/**
 * The field's name may match in part, but the choice must match exactly, so that a longer entry
 * containing the same words isn't tapped.
 */
async function pick(page: Page, field: string, choice: string): Promise<void> {
  await modal(page).getByRole('button', { name: field }).click();
  await modal(page).getByRole('button', { name: choice, exact: true }).click();
}

test('a guest finds a place by its name and then chooses a shop type', async ({ demo, page }) => {
  await demo.prepareAnswer('Common/GetAppLoadInformation', { delay: 4000 }); // this reply has the map's first position
  // Keeps the text of each search that is sent. 'market' is typed as six keys, 20 ms apart, and
  // the list must end up as ['market'], so the search has to wait for a pause in the typing.
  const searches: string[] = [];
  page.on('request', (request) => {
    const url = new URL(request.url());
    if (url.pathname === '/places') searches.push(url.searchParams.get('q')!);
  });
  await page.goto('/');
  await frontPage(page).getByRole('button', { name: 'Skip' }).click();
  await frontPage(page).getByRole('button', { name: 'Choose on the map' }).click();
  await expect(modal(page).getByRole('link', { name: 'OpenStreetMap' })).toBeVisible();
  await expect(modal(page).getByRole('heading', { name: /Lantern Avenue/ })).toBeVisible();

  await modal(page).getByPlaceholder('Search for a street, area or place').pressSequentially('market', { delay: 20 });
  await modal(page).getByRole('button', { name: 'Market Hall' }).click();
  expect(searches).toEqual(['market']);
  await expect(modal(page).getByRole('heading', { name: /^Market Hall/ })).toBeVisible();
  await modal(page).getByRole('button', { name: 'Use this location' }).click();
  // A place from the map has Id 0, while saved addresses have ids such as 2001.
  expect(await place(page, 'currentSelectedLocation')).toMatchObject({
    Id: 0,
    FullAddress: 'Market Hall, Lumevo, 460002 Talvenna, Ondaria',
    Latitude: 12.973691,
    Longitude: 77.600143,
  });

  // A shop type that isn't open yet only brings up a message and must not be stored as the
  // selected one. An open one is stored some time after the tap, hence the poll.
  await frontPage(page).getByRole('button', { name: 'Laundry And Repairs' }).click();
  await expect(modal(page).getByRole('heading', { name: 'Opening soon' })).toBeVisible();
  await modal(page).getByRole('button', { name: 'Close' }).click();
  expect(await stored(page, '_selectedTopCategoryName')).toBeUndefined();
  await frontPage(page).getByRole('button', { name: 'Groceries' }).click();
  await expect.poll(() => stored(page, '_selectedTopCategoryName')).toBe('Groceries');
});

test('a guest is found by position; a refused position says what to do', async ({ context, demo, page }) => {
  await page.goto('/location-detection');
  const here = frontPage(page).getByRole('button', { name: 'Use my current location' });
  // Nothing has been granted yet, so this first tap meets a refusal. The same button has to work
  // after the permission is given, without loading the page again.
  await here.click();
  await expect(toast(page)).toContainText('We can’t see your location.');

  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: 12.9716, longitude: 77.5946 });
  // Only the first request for the shop types fails. The place has been found by then, and 'Try
  // again' gets the usual reply.
  await demo.prepareAnswer('Common/GetAllShopTypes', { status: 500 });
  await here.click();
  await frontPage(page).getByRole('button', { name: 'Try again' }).click();
  await expect(frontPage(page).getByRole('button', { name: 'Restaurants' })).toBeVisible();
  const found = await place(page, 'currentSelectedLocation');
  expect(found.FullAddress).toBe('277 Lantern Avenue, Lumevo, 460002 Talvenna, Ondaria');
  // For a guest the found place is also the place of delivery, so both keys hold equal values.
  expect(await place(page, 'currentSelectedAddress')).toEqual(found);

  // A guest who then chooses another place gets the vendors for that place only.
  await frontPage(page).getByRole('button', { name: 'Restaurants' }).click();
  // Gives the latest search for vendors, or undefined as long as there is none, so that a poll
  // simply goes on.
  const nearBy = async () => (await demo.requests('FoodDeliveryHome/GetFoodDeliveryNearByVendor')).at(-1)?.request;
  const search = modal(page).getByPlaceholder('Search for a street, area or place');
  // Market Hall is first looked at and left with 'Back', then really taken. After 'Back' the
  // vendors must still be those around 12.9716, the device's position; after 'Use this location'
  // those around 12.973691. The order matters, because each round begins at the button that names
  // Lantern Avenue.
  for (const [end, Latitude] of Object.entries({ Back: 12.9716, 'Use this location': 12.973691 })) {
    await frontPage(page)
      .getByRole('button', { name: /Lantern Avenue/ })
      .click();
    await search.fill('market');
    await modal(page).getByRole('button', { name: 'Market Hall' }).click();
    await modal(page).getByRole('button', { name: end }).click();
    // The modal has to be gone before the page is loaded again, or the loading could cut the
    // choice short.
    await expect(page.locator('ion-modal')).toHaveCount(0);
    await page.goto('/');
    await expect.poll(nearBy).toMatchObject({ a: { Latitude, AddressId: 0 } });
  }
});

test('a customer adds an address: on the map, then in a form whose lists follow each other', async ({ demo, page }) => {
  await openAddressBook(page);
  await frontPage(page).getByRole('button', { name: 'Add address' }).click();
  // A list of texts checks the number and the order of the buttons, too.
  await expect(page.locator('ion-action-sheet button')).toHaveText(['Use my current location', 'Choose on the map']);
  await page.getByRole('button', { name: 'Choose on the map' }).click();
  await expect(modal(page).getByRole('heading', { name: /Lantern Avenue/ })).toBeVisible();
  await dragMarker(page);
  await expect(modal(page).getByRole('heading', { name: /Sesame Row/ })).toBeVisible();
  await modal(page).getByRole('button', { name: 'Complete your address' }).click();

  await modal(page).getByLabel('First name').fill('Maren');
  await modal(page).getByLabel('Last name').fill('Oduya');
  await modal(page).getByLabel('Street and building').fill('Boathouse');
  // This reply comes after another state has been chosen.
  await demo.prepareAnswer('Common/GetCitiesByStateId', { delay: 1000 });
  await pick(page, 'State or province', 'Sellandre');
  await pick(page, 'State or province', 'Merovan');
  await pick(page, 'City', 'Talvenna');
  await pick(page, 'Postal code', '460002');
  // The postal codes are asked for by the city: its id 10101 is in `s`, while `a` stays 0.
  expect((await demo.requests('Common/GetZipPostalCodesByStateOrCityId')).at(-1)?.request).toEqual({
    s: '10101',
    a: '0',
  });

  const phone = modal(page).getByLabel('Phone number');
  const save = modal(page).getByRole('button', { name: 'Save' });
  // Nine digits are stopped by the form itself, so no request may reach the server. The tenth
  // digit removes the message at once, without another tap on 'Save'.
  await phone.fill('012345678');
  await save.click();
  await expect(modal(page).getByText('Enter exactly 10 digits')).toBeVisible();
  expect(await demo.requests('customer/PostAddAddress')).toEqual([]);

  await phone.fill('0123456789');
  await expect(modal(page).getByText('Enter exactly 10 digits')).toBeHidden();
  // This reply has an error text in `e` next to a result in `r`, and the error has to win. The
  // form stays open with everything that was typed, so the customer can save again.
  await demo.prepareAnswer('customer/PostAddAddress', { body: { e: 'Not today.', r: 'anything' } });
  await save.click();
  await page.locator('ion-alert').getByRole('button', { name: 'OK' }).click();
  await expect(phone).toHaveValue('0123456789');
  // The delay leaves a second in which the form can be closed while the request is under way. The
  // address must be saved and listed all the same.
  await demo.prepareAnswer('customer/PostAddAddress', { delay: 1000 });
  await save.click();
  await modal(page).getByRole('button', { name: 'Close' }).click(); // the request has already been sent
  await expect(toast(page)).toContainText('Address saved');
  await expect(frontPage(page).getByText('Boathouse')).toBeVisible();

  const requests = await demo.requests('customer/PostAddAddress');
  // One request was refused and one accepted; the attempt with nine digits sent none. The accepted
  // one is looked at.
  expect(requests).toHaveLength(2);
  const { Address } = (requests[1].request as { s: { Address: CustomerAddress } }).s;
  expect(Address).toMatchObject({ PhoneNumber: '0123456789', Tag: 'Home', City: 'Talvenna' });
  expect(Address.Address2).toContain('Sesame Row');
  // A drop is only as exact as the pixels, so anything less than 0.005 away from 12.965 will do. A
  // marker left at 12.9716 would be 0.0066 away and fail, which shows that the drag has counted.
  expect(Address.Latitude).toBeCloseTo(12.965, 2);
  // Adding an address in the address book doesn't make it the place of delivery. No address was
  // chosen after signing in, so the key is still missing.
  expect(await stored(page, 'currentSelectedAddress')).toBeUndefined();
});

test('a spot without an address is handed on with its position', async ({ page }) => {
  const nameless = { results: [], status: 'ZERO_RESULTS' };
  // Each question for the address of a position now gets an empty result. The route must be in
  // place before the map opens and asks for the first time.
  await page.route('**/maps/api/geocode/json*', (route) => route.fulfill({ json: nameless }));
  await page.goto('/location-detection');
  await frontPage(page).getByRole('button', { name: 'Choose on the map' }).click();
  await expect(modal(page).getByRole('heading', { name: 'No address found at this spot' })).toBeVisible();
  await modal(page).getByRole('button', { name: 'Use this location' }).click();
  // The address is an empty text, not a missing one, and the position alone says where the place
  // is.
  await expect.poll(() => place(page, 'currentSelectedLocation')).toMatchObject({ FullAddress: '', Latitude: 12.9716 });
});

test('the map says why it opens where the operator delivers', async ({ context, page }) => {
  await page.goto('/location-detection');
  // The map is opened without a permission, so it has no position of the customer and says so.
  await frontPage(page).getByRole('button', { name: 'Choose on the map' }).click();
  await expect(modal(page).getByText('We don’t know where you are.')).toBeVisible();

  await context.grantPermissions(['geolocation']);
  // This point lies in the Atlantic: the device does give a position, but no address belongs to
  // it. The map must then give another reason than before, and still open at Lantern Avenue.
  await context.setGeolocation({ latitude: 48.2, longitude: -30.1 });
  await page.goto('/location-detection');
  await frontPage(page).getByRole('button', { name: 'Use my current location' }).click();
  await expect(toast(page)).toContainText('The map shows where we deliver.');
  await frontPage(page).getByRole('button', { name: 'Choose on the map' }).click();
  await expect(modal(page).getByText('There’s no address where you are.')).toBeVisible();
  await expect(modal(page).getByRole('heading', { name: /Lantern Avenue/ })).toBeVisible();
  await modal(page).getByPlaceholder('Search for a street, area or place').fill('xyzzy');
  await expect(modal(page).getByText('No place of that name')).toBeVisible();
});

test('an edited address keeps its name, and a new state asks for its city and postal code again', async ({
  demo,
  page,
}) => {
  // The work address is chosen as the place of delivery first, because the end of this test checks
  // that editing it changes the stored copy as well.
  await openAddressBook(page, /^Work/);
  // Counting starts at 0, so this is the second address of the list.
  await frontPage(page).getByRole('button', { name: 'Edit address' }).nth(1).click();
  await expect(modal(page).getByRole('radio', { name: 'Work' })).toBeChecked();
  // Another state empties the city and the postal code, since the old ones don't belong to it.
  // Saving then has to name both gaps.
  await pick(page, 'State or province', 'Tarquine');
  const save = modal(page).getByRole('button', { name: 'Save' });
  await save.click();
  await expect(modal(page).getByText('Add your city.')).toBeVisible();
  await expect(modal(page).getByText('Add your postal code.')).toBeVisible();
  await pick(page, 'City', 'Amberlo');
  await pick(page, 'Postal code', '480102');

  // Only the first attempt fails. The form must stay open and keep its values, because the second
  // tap on 'Save' fills in nothing again.
  await demo.prepareAnswer('customer/PostEditAddress', { status: 500 });
  await save.click();
  await expect(toast(page)).toContainText('We couldn’t save your address.');
  await save.click();
  await expect(frontPage(page).getByText(/Amberlo-480102, Tarquine/)).toBeVisible();
  // Takes the last request, as the failed attempt may be in the list, too. The address keeps its
  // id 2002 in `c`, and its tag, although its state, city and postal code are new.
  const [{ request }] = (await demo.requests('customer/PostEditAddress')).slice(-1);
  expect(request).toMatchObject({ c: 2002, s: { Address: { Tag: 'Work', CityId: '10302' } } });
  // The edited address is the place of delivery, so that changes, too.
  await expect.poll(() => place(page, 'currentSelectedAddress')).toMatchObject({ Id: 2002, City: 'Amberlo' });
});

test('after signing in a customer chooses where to be served; what cannot be served does not react', async ({
  page,
}) => {
  await page.goto('/');
  await signIn(page, maren);
  // A forced click skips the wait for the button to become enabled. The tap is made anyway, and
  // must neither choose the address nor store anything.
  await modal(page)
    .getByRole('button', { name: /^Cabin/ })
    .click({ force: true });
  await expect(modal(page).getByText('We don’t deliver here yet')).toBeVisible();
  expect(await stored(page, 'currentSelectedAddress')).toBeUndefined();
  await modal(page).getByRole('button', { name: /^Home/ }).click();
  await expect(page).toHaveURL('/select-top-category');
  const chosen = await place(page, 'currentSelectedAddress');
  expect(chosen).toMatchObject({ Id: 2001, Tag: 'Home', IsServiceable: true });
  expect(chosen).not.toHaveProperty('DisplayAddress');
});

// Unlike in the address book, the first address saved right after signing in is chosen by being
// saved. Opening '/' again then has to lead to the shop types without another question.
test('the first saved address is still there at the next start', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'ines.farrow@example.com');
  await modal(page).getByRole('button', { name: 'Add address' }).click();
  await page.getByRole('button', { name: 'Choose on the map' }).click();
  await modal(page).getByRole('button', { name: 'Complete your address' }).click();
  await fillNewAddress(page, 'Yard', '5550141002');
  await modal(page).getByRole('button', { name: 'Save' }).click();
  await expect(page).toHaveURL('/select-top-category');
  await page.goto('/');
  await expect(frontPage(page).getByRole('button', { name: 'Restaurants' })).toBeVisible();
});

test('from the home page a customer moves to another address, or to a new one', async ({ demo, page }) => {
  await page.goto('/');
  await signIn(page, maren);
  await modal(page).getByRole('button', { name: /^Home/ }).click();
  await frontPage(page).getByRole('button', { name: 'Restaurants' }).click();
  await frontPage(page).getByRole('button', { name: /^Home/ }).click();
  await modal(page).getByRole('button', { name: /^Dad/ }).click();
  await expect(frontPage(page).getByText(/Semaphore Lane/)).toBeVisible();
  const nearBy = async () => (await demo.requests('FoodDeliveryHome/GetFoodDeliveryNearByVendor')).at(-1)?.request;
  // The stored address supplies the expected position, so storage and the request for vendors must
  // agree. The id 2003 shows that a saved address is used, where a guest's place sends 0.
  const { Latitude, Longitude } = await place(page, 'currentSelectedAddress');
  await expect.poll(nearBy).toMatchObject({ a: { Latitude, Longitude, AddressId: 2003 } });

  await frontPage(page).getByRole('button', { name: /^Dad/ }).click();
  await modal(page).getByRole('button', { name: 'Add address' }).click();
  await page.getByRole('button', { name: 'Choose on the map' }).click();
  await modal(page).getByRole('button', { name: 'Complete your address' }).click();
  // 'Other' asks for a name of the customer's own, which is saved as the tag and then stands in
  // the header of the home page.
  await modal(page).getByRole('radio', { name: 'Other' }).click();
  await modal(page).getByLabel('Name of this address').fill('Rehearsal room');
  await fillNewAddress(page, 'Yard', '5550141001');
  await modal(page).getByRole('button', { name: 'Save' }).click();
  await expect(frontPage(page).getByRole('button', { name: /^Rehearsal room/ })).toBeVisible();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  expect(await place(page, 'currentSelectedAddress')).toMatchObject({ Tag: 'Rehearsal room', IsServiceable: true });
});

test('the home page follows the address that was chosen or corrected on another page', async ({ demo, page }) => {
  // The button of the home page shows the tag followed by the street, so it is found by a pattern.
  // The one of the services page is found by the tag alone, as its exact name.
  const header = (name: RegExp) => frontPage(page).getByRole('button', { name });
  const servicesHeader = (name: string) => frontPage(page).getByRole('button', { name, exact: true });
  const searches = async () => (await demo.requests('FoodDeliveryHome/GetFoodDeliveryNearByVendor')).length;
  await openHomePage(page, maren, 'Home');
  await expect(header(/^Home/)).toBeVisible();
  await openWithState(page, '/app/tabs/servicehome');
  await servicesHeader('Home').click();
  await modal(page).getByRole('button', { name: /^Dad/ }).click();
  await expect(servicesHeader('Dad')).toBeVisible();
  // Counted just before going back, so that the difference belongs to the return: with 4 searches
  // before, the home page has to bring it to 5.
  const searchesBefore = await searches();
  await page.goBack();
  await expect(header(/^Dad.*Semaphore Lane/)).toBeVisible();
  await expect.poll(searches).toBe(searchesBefore + 1);

  await openWithState(page, '/my-address');
  // The third address is the one being served. Its tag and id stay the same and only the street
  // changes, which the home page must notice as well.
  await frontPage(page).getByRole('button', { name: 'Edit address' }).nth(2).click();
  await modal(page).getByLabel('Street and building').fill('Boathouse');
  await modal(page).getByRole('button', { name: 'Save' }).click();
  await expect(frontPage(page).getByText('Boathouse')).toBeVisible();
  await page.goBack();
  await expect(header(/^Dad.*Boathouse/)).toBeVisible();
});

test('the hosted map finds, shows and moves the place, once the operator switches it on', async ({ demo, page }) => {
  await demo.runCommand('operator', 'changes configuration', { keys: { IsGoogleMapEnabled: true } });
  // The script runs at each page load before the page's own scripts, so the application finds the
  // map already there. It is sent to the browser as text, and therefore can't use anything from
  // outside its own body.
  await page.addInitScript(scriptedMaps);
  await page.goto('/location-detection');
  await frontPage(page).getByRole('button', { name: 'Choose on the map' }).click();
  await modal(page).getByPlaceholder('Search for a street, area or place').fill('town');
  await modal(page).getByRole('button', { name: 'Town Hall, Ostavi' }).click();
  await expect(modal(page).getByRole('heading', { name: /Wick Road/ })).toBeVisible();

  // The returned position is the one before the drag. It equals that of the Town Hall, which
  // proves that choosing the search result had moved the marker; the new heading then proves that
  // the drop was noticed.
  const dragged = await page.evaluate(() => (globalThis as unknown as Scripted).dragMarker(12.98689, 77.59552));
  expect(dragged).toEqual({ lat: 12.96531, lng: 77.59275 });
  await expect(modal(page).getByRole('heading', { name: /53 Redwood Road/ })).toBeVisible();
});

/**
 * What the scripted map puts on the page's global object for the test to call.
 */
interface Scripted {
  /** Moves the marker, and returns its old position. */
  dragMarker(lat: number, lng: number): { lat: number; lng: number };
}

/** Replaces the map provider's script by a simple one. */
function scriptedMaps(): void {
  // The hosted map gives latitude and longitude as functions, so plain numbers are wrapped before
  // the application gets them.
  const position = ({ lat, lng }: { lat: number; lng: number }) => ({ lat: () => lat, lng: () => lng });
  // Holds the markers in the order they were made. Any call of `setMap` takes its marker out,
  // whatever is passed, so the first one left is the one to drag.
  let markers: Marker[] = [];
  class Marker {
    at: { lat: number; lng: number };
    dropped?: () => void;
    constructor(options: { position: { lat: number; lng: number } }) {
      this.at = options.position;
      markers.push(this);
    }
    setPosition(at: { lat: number; lng: number }): void {
      this.at = at;
    }
    getPosition = () => position(this.at);
    setMap(): void {
      markers = markers.filter((item) => item !== this);
    }
    /**
     * The event's name is ignored and a later listener replaces an earlier one: whatever was
     * registered last is called at the end of a drag.
     */
    addListener(_event: string, dropped: () => void): void {
      this.dropped = dropped;
    }
  }
  const places = {
    AutocompleteService: class {
      /**
       * Only the whole text 'town' finds something. The callback is called before the method
       * returns, so no waiting is needed here.
       */
      getPlacePredictions({ input }: { input: string }, next: (found: object[]) => void): void {
        next(input === 'town' ? [{ description: 'Town Hall, Ostavi', place_id: 'hall' }] : []);
      }
    },
    PlacesService: class {
      getDetails({ placeId }: { placeId: string }, next: (found: object | null) => void): void {
        next(placeId === 'hall' ? { geometry: { location: position({ lat: 12.96531, lng: 77.59275 }) } } : null);
      }
    },
  };
  const Map = class {
    setCenter(): void {}
    setZoom(): void {}
  };
  const maps = { Map, Marker, places, Size: class {}, Animation: { DROP: 2 } };
  // Plays a finished drag. The new position is set before the listener runs, because the listener
  // gets no argument and has to ask the marker. A marker must exist, or reading its position
  // throws.
  const dragMarker = (lat: number, lng: number) => {
    const [marker] = markers;
    const before = marker.at;
    marker.at = { lat, lng };
    marker.dropped?.();
    return before;
  };
  Object.assign(globalThis, { google: { maps }, dragMarker });
}
