/*
 * Runs the product list and the real filter page together, with fakes for the server, the router
 * and the modal. The fake dialog creates the filter, taps its buttons and returns the value that
 * the filter passed to dismiss. The test applies a filter and then clears it. Afterwards it
 * compares what the filter showed and which products were requested.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, Router } from '@angular/router';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { NavController } from '@ionic/angular/nav-controller';
import { of } from 'rxjs';
import type { ProductFilterModel } from '../../../records/shop.ts';
import { ProductApiService } from '../../../services/server/product-api.service.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { ProductFilterPage } from '../product-filter/product-filter.page.ts';
import { ProductListingPage } from './product-listing.page.ts';

const [sound, books] = [
  { Id: 1507, Name: 'Sound & screens' },
  { Id: 1512, Name: 'Books & paper' },
];
/**
 * The prices are the limits that the list hands to the filter. 499.5 rounds to 500, and the filter
 * adds 1, hence the 501 expected below.
 */
const piano = { Id: 1, MinPrice: 5, MaxPrice: 499.5, ProductAttributes: [], ProductPrice: {} };

/** The buttons that the customer taps: one list for each time that the filter opens. */
const taps = [[books.Name, 'admin.commom.applysim'], ['Clear']];
const filterContents: unknown[] = [];
let filterResult: unknown;
/**
 * The fake records its arguments, so the requests can be compared in order at the end.
 */
const getProducts = vi.fn((..._request: unknown[]) => of({ Products: [piano], SubCategories: [] }));

/** Opens the real filter, and returns the value with which it closes. */
async function openFilter(_page: unknown, { FilterModel }: { FilterModel: ProductFilterModel }): Promise<unknown> {
  const filter = TestBed.createComponent(ProductFilterPage);
  filter.componentRef.setInput('FilterModel', FilterModel);
  const page = filter.nativeElement as HTMLElement;
  // The categories arrive asynchronously, so the filter is ready only once both of them are drawn.
  await vi.waitFor(() => expect(page.querySelectorAll('.choice')).toHaveLength(2));
  const chosen = page.querySelector('[aria-pressed=true]')?.textContent.trim();
  const prices = [...page.querySelectorAll('.price')].map(({ textContent }) => textContent.trim());
  filterContents.push([chosen, ...prices]);
  // shift() removes the buttons of this opening, which also ends the loop in the test when nothing
  // is left.
  for (const name of taps.shift()!) {
    // The buttons are looked up again for each tap, because the tap before may have changed the
    // page.
    const buttons = [...page.querySelectorAll<HTMLElement>('button, ion-button')];
    buttons.find(({ textContent }) => textContent.trim() === name)!.click();
    await filter.whenStable();
  }
  // The fake modal's dismiss stored this value when the last tap closed the filter.
  return filterResult;
}

it('narrows the list to what the filter says, and widens it again', async () => {
  const state = { isCategories: true, selectedCategory: JSON.stringify(sound) };
  TestBed.configureTestingModule({
    providers: [
      { provide: ActivatedRoute, useValue: { queryParams: of({}) } },
      { provide: Dialogs, useValue: { open: openFilter } },
      {
        provide: IonModalToken,
        useValue: Object.assign(new EventTarget(), { dismiss: (result: unknown) => (filterResult = result) }),
      },
      { provide: NavController, useValue: {} },
      { provide: Router, useValue: { currentNavigation: () => ({ extras: { state } }), events: of() } },
      {
        provide: ProductApiService,
        useValue: {
          getProductByCategories: getProducts,
          // The categories are wrapped in r, while the reply with the products isn't. The pages
          // read the two in different ways.
          getAllProductCategories: () => of({ r: { CategoryModel: [sound, books] } }),
        },
      },
    ],
  });
  const listing = TestBed.createComponent(ProductListingPage);
  await listing.whenStable();
  while (taps.length) {
    await listing.componentInstance['openFilter']();
    await listing.whenStable();
  }
  // On the second opening, Books is marked because the applied category is still in the shared
  // filter record.
  expect(filterContents).toEqual([
    [sound.Name, '$ 1', '$ 501'],
    [books.Name, '$ 1', '$ 501'],
  ]);
  // The first request covers all prices. Applying the filter asks for the other category from 1 to
  // 501, and clearing it returns to the first category with all prices. Each request starts again
  // at page 1.
  expect(getProducts.mock.calls).toEqual([
    [sound.Id, 1, { PriceRangeFilter: '1-100000' }],
    [books.Id, 1, { PriceRangeFilter: '1-501' }],
    [sound.Id, 1, { PriceRangeFilter: '1-100000' }],
  ]);
});
