/*
 * Tests the layouts inside a real `FoodDeliveryHomePage` whose template is reduced to one marked
 * element. `show` fakes navigation and the server, loads the vendors, takes the page's data and
 * creates the layout at that element. The tests then compare texts and opened paths in the DOM.
 * They steer the fakes through the variables `cartCount`, `answers` and `opened`, which all tests
 * share.
 */
import { Directive, ViewContainerRef, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { NavController } from '@ionic/angular/nav-controller';
import { of } from 'rxjs';
import { HomePageTemplate } from '../../../common/enums.ts';
import type { ShopType } from '../../../records/shell.ts';
import type { HomepageBrand, Partner, ProductCategory } from '../../../records/storefront.ts';
import { Carts } from '../../../services/cart/carts.ts';
import { CatalogueApi } from '../../../services/server/catalogue-api.ts';
import { VendorSearchApi } from '../../../services/server/vendor-search-api.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { FoodDeliveryHomePage } from '../food-delivery-home/food-delivery-home.page.ts';
import { NearByVendors } from '../food-delivery-home/near-by-vendors.ts';
import { VendorCardsComponent } from '../vendor-cards.component.ts';
import type { HomeLayoutData } from './home-layout-data.ts';
import { TemplateService, prepareComponentData } from './template.service.ts';

/** Marks the element in the home page where the layout is created. */
@Directive({ selector: '[place]' })
class Place {
  readonly container = inject(ViewContainerRef);
}

/**
 * Has just the fields that these tests need; the cast covers the missing ones. `DistanceMeter`
 * decides the order under "Nearest".
 */
const vendor = (Id: number, DistanceMeter: number) =>
  ({ Id, CompanyName: `Shop ${Id}`, DistanceMeter, Discounts: [], ProfilePictureUrl: '' }) as unknown as Partner;
const category = (Id: number, Name: string) => ({ Id, Name, PictureModel: null }) as ProductCategory;

/**
 * The names are in lower case on purpose of the check: the tests expect "Pizza" for "pizza", so
 * they cover the capital letters too.
 */
const sampleData: Partial<HomeLayoutData> = {
  categoriesData: [category(1, 'pizza')],
  homepageProductCategoryList: [category(2, 'drinks')],
  brands: [{ Id: 3, Name: 'korvo', PictureUrl: '' } as HomepageBrand],
  topCategoryDetail: [{ Id: 1 }, { Id: 3 }] as ShopType[],
  userCurrentLocationName: 'Home',
};

/**
 * The fake cart reads this at each request, so a test can change it between two loads.
 */
let cartCount = 0;
/**
 * A queue of vendor replies: each request takes the first one, and an empty queue gives a reply
 * without vendors.
 */
const answers: Partner[][] = [];
const opened: unknown[] = [];
let page: HTMLElement;

/** Creates the home page with a test template and the given data, and a layout inside it. */
async function show(template: number, { isLogin = false, data = {} as Partial<HomeLayoutData> } = {}) {
  const navigation = { navigateForward: (path: string) => opened.push(path), navigateRoot: () => undefined };
  const cart = () => of({ shoppingCartModel: [{ Items: [{ Quantity: cartCount }] }] });
  const vendorReply = () => {
    const Partners = answers.shift() ?? [];
    // The app expects the vendors as encrypted JSON under `r`. Encrypting with its own
    // `StringEncryption` lets the real reading code run in the test.
    return of({ r: TestBed.inject(CommonUtility).StringEncryption(JSON.stringify({ Partners })) });
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: NavController, useValue: navigation },
      { provide: CatalogueApi, useValue: { getFoodDeliveryCartlist: cart, getCartlist: () => of(null) } },
      { provide: VendorSearchApi, useValue: { getFoodDeliveryNearByVendor: vendorReply } },
    ],
  });
  // Replaces only the template and its imports; the page's class and providers stay real.
  // `templateUrl` is cleared because a component can't have both kinds of template.
  TestBed.overrideComponent(FoodDeliveryHomePage, {
    set: { template: '<div place></div>', templateUrl: undefined, imports: [Place] },
  });
  // The array is shared by all tests, so paths from an earlier one have to go before the
  // comparison.
  opened.length = 0;
  // The first `inject` creates the test module, after which `TestBed` refuses further
  // configuration. The providers and the override therefore come before it.
  const values = TestBed.inject(AppVariables);
  // `Number(isLogin)` gives customer 1 after a login and 0 for a guest. Two records per page keep
  // the paging tests short.
  Object.assign(values, { customerId: Number(isLogin), isLogin, homePageTemplateId: template, recordPerPageCount: 2 });
  const home = TestBed.createComponent(FoodDeliveryHomePage);
  home.detectChanges();
  const { injector } = home.debugElement.query(By.directive(Place));
  const vendors = injector.get(NearByVendors);
  // Has to finish before the data is prepared, because the layout gets a snapshot and would
  // otherwise miss these vendors.
  await vendors.nearByVendorList.restart();
  const prepared = prepareComponentData(injector);
  // Comes before the layout is created, since a layout reads its data only once.
  Object.assign(prepared.data, data);
  TestBed.inject(TemplateService).createTemplate(prepared, injector.get(Place).container);
  page = home.nativeElement as HTMLElement;
  const updateView = async () => {
    // A timer runs after the promises that are already settled, so their results are in place when
    // the view is updated.
    await new Promise((done) => setTimeout(done));
    home.detectChanges();
  };
  await updateView();
  const cards = () =>
    home.debugElement.query(By.directive(VendorCardsComponent)).componentInstance as VendorCardsComponent;
  return { cards, updateView, values, vendors };
}

const texts = (selector: string) => [...page.querySelectorAll(selector)].map((one) => one.textContent.trim());
/**
 * Clicks the first match that contains the text; the empty default accepts any match. If there is
 * none, the call throws and the test fails.
 */
const press = (selector: string, text = '') =>
  [...page.querySelectorAll<HTMLElement>(selector)].find((one) => one.textContent.includes(text))!.click();

const { Template1Component, Template2Component, Template3Component, TemplatePWAComponent } = HomePageTemplate;

it.each<[string, number, string[]]>([
  ['1', Template1Component, ['Pizza', 'Drinks', 'Korvo', 'Shop 1']],
  ['2', Template2Component, ['Pizza', 'Drinks', 'Korvo', 'Shop 1']],
  ['3', Template3Component, ['Pizza', 'Drinks', 'Korvo', 'Shop 1']],
  ['for the browser', TemplatePWAComponent, ['Drinks', 'Korvo', 'Shop 1']],
  ['that nobody knows', 7, []],
])('shows what the home page has found in layout %s, and leads on from it', async (_name, template, expected) => {
  answers.push([vendor(1, 5)]);
  await show(template, { data: sampleData });
  expect(texts('.tile, app-food-delivery-vendor-component h3')).toEqual(expected);
  page.querySelectorAll<HTMLElement>('.tile, app-food-delivery-vendor-component').forEach((one) => one.click());
  const places = ['food-delivery-near-by-vendor', '/product-listing', 'food-delivery-near-by-vendor'];
  // Compares as many paths from the end as there are expected names. Four names take all four
  // paths; the three of the browser layout leave out the first, which belongs to the category. For
  // no names, `-0` is falsy, so `slice(4)` gives an empty list.
  expect(opened).toEqual([...places, '/food-delivery-vendor-details'].slice(-expected.length || 4));
});

it.each([Template1Component, Template3Component])('counts the cart in layout %i, down to none', async (template) => {
  const { updateView } = await show(template, { isLogin: true });
  const seen: string[][] = [];
  // The loop assigns the shared `cartCount` itself, so each `load()` gets the next quantity.
  for (cartCount of [5, 0, 2]) {
    await TestBed.inject(Carts).food.load();
    await updateView();
    seen.push(texts('.count'));
  }
  // An empty cart shows no count at all, rather than "0".
  expect(seen).toEqual([['5'], [], ['2']]);
});

it.each([
  ['a guest', false, 1],
  ['a customer, who may have saved addresses', true, 2],
])('asks %s for a place where none is known', async (_who, isLogin, ways) => {
  await show(Template2Component, { isLogin });
  expect(texts('.locate button')).toHaveLength(ways);
  expect(texts('.place')).toEqual([]);
});

it('sorts and continues the vendors, and keeps its own when the home page looks for others', async () => {
  // The first reply is used up in `show`. Its distances of 9 and 5 put shop 2 before shop 1 once
  // "Nearest" is pressed.
  answers.push([vendor(1, 9), vendor(2, 5)], [vendor(3, 1)], [vendor(4, 1), vendor(5, 1)]);
  const { cards, updateView, values, vendors } = await show(TemplatePWAComponent);
  const names = () => texts('app-food-delivery-vendor-component h3');
  press('.chip', 'Nearest');
  await updateView();
  expect(names()).toEqual(['Shop 2', 'Shop 1']);
  expect(vendors.nearByVendorList.items().map(({ Id }) => Id)).toEqual([2, 1]);

  const list = cards().list();
  await list.next();
  await updateView();
  // Shop 3 is the nearest with a distance of 1 but stays last: a further page is appended, and the
  // earlier cards keep their places.
  expect(names()).toEqual(['Shop 2', 'Shop 1', 'Shop 3']);

  press('.chip', 'Pure Veg');
  await updateView();
  await list.next();
  await updateView();
  expect(values.filterModel.IsPureVeg).toBe(true);
  expect(vendors.nearByVendorList.items()).toHaveLength(2);
  // The filter has changed in the shared values, yet the layout's own list still has the same
  // three shops.
  expect(names()).toEqual(['Shop 2', 'Shop 1', 'Shop 3']);
});
