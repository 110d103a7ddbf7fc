import { msPerMinute } from '../../../src/common/durations.ts';
import { CalendarDay } from '../../../src/common/calendar-day.ts';
import type { DayOfWeekSlot, DeliveryTimeSlot } from '../../../src/records/food-order.ts';
import { weekdays, type Vendor } from '../../data/vendors.ts';
import { translate, weekdayName, type LanguageId } from '../../texts.ts';
import { dayAsDateTime } from '../clock.ts';
import { distance } from '../location/distance.ts';
import type { SavedAddress } from '../location/address-book.ts';

type TimeSlot = [from: string, to: string];

const offeredDayCount = 6;
const minutesPerSlot = 60;
/** Vendors that need at least this long to prepare an order don't deliver on the same day. */
const longPreparationMinutes = 60;
const minutesPerKilometre = 4;
const lastMinuteOfDay = 24 * 60 - 1;

const todayText = ['Today', 'Hoy', 'اليوم'] as const;
/** The words for a.m. and p.m. in each language; empty if the language uses the 24-hour clock. */
const amPmByLanguage = [
  ['AM', 'PM'],
  ['', ''],
  ['ص', 'م'],
];

const parseTime = (time: string) => Number(time.slice(0, 2)) * 60 + Number(time.slice(3));
const formatMinutes = (minutes: number) =>
  [Math.floor(minutes / 60), minutes % 60].map((part) => String(part).padStart(2, '0')).join(':');

/**
 * The time slots in which the vendor delivers. If the vendor has no fixed slots, its opening hours are divided into
 * slots of one hour. The last slot ends before midnight.
 */
function deliverySlots({ hours, slots }: Vendor): TimeSlot[] {
  if (slots) return slots;
  return hours.flatMap(([open, close]) => {
    const opensAt = parseTime(open);
    const closesAt = parseTime(close) > opensAt ? parseTime(close) : lastMinuteOfDay;
    const count = Math.floor((closesAt - opensAt) / minutesPerSlot);
    return Array.from({ length: count }, (_, index): TimeSlot => {
      const from = opensAt + index * minutesPerSlot;
      return [formatMinutes(from), formatMinutes(from + minutesPerSlot)];
    });
  });
}

/** A time slot as customers read it: "6:30 - 7:00 PM". */
export function formatTimeSlot(from: string, to: string, language: LanguageId): string {
  const amPmWords = amPmByLanguage[language - 1];
  if (!amPmWords[0]) return `${from} - ${to}`;
  const clockTime = (time: string) => `${Number(time.slice(0, 2)) % 12 || 12}${time.slice(2)}`;
  const amOrPm = (time: string) => amPmWords[Number(time.slice(0, 2)) < 12 ? 0 : 1];
  const start = amOrPm(from) === amOrPm(to) ? clockTime(from) : `${clockTime(from)} ${amOrPm(from)}`;
  return `${start} - ${clockTime(to)} ${amOrPm(to)}`;
}

type Coordinates = Pick<SavedAddress, 'Latitude' | 'Longitude'>;

export function minutesToDelivery({ position, preparation }: Vendor, { Latitude, Longitude }: Coordinates): number {
  const drivingMinutes = distance(position, [Latitude, Longitude]) * minutesPerKilometre;
  return Math.ceil(((preparation ?? 0) + drivingMinutes) / 5) * 5;
}

/**
 * The next days with the time slots in which the vendor delivers. Slots that have passed are left out. Slots that are
 * full, or too early for this order, are disabled.
 */
export function deliveryDays(vendor: Vendor, address: Coordinates, now: number, language: LanguageId): DayOfWeekSlot[] {
  const today = CalendarDay.fromDate(new Date(now));
  const earliestArrival = now + minutesToDelivery(vendor, address) * msPerMinute;
  const daysToFirstDelivery = (vendor.preparation ?? 0) >= longPreparationMinutes ? 1 : 0;
  return Array.from({ length: offeredDayCount }, (_, index) => {
    const daysFromToday = daysToFirstDelivery + index;
    const day = today.plus(daysFromToday);
    const isOpen = !vendor.closedDays?.includes(weekdays[day.weekday]);
    const fullSlots = vendor.fullSlots?.[daysFromToday] ?? [];
    const slots = deliverySlots(vendor).flatMap(([from, to], index): DeliveryTimeSlot[] => {
      const endsAt = Date.parse(`${day}T${to}`);
      const isDisabled = fullSlots.includes(index) || endsAt < earliestArrival;
      const slot = {
        FromTime: from,
        ToTime: to,
        TimeSlot: formatTimeSlot(from, to, language),
        DisableSlot: isDisabled,
      };
      return endsAt < now ? [] : [slot];
    });
    return {
      Date: dayAsDateTime(day),
      DayString: daysFromToday ? weekdayName(day.weekday, language, 'short') : translate(todayText, language),
      DeliveryTimeSlots: isOpen ? slots : [],
    };
  });
}
