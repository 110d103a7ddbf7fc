/*
 * Checks against the demo server that callers get an empty list wherever a reply lacks one. Each
 * request is first answered by the real server, and the text of that reply is kept. The request is
 * then repeated against a stubbed `fetch` that replays the text with one list set to null or left
 * out. The result must equal the first one with an empty list in that place.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom, type Observable } from 'rxjs';
import { AppVariables } from '../../utility/app-variables.ts';
import { readField } from '../../utility/asking/replies.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { AppApiService } from './app-api.service.ts';
import { EWalletService } from './e-wallet.service.ts';
import { FoodDeliveryOrderService } from './food-delivery-order.service.ts';
import { OrderService } from './order.service.ts';
import { ServiceBookingService } from './service-booking.service.ts';
import { DemoServer } from './test-server.ts';
import { VendorService } from './vendor.service.ts';

const server = new DemoServer();
/**
 * Kept before any stub is set, because the recording stub needs the real `fetch` to reach the
 * server.
 */
const originalFetch = globalThis.fetch;
const customerId = 1008;
const [vendorId, dish] = [1, 101001];
/**
 * The cast lets these objects pass as request models without all the fields that the types ask
 * for.
 */
const near = { Latitude: 12.5, Longitude: 77.5, startIndex: 0, RecordCount: 10, DeliveryMethodId: 0 } as never;
const entries = { StartIndex: 0, Length: 10 } as never;
const topUps = { StartIndex: 0, Length: 10, Paymode: '', Status: 3, CustomerId: customerId, languageId: 1 };

// Without this, the last stub would stay in place after the test and answer later requests with a
// saved reply.
afterEach(() => vi.unstubAllGlobals());

/**
 * Returns functions and not observables, because the test sends every request many times. The keys
 * appear in the messages of failed checks. `orderId` must belong to an existing order, since two
 * of the requests ask for it.
 */
function requests(orderId: number): Record<string, () => Observable<unknown>> {
  const account = TestBed.inject(AppApiService);
  const orders = TestBed.inject(OrderService);
  const foodOrders = TestBed.inject(FoodDeliveryOrderService);
  const vendors = TestBed.inject(VendorService);
  const wallet = TestBed.inject(EWalletService);
  return {
    settings: () => account.appLoadInfo(),
    apps: () => account.getGetAppLinkData(),
    'sign-in': () => account.getLoginData(),
    addresses: () => account.getAddressApi(),
    'address form': () => account.getAddAddressModel(),
    states: () => account.getStateByCountryId(1, true),
    coupons: () => account.AvailableDiscounts(vendorId, 1, 0),
    banners: () => orders.getHomePageBanner(),
    categories: () => orders.getHomePageCategory(),
    'categories with products': () => orders.getPrepareHomepageCategoryForProductListing(),
    products: () => orders.getHomepageProductlist(0, 10),
    brands: () => orders.getHomePageBrands(true),
    'shop types': () => orders.getAllShopType(),
    search: () => orders.getCategoriesVendorSearchResult('pizza'),
    dish: () => orders.GetVendorMenuProductById(vendorId, dish),
    cart: () => orders.getFoodDeliveryCartlist(),
    checkout: () => orders.getFoodDeliveryCheckoutData(customerId, 1, vendorId),
    'payment methods': () => orders.getPaymentMethods(1),
    orders: () => foodOrders.getOrderlist(0, 0, 10, 1, null),
    order: () => foodOrders.getFoodDeliveryOrderDetail(orderId),
    cancellation: () => foodOrders.cancelOrderPreview(orderId),
    vendors: () => TestBed.inject(ServiceBookingService).getFoodDeliveryNearByVendor(near),
    vendor: () => vendors.getFoodDeliveryVendorDetails(vendorId),
    photos: () => vendors.getFoodDeliveryVendorPhotos(vendorId),
    reviews: () => vendors.getFoodDeliveryVendorDetailsReviews(vendorId),
    statement: () => wallet.eWalleAccountStatementReport(entries),
    cashback: () => wallet.getcashbackWalletAccountStatement(entries),
    'top-up': () => wallet.getMemberEWalletAddMoney(),
    'top-ups': () => wallet.eWalletAddMoneyReport(topUps),
    withdrawals: () => wallet.eWalleViewRequestReport(entries),
    points: () => account.getRewardPoints({ PageNumber: 1 }),
    menu: () => vendors.getFoodDeliveryVendorMenuCategoriesAndProductsOptimized(vendorId, 0, 50),
  };
}

/** Finds all lists inside a value, and returns their paths, such as "/r/Items/*\/Taxes". */
function listPaths(value: unknown, path = ''): string[] {
  // All entries of a list share the step "*" in place of their index. For { r: { Items: [{ Taxes:
  // [] }, { Taxes: [] }] } } the result is "/r/Items" once and the path of `Taxes` twice, so the
  // caller has to remove duplicates.
  if (Array.isArray(value)) return [path, ...value.flatMap((entry) => listPaths(entry, `${path}/*`))];
  return Object.entries(value ?? {}).flatMap(([name, field]) =>
    typeof field === 'object' ? listPaths(field, `${path}/${name}`) : [],
  );
}

/**
 * Walks the value with the same path steps as `listPaths` and returns a copy, so one recorded
 * reply serves for all rounds. As "*" matches every entry, a path inside a list replaces that
 * field in all entries at once.
 */
function replaceList(value: unknown, path: string, replacement: unknown, currentPath = ''): unknown {
  if (currentPath === path) return replacement;
  if (Array.isArray(value)) return value.map((entry) => replaceList(entry, path, replacement, `${currentPath}/*`));
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, field]) => [
      name,
      replaceList(field, path, replacement, `${currentPath}/${name}`),
    ]),
  );
}

/**
 * Decrypts the fields of a reply one by one. A reply that is itself a list has no such fields and
 * is returned as it is.
 */
function decryptReply(reply: unknown): unknown {
  if (Array.isArray(reply)) return reply;
  return Object.fromEntries(Object.entries(reply ?? {}).map(([name, field]) => [name, decryptField(field)]));
}

function decryptField(field: unknown): unknown {
  try {
    return readField(field);
  } catch {
    return field; // a field with plain text
  }
}

it('reads a list that the server leaves out as an empty one, wherever it is in the reply', async () => {
  const customer = { customerId, dishes: { [dish]: 4 } };
  // The order, the cart and the login are made first, because the requests below ask for them. The
  // returned number is the order's id, which `requests` needs.
  const order = await server.control<number>('do', { as: 'customer', what: 'orders', ...customer });
  await server.control('do', { as: 'customer', what: 'fills cart', ...customer });
  const loginToken = await server.control('do', { as: 'customer', what: 'signs in', customerId });
  const common = TestBed.inject(CommonUtility);
  const values = TestBed.inject(AppVariables);
  // The address is known only after `beforeAll`, so the URL can't be set at the top of the file.
  Object.assign(values, { API_URL: `${server.address}/c1/api/`, selectedLanguageId: 1, shopType: { Id: 1 } });
  Object.assign(values, { customerId, isLogin: true, loginToken });

  const [address] = (await common.require(TestBed.inject(AppApiService).getAddressApi(), 'r')).Addresses;
  // Chooses the first saved address for the checkout before the requests run. This goes to the
  // real server, as `fetch` isn't stubbed yet.
  await common.ask(TestBed.inject(OrderService).saveFoodDeliveryCheckoutAddress(address.Id, address.Id, true, '1'));

  for (const [name, request] of Object.entries(requests(order))) {
    let reply = '';
    // Passes the call on and keeps the text of the answer. The body of a response can be read only
    // once, so the app gets a new response made from the text.
    vi.stubGlobal('fetch', async (...given: Parameters<typeof fetch>) => {
      reply = await (await originalFetch(...given)).text();
      return new Response(reply);
    });
    const whole = decryptReply(await lastValueFrom(request()));
    // `whole` is what the app made of the reply, `sent` is what the server sent. The paths come
    // from `sent`, since only lists that really arrived can be taken out.
    const sent = decryptReply(JSON.parse(reply));
    const paths = [...new Set(listPaths(sent))];
    // A reply without any list would pass the loop below without testing anything. `soft` lets the
    // other requests run on after a failure.
    expect.soft(paths, name).not.toEqual([]);
    // This stub reads `reply` at the moment of the call, so each assignment in the loop changes
    // the next answer.
    vi.stubGlobal('fetch', async () => new Response(reply));
    for (const path of paths) {
      for (const missingList of [null, undefined]) {
        // `JSON.stringify` drops a field that is undefined, so the two rounds test a null list and
        // an absent one. If the whole reply is the list, its path is empty and nothing would be
        // left to send, hence the `?? null`.
        reply = JSON.stringify(replaceList(sent, path, missingList) ?? null);
        const read = decryptReply(await lastValueFrom(request()));
        expect.soft(read, `${name}${path}: ${missingList}`).toEqual(replaceList(whole, path, []));
      }
    }
  }
}, 30_000);
