import { msPerHour } from '../../../src/common/durations.ts';
import { CalendarDay } from '../../../src/common/calendar-day.ts';
import { BookingType, OrderStatus } from '../../../src/common/enums.ts';
import { pastBookings, type PastBooking, type Provider, type Ratings } from '../../data/services.ts';
import { Refusal } from '../../refusal.ts';
import { escapeHtml, inEachLanguage, translate, formatDay, type Texts } from '../../texts.ts';
import { shortName, type Customer } from '../account/customers.ts';
import type { SavedAddress } from '../location/address-book.ts';
import type { Market } from '../market.ts';
import { isCancelledOrRejected } from '../orders/order-status.ts';
import {
  providerAnswerDelayMs,
  bookingStatusText,
  endOfWork,
  awaitsProvider,
  planStages,
  type BookingStage,
} from './booking-stages.ts';

/** A picture or video that the customer has added. Its paths are relative to the site's URL. */
export interface Attachment {
  id: number;
  isVideo: boolean;
  path: string;
  /** The path of the preview picture of a video. */
  thumbnail?: string;
}

export interface BookedService {
  id: number;
  name: string;
  /** The price for one day, in dollars. */
  price: number;
  /** True if the final price can be higher. */
  isStartingPrice?: boolean;
}

export const pricePerDay = (services: readonly BookedService[]) => services.reduce((sum, { price }) => sum + price, 0);

export interface BookingDraft {
  customerId: number;
  provider: Provider;
  /** The booked days, sorted by date. */
  days: readonly CalendarDay[];
  type: BookingType;
  services: BookedService[];
  /** The address that the provider comes to. Missing if the customer goes to the provider. */
  address?: SavedAddress;
  note?: string;
  attachments: Attachment[];
}

export interface Booking extends BookingDraft {
  id: number;
  placedAt: number;
  stages: BookingStage[];
  /** Why the booking was cancelled or declined. */
  reason?: string;
  review?: Ratings & { at: number };
}

const { Cancelled, Complete, Confirmed, OnGoing, Placed, Rejected, Rescheduled } = OrderStatus;
/** Providers without a studio travel to their customers, so they take only one booking a day. */
const maxBookingsPerDay = ({ studio }: Provider) => (studio ? 4 : 1);

const unknownBookingText = [
  'We couldn’t find that booking.',
  'No encontramos esa reserva.',
  'لم نجد هذا الحجز.',
] as const;
const providerBusyText = [
  '{0} is not free on {1} any more. Choose another day or another professional.',
  '{0} ya no está libre el {1}. Elige otro día u otro profesional.',
  '{0} غير متاح يوم {1}. اختر يومًا آخر أو محترفًا آخر.',
] as const;
const notMovableText = [
  'This booking can’t be moved any more. Its status is now “{0}”.',
  'Esta reserva ya no se puede cambiar de fecha. Su estado es ahora «{0}».',
  'لم يعد من الممكن تغيير موعد هذا الحجز. حالته الآن: «{0}».',
] as const;
const tooFarAheadText = [
  'Choose a day within the next {0} days.',
  'Elige un día dentro de los próximos {0} días.',
  'اختر يومًا خلال الأيام الـ {0} القادمة.',
] as const;
const notCancellableText = [
  'This booking can’t be cancelled any more. Its status is now “{0}”.',
  'Esta reserva ya no se puede cancelar. Su estado es ahora «{0}».',
  'لم يعد من الممكن إلغاء هذا الحجز. حالته الآن: «{0}».',
] as const;
const acceptedText = [
  '{0} has accepted your booking for {1}.',
  '{0} ha aceptado tu reserva para el {1}.',
  'قبل {0} حجزك ليوم {1}.',
] as const;
const declinedText = [
  '{0} can’t come on {1}. Open the booking to choose another day.',
  '{0} no puede atenderte el {1}. Abre la reserva para elegir otro día.',
  'يتعذر على {0} الحضور يوم {1}. افتح الحجز لاختيار يوم آخر.',
] as const;
const notCompleteText = [
  'You can review a booking once it’s completed.',
  'Podrás valorar la reserva cuando se haya completado.',
  'يمكنك تقييم الحجز بعد اكتماله.',
] as const;
const alreadyReviewedText = [
  'You have already reviewed this booking.',
  'Ya has valorado esta reserva.',
  'لقد قيّمت هذا الحجز من قبل.',
] as const;
const incompleteReviewText = [
  'Give stars and a few words.',
  'Añade estrellas y unas palabras.',
  'أضف النجوم وبضع كلمات.',
] as const;

const refusalWithStatus = (texts: Texts, status: OrderStatus) =>
  new Refusal(inEachLanguage((language) => translate(texts, language, bookingStatusText(status, language))));

const maxDaysAhead = 31;
const maxReasonLetters = 500;

/** All bookings of services, newest first. */
export class Bookings {
  private readonly market: Market;
  private readonly serverStartedAt: number;
  private loadedBookings?: Booking[];
  /** Set if a test has stopped the time for bookings, so that bookings reach no further stages by themselves. */
  private frozenAt?: number;

  constructor(market: Market) {
    this.market = market;
    this.serverStartedAt = market.clock.now();
  }

  /** The bookings of the demo data are created on first use, so that the server starts sooner. */
  private get all(): Booking[] {
    return (this.loadedBookings ??= pastBookings.map((past) => this.fromDemoData(past)));
  }

  private get now(): number {
    return this.frozenAt ?? this.market.clock.now();
  }

  freeze(): void {
    this.frozenAt = this.market.clock.now();
  }

  ofCustomer({ id }: Customer): Booking[] {
    return this.all.filter(({ customerId }) => customerId === id);
  }

  find(customer: Customer, id: unknown): Booking {
    const found = this.ofCustomer(customer).find((booking) => booking.id === Number(id));
    if (!found) throw new Refusal(unknownBookingText);
    return found;
  }

  byId(id: number): Booking | undefined {
    return this.all.find((booking) => booking.id === id);
  }

  ofProvider(id: number): Booking[] {
    return this.all.filter(({ provider }) => provider.id === id);
  }

  stagesSoFar({ stages }: Booking): BookingStage[] {
    return stages.filter(({ startsAt }) => startsAt <= this.now);
  }

  status(booking: Booking): OrderStatus {
    return this.stagesSoFar(booking).at(-1)?.status ?? Placed;
  }

  /**
   * Whether the provider works on that day and can take one more booking. `movedBooking` is an existing booking that
   * the customer wants to move: it doesn't count as another booking, and can be moved even if the provider takes no new
   * bookings.
   */
  isFree(provider: Provider, day: CalendarDay, movedBooking?: Booking): boolean {
    const usesDay = (booking: Booking) =>
      booking !== movedBooking &&
      booking.days.some((one) => +one === +day) &&
      !isCancelledOrRejected(this.status(booking));
    return (
      (!!movedBooking || this.market.providers.isAvailable(provider.id)) &&
      this.market.providers.worksOn(provider, day) &&
      this.ofProvider(provider.id).filter(usesDay).length < maxBookingsPerDay(provider)
    );
  }

  place(draft: BookingDraft): Booking {
    this.checkFree(draft.provider, draft.days);
    const placedAt = this.market.clock.now();
    const id = Math.max(...this.all.map((booking) => booking.id)) + 1;
    const booking = { ...draft, id, placedAt, stages: planStages(Placed, placedAt, draft.days) };
    this.all.unshift(booking);
    return booking;
  }

  /** Sets a status that starts now, and plans the stages that follow. */
  setStatus(booking: Booking, status: OrderStatus, reason?: string): void {
    booking.stages = [...this.stagesSoFar(booking), ...planStages(status, this.now, booking.days)];
    booking.reason = reason;
  }

  /**
   * The days to which a booking can be moved, if the provider is free. The list has one more day at each end, because
   * the date can be different in the customer's time zone.
   */
  upcomingDays(): CalendarDay[] {
    const yesterday = CalendarDay.fromDate(new Date(this.market.clock.now())).plus(-1);
    return Array.from({ length: maxDaysAhead + 3 }, (_, days) => yesterday.plus(days));
  }

  /** The days that the booking would have if it started on the given day. */
  private daysIfMovedTo(day: CalendarDay, { days }: Booking): CalendarDay[] {
    const daysMoved = Math.round((+day - +days[0]) / (24 * msPerHour));
    return days.map((one) => one.plus(daysMoved));
  }

  canMoveTo(day: CalendarDay, booking: Booking): boolean {
    return this.daysIfMovedTo(day, booking).every((one) => this.isFree(booking.provider, one, booking));
  }

  /** Moves the booking, so that it starts on the given day. The provider has to accept the new date. */
  reschedule(booking: Booking, day: CalendarDay | undefined): void {
    const movableStatuses: OrderStatus[] = [Confirmed, Rejected, Rescheduled];
    const status = this.status(booking);
    if (!movableStatuses.includes(status)) throw refusalWithStatus(notMovableText, status);
    if (!day || !this.upcomingDays().some((one) => +one === +day)) throw new Refusal(tooFarAheadText, [maxDaysAhead]);
    const days = this.daysIfMovedTo(day, booking);
    this.checkFree(booking.provider, days, booking);
    booking.days = days;
    this.setStatus(booking, Rescheduled);
  }

  /**
   * Cancels a booking. There is no refund, because customers pay the provider in cash. A second request changes
   * nothing: customers can repeat it if the first reply is lost.
   */
  cancel(booking: Booking, reason: string): void {
    const status = this.status(booking);
    if (status === Cancelled) return;
    if (!awaitsProvider(status) && status !== Confirmed) throw refusalWithStatus(notCancellableText, status);
    this.setStatus(booking, Cancelled, reason.slice(0, maxReasonLetters));
  }

  review(booking: Booking, ratings: Ratings): void {
    if (this.status(booking) !== Complete) throw new Refusal(notCompleteText);
    if (booking.review) throw new Refusal(alreadyReviewedText);
    const stars = [ratings.quality, ratings.time, ratings.price, ratings.communication];
    if (!ratings.text || !stars.every((one) => [1, 2, 3, 4, 5].includes(one))) throw new Refusal(incompleteReviewText);
    booking.review = { ...ratings, at: this.market.clock.now() };
  }

  /** The notifications for bookings that a provider has accepted or declined since the server was started. */
  providerAnswers(customerId: number): { eventId: string; at: number; message: Texts }[] {
    const texts: Partial<Record<OrderStatus, Texts>> = { [Confirmed]: acceptedText, [Rejected]: declinedText };
    return this.all
      .filter((booking) => booking.customerId === customerId)
      .flatMap((booking) =>
        this.stagesSoFar(booking)
          .filter(({ startsAt, status }) => startsAt >= this.serverStartedAt && status in texts)
          .map(({ startsAt, day, status }) => ({
            eventId: `booking ${booking.id} ${status} ${startsAt}`,
            at: startsAt,
            message: inEachLanguage((language) =>
              translate(texts[status]!, language, escapeHtml(booking.provider.name), formatDay(day, language)),
            ),
          })),
      );
  }

  reviewsOf(providerId: number): (Ratings & { name: string; at: number })[] {
    return this.ofProvider(providerId).flatMap(({ customerId, review }) =>
      review ? [{ ...review, name: shortName(this.market.customers.byId(customerId)!) }] : [],
    );
  }

  checkFree(provider: Provider, days: readonly CalendarDay[], movedBooking?: Booking): void {
    const busyDay = days.find((day) => !this.isFree(provider, day, movedBooking));
    if (busyDay)
      throw new Refusal(
        inEachLanguage((language) =>
          translate(providerBusyText, language, provider.name, formatDay(busyDay, language)),
        ),
      );
  }

  private fromDemoData(past: PastBooking): Booking {
    const { clock, addressBook, providers } = this.market;
    const day = CalendarDay.fromDate(new Date(this.serverStartedAt)).plus(Number.parseInt(past.day, 10));
    const placedAt = clock.parseMoment(past.at, this.serverStartedAt);
    return {
      id: past.id,
      customerId: past.customer,
      provider: providers.find(past.provider)!,
      days: [day],
      type: BookingType.Single,
      services: past.services.map(({ service: id, ...rest }) => ({ ...rest, id })),
      address: past.address ? addressBook.ofDemoData(past.address) : undefined,
      note: past.note,
      attachments: [],
      placedAt,
      stages: this.demoStages(OrderStatus[past.status], placedAt, day),
      reason: past.reason,
      review: past.review && { ...past.review, at: endOfWork(day) },
    };
  }

  /**
   * The stages of a booking of the demo data. If the provider hasn't answered yet, the booking is accepted an hour
   * after the server was started, so that the demo also shows bookings without an answer.
   */
  private demoStages(status: OrderStatus, placedAt: number, day: CalendarDay): BookingStage[] {
    if (status === Complete) return planStages(Placed, placedAt, [day]);
    const placed: BookingStage = { status: Placed, startsAt: placedAt, day };
    const answered: BookingStage = {
      status: status === OnGoing ? Confirmed : status,
      startsAt: placedAt + providerAnswerDelayMs,
      day,
    };
    if (status === OnGoing) return [placed, answered, ...planStages(OnGoing, this.serverStartedAt - msPerHour, [day])];
    if (!awaitsProvider(status)) return [placed, ...planStages(status, answered.startsAt, [day])];
    return [
      placed,
      ...(status === Placed ? [] : [answered]),
      ...planStages(Confirmed, this.serverStartedAt + msPerHour, [day]),
    ];
  }
}
