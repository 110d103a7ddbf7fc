/*
 * Joins the reviews that customers wrote on bookings with those in the provider's own data, newest
 * first. The review list and the rating both draw on this joined set, so they cover the same
 * reviews.
 */
import type { ProviderReview } from '../../../src/records/booking.ts';
import type { Provider } from '../../data/services.ts';
import type { Market } from '../market.ts';
import { averageStars } from '../vendor/reviews.ts';

function allReviews({ bookings, clock }: Market, { id, reviews }: Provider) {
  // The moments become numbers here, because the sort below subtracts them.
  const demoReviews = reviews.map((review) => ({ ...review, at: clock.parseMoment(review.at) }));
  return [...bookings.reviewsOf(id), ...demoReviews].sort((one, other) => other.at - one.at);
}

export const providerReviews = (market: Market, provider: Provider): ProviderReview[] =>
  allReviews(market, provider).map(({ communication, name, price, quality, text, time }) => ({
    ByCustomerName: name,
    QualityRating: quality,
    DeliveryTimeFrameRating: time,
    PriceRating: price,
    CommunicationRating: communication,
    ReviewText: text,
  }));

/**
 * Passes on four numbers per review, so 3 reviews give a list of 12.
 */
export const providerRating = (market: Market, provider: Provider): number =>
  averageStars(
    allReviews(market, provider).flatMap(({ communication, price, quality, time }) => [
      quality,
      time,
      price,
      communication,
    ]),
  );
