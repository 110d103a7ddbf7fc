import { CalendarDay } from '../../../src/utility/calendar-day.ts';
import { BookingType, OrderStatus } from '../../../src/utility/enums.ts';
import { pastBookings, type PastBooking, type Provider, type Ratings } from '../../data/services.ts';
import { Refusal } from '../../refusal.ts';
import type { Customer } from '../account/customers.ts';
import type { SavedAddress } from '../location/places.ts';
import type { Market } from '../market.ts';
import { isOff } from '../orders/order-status.ts';

/** A picture or video that the customer has added; the paths lie below the site address. */
export interface Attachment {
  id: number;
  isVideo: boolean;
  path: string;
  /** Of a video. */
  still?: string;
}

export interface BookedService {
  id: number;
  name: string;
  /** In dollars. */
  price: number;
  /** The price is where it begins. */
  from?: boolean;
}

/** What a service cart becomes. */
export interface BookingDraft {
  customerId: number;
  provider: Provider;
  day: CalendarDay;
  type: BookingType;
  services: BookedService[];
  /** Where the provider comes to; absent when the customer goes there. */
  address?: SavedAddress;
  note?: string;
  attachments: Attachment[];
}

/** A status and when it begins. */
export interface BookingStage {
  status: OrderStatus;
  at: number;
}

export interface Booking extends BookingDraft {
  id: number;
  placedAt: number;
  stages: BookingStage[];
  /** Why it was cancelled or declined. */
  reason?: string;
  review?: Ratings & { at: number };
}

const { Complete, Confirmed, OnGoing, Placed } = OrderStatus;
const minute = 60_000;
const hour = 60 * minute;
const answerTime = 3 * minute;
/** On the booked day. */
const begins = 9 * hour;
const ends = 17 * hour;
const shortestWork = 4 * hour;
/** A visit takes a provider's day; whoever has a place of their own receives several customers. */
const mostADay = ({ studio }: Provider) => (studio ? 4 : 1);

const unknownBooking = ['We couldn’t find that booking.', 'No encontramos esa reserva.', 'لم نجد هذا الحجز.'] as const;
const taken = [
  '{0} is not free on that day any more. Choose another day or another professional.',
  '{0} ya no está libre ese día. Elige otro día u otro profesional.',
  '{0} غير متاح في ذلك اليوم. اختر يومًا آخر أو محترفًا آخر.',
] as const;

const midnight = ({ day, month, year }: CalendarDay) => new Date(year, month - 1, day).getTime();

/** Booked services, newest first, and what becomes of them. */
export class Bookings {
  private readonly market: Market;
  private readonly begun: number;
  private known?: Booking[];
  /** While bookings are held, their time stands still. */
  private heldAt?: number;

  constructor(market: Market) {
    this.market = market;
    this.begun = market.clock.now();
  }

  /** The past ones need the city's addresses, which take a moment to read. */
  private get all(): Booking[] {
    return (this.known ??= pastBookings.map((past) => this.asBooked(past)));
  }

  private get now(): number {
    return this.heldAt ?? this.market.clock.now();
  }

  hold(): void {
    this.heldAt = this.market.clock.now();
  }

  of({ id }: Customer): Booking[] {
    return this.all.filter(({ customerId }) => customerId === id);
  }

  /** The customer's booking with this number; somebody else's is as unknown as one that never was. */
  find(customer: Customer, id: unknown): Booking {
    const found = this.of(customer).find((booking) => booking.id === Number(id));
    if (!found) throw new Refusal(unknownBooking);
    return found;
  }

  byId(id: number): Booking | undefined {
    return this.all.find((booking) => booking.id === id);
  }

  ofProvider(id: number): Booking[] {
    return this.all.filter(({ provider }) => provider.id === id);
  }

  /** What has happened to it so far. */
  reached({ stages }: Booking): BookingStage[] {
    return stages.filter(({ at }) => at <= this.now);
  }

  status(booking: Booking): OrderStatus {
    return this.reached(booking).at(-1)?.status ?? Placed;
  }

  /** Works on that day and has a place left, but for the booking that is to move there. */
  isFree(provider: Provider, day: CalendarDay, moving?: Booking): boolean {
    const isIn = (booking: Booking) => booking !== moving && +booking.day === +day && !isOff(this.status(booking));
    return (
      this.market.providers.isAvailable(provider.id) &&
      this.market.providers.worksOn(provider, day) &&
      this.ofProvider(provider.id).filter(isIn).length < mostADay(provider)
    );
  }

  place(draft: BookingDraft): Booking {
    this.checkFree(draft.provider, draft.day);
    const placedAt = this.market.clock.now();
    const id = Math.max(...this.all.map((booking) => booking.id)) + 1;
    const booking = { ...draft, id, placedAt, stages: this.plan(Placed, placedAt, draft.day) };
    this.all.unshift(booking);
    return booking;
  }

  /** Another status from now on: one that leads on to the booked day, or one that ends the booking. */
  move(booking: Booking, status: OrderStatus, reason?: string): void {
    booking.stages = [...this.reached(booking), ...this.plan(status, this.now, booking.day)];
    booking.reason = reason;
  }

  /** Refuses a day on which the provider is not free. */
  checkFree(provider: Provider, day: CalendarDay, moving?: Booking): void {
    if (!this.isFree(provider, day, moving)) throw new Refusal(taken, [provider.name]);
  }

  /** What follows from a status by itself: an answer after a while, work on the booked day, and its end. */
  private plan(status: OrderStatus, from: number, day: CalendarDay): BookingStage[] {
    const stages: BookingStage[] = [{ status, at: from }];
    const follows = (next: OrderStatus, due: number, pause: number) =>
      stages.push({ status: next, at: Math.max(due, stages.at(-1)!.at + pause) });
    if (isOff(status) || status === Complete) return stages;
    if (status === Placed) follows(Confirmed, 0, answerTime);
    if (status !== OnGoing) follows(OnGoing, midnight(day) + begins, minute);
    follows(Complete, midnight(day) + ends, shortestWork);
    return stages;
  }

  private asBooked(past: PastBooking): Booking {
    const { clock, customers, places, providers } = this.market;
    const customer = customers.byId(past.customer)!;
    const day = CalendarDay.of(new Date(this.begun)).plus(Number.parseInt(past.day, 10));
    const placedAt = clock.at(past.at, this.begun);
    return {
      id: past.id,
      customerId: past.customer,
      provider: providers.find(past.provider)!,
      day,
      type: BookingType.Single,
      services: past.services.map(({ service: id, ...rest }) => ({ ...rest, id })),
      address: past.address ? { ...places.find(customer, past.address) } : undefined,
      note: past.note,
      attachments: [],
      placedAt,
      stages: this.pastStages(OrderStatus[past.status], placedAt, day),
      reason: past.reason,
      review: past.review && { ...past.review, at: midnight(day) + ends },
    };
  }

  /** What is under way when the server starts goes on slowly, so that it is still there when somebody looks. */
  private pastStages(status: OrderStatus, placedAt: number, day: CalendarDay): BookingStage[] {
    if (status === Complete) return this.plan(Placed, placedAt, day);
    const placed = { status: Placed, at: placedAt };
    if (status === Placed) return [placed, ...this.plan(Confirmed, this.begun + hour, day)];
    const answered = placedAt + answerTime;
    if (status !== OnGoing) return [placed, ...this.plan(status, answered, day)];
    return [placed, { status: Confirmed, at: answered }, ...this.plan(OnGoing, this.begun - hour, day)];
  }
}
