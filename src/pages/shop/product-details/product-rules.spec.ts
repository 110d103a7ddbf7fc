import type { ProductDetailsModel } from '../../../records/shop.ts';
import { averageStars } from './product-rules.ts';

it.each<[number, ProductDetailsModel['ProductReviewOverview']]>([
  [3, { AllowCustomerReviews: true, RatingSum: 39, TotalReviews: 10 }],
  [0, { AllowCustomerReviews: true, RatingSum: 0, TotalReviews: 0 }],
  [0, { AllowCustomerReviews: true, RatingSum: null, TotalReviews: 0 }],
  [0, null],
])('gives %i stars for %o', (stars, ProductReviewOverview) =>
  expect(averageStars({ ProductReviewOverview } as ProductDetailsModel)).toBe(stars),
);
