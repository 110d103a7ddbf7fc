/*
 * Entries for booking a service, from the search through the cart and payment to the history. Cart
 * pages need a booking on the demo server, which `withServiceCart` makes; other pages get their
 * data through `state`, often as JSON text. Entries share both by spreading, so a change to one of
 * the constants reaches each entry that spreads it.
 */
import type { Demo } from '../fixtures.ts';
import type { PageCase, PageCases } from '../table/page-cases.ts';

const customerId = 1001;
/**
 * The cart, its 'Add services' modal and the payment page all spread this, and each adds only its
 * own path, state or taps.
 */
const withServiceCart: PageCase = {
  async prepare(demo: Demo) {
    const visit = { providerId: 1112, serviceId: 1718, days: 3, addressId: 2001 };
    await demo.runCommand('customer', 'chooses service', { ...visit, customerId });
  },
};
/**
 * Lists no services or shifts, only totals. The payment page gets it as text under
 * `cartViewDetails`, beside the cart that the command has filled.
 */
const cart = { TempOrderNo: 70_001, NetAmount: 42, PaidAmount: 42, Services: [], Shifts: [] };

const service = { Id: 1701, Name: 'Home visit', IsInCall: true, IsOutCall: true };
/**
 * `serviceDetails` holds JSON text, not an object. The list of vendors spreads this too, because
 * it is reached from the options by a tap.
 */
const options = { pagePath: 'service-booking-options', state: { serviceDetails: JSON.stringify(service) } };
const today = { BookingTypeBookNowSelected: true };
const review = {
  ByCustomerName: 'Jorge K.',
  QualityRating: 4.5,
  DeliveryTimeFrameRating: 5,
  PriceRating: 4,
  CommunicationRating: 0,
  ReviewText: 'Everything holds.',
};

/**
 * Two pages take this same booking under different keys: `BookingInfo` to cancel it and
 * `bookingServiceDetails` to show it. `OrderTotal` is text here, unlike the numeric amounts of
 * `cart`.
 */
const booked = { OrderNo: 50020, OrderStatusId: 80, BookingDateUTC: '2027-01-03T00:00:00', OrderTotal: '85.00' };

export const cases: PageCases = {
  'service-booking-cart': withServiceCart,
  'service-booking-cart-add-address': {},
  'service-booking-cart-add-services': { ...withServiceCart, pagePath: 'service-booking-cart', taps: ['Add services'] },
  'service-booking-payment': {
    ...withServiceCart,
    state: { cartViewDetails: JSON.stringify(cart) },
    loadsAhead: true, // loads the number of products in the carts
  },
  'service-booking-success': {},
  'service-booking-nearby-vendors': {},
  'service-booking-option-date-picker-modal': {},
  'service-booking-options': options,
  'search-results': { state: { data: { fetchPartnerOptions: { SearchKeyword: 'clean' } } } },
  'service-booking-search': {},
  'app/tabs/servicehome': {},
  'service-booking-service-category-list': {},
  'service-booking-service-list': {},
  'service-booking-wishlist-services': {},
  'service-booking-vendor-details': { state: { Id: '1112' } },
  'service-booking-vendor-list': {
    ...options,
    // Stands after the spread of `options`, which supplies the path and the service. The tap on
    // 'Find providers' then leads from there to the list.
    prepare: (demo) => demo.runCommand('operator', 'changes booking', { keys: today }),
    taps: ['Find providers'],
    leadsTo: 'service-booking-vendor-list',
  },
  'service-booking-vendor-service-reviews': {
    state: { reviewList: JSON.stringify([review]), productName: '"Handy Hilda"' },
  },
  'cancel-service-booking': { state: { BookingInfo: JSON.stringify(booked) } },
  'service-booking-dashboard': { customerId: 1010 },
  'service-booking-history': {},
  'service-booking-history-calendar': { state: { orderNo: 50020, vendorCustomerId: 1010 } },
  'service-booking-history-details': { state: { bookingServiceDetails: JSON.stringify(booked) } },
};
