import type { CalendarDay } from '../../common/calendar-day.ts';
import { BookingType, LookingForType } from '../../common/enums.ts';
import type { BookingDataModel, ServiceBookingSettings } from '../../records/booking.ts';

/** In-call: the customer goes to the provider. Out-call: the provider comes to the customer. */
export type LookingFor = 'inCall' | 'outCall';
export type BookingKind = 'bookNow' | 'singleShift' | 'multiShift';

export interface OfferedService {
  Id: number;
  IsInCall: boolean;
  IsOutCall: boolean;
}

const bookingTypes: Record<BookingKind, BookingType> = {
  bookNow: BookingType.OnDemand,
  singleShift: BookingType.Single,
  multiShift: BookingType.Multiple,
};

/** Returns where a service can be done: both the operator's settings and the service have to allow it. */
export function offeredPlaces(settings: ServiceBookingSettings, service: OfferedService): readonly LookingFor[] {
  const [inCall, outCall] = [settings.LookingForInCallEnabled, settings.LookingForOutCallEnabled];
  return [
    ...(inCall && service.IsInCall ? ['inCall' as const] : []),
    ...(outCall && service.IsOutCall ? ['outCall' as const] : []),
  ];
}

/**
 * Returns the place that is chosen at first: the provider's (`inCall`) or the customer's (`outCall`). Undefined if none
 * is offered.
 */
export function presetPlace(settings: ServiceBookingSettings, service: OfferedService): LookingFor | undefined {
  const offered = offeredPlaces(settings, service);
  const isPreset = { inCall: settings.LookingForInCallSelected, outCall: settings.LookingForOutCallSelected };
  return offered.find((place) => isPreset[place]) ?? offered.at(-1);
}

/** Returns when a service can be booked, as the operator's settings allow it. */
export const offeredKinds = (settings: ServiceBookingSettings): readonly BookingKind[] => [
  ...(settings.BookingTypeBookNowEnabled ? ['bookNow' as const] : []),
  ...(settings.BookingTypeSingleShiftEnabled ? ['singleShift' as const] : []),
  ...(settings.BookingTypeMultiShiftEnabled ? ['multiShift' as const] : []),
];

export function presetKind(settings: ServiceBookingSettings): BookingKind | undefined {
  const isPreset = {
    bookNow: settings.BookingTypeBookNowSelected,
    singleShift: settings.BookingTypeSingleShiftSelected,
    multiShift: settings.BookingTypeMultiShiftSelected,
  };
  return offeredKinds(settings).find((kind) => isPreset[kind]);
}

/** Converts the customer's choices to the record that the provider search and the cart use. */
export const bookingModel = (
  ServiceId: number,
  place: LookingFor | undefined,
  kind: BookingKind,
  days: readonly CalendarDay[],
): BookingDataModel => ({
  ServiceId,
  LookingForEnum: place === 'inCall' ? LookingForType.InCall : LookingForType.OutCall,
  ...daysModel(bookingTypes[kind], days),
});

/** The fields of a booking that say when it is. */
export const daysModel = (BookingTypeEnum: BookingType, days: readonly CalendarDay[]) => ({
  BookingTypeEnum,
  ...datesAndWeekdays(days.map(toMidnight)),
});

const toMidnight = (day: CalendarDay) => new Date(day.valueOf());

const datesAndWeekdays = (Dates: Date[]): Pick<BookingDataModel, 'Dates' | 'WeekDayIds'> => ({
  Dates,
  WeekDayIds: Dates.map((date) => date.getUTCDay() + 1),
});

/** Removes the days that have passed since the customer chose them. "Book now" always means today. */
export function withoutPastDays(booking: BookingDataModel, today: CalendarDay): BookingDataModel {
  const startOfToday = toMidnight(today);
  const isBookNow = booking.BookingTypeEnum === BookingType.OnDemand;
  const dates = isBookNow ? [startOfToday] : booking.Dates.filter((date) => date >= startOfToday);
  return { ...booking, ...datesAndWeekdays(dates) };
}
