import { msPerHour } from '../../../src/common/durations.ts';
import { CalendarDay } from '../../../src/common/calendar-day.ts';
import { BookingType, OrderStatus } from '../../../src/common/enums.ts';
import { pastBookings, type PastBooking, type Provider, type Ratings } from '../../data/services.ts';
import { Refusal } from '../../refusal.ts';
import { escapeHtml, inEachLanguage, translate, formatDay, type Texts } from '../../texts.ts';
import { shortName, type Customer } from '../account/customers.ts';
import type { SavedAddress } from '../location/places.ts';
import type { Market } from '../market.ts';
import { isOff } from '../orders/order-status.ts';
import { answerTime, endOfWork, isOpen, plan, type BookingStage } from './booking-stages.ts';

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

/** For one day. */
export const priceOf = (services: readonly BookedService[]) => services.reduce((sum, { price }) => sum + price, 0);

/** What a service cart becomes. */
export interface BookingDraft {
  customerId: number;
  provider: Provider;
  /** In their order. */
  days: readonly CalendarDay[];
  type: BookingType;
  services: BookedService[];
  /** Where the provider comes to; absent when the customer goes there. */
  address?: SavedAddress;
  note?: string;
  attachments: Attachment[];
}

export interface Booking extends BookingDraft {
  id: number;
  placedAt: number;
  stages: BookingStage[];
  /** Why it was cancelled or declined. */
  reason?: string;
  review?: Ratings & { at: number };
}

const { Cancelled, Complete, Confirmed, OnGoing, Placed, Rejected, Rescheduled } = OrderStatus;
/** A visit takes a provider's day; whoever has a place of their own receives several customers. */
const mostADay = ({ studio }: Provider) => (studio ? 4 : 1);

const unknownBooking = ['We couldn’t find that booking.', 'No encontramos esa reserva.', 'لم نجد هذا الحجز.'] as const;
const taken = [
  '{0} is not free on {1} any more. Choose another day or another professional.',
  '{0} ya no está libre el {1}. Elige otro día u otro profesional.',
  '{0} غير متاح يوم {1}. اختر يومًا آخر أو محترفًا آخر.',
] as const;
const notMoved = [
  'This booking can’t be moved any more.',
  'Esta reserva ya no se puede cambiar de fecha.',
  'لم يعد من الممكن تغيير موعد هذا الحجز.',
] as const;
const tooFar = [
  'Choose a day within the next {0} days.',
  'Elige un día dentro de los próximos {0} días.',
  'اختر يومًا خلال الأيام الـ {0} القادمة.',
] as const;
const notCancelled = [
  'This booking can’t be cancelled any more.',
  'Esta reserva ya no se puede cancelar.',
  'لم يعد من الممكن إلغاء هذا الحجز.',
] as const;
const accepted = [
  '{0} has accepted your booking for {1}.',
  '{0} ha aceptado tu reserva para el {1}.',
  'قبل {0} حجزك ليوم {1}.',
] as const;
const declined = [
  '{0} can’t come on {1}. Open the booking to choose another day.',
  '{0} no puede atenderte el {1}. Abre la reserva para elegir otro día.',
  'يتعذر على {0} الحضور يوم {1}. افتح الحجز لاختيار يوم آخر.',
] as const;
const notComplete = [
  'You can review a booking once it’s completed.',
  'Podrás valorar la reserva cuando se haya completado.',
  'يمكنك تقييم الحجز بعد اكتماله.',
] as const;
const alreadyReviewed = [
  'You have already reviewed this booking.',
  'Ya has valorado esta reserva.',
  'لقد قيّمت هذا الحجز من قبل.',
] as const;
const incompleteReview = [
  'Give stars and a few words.',
  'Añade estrellas y unas palabras.',
  'أضف النجوم وبضع كلمات.',
] as const;

/** How many days ahead a booking can be moved to. */
const mostDaysAhead = 31;
const mostLetters = 500;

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

  /**
   * Works on that day and has a place left, but for the booking that is to move there. Who takes no new bookings keeps
   * those that there are.
   */
  isFree(provider: Provider, day: CalendarDay, moving?: Booking): boolean {
    const isIn = (booking: Booking) =>
      booking !== moving && booking.days.some((one) => +one === +day) && !isOff(this.status(booking));
    return (
      (!!moving || this.market.providers.isAvailable(provider.id)) &&
      this.market.providers.worksOn(provider, day) &&
      this.ofProvider(provider.id).filter(isIn).length < mostADay(provider)
    );
  }

  place(draft: BookingDraft): Booking {
    this.checkFree(draft.provider, draft.days);
    const placedAt = this.market.clock.now();
    const id = Math.max(...this.all.map((booking) => booking.id)) + 1;
    const booking = { ...draft, id, placedAt, stages: plan(Placed, placedAt, draft.days) };
    this.all.unshift(booking);
    return booking;
  }

  /** Another status from now on: one that leads on to the booked day, or one that ends the booking. */
  move(booking: Booking, status: OrderStatus, reason?: string): void {
    booking.stages = [...this.reached(booking), ...plan(status, this.now, booking.days)];
    booking.reason = reason;
  }

  /** The days around now that a booking may move to, were the provider free. The customer's day may be another one. */
  reachableDays(): CalendarDay[] {
    const yesterday = CalendarDay.of(new Date(this.market.clock.now())).plus(-1);
    return Array.from({ length: mostDaysAhead + 3 }, (_, days) => yesterday.plus(days));
  }

  /** The days of a booking that begins on another day: they keep their distances. */
  private movedTo(day: CalendarDay, { days }: Booking): CalendarDay[] {
    const distance = Math.round((+day - +days[0]) / (24 * msPerHour));
    return days.map((one) => one.plus(distance));
  }

  canMoveTo(day: CalendarDay, booking: Booking): boolean {
    return this.movedTo(day, booking).every((one) => this.isFree(booking.provider, one, booking));
  }

  /** The provider has to agree to the new days. */
  reschedule(booking: Booking, day: CalendarDay | undefined): void {
    const movable: OrderStatus[] = [Confirmed, Rejected, Rescheduled];
    if (!movable.includes(this.status(booking))) throw new Refusal(notMoved);
    if (!day || !this.reachableDays().some((one) => +one === +day)) throw new Refusal(tooFar, [mostDaysAhead]);
    const days = this.movedTo(day, booking);
    this.checkFree(booking.provider, days, booking);
    booking.days = days;
    this.move(booking, Rescheduled);
  }

  /** Nobody has paid yet: services are paid on the spot. Who never got the answer may ask again. */
  cancel(booking: Booking, reason: string): void {
    const status = this.status(booking);
    if (status === Cancelled) return;
    if (!isOpen(status) && status !== Confirmed) throw new Refusal(notCancelled);
    this.move(booking, Cancelled, reason.slice(0, mostLetters));
  }

  review(booking: Booking, said: Ratings): void {
    if (this.status(booking) !== Complete) throw new Refusal(notComplete);
    if (booking.review) throw new Refusal(alreadyReviewed);
    const stars = [said.quality, said.time, said.price, said.communication];
    if (!said.text || !stars.every((one) => [1, 2, 3, 4, 5].includes(one))) throw new Refusal(incompleteReview);
    booking.review = { ...said, at: this.market.clock.now() };
  }

  /** What providers have said to the customer's bookings, new days included. */
  answers(customerId: number): { occasion: string; at: number; message: Texts }[] {
    const texts: Partial<Record<OrderStatus, Texts>> = { [Confirmed]: accepted, [Rejected]: declined };
    return this.all
      .filter((booking) => booking.customerId === customerId)
      .flatMap((booking) =>
        this.reached(booking)
          .filter(({ at, status }) => at >= this.begun && status in texts)
          .map(({ at, day, status }) => ({
            occasion: `booking ${booking.id} ${status} ${at}`,
            at,
            message: inEachLanguage((language) =>
              translate(texts[status]!, language, escapeHtml(booking.provider.name), formatDay(day, language)),
            ),
          })),
      );
  }

  /** What customers say of a provider in their bookings. */
  reviewsOf(providerId: number): (Ratings & { name: string; at: number })[] {
    return this.ofProvider(providerId).flatMap(({ customerId, review }) =>
      review ? [{ ...review, name: shortName(this.market.customers.byId(customerId)!) }] : [],
    );
  }

  /** Refuses a day on which the provider is not free. */
  checkFree(provider: Provider, days: readonly CalendarDay[], moving?: Booking): void {
    const lost = days.find((day) => !this.isFree(provider, day, moving));
    if (lost)
      throw new Refusal(
        inEachLanguage((language) => translate(taken, language, provider.name, formatDay(lost, language))),
      );
  }

  private asBooked(past: PastBooking): Booking {
    const { clock, customers, places, providers } = this.market;
    const customer = customers.byId(past.customer)!;
    const day = CalendarDay.of(new Date(this.begun)).plus(Number.parseInt(past.day, 10));
    const placedAt = clock.parseMoment(past.at, this.begun);
    return {
      id: past.id,
      customerId: past.customer,
      provider: providers.find(past.provider)!,
      days: [day],
      type: BookingType.Single,
      services: past.services.map(({ service: id, ...rest }) => ({ ...rest, id })),
      address: past.address ? { ...places.find(customer, past.address) } : undefined,
      note: past.note,
      attachments: [],
      placedAt,
      stages: this.pastStages(OrderStatus[past.status], placedAt, day),
      reason: past.reason,
      review: past.review && { ...past.review, at: endOfWork(day) },
    };
  }

  /** What is under way when the server starts goes on slowly, so that it is still there when somebody looks. */
  private pastStages(status: OrderStatus, placedAt: number, day: CalendarDay): BookingStage[] {
    if (status === Complete) return plan(Placed, placedAt, [day]);
    const placed = { status: Placed, at: placedAt, day };
    const answered = { status: status === OnGoing ? Confirmed : status, at: placedAt + answerTime, day };
    if (status === OnGoing) return [placed, answered, ...plan(OnGoing, this.begun - msPerHour, [day])];
    if (!isOpen(status)) return [placed, ...plan(status, answered.at, [day])];
    return [placed, ...(status === Placed ? [] : [answered]), ...plan(Confirmed, this.begun + msPerHour, [day])];
  }
}
