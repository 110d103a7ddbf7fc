/*
 * Answers the requests about bookings already placed: the history, details, attachments, progress,
 * reviews, and moving or cancelling a booking. An action finds the booking among those of the
 * signed-in customer and then either builds a record from it or passes the change to
 * `market.bookings`, which holds the rules. Amounts are kept in dollars and days as calendar days;
 * the functions at the top turn them into the customer's currency and language.
 */
import { addressLine } from '../../src/common/address-line.ts';
import { CalendarDay } from '../../src/common/calendar-day.ts';
import { daySpans } from '../../src/common/day-spans.ts';
import { BookingType, OrderStatus } from '../../src/common/enums.ts';
import type {
  BookingAttachment,
  BookingCancellation,
  BookingRequest,
  BookingServiceLine,
  BookingStatusEntry,
  RequestOutcome,
  ServiceBookingOrder,
  ServiceReview,
  ServiceReviewModel,
} from '../../src/records/booking.ts';
import { encryptJson, encryptValue } from '../cipher.ts';
import { streetAddress } from '../data/city.ts';
import { labelText } from '../data/labels.ts';
import { demoText } from '../data/translations.ts';
import { bookingStatusText } from '../market/booking/booking-stages.ts';
import { pricePerDay, type Booking } from '../market/booking/bookings.ts';
import { localTime, dayAsDateTime } from '../market/clock.ts';
import { fromDollars } from '../market/money.ts';
import { textFromRequest } from '../refusal.ts';
import { formatDay, formatDateTime, type LanguageId } from '../texts.ts';
import { success, type Actions, type Context } from './action.ts';
import { getRows } from './paging.ts';

interface BookingQuery {
  a: BookingRequest;
}

/**
 * Has to cover every `BookingType`, because `bookingTypeText` looks up the label without a
 * fallback.
 */
const typeLabelKeys = {
  [BookingType.OnDemand]: 'ServiceBooking.BookingType.BookNow',
  [BookingType.Single]: 'ServiceBooking.BookingType.SingleShift',
  [BookingType.Multiple]: 'ServiceBooking.BookingType.MultiShift',
};

/**
 * Passes the member along with the number, so that the lookup is made for this customer. Callers
 * use the result without checking it.
 */
const findBooking = ({ a }: BookingQuery, { market, member }: Context) => market.bookings.find(member, a.orderNo);

/**
 * One line per service, with the number of days as its quantity: a service for $40 on 3 days has
 * the quantity 3 and the price of $120 in the customer's currency. The days are multiplied in
 * before the conversion, so rounding happens once per line and not once per day.
 */
const serviceLines = ({ days, services }: Booking, { language, member }: Context): BookingServiceLine[] =>
  services.map(({ name, price }) => ({
    Name: demoText(name, language),
    Quantity: days.length,
    PriceTotal: fromDollars(price * days.length, member.currency).toFixed(2),
  }));

/** Says whether the provider comes to the customer or the customer to the provider, and to which address. */
function locationText({ address, provider }: Booking, language: LanguageId): string {
  // The address alone decides: a booking that has one is an `OutCall` to it, and one without takes
  // place at the provider's position.
  const [callType, place] = address ? ['OutCall', addressLine(address)] : ['InCall', streetAddress(provider.position)];
  // The two invisible characters isolate the place from the direction of the text around it.
  // Without them, an address in Latin letters could get its numbers and commas out of order in an
  // Arabic sentence.
  return `${labelText(`ServiceBooking.LookingFor.${callType}`, language)}: \u2068${place}\u2069`;
}

/** The type of a booking, with the days if there are several: "Several days (Jan 6, 2027 – Jan 8, 2027)". */
function bookingTypeText(type: BookingType, days: readonly CalendarDay[], language: LanguageId): string {
  const name = labelText(typeLabelKeys[type], language);
  if (days.length === 1) return name;
  // The set drops the second end of a span that starts and ends with the same day object, so a
  // lone day isn't written twice. January 6, 7, 8 and 12 give "Jan 6, 2027 – Jan 8, 2027 · Jan 12,
  // 2027".
  const spanTexts = daySpans(days).map((span) => [...new Set(span)].map((day) => formatDay(day, language)).join(' – '));
  return `${name} (${spanTexts.join(' · ')})`;
}

/**
 * Builds the record for both the history and the details. Its names are from the provider's view:
 * `CustomerName` and `VendorCustomerId` hold the provider's name and account, while `CustomerId`
 * is the customer.
 */
function bookingModel(booking: Booking, context: Context): ServiceBookingOrder {
  const { language, market, member } = context;
  const { customerId, days, id, note = '', placedAt, provider, reason, services, type } = booking;
  // The status is worked out by the market at the time of the request, so it is asked once and
  // then used for the id, the name and the reason alike.
  const status = market.bookings.status(booking);
  // The price of all services for one day, times the days: services for $40 and $25 on 2 days make
  // $130.
  const total = pricePerDay(services) * days.length;
  return {
    OrderNo: id,
    OrderStatusId: status,
    OrderStatusName: bookingStatusText(status, language),
    CreatedDatesUTC: formatDateTime(placedAt, language),
    CreatedDateUTC: localTime(placedAt),
    BookingDateUTC: dayAsDateTime(days[0]),
    CustomerName: provider.name,
    TotalService: services.length,
    BookingTypeName: bookingTypeText(type, days, language),
    OrderTotal: fromDollars(total, member.currency).toFixed(2),
    LookingFor: locationText(booking, language),
    RejectionReason: (status === OrderStatus.Rejected && reason) || null,
    AdditionalInformation: note,
    VendorCustomerId: provider.account,
    CustomerId: customerId,
    Services: serviceLines(booking, context),
  };
}

export const bookings: Actions = {
  'POST VendorOrderService/GetNewBookingHistory': ({ a }: BookingQuery, context) => {
    // Cuts out the requested rows first, so that only these are turned into records.
    const found = getRows(context.market.bookings.ofCustomer(context.member), a.startIndex, a.recordCount);
    return { a: encryptJson(found.map((booking) => bookingModel(booking, context))) };
  },

  'POST VendorOrderService/GetBookingDetails': (request: BookingQuery, context) => ({
    a: encryptJson(bookingModel(findBooking(request, context), context)),
  }),

  'POST VendorOrderService/GetBookingServiceDetails': (request: BookingQuery, context) => ({
    a: encryptJson(serviceLines(findBooking(request, context), context)),
  }),

  'POST VendorOrderService/GetOrderServiceBookingAttachment': (request: BookingQuery, context) => ({
    a: encryptJson<BookingAttachment[]>(
      findBooking(request, context).attachments.map(({ isVideo, path, thumbnail }) => ({
        ImageUrl: context.site + (isVideo ? (thumbnail ?? '') : path),
        FileUrl: context.site + path,
        IsVideo: isVideo,
      })),
    ),
  }),

  'POST VendorOrderService/GetBookingStatusTracking': ({ a }: { a: string }, { language, market, member }) => {
    const { bookings } = market;
    // The map keeps one entry per status. If a status occurs twice among the stages, the later
    // time wins, but the entry stays at its first place in the list.
    const timesByStatus = new Map(
      bookings.stagesSoFar(bookings.find(member, a)).map(({ startsAt, status }) => [status, startsAt]),
    );
    const OrderTrackingStatusList = [...timesByStatus].map(([OrderStatus, at]) => ({
      OrderStatus,
      StatusDateLocalString: formatDateTime(at, language),
    }));
    return { a: encryptJson<{ OrderTrackingStatusList: BookingStatusEntry[] }>({ OrderTrackingStatusList }) };
  },

  'POST VendorOrderService/GetServiceBookingReviews': (request: BookingQuery, context) => {
    const { review } = findBooking(request, context);
    // Without a review, the ratings are 0 and the text is empty; only `isServiceReviewSubmitted`
    // tells that apart from a review.
    return {
      a: encryptJson<ServiceReviewModel>({
        isServiceReviewSubmitted: !!review,
        QualityRating: review?.quality ?? 0,
        DeliveryTimeFrameRating: review?.time ?? 0,
        PriceRating: review?.price ?? 0,
        CommunicationRating: review?.communication ?? 0,
        ReviewText: review?.text ?? '',
      }),
    };
  },

  'POST VendorOrderService/SubmitServiceReview': ({ s }: { s: ServiceReview }, { market, member }) => {
    market.bookings.review(market.bookings.find(member, s.orderNo), {
      quality: s.QualityRating,
      time: s.DeliveryTimeFrameRating,
      price: s.PriceRating,
      communication: s.CommunicationRating,
      text: textFromRequest(s.ReviewText),
    });
    return success;
  },

  /** Lists all upcoming days to which the booking can't be moved, not only the provider's holidays. */
  'POST VendorOrderService/GetVendorOrderServiceHoliday': (request: BookingQuery, context) => {
    const booking = findBooking(request, context);
    const { bookings } = context.market;
    // Asks for this very booking whether each upcoming day is possible, and keeps those that
    // aren't. If 3 of 30 days are possible, the reply lists the other 27.
    const blockedDays = bookings.upcomingDays().filter((day) => !bookings.canMoveTo(day, booking));
    return { r: encryptJson(blockedDays.map((day) => ({ Date: dayAsDateTime(day) }))) };
  },

  'POST VendorOrderService/RescheduleBooking': (request: BookingQuery, context) => {
    // The day is read before the booking is looked up, so a date that `parse` rejects by throwing
    // changes nothing.
    const day = CalendarDay.parse(textFromRequest(request.a.BookingDate));
    context.market.bookings.reschedule(findBooking(request, context), day);
    return { a: encryptValue('done') };
  },

  'POST VendorOrderService/CancelServiceBooking': ({ a }: { a: BookingCancellation }, { market, member }) => {
    // This request spells the field `OrderNo`, the others `orderNo`, and the tracking of the
    // status sends the bare number as `a`.
    market.bookings.cancel(market.bookings.find(member, a.OrderNo), textFromRequest(a.CancellationReason));
    // Reached only if `cancel` didn't throw, which is why the outcome is a fixed success.
    return { a: encryptJson<RequestOutcome>({ ResponseStatus: true, ErrorMessage: '' }) };
  },
};
