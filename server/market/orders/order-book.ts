import { OrderStatus } from '../../../src/common/enums.ts';
import type { CustomerOrder, DeliveryAgentTracking, FoodDeliveryOrderDetail } from '../../../src/records/orders.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import shop from '../../data/life/shop.json' with { type: 'json' };
import { Refusal } from '../../refusal.ts';
import type { LanguageId } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import type { Clock } from '../clock.ts';
import type { Rider } from './deliveries.ts';
import type { Refund } from './refund.ts';

export interface OrderReview {
  quality: number; // stars for the quality
  price: number; // stars for the price
  text: string;
  punctuality: number; // stars for the rider's punctuality; 0 if the delivery was not rated
  communication: number; // stars for the rider's communication; 0 if the delivery was not rated
  deliveryText: string;
  writtenAt: number;
}

interface WrittenReview {
  customerId: number;
  review: OrderReview;
}

export interface BaseOrder {
  id: number;
  customerId: number;
  placedAt: number;
  /** The vendor that customers review with this order. */
  vendorId?: number;
  /** The rider who delivers the order. With a rider, the customer reviews the delivery too. */
  rider?: Rider;
  review?: OrderReview;
}

export interface Cancellation {
  /** True if there is a cancellation policy to show. */
  OrderCancellationEnabled: boolean;
  CancellationNote: string | null;
  refund: Refund;
}

/** Converts an order to the records that the server sends, in one language. */
export interface OrderView {
  /** The order in lists and in the calendar. */
  listEntry(): CustomerOrder;
  details(): FoodDeliveryOrderDetail;
  tracking(): DeliveryAgentTracking;
  cancellation(): Cancellation;
}

/** An order of any kind, with the functions that the order pages need. */
export interface OrderEntry {
  order: BaseOrder;
  status(): OrderStatus;
  view(language: LanguageId): OrderView;
  /** Refuses if the order can't be cancelled any more. */
  checkCancellable(): void;
  /** Does the same, and then cancels the order. */
  cancel(reason?: string): void;
  review(review: OrderReview): void;
}

/** Holds all orders of one kind, such as food orders. */
export interface OrderSource {
  /** All orders, or those of one customer. */
  entries(customerId?: number): OrderEntry[];
}

export const unknownOrderText = [
  'We couldn’t find that order.',
  'No encontramos ese pedido.',
  'لم نجد هذا الطلب.',
] as const;
const notDeliveredText = [
  'Your order has to arrive first.',
  'Primero tiene que llegar tu pedido.',
  'يجب أن يصل طلبك أولًا.',
] as const;
const alreadyReviewedText = [
  'You have already reviewed this order.',
  'Ya has valorado este pedido.',
  'لقد قيّمت هذا الطلب من قبل.',
] as const;
const incompleteReviewText = [
  'Give stars and a few words.',
  'Añade estrellas y unas palabras.',
  'أضف النجوم وبضع كلمات.',
] as const;
const maxReviewLetters = 250;

/** The orders for food and for goods, and the deliveries of meal plans. No two of them have the same id. */
export class OrderBook {
  private readonly clock: Clock;
  private readonly sources: OrderSource[] = [];
  /** The reviews by vendor. They are cached until the next review, because lists of vendors need them often. */
  private reviewsByVendor?: Map<number | undefined, WrittenReview[]>;
  private lastId = Math.max(...[...people.foodOrders, ...shop.orders].map(({ id }) => id));

  constructor(clock: Clock) {
    this.clock = clock;
  }

  add<Source extends OrderSource>(source: Source): Source {
    this.sources.push(source);
    return source;
  }

  nextId(): number {
    return ++this.lastId;
  }

  ofCustomer({ id }: Customer): OrderEntry[] {
    return this.sources
      .flatMap((source) => source.entries(id))
      .sort(({ order: one }, { order: other }) => other.placedAt - one.placedAt || other.id - one.id);
  }

  find(customer: Customer, id: unknown): OrderEntry {
    const entry = this.ofCustomer(customer).find(({ order }) => order.id === Number(id));
    if (!entry) throw new Refusal(unknownOrderText);
    return entry;
  }

  /** Only delivered orders have an invoice and can be reviewed. */
  findDelivered(customer: Customer, id: unknown): OrderEntry {
    const entry = this.find(customer, id);
    if (entry.status() !== OrderStatus.Complete) throw new Refusal(notDeliveredText);
    return entry;
  }

  review(customer: Customer, id: unknown, review: Omit<OrderReview, 'writtenAt'>): void {
    const entry = this.findDelivered(customer, id);
    const { order } = entry;
    if (order.review) throw new Refusal(alreadyReviewedText);
    const { communication, deliveryText, price, punctuality, quality, text } = review;
    const stars = order.rider ? [quality, price, punctuality, communication] : [quality, price];
    const texts = order.rider ? [text, deliveryText] : [text];
    const isComplete =
      stars.every((count) => Number.isInteger(count) && count >= 1 && count <= 5) &&
      texts.every((words) => typeof words === 'string' && words.trim() && words.length <= maxReviewLetters);
    if (!isComplete) throw new Refusal(incompleteReviewText);
    entry.review({ ...review, writtenAt: this.clock.now() });
    this.reviewsByVendor = undefined;
  }

  reviewsOf(vendorId: number): readonly WrittenReview[] {
    this.reviewsByVendor ??= Map.groupBy(
      this.sources
        .flatMap((source) => source.entries())
        .flatMap(({ order: { customerId, review, vendorId: id } }) =>
          review ? [{ customerId, review, vendorId: id }] : [],
        ),
      (written) => written.vendorId,
    );
    return this.reviewsByVendor.get(vendorId) ?? [];
  }
}
