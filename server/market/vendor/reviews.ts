/*
 * Brings together the reviews that customers wrote for their orders and those of the demo data,
 * and serves them as one list or as an average. Both public methods go through allReviews, so the
 * list and the average rest on the same reviews. Nothing is stored here: each call reads the order
 * book again, so a new review counts at once.
 */
import type { VendorReview } from '../../../src/records/vendor.ts';
import { reviews } from '../../data/vendors.ts';
import { shortName, type Customers } from '../account/customers.ts';
import { localTime, type Clock } from '../clock.ts';
import type { OrderBook } from '../orders/order-book.ts';

/** The average number of stars, rounded to one decimal; 0 if there are no ratings. */
export const averageStars = (stars: readonly number[]): number =>
  stars.length && Math.round((10 * stars.reduce((sum, one) => sum + one, 0)) / stars.length) / 10;

export class Reviews {
  private readonly clock: Clock;
  private readonly customers: Customers;
  private readonly orderBook: OrderBook;

  constructor(clock: Clock, customers: Customers, orderBook: OrderBook) {
    this.clock = clock;
    this.customers = customers;
    this.orderBook = orderBook;
  }

  /**
   * Gives both sources the same shape, with name and writtenAt, but in no useful order; ofVendor
   * does the sorting.
   */
  private allReviews(vendorId: number) {
    // The customer of each review must still be known, as the result of byId is used without a
    // check.
    const orderReviews = this.orderBook.reviewsOf(vendorId).map(({ customerId, review }) => ({
      ...review,
      name: shortName(this.customers.byId(customerId)!),
    }));
    // The demo data hold an age in days and a time instead of a date. With days 3 and at 18:30,
    // the clock gets "-3d 18:30" to parse.
    const demoReviews = (reviews[vendorId] ?? []).map(({ at, days, ...review }) => ({
      ...review,
      writtenAt: this.clock.parseMoment(`-${days}d ${at}`),
    }));
    return [...orderReviews, ...demoReviews];
  }

  /**
   * Newest first. Sorting in place is harmless because allReviews builds a new array for each
   * call.
   */
  ofVendor(vendorId: number): VendorReview[] {
    return this.allReviews(vendorId)
      .sort((one, other) => other.writtenAt - one.writtenAt)
      .map(({ writtenAt, name, price, quality, text }) => ({
        ByCustomerName: name,
        CreatedOnDateLocal: localTime(writtenAt),
        QualityRating: quality,
        PriceRating: price,
        ReviewText: text,
      }));
  }

  /**
   * Only the quality stars count, not those for the price. Ratings of 5, 4 and 4 give 4.3, and a
   * vendor without reviews gets 0.
   */
  averageQuality(vendorId: number): number {
    return averageStars(this.allReviews(vendorId).map(({ quality }) => quality));
  }
}
