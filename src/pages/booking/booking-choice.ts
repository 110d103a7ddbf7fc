import type { CalendarDay } from '../../common/calendar-day.ts';
import { BookingType, LookingForType } from '../../common/enums.ts';
import type { BookingDataModel, ServiceBookingSettings } from '../../records/booking.ts';

/** In-call: the customer goes to the provider. Out-call: the provider comes. */
export type LookingFor = 'inCall' | 'outCall';
export type BookingKind = 'bookNow' | 'singleShift' | 'multiShift';

/** What is read of a service here. */
export interface OfferedService {
  Id: number;
  IsInCall: boolean;
  IsOutCall: boolean;
}

const kinds: Record<BookingKind, BookingType> = {
  bookNow: BookingType.OnDemand,
  singleShift: BookingType.Single,
  multiShift: BookingType.Multiple,
};

/** Where the operator and the service offer it. */
export function offeredPlaces(settings: ServiceBookingSettings, service: OfferedService): readonly LookingFor[] {
  const [inCall, outCall] = [settings.LookingForInCallEnabled, settings.LookingForOutCallEnabled];
  return [
    ...(inCall && service.IsInCall ? ['inCall' as const] : []),
    ...(outCall && service.IsOutCall ? ['outCall' as const] : []),
  ];
}

/** Where the service is wanted before the customer has said so. */
export function presetPlace(settings: ServiceBookingSettings, service: OfferedService): LookingFor | undefined {
  const offered = offeredPlaces(settings, service);
  const isPreset = { inCall: settings.LookingForInCallSelected, outCall: settings.LookingForOutCallSelected };
  return offered.find((place) => isPreset[place]) ?? offered.at(-1);
}

export function presetKind(settings: ServiceBookingSettings): BookingKind | undefined {
  if (settings.BookingTypeBookNowEnabled && settings.BookingTypeBookNowSelected) return 'bookNow';
  if (settings.BookingTypeSingleShiftEnabled && settings.BookingTypeSingleShiftSelected) return 'singleShift';
  return settings.BookingTypeMultiShiftEnabled && settings.BookingTypeMultiShiftSelected ? 'multiShift' : undefined;
}

/** The choices as the search for providers and the cart take them. */
export const bookingModel = (
  ServiceId: number,
  place: LookingFor | undefined,
  kind: BookingKind,
  days: readonly CalendarDay[],
): BookingDataModel => ({
  ServiceId,
  LookingForEnum: place === 'inCall' ? LookingForType.InCall : LookingForType.OutCall,
  BookingTypeEnum: kinds[kind],
  ...sentDays(days.map(midnight)),
});

const midnight = (day: CalendarDay) => new Date(day.valueOf());

const sentDays = (Dates: Date[]): Pick<BookingDataModel, 'Dates' | 'WeekDayIds'> => ({
  Dates,
  WeekDayIds: Dates.map((date) => date.getUTCDay() + 1),
});

/** The booking without the days that have passed since they were chosen; "now" is always today. */
export function stillAhead(booking: BookingDataModel, day: CalendarDay): BookingDataModel {
  const today = midnight(day);
  const isNow = booking.BookingTypeEnum === BookingType.OnDemand;
  return { ...booking, ...sentDays(isNow ? [today] : booking.Dates.filter((date) => date >= today)) };
}
