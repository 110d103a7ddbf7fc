/*
 * Keeps the reviews that customers write while the server runs and merges them with those of the
 * demo data. `add` checks and stores a review under the product's id; the list and the rating both
 * read the merged reviews, so a new review counts in both at once. New reviews are held only in
 * this object's memory.
 */
import { CalendarDay } from '../../../src/common/calendar-day.ts';
import type { AddProductReview, ProductReview } from '../../../src/records/shop.ts';
import type { Product } from '../../data/shop.ts';
import { Refusal, textFromRequest } from '../../refusal.ts';
import { formatDay, type LanguageId } from '../../texts.ts';
import { shortName, type Customer } from '../account/customers.ts';
import type { Clock } from '../clock.ts';

interface StoredReview {
  /** Missing for reviews in the demo data. */
  customerId?: number;
  name: string;
  /**
   * In milliseconds, like the clock's time, so new and demo reviews can be sorted together.
   */
  writtenAt: number;
  stars: number;
  text: string;
}

const signInFirstText = [
  'Sign in to review this product.',
  'Inicia sesión para opinar sobre este producto.',
  'سجّل الدخول لتقييم هذا المنتج.',
] as const;
const notReviewableText = [
  'This product can’t be reviewed.',
  'Este producto no admite opiniones.',
  'لا يمكن تقييم هذا المنتج.',
] as const;
const incompleteReviewText = [
  'Give stars and a few words.',
  'Añade estrellas y unas palabras.',
  'أضف النجوم وبضع كلمات.',
] as const;
/**
 * Compared with the text's `length` after trimming, so a character such as an emoji can count as
 * more than one.
 */
const maxReviewLetters = 200;

export class GoodsReviews {
  private readonly clock: Clock;
  /**
   * By product id, with the newest review first.
   */
  private readonly newReviews = new Map<number, StoredReview[]>();

  constructor(clock: Clock) {
    this.clock = clock;
  }

  /**
   * Adds a review, unless the customer has already written the same one: if the server's answer gets lost, customers
   * may send their review again.
   */
  add(product: Product, customer: Customer | undefined, { Rating: stars, ReviewText }: AddProductReview): void {
    if (!customer) throw new Refusal(signInFirstText);
    if (product.reviewable === false) throw new Refusal(notReviewableText);
    const text = textFromRequest(ReviewText).trim();
    // `includes` compares strictly, so 4.5 and the text "5" are refused. A review of only spaces
    // is empty after trimming and is refused too.
    const isComplete = text && text.length <= maxReviewLetters && [1, 2, 3, 4, 5].includes(stars);
    if (!isComplete) throw new Refusal(incompleteReviewText);
    const { id: customerId } = customer;
    const newReviews = this.newReviews.get(product.id) ?? [];
    // Returns without a refusal, so a repeated request looks as successful as the first. With
    // other stars or another text it is stored as a further review.
    if (newReviews.some((one) => one.customerId === customerId && one.text === text && one.stars === stars)) return;
    const name = shortName(customer);
    this.newReviews.set(product.id, [{ customerId, name, writtenAt: this.clock.now(), stars, text }, ...newReviews]);
  }

  private allReviews({ id, reviews }: Product): StoredReview[] {
    // Demo reviews have a textual time, which is replaced by a moment here so that both kinds have
    // the same shape.
    const demoReviews = reviews.map(({ at, ...review }) => ({ ...review, writtenAt: this.clock.parseMoment(at) }));
    // Newest first. The spread makes a new array, so sorting leaves the stored lists untouched.
    return [...(this.newReviews.get(id) ?? []), ...demoReviews].sort((one, other) => other.writtenAt - one.writtenAt);
  }

  ofProduct(product: Product, language: LanguageId): ProductReview[] {
    return this.allReviews(product).map(({ writtenAt, name, stars, text }) => ({
      CustomerName: name,
      WrittenOnStr: formatDay(CalendarDay.fromDate(new Date(writtenAt)), language),
      Rating: stars,
      ReviewText: text,
    }));
  }

  /**
   * Gives the sum and not the average: 5, 4 and 3 stars give 12 and 3. Without reviews both
   * numbers are 0, so whoever divides them has to check the count.
   */
  ratingSum(product: Product): { RatingSum: number; TotalReviews: number } {
    const stars = this.allReviews(product).map((review) => review.stars);
    return { RatingSum: stars.reduce((sum, one) => sum + one, 0), TotalReviews: stars.length };
  }
}
