import { CalendarDay } from '../../../src/common/calendar-day.ts';
import type { AddProductReview, ProductReview } from '../../../src/records/shop.ts';
import type { Product } from '../../data/shop.ts';
import { Refusal, requestText } from '../../refusal.ts';
import { formatDay, type LanguageId } from '../../texts.ts';
import { shortName, type Customer } from '../account/customers.ts';
import type { Clock } from '../clock.ts';

interface Written {
  /** Unknown for those of the starting data. */
  customerId?: number;
  name: string;
  at: number;
  stars: number;
  text: string;
}

const onlyMembers = [
  'Sign in to review this product.',
  'Inicia sesión para opinar sobre este producto.',
  'سجّل الدخول لتقييم هذا المنتج.',
] as const;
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
const mostLetters = 200;

/** What customers say of the shop's goods. */
export class GoodsReviews {
  private readonly clock: Clock;
  private readonly added = new Map<number, Written[]>();

  constructor(clock: Clock) {
    this.clock = clock;
  }

  /** The same words once more come from a customer whose answer got lost. */
  add(product: Product, customer: Customer | undefined, { Rating: stars, ReviewText }: AddProductReview): void {
    if (!customer) throw new Refusal(onlyMembers);
    if (product.reviewable === false) throw new Refusal(notReviewable);
    const text = requestText(ReviewText).trim();
    if (!text || text.length > mostLetters || ![1, 2, 3, 4, 5].includes(stars)) throw new Refusal(incomplete);
    const { id: customerId } = customer;
    const before = this.added.get(product.id) ?? [];
    if (before.some((one) => one.customerId === customerId && one.text === text && one.stars === stars)) return;
    const name = shortName(customer);
    this.added.set(product.id, [{ customerId, name, at: this.clock.now(), stars, text }, ...before]);
  }

  /** Newest first. */
  private all({ id, reviews }: Product): Written[] {
    const earlier = reviews.map(({ at, ...review }) => ({ ...review, at: this.clock.parseMoment(at) }));
    return [...(this.added.get(id) ?? []), ...earlier].sort((one, other) => other.at - one.at);
  }

  of(product: Product, language: LanguageId): ProductReview[] {
    return this.all(product).map(({ at, name, stars, text }) => ({
      CustomerName: name,
      WrittenOnStr: formatDay(CalendarDay.of(new Date(at)), language),
      Rating: stars,
      ReviewText: text,
    }));
  }

  sum(product: Product): { RatingSum: number; TotalReviews: number } {
    const stars = this.all(product).map((review) => review.stars);
    return { RatingSum: stars.reduce((sum, one) => sum + one, 0), TotalReviews: stars.length };
  }
}
