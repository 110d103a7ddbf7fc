/*
 * Entries for subscribing to a meal and for what follows. The modals and the review have no direct
 * path here: taps on the form open them. Patterns with two alternatives find a button by its
 * English or its Arabic label.
 */
import type { PageCases } from '../table/page-cases.ts';

const tiffin = { productId: 137001 };

/** The taps that complete the form of the subscription and open its review. */
const review = [
  /^(Duration|المدة)/,
  /^6 (delivery days|أيام توصيل)/,
  /^(Delivery time|وقت التوصيل)/,
  /^7:00/,
  'Review your plan',
];
/**
 * The page for the report takes this as an object, not as JSON text. `NoOfDeliveries` agrees with
 * the single date in `SelectedDates`.
 */
const subscription = {
  InvoiceNo: '60016',
  Taxes: [],
  Weekdays: [{ day: 'Mon', isChecked: true }],
  SelectedDates: ['2027-01-05T00:00:00'],
  NoOfDeliveries: 1,
  AmountToPay: '$ 6.50',
};

export const cases: PageCases = {
  'day-sheet': { pagePath: 'subscription-page', state: tiffin, taps: [/^(Days of the month|أيام من الشهر)/] },
  'delivery-dates': { pagePath: 'subscription-page', state: tiffin, taps: [...review, /^6/] },
  'product-subscription-meal-plan': { pagePath: 'subscription-page', state: tiffin, taps: ['View'] },
  subscription: { customerId: 1010 },
  'subscription-history': {},
  'subscription-modal': {},
  'subscription-page': { state: tiffin },
  'subscription-review-page': {
    pagePath: 'subscription-page',
    state: tiffin,
    taps: review,
    englishTexts: ['Subscription'],
  },
  'subscription-success-page': { state: { status: false } },
  'subscription-report-details': { state: { subscription } },
  'vacation-page': {},
};
