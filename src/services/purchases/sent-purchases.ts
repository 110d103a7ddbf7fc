import { Service, inject } from '@angular/core';
import { timeout, type Observable } from 'rxjs';
import { OrderType } from '../../common/enums.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { isRunning } from '../../platform/running-elsewhere.ts';
import { isConnectionError } from '../../utility/asking/failures.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import type { SentPurchase } from '../../utility/store/stored.ts';
import { FoodDeliveryOrderService } from '../server/food-delivery-order.service.ts';
import { OrderService } from '../server/order.service.ts';
import { ServiceBookingService } from '../server/service-booking.service.ts';

/** What is sent: everything of a `SentPurchase` that the page knows. */
export type Purchase = Pick<SentPurchase, 'kind' | 'name' | 'price' | 'terms'>;

/** An entry in the server's list of orders, bookings or plans. */
interface ListedPurchase {
  id: number;
  /** Only letters and digits, to compare it; empty if the list doesn't name it. */
  name: string;
  amounts: string[];
}

/** The name under which a purchase is being sent, for `isRunning()`. */
export const runningName = ({ at, kind }: SentPurchase) => `purchase ${kind} ${at}`;

const timeoutMs = 5000;
const maxAgeMs = 3_600_000;

const lettersAndDigits = (text: string | null | undefined) => (text ?? '').toLowerCase().replaceAll(/[^\p{L}\d]/gu, '');

/**
 * Remembers the purchases that were sent until the customer has seen their result. Without an answer, it finds out
 * whether a purchase was made: it compares the server's newest purchases with those from before the sending. The
 * memory outlives the application, because phones can close it at any time.
 */
@Service()
export class SentPurchases {
  private readonly bookings = inject(ServiceBookingService);
  private readonly common = inject(CommonUtility);
  private readonly orders = inject(FoodDeliveryOrderService);
  private readonly plans = inject(OrderService);
  private readonly values = inject(AppVariables);

  private readonly loadNewest: Record<SentPurchase['kind'], () => Promise<ListedPurchase[]>> = {
    booking: () => this.loadBookings(),
    food: () => this.loadOrders(),
    goods: () => this.loadOrders(),
    plan: () => this.loadPlans(),
  };

  /** The purchases whose result the customer hasn't seen, the oldest first. */
  get all(): readonly SentPurchase[] {
    return (this.common.stored('sentPurchases') ?? []).filter(({ at }) => Date.now() - at < maxAgeMs);
  }

  /**
   * The record of the same purchase, if it was sent before without an answer. A new record would not do: the server's
   * list could already contain the purchase.
   */
  findSame({ kind, terms }: Purchase): SentPurchase | undefined {
    return this.all.find((sent) => sent.kind === kind && sent.terms === terms);
  }

  /** True while a purchase of this kind is being sent, in any tab. */
  async isSending(kind: SentPurchase['kind']): Promise<boolean> {
    const running = await Promise.all(this.all.map((sent) => sent.kind === kind && isRunning(runningName(sent))));
    return running.includes(true);
  }

  /** Call this just before a purchase is sent. Throws if there is no connection. */
  async remember(purchase: Purchase): Promise<SentPurchase> {
    const before = await this.loadNewest[purchase.kind]().catch((failure: unknown) => {
      if (isConnectionError(failure)) throw failure; // the purchase would not arrive either
      return undefined;
    });
    const sent: SentPurchase = { ...purchase, at: Date.now(), before: before?.map(({ id }) => id) };
    this.common.keep('sentPurchases', [...this.all, sent]);
    return sent;
  }

  /**
   * Forgets a purchase. Call this when the customer has seen its result, or if it was never made. `id` is the id of the
   * purchase, if it was made: no other record can be about it then.
   */
  forget(purchase: SentPurchase, id?: number): void {
    const others = this.all.filter(({ at }) => at !== purchase.at);
    const remaining = id ? others.map((other) => ({ ...other, before: other.before?.concat(id) })) : others;
    if (remaining.length) this.common.keep('sentPurchases', remaining);
    else this.common.forget('sentPurchases');
  }

  /** Remembers that the customer has read that the purchase wasn't made. */
  markAsMissing({ at }: SentPurchase): void {
    const sentPurchases = this.all.map((sent) => (sent.at === at ? { ...sent, isMissing: true } : sent));
    this.common.keep('sentPurchases', sentPurchases);
  }

  /** Returns the id of a purchase that was sent: 0 if it wasn't made, undefined if that is unknown. */
  async find({ at, kind }: SentPurchase): Promise<number | undefined> {
    const newest = await this.tryToLoad(kind);
    const purchase = this.all.find((sent) => sent.at === at); // read now: other purchases can have become known since
    if (!newest || !purchase?.before) return undefined;
    const [name, price] = [purchase.name, purchase.price].map(lettersAndDigits);
    const added = newest.filter((listed) => !purchase.before!.includes(listed.id) && [name, ''].includes(listed.name));
    // Orders are listed without the vendor's name. Their amounts matter only if several orders are without an answer.
    const isOnlyOne = this.all.filter((sent) => sent.kind === kind).length < 2;
    const found =
      added.find(({ amounts }) => amounts.includes(price)) ?? (isOnlyOne || name ? added.at(-1) : undefined);
    return found?.id ?? 0;
  }

  private async tryToLoad(kind: SentPurchase['kind']): Promise<ListedPurchase[] | undefined> {
    return this.loadNewest[kind]().catch(() => undefined);
  }

  private async loadOrders(): Promise<ListedPurchase[]> {
    const request = this.orders.getOrderlist(0, 0, this.values.recordPerPageCount, OrderType.Individual, null);
    const { Orders = [] } = (await this.common.askWithStatusCheck(withTimeout(request), 'r')) ?? {};
    // The server sends the deliveries of meal plans too, although the request doesn't ask for them.
    return Orders.filter(({ OrderTypeId }) => OrderTypeId === OrderType.Individual).map((order) => ({
      id: order.Id,
      name: '',
      amounts: [order.AmountToPayString, order.OrderTotal].map(lettersAndDigits),
    }));
  }

  private async loadBookings(): Promise<ListedPurchase[]> {
    const { customerId, recordPerPageCount: recordCount } = this.values;
    const request = this.bookings.fetchBookingHistory({ startIndex: 0, recordCount, customerId, vendorCustomerId: 0 });
    const bookings = await this.common.ask(withTimeout(request), 'a');
    return bookings.map(({ CustomerName, OrderNo }) => ({
      id: OrderNo,
      name: lettersAndDigits(CustomerName),
      amounts: [],
    }));
  }

  private async loadPlans(): Promise<ListedPurchase[]> {
    const paging = { startRowIndex: 0, maximumRows: this.values.recordPerPageCount };
    const history = await this.common.ask(withTimeout(this.plans.getSubscriptionHistory(paging, true)), 'r');
    return (history?.CustomerSubscriptions ?? []).map(({ Id, Product }) => ({
      id: Id,
      name: lettersAndDigits(Product?.Name),
      amounts: [],
    }));
  }
}

const withTimeout = <Reply>(request: Observable<Reply>): Observable<Reply> => request.pipe(timeout(timeoutMs));
