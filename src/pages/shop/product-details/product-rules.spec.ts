/*
 * Checks the star rating and the price text of product-rules.ts with plain records, without a
 * component or a server.
 */
import type { ProductDetailsModel } from '../../../records/shop.ts';
import { averageStars, priceWithSurcharges, withChoice } from './product-rules.ts';

// 39 / 10 is 3.9, which is rounded down to 3. With no reviews, 0 / 0 is NaN, and that must also
// end as 0, as must a missing overview.
it.each<[number, ProductDetailsModel['ProductReviewOverview']]>([
  [3, { AllowCustomerReviews: true, RatingSum: 39, TotalReviews: 10 }],
  [0, { AllowCustomerReviews: true, RatingSum: 0, TotalReviews: 0 }],
  [0, { AllowCustomerReviews: true, RatingSum: null, TotalReviews: 0 }],
  [0, null],
])('gives %i stars for %o', (stars, ProductReviewOverview) =>
  expect(averageStars({ ProductReviewOverview } as ProductDetailsModel)).toBe(stars),
);

const strap = {
  Id: 1,
  ProductId: 7,
  Values: [
    { Id: 11, PriceAdjustmentValue: 0 },
    { Id: 12, PriceAdjustmentValue: 5.5 },
  ],
};

// Value 12 adds 5.5, so 119 becomes 124.50, while value 11 adds nothing. A recalculated price has
// a non-breaking space after the currency sign; the server's own text keeps its ordinary space.
it.each([
  ['as written while nothing adds to it', { Price: '$ 119.00', PriceValue: 119 }, 11, '$ 119.00'],
  ['with the surcharge of what is chosen', { Price: '$ 119.00', PriceValue: 119 }, 12, '$\u00a0124.50'],
  ['as written where no number comes with it', { Price: 'from $ 119.00' }, 12, 'from $ 119.00'],
  ['as written where its number is null', { Price: '$ 119.00', PriceValue: null }, 12, '$ 119.00'],
  ['with a number that is a text', { Price: '$ 119.00', PriceValue: '119' }, 12, '$\u00a0124.50'],
])('shows the price %s', (_how, ProductPrice, value, expected) => {
  const product = { ProductAttributes: [strap], ProductPrice } as unknown as ProductDetailsModel;
  expect(priceWithSurcharges(withChoice([], product.ProductAttributes[0], value), product)).toBe(expected);
});
