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
  quality: number;
  price: number;
  text: string;
  /** 0 if the customer has not rated the delivery. */
  punctuality: number;
  communication: number;
  deliveryText: string;
  at: number;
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
  cancel(reason?: string): void;
  review(review: OrderReview): void;
}

export interface OrderKind {
  /** All orders, or those of one customer. */
  entries(customerId?: number): OrderEntry[];
}

export const unknownOrder = [
  'We couldn’t find that order.',
  'No encontramos ese pedido.',
  'لم نجد هذا الطلب.',
] as const;
const notDelivered = [
  'Your order has to arrive first.',
  'Primero tiene que llegar tu pedido.',
  'يجب أن يصل طلبك أولًا.',
] as const;
const alreadyReviewed = [
  'You have already reviewed this order.',
  'Ya has valorado este pedido.',
  'لقد قيّمت هذا الطلب من قبل.',
] as const;
const incompleteReview = [
  'Give stars and a few words.',
  'Añade estrellas y unas palabras.',
  'أضف النجوم وبضع كلمات.',
] as const;
const maxLetters = 250;

/** The orders for food and for goods, and the deliveries of meal plans. All of them have different ids. */
export class OrderBook {
  private readonly clock: Clock;
  private readonly kinds: OrderKind[] = [];
  /** The reviews by vendor. They are cached until the next review, because lists of vendors need them often. */
  private reviews?: Map<number | undefined, WrittenReview[]>;
  private lastId = Math.max(...[...people.foodOrders, ...shop.orders].map(({ id }) => id));

  constructor(clock: Clock) {
    this.clock = clock;
  }

  add<Kind extends OrderKind>(kind: Kind): Kind {
    this.kinds.push(kind);
    return kind;
  }

  nextId(): number {
    return ++this.lastId;
  }

  ofCustomer({ id }: Customer): OrderEntry[] {
    return this.kinds
      .flatMap((kind) => kind.entries(id))
      .sort(({ order: one }, { order: other }) => other.placedAt - one.placedAt || other.id - one.id);
  }

  find(customer: Customer, id: unknown): OrderEntry {
    const entry = this.ofCustomer(customer).find(({ order }) => order.id === Number(id));
    if (!entry) throw new Refusal(unknownOrder);
    return entry;
  }

  /** Only delivered orders have an invoice and can be reviewed. */
  findDelivered(customer: Customer, id: unknown): OrderEntry {
    const entry = this.find(customer, id);
    if (entry.status() !== OrderStatus.Complete) throw new Refusal(notDelivered);
    return entry;
  }

  review(customer: Customer, id: unknown, review: Omit<OrderReview, 'at'>): void {
    const entry = this.findDelivered(customer, id);
    const { order } = entry;
    if (order.review) throw new Refusal(alreadyReviewed);
    const { communication, deliveryText, price, punctuality, quality, text } = review;
    const stars = order.rider ? [quality, price, punctuality, communication] : [quality, price];
    const texts = order.rider ? [text, deliveryText] : [text];
    const isComplete =
      stars.every((count) => Number.isInteger(count) && count >= 1 && count <= 5) &&
      texts.every((words) => typeof words === 'string' && words.trim() && words.length <= maxLetters);
    if (!isComplete) throw new Refusal(incompleteReview);
    entry.review({ ...review, at: this.clock.now() });
    this.reviews = undefined;
  }

  reviewsOf(vendorId: number): readonly WrittenReview[] {
    this.reviews ??= Map.groupBy(
      this.kinds
        .flatMap((kind) => kind.entries())
        .flatMap(({ order: { customerId, review, vendorId: id } }) =>
          review ? [{ customerId, review, vendorId: id }] : [],
        ),
      (written) => written.vendorId,
    );
    return this.reviews.get(vendorId) ?? [];
  }
}
