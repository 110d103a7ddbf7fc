import { Service, inject } from '@angular/core';
import { timeout, type Observable } from 'rxjs';
import { OrderType } from '../../common/enums.ts';
import { AppVariables } from '../../utility/app-variables.ts';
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
  /** Its name and amounts, as far as the list has them. */
  texts: (string | null | undefined)[];
}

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

  /** Returns the id of a purchase that was sent: 0 if it wasn't made, undefined if that is unknown. */
  async find(purchase: SentPurchase): Promise<number | undefined> {
    const newest = purchase.before && (await this.tryToLoad(purchase.kind));
    if (!newest) return undefined;
    const added = newest.filter(({ id }) => !purchase.before!.includes(id));
    const known = [purchase.name, purchase.price].map(lettersAndDigits);
    const isListedSo = ({ texts }: ListedPurchase) =>
      texts.map(lettersAndDigits).some((text) => text && known.includes(text));
    // The list can lack names and amounts. That matters only if several purchases are still without an answer.
    const isOnlyOne = this.all.filter(({ kind }) => kind === purchase.kind).length < 2;
    return (added.find(isListedSo) ?? (isOnlyOne ? added.at(-1) : undefined))?.id ?? 0;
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
      texts: [order.AmountToPayString, order.OrderTotal],
    }));
  }

  private async loadBookings(): Promise<ListedPurchase[]> {
    const { customerId, recordPerPageCount: recordCount } = this.values;
    const request = this.bookings.fetchBookingHistory({ startIndex: 0, recordCount, customerId, vendorCustomerId: 0 });
    const bookings = await this.common.ask(withTimeout(request), 'a');
    return bookings.map(({ CustomerName, OrderNo }) => ({ id: OrderNo, texts: [CustomerName] }));
  }

  private async loadPlans(): Promise<ListedPurchase[]> {
    const paging = { startRowIndex: 0, maximumRows: this.values.recordPerPageCount };
    const history = await this.common.ask(withTimeout(this.plans.getSubscriptionHistory(paging, true)), 'r');
    return (history?.CustomerSubscriptions ?? []).map(({ Id, Product }) => ({ id: Id, texts: [Product?.Name] }));
  }
}

const withTimeout = <Reply>(request: Observable<Reply>): Observable<Reply> => request.pipe(timeout(timeoutMs));
