import type { AddProductReview, ProductReview } from '../../../src/records/shop.ts';
import type { Product } from '../../data/shop.ts';
import { Refusal } from '../../refusal.ts';
import { languages, type LanguageId } from '../../texts.ts';
import { shortName, type Customer } from '../account/customers.ts';
import type { Clock } from '../clock.ts';

interface Written {
  name: string;
  at: number;
  stars: number;
  text: string;
}

const notReviewable = [
  'This product can’t be reviewed.',
  'Este producto no admite opiniones.',
  'لا يمكن تقييم هذا المنتج.',
] as const;
const incomplete = [
  'Give stars and a few words.',
  'Añade estrellas y unas palabras.',
  'أضف النجوم وبضع كلمات.',
] as const;

/** What customers say of the shop's goods. */
export class GoodsReviews {
  private readonly clock: Clock;
  private readonly added = new Map<number, Written[]>();

  constructor(clock: Clock) {
    this.clock = clock;
  }

  add(product: Product, customer: Customer, { Rating, ReviewText }: AddProductReview): void {
    if (product.reviewable === false) throw new Refusal(notReviewable);
    const text = ReviewText.trim();
    if (!text || !(Rating >= 1 && Rating <= 5)) throw new Refusal(incomplete);
    const name = shortName(customer);
    const review = { name, at: this.clock.now(), stars: Rating, text };
    this.added.set(product.id, [review, ...(this.added.get(product.id) ?? [])]);
  }

  /** Newest first. */
  private all({ id, reviews }: Product): Written[] {
    const earlier = reviews.map(({ at, ...review }) => ({ ...review, at: this.clock.at(at) }));
    return [...(this.added.get(id) ?? []), ...earlier].sort((one, other) => other.at - one.at);
  }

  of(product: Product, language: LanguageId): ProductReview[] {
    const { code } = languages.find(({ Id }) => Id === language)!;
    const day = new Intl.DateTimeFormat(`${code}-u-nu-latn`, { day: 'numeric', month: 'short', year: 'numeric' });
    return this.all(product).map(({ at, name, stars, text }) => ({
      CustomerName: name,
      WrittenOnStr: day.format(at),
      Rating: stars,
      ReviewText: text,
    }));
  }

  sum(product: Product): { RatingSum: number; TotalReviews: number } {
    const stars = this.all(product).map((review) => review.stars);
    return { RatingSum: stars.reduce((sum, one) => sum + one, 0), TotalReviews: stars.length };
  }
}
