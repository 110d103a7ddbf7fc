/*
 * Checks the requests of the API services by sending them to a demo server, which compares them
 * with its contract and records them in a journal. The first test calls the request methods of
 * eight services with sample arguments, then checks both directions: no request was refused, and
 * no demanded entry of the contract was left unsent. The other tests send single requests and
 * compare what arrived, mainly how guests, customers, places and dates are written. The server and
 * the navigation mock are shared by all tests, so both are reset before each one.
 */
import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { lastValueFrom, type Observable } from 'rxjs';
// eslint-disable-next-line local/directions -- this test checks the application's requests against the server's rules
import { contract } from '../../../server/contract.ts';
import type { AddToCartRequest } from '../../records/food-order.ts';
import type { CustomerAddress, UserLocation } from '../../records/location.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { AppApiService } from './app-api.service.ts';
import { DeliveryPlace } from '../place/delivery-place.service.ts';
import { EWalletService } from './e-wallet.service.ts';
import { EnquiryService } from './enquiry.service.ts';
import { FoodDeliveryOrderService } from './food-delivery-order.service.ts';
import { OrderService } from './order.service.ts';
import { ProductApiService } from './product-api.service.ts';
import { ServiceBookingService } from './service-booking.service.ts';
import { DemoServer } from './test-server.ts';
import { VendorService } from './vendor.service.ts';

/** All methods of a service that send a request, with their parameters. */
type Requests<Service> = {
  /**
   * The `as` clause drops members that don't return an observable, such as `getCustomerId`.
   * `never` as the parameter type lets methods with any parameters match. The keys that remain are
   * required, so a new request method in a service is a type error here until the first test calls
   * it.
   */
  [
    Name in keyof Service as Service[Name] extends (...given: never) => Observable<unknown> ? Name : never
  ]: Service[Name] extends (...given: infer Given) => unknown ? Given : never;
};

/**
 * One journal entry. `request` stays unknown because its form varies: most requests are records,
 * but one below is a list of pairs.
 */
interface Entry {
  method: string;
  action: string;
  request: unknown;
}

/**
 * Lives outside the tests, so its calls would add up from test to test without the `mockClear`
 * below.
 */
const navigateRoot = vi.fn();
const server = new DemoServer();

beforeEach(async () => {
  navigateRoot.mockClear();
  // This has to come before the first `inject`, because TestBed refuses further configuration once
  // it has created an instance.
  TestBed.configureTestingModule({ providers: [{ provide: NavController, useValue: { navigateRoot } }] });
  const values = TestBed.inject(AppVariables);
  // The expected requests further down depend on these numbers: a guest's search, for example,
  // carries language 1 as `l: '1'` and shop type 2 as `d: '2'`.
  Object.assign(values, { API_URL: `${server.address}/c1/api/`, selectedLanguageId: 1, shopType: { Id: 2 } });
  // The tests read the journal as if it held only their own requests, and the last one expects it
  // to be empty, so each test waits for this reset.
  await server.control('reset');
  // The server checks the form of each request, and then sends this empty reply.
  await server.control('answers', { action: '*', times: 999, body: {} });
});

/**
 * Sets the signed-in state directly, without a login request that would appear in the journal.
 * Call it inside a test, since it changes the `AppVariables` of the current TestBed. The id 41
 * returns in the expected requests.
 */
const signIn = () => Object.assign(TestBed.inject(AppVariables), { isLogin: true, customerId: 41 });

it('sends every request in the form that the server demands', async () => {
  // A guest isn't enough here: `foodDeliveryAddToCartProduct` sends nothing for a guest, as the
  // last test shows, and its action would then be absent from the journal.
  signIn();
  // Failures are collected as texts instead of ending the test at the first one, so a single run
  // names all refused requests.
  const refused: string[] = [];
  // `Service` is inferred from the class, so the second argument must name that class's request
  // methods completely and with fitting arguments.
  const send = <Service extends object>(type: Type<Service>, requests: Requests<Service>) => {
    // The cast allows a call by name. Calling through `service[name]` also keeps `this` bound to
    // the service, which the methods need for their inherited helpers.
    const service = TestBed.inject(type) as Record<string, (...given: unknown[]) => Observable<unknown>>;
    // `lastValueFrom` subscribes, and so sends the request. It also rejects if the observable
    // completes without a value, so a request that ends without a reply counts as refused too. A
    // method that throws before it returns an observable isn't caught here and fails the test
    // directly.
    return Object.entries<unknown[]>(requests).map(([name, given]) =>
      lastValueFrom(service[name](...given)).catch((failure) => refused.push(`${name}: ${JSON.stringify(failure)}`)),
    );
  };
  // A `never` fits every parameter type, so this one empty object can serve as any record. Methods
  // that unpack their argument, such as `getRewardPoints`, get real fields instead.
  const model = {} as never;

  // The requests of all services run at the same time, so their order in the journal is not fixed.
  // `Promise.all` can't stop early at a refusal, since each promise already has its own `catch`.
  await Promise.all([
    ...send(AppApiService, {
      appLoadInfo: [],
      fetchLocaleResources: [],
      setLanguage: [2],
      updateCurencyApi: [1],
      getGetAppLinkData: [],
      getCustomerInfo: [],
      getNotificationCount: [],
      getNotifications: [{ PageNumber: 0, PageSize: 10 }],
      DeleteNotification: [5],
      getLoginData: [],
      memberLogin: [model],
      checkSocialLoginExist: [model],
      getRegistrationData: [''],
      postRegistration: [model],
      getGenratedOTP: [{ email: 'a@example.com' }],
      forgotPass: [model],
      resetPassword: [model, 'reset-1'],
      changePassword: [model],
      logOutuser: [],
      getMyProfile: [{ Id: 41, CustomerRoleId: 4 }],
      postUpdateProfile: [model],
      removeProfilePicture: [],
      uploadProfileImageFroBrowser: [model],
      getAddressApi: [],
      getAddAddressModel: [],
      addAddressApi: [{ Address: model }],
      editAddressApi: [{ Address: model }, 3],
      deleteAddressApi: [3],
      setDefaultAddress: [3],
      getStateByCountryId: [1, true],
      GetCitiesByStateId: [1],
      GetZipPostalCodesByStateOrCityId: [{ cityId: 1, stateId: 0 }],
      getWishlist: [],
      removeFromWishlist: [model],
      postAddReview: [model, 7],
      AvailableDiscounts: [3, 1, 0],
      getOrderlist: [1, 10],
      getOrderDetail: [9],
      cancelOrder: [9, 'Too late'],
      OrderDownloadPFDDocument: [9],
      getShipmentDetails: [4],
      getReturnRequestDetail: [9],
      postReturnRequest: [model],
      ewalletFrogetPassword: [],
      getRewardPoints: [{ PageNumber: 1 }],
      getServicescategory: [1, 10],
      getChildServiceCategory: [2, 1, 10],
      getCustomerServicesFromCategoryId: [2, 1, 10],
      getSercviceHomeWishlist: [0, 1, 10],
      getVendorAndServicesBySearch: [{ PageNo: 0, RecordCount: 10, SearchKeyword: 'garden' }],
      deleteWishlistedItem: [6],
      getAvailableSubscriptions: [],
      upgradeSubscriptionPackageTransaction: [2],
      getChatTopics: [],
      sentChatMessageNotification: [12],
      getTicketsDataList: [model],
      getTicketsDetails: [8],
      getAddNewTicket: [],
      addNewTicket: [model],
      saveTicketResponse: [model],
      uploadPrescriptionImageFromBrowser: [model],
      uploadBankReceiptImageFromBrowser: [model],
      uploadTicketImageFromBrowser: [model],
    }),
    ...send(OrderService, {
      getHomePageBanner: [],
      getHomePageBannerAd: [],
      getHomePageCategory: [],
      getHomepageProductCategories: [],
      getPrepareHomepageCategoryForProductListing: [],
      getHomepageProductlist: [0, 10],
      getHomePageBrands: [true],
      getAllShopType: [],
      getAllManufactures: [],
      getHomePageManufactures: [],
      getProductsByManufacturerId: [model, 1],
      getProductsByVendorId: [model, 3],
      getFutureProductList: [1],
      getBestsellerProducts: [],
      getProductbyId: [7],
      getRelatedProducts: [7],
      getAlsoBoughtProducts: [7],
      getReviewbyId: [7],
      getCategoriesSearchResult: ['soup'],
      getCategoriesVendorSearchResult: ['soup'],
      foodDeliveryVendorAddBookmark: [model],
      foodDeliveryProductAddFavourite: [model],
      homeserviceAddToWishlist: [model],
      getSercviceHomePromotionalAdvertisement: [],
      getSercviceHomeCategory: [],
      getSercviceHomeServices: [2, 1, 10],
      getServiceCartListCount: [],
      getSubscriptionInfo: [7],
      getReviewSubscriptionInfo: [{ StartDate: '2026-01-05' } as never],
      saveSubscriptionInfo: [model],
      NewSubscriptionNotification: [2],
      getSubscriptionHistory: [{ startRowIndex: 0, maximumRows: 10 }, true],
      cancelSubscription: [2, 'Moving away'],
      cancelCustomerSubscriptionPreview: [2, ''],
      getVacation: [2],
      setVacation: [model],
      cancelVacation: [0],
      GetVendorMenuProductById: [3, 7],
      foodDeliveryAddToCartProduct: [model, 41],
      foodDeliveryAddToCartProductWithAttributes: [7, 2, []],
      getFoodDeliveryCartlist: [],
      getFoodDeliveryCartListCount: [],
      removeItemFromCart: [5],
      clearCart: [],
      applyFoodDeliveryDiscountCoupon: ['SOUP', 20, 25, 5, 1, { cid: 0, h: 0, g: 0 }],
      RemoveAllFoodDeliveryDiscountCoupons: [5, 1, 1],
      getFooDeliveryBillingAddress: [41],
      saveFoodDeliveryCheckoutAddress: [3, 3, true, '$ 25.00'],
      VerifyAddress: [model],
      getFoodDeliveryCheckoutData: [41, 1, 3],
      getShippingMethods: [],
      getPaymentMethods: [1],
      SelectShippingMethod: ['Courier___Shipping.Courier'],
      SelectPaymentMethod: ['Payments.EWallet', false],
      getEWalletPasswordSatus: ['M41', 'secret'],
      getMemNo: [],
      chekoutFoodDeliveryOrder: [model],
      PlacedOrderNotifications: [9],
      getCartListCount: [],
      getWishlistCount: [],
      addtocart: [7],
      addToWishlist: [7],
      updateCartItem: [model, 41],
      addtocartDetails: [7, 2, []],
      getCartlist: [],
      applyDiscountCoupon: ['SOUP'],
      RemoveDiscountCoupon: [2],
      applyGiftCard: [{ discountInfoModel: { CouponCode: 'GIFT', CustomerId: 41 } }],
      removeFromWishlistItem: [7],
      getBillingAddress: [41],
      saveCheckouAddress: [3, 3, true],
      getCheckoutData: [41],
      chekoutMyOrder: [model],
      postOrderReview: [{ AddOrderReview: model }],
      postFoodDeliveryOrderReview: [{ AddOrderReview: model }],
      getCustomerReturnRequest: [],
      getCustomerReturnRequestUploadedFile: ['8a1f'],
      getProductByIdForEmail: [7],
      sendProductDetailByEmail: [model],
    }),
    ...send(FoodDeliveryOrderService, {
      NumberOfDaysForOrdersCalendar: [],
      getOrderlist: [0, 0, 10, 1, '2026-03-01T00:00:00+05:30'],
      getFoodDeliveryOrderDetail: [9],
      trackDeliveryAgent: [2, 9],
      cancelOrderPreview: [9],
      cancelMyOrder: [9, 'Too late'],
      cancelOrder: [9, 'Too late'],
      OrderDownloadPFDDocument: [9],
    }),
    ...send(ServiceBookingService, {
      getFoodDeliveryNearByVendor: [model],
      getFoodDeliveryNearByFavouriteVendor: [model],
      getFoodDeliveryNearByFavouriteProduct: [model],
      getFoodDeliverySubCategory: [2],
      fetchServiceProviders: [model],
      getNearByVendor: [model],
      fetchVendorDetails: [3],
      getServiceVendorServiceReviews: [model],
      GetServiceBookingSettings: [],
      addServiceToCart: [model],
      ServiceBookingCardAddAddress: [{ Address: model }],
      fetchBookingHistory: [model],
      fetchBookingDetails: [model],
      fetchBookingService: [model],
      fetchServiceBookingAttachment: [model],
      fetchServiceBookingReviews: [model],
      fetchVendorHoliday: [model],
      rescheduleBooking: [model],
      cancelServiceBooking: [model],
      getBookingStatusTracking: [11],
      postOrderReview: [model],
    }),
    ...send(EnquiryService, {
      GetAllEnquirySubject: [],
      EnquiryOfUser: [model],
      GetAllEnquirySubjectReport: [{ PageNumber: 0, PageSize: 10 }],
      GetAllTopicReport: ['PrivacyInfo'],
      GetDeleteAccountRequest: [],
      DeleteAccount: ['moved'],
      CancelDeleteAccount: [1],
    }),
    ...send(EWalletService, {
      setMemberEWalletPassword: [model],
      eWalletLogin: [model],
      getEWalletPassword: [''],
      eWalletChangePassword: [model],
      eWalleAccountStatementReport: [model],
      getcashbackWalletAccountStatement: [model],
      getEWalletFundTransfer: [],
      getAutoSearchDownlineMem: ['Maren'],
      eWalletTransferAmountRequest: [model],
      getEWalletEncashTransaction: [],
      eWalletEncashAmountRequest: [model],
      eWalleViewRequestReport: [model],
      cancelEncashRequest: [1],
      getMemberEWalletAddMoney: [],
      eWalletAddMoneyRequest: [model],
      eWalletAddMoneyReport: [{ StartIndex: 0, Length: 10, Paymode: null, Status: 3, CustomerId: 41, languageId: 1 }],
      rejectAddMoneyRequest: [1],
    }),
    ...send(VendorService, {
      getFoodDeliveryVendorDetails: [3],
      getFoodDeliveryVendorPhotos: [3],
      getFoodDeliveryVendorDetailsReviews: [3],
      getFoodDeliveryVendorMenuCategoriesAndProductsOptimized: [3, 0, 50],
      getCustomerCartOverView: [],
      partnerServicesForSelectedCriteria: [model],
      addServicesIntoCart: [model],
      deleteOrderAttachmentImage: [1],
      proceedToPlaceOrder: ['Ring twice', 1],
      clearServiceBookingCart: [],
      GetVendorDashBoardData: [],
      UpdateServiceAvailableStatus: [true],
    }),
    ...send(ProductApiService, { getAllProductCategories: [model], getProductByCategories: [2, 1, model] }),
  ]);

  // Comparing with an empty list, rather than checking a length, makes the test's message print
  // the name and failure of each refused request.
  expect(refused).toEqual([]);
  // Method and action joined by a space are the form of the contract's keys; the controller is not
  // part of them. The set makes the order of arrival irrelevant and counts repeated actions once.
  const sent = new Set((await server.control<Entry[]>('journal')).map(({ method, action }) => `${method} ${action}`));
  // An entry whose form contains a `+` doesn't have to be sent by this test.
  const expectedRequests = Object.entries(contract).filter(([, form]) => !form.includes('+'));
  // This is the opposite direction to the type `Requests`: that finds a method without a call,
  // this finds a contract entry that no call reached. The filter leaves just the absent names for
  // the message.
  expect(expectedRequests.map(([name]) => name).filter((name) => !sent.has(name))).toEqual([]);
}, 30_000);

describe('a request', () => {
  // These are functions, not constants, because the body of `describe` runs before `beforeEach`
  // has configured TestBed. An `inject` at this point would come too early.
  const account = () => TestBed.inject(AppApiService);
  const orders = () => TestBed.inject(OrderService);
  const foodOrders = () => TestBed.inject(FoodDeliveryOrderService);
  // Sends one request and returns what the server received. It waits for the reply first, so the
  // request is already in the journal when that is read, and the last entry is the right one as
  // long as a test sends its requests one after another.
  const arrives = async (request: Observable<unknown>) => {
    await lastValueFrom(request);
    return (await server.control<Entry[]>('journal')).at(-1)!.request;
  };

  // A guest's id takes three forms, depending on the action: the key is left out, it is null, or
  // it is the text 0. They aren't interchangeable, so each has its own case. The requests are
  // wrapped in functions because the table is built before any test has set up its services.
  it.each<[string, () => Observable<unknown>, unknown]>([
    ['without a key for the customer', () => account().setLanguage(2), { r: 2 }],
    ['with null for the customer', () => account().getWishlist(), { cid: null }],
    ['with 0 for the customer', () => orders().getFoodDeliveryCartListCount(), { customerId: '0' }],
    [
      'with the default place',
      () => orders().getCategoriesVendorSearchResult('pho'),
      { r: 'pho', a: '12.5', c: '77.5', l: '1', d: '2', b: '0', o: '0' },
    ],
    ['without any place', () => orders().getHomePageBanner(), { d: '2', a: '0', c: '0', b: '0', f: '0' }],
  ])('of a guest arrives %s', async (_case, request, expected) => {
    // The default place is set for every row, also for the one without any place. Its expected `a`
    // and `c` of 0 therefore show that the home page banner doesn't fall back on 12.5 and 77.5.
    Object.assign(TestBed.inject(AppVariables), { defaultLatitude: 12.5, defaultLongitude: 77.5 });
    // `toEqual` compares the whole request, so an additional field fails the case just as a wrong
    // value does.
    expect(await arrives(request())).toEqual(expected);
  });

  // The rows fix conversions that are easy to break. From 'AED 1,250.00' the currency goes and the
  // comma stays. Midnight of 5 January at 5:30 ahead of UTC is 18:30 UTC on 4 January. A null day
  // stays null, but a null reason becomes the text 'null'. The last row uses `&`, `=`, `#` and
  // `+`, which would split or change a query if they weren't escaped.
  it.each<[string, () => Observable<unknown>, unknown]>([
    [
      'the total from its first digit on',
      () => orders().saveFoodDeliveryCheckoutAddress(3, 4, false, 'AED 1,250.00'),
      { cid: 41, b: '1,250.00', a: 3, i: 4, f: 'false' },
    ],
    [
      'no total as an empty text',
      () => orders().saveCheckouAddress(3, 4, true),
      { cid: 41, b: '', a: 3, i: 4, f: 'true' },
    ],
    ['a pair', () => orders().getCustomerReturnRequest(), [['customerId', 41]]],
    [
      'no day as null',
      () => foodOrders().getOrderlist(0, 0, 10, 1, null),
      { a: '0', b: '10', c: '41', l: '1', s: '0', o: '1', d: null },
    ],
    [
      'a first day as the operator’s midnight',
      () => orders().getReviewSubscriptionInfo({ StartDate: '2026-01-05' } as never),
      { c: { StartDate: '2026-01-04T18:30:00.000Z' } },
    ],
    ['no reason as a text', () => foodOrders().cancelMyOrder(9, null), { c: '41', l: '1', o: '9', a: 'null' }],
    [
      'free text unchanged',
      () => account().cancelOrder(9, 'Too late & cold = no #1 ü+'),
      { orderId: '9', cid: '41', cancelMessage: 'Too late & cold = no #1 ü+' },
    ],
  ])('of a customer carries %s', async (_case, request, expected) => {
    // Must come before `request()`, because the methods read the customer's id while they build
    // the request, not when it is sent.
    signIn();
    expect(await arrives(request())).toEqual(expected);
  });

  // Both places are stored throughout, and only the sign-in between the two searches decides which
  // one is sent.
  it('names the delivery address of a customer, but the place of a guest', async () => {
    const place = TestBed.inject(DeliveryPlace);
    // The coordinates differ on purpose, 1 and 2 for the address against 5 and 6 for the last
    // place, so the result tells which source was used.
    place.keepAddress({ Id: 3, Latitude: '1', Longitude: '2' } as CustomerAddress);
    place.keepLastPlace({ Id: 0, Latitude: 5, Longitude: 6 } as UserLocation);
    expect(await arrives(orders().getCategoriesVendorSearchResult('pho'))).toMatchObject({ a: '5', c: '6' });
    signIn();
    // For the customer `b` also carries the id of the address, here 3. `toMatchObject` leaves the
    // remaining fields unchecked, as the table above covers them.
    expect(await arrives(orders().getCategoriesVendorSearchResult('pho'))).toMatchObject({ a: '1', c: '2', b: '3' });
  });

  it('to fill a cart takes a guest to sign in instead', async () => {
    const request = { productId: 7 } as AddToCartRequest;
    // `lastValueFrom` rejects when an observable completes without a value. The default value lets
    // the test go on in that case, as no reply comes when nothing is sent.
    await lastValueFrom(orders().foodDeliveryAddToCartProduct(request, 0), { defaultValue: undefined });
    expect(navigateRoot).toHaveBeenCalledExactlyOnceWith('/sign-in');
    // The product's id, 7 from the request, has to be kept under this key when the guest is sent
    // away.
    expect(TestBed.inject(CommonUtility).stored('previousPagePathProductId')).toBe(7);
    // The empty journal proves that the guest's request was held back before it reached the
    // server, and not refused there.
    expect(await server.control('journal')).toEqual([]);
  });
});
