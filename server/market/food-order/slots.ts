import { msPerMinute } from '../../../src/common/durations.ts';
import { CalendarDay } from '../../../src/common/calendar-day.ts';
import type { DayOfWeekSlot } from '../../../src/records/food-order.ts';
import { weekdays, type Vendor } from '../../data/vendors.ts';
import { translate, weekdayName, type LanguageId } from '../../texts.ts';
import { dayAsDateTime } from '../clock.ts';
import { distance } from '../location/distance.ts';
import type { SavedAddress } from '../location/address-book.ts';

/** A time slot, in minutes after the midnight before the vendor opens. After 24 hours, the next day begins. */
type TimeSlot = [from: number, to: number];

const offeredDayCount = 6;
const minutesPerSlot = 60;
/** Vendors that need at least this long to prepare an order don't deliver on the same day. */
const longPreparationMinutes = 60;
const minutesPerKilometre = 4;
const minutesPerDay = 24 * 60;

const todayText = ['Today', 'Hoy', 'اليوم'] as const;
/** The words for a.m. and p.m. in each language; empty if the language uses the 24-hour clock. */
const amPmByLanguage = [
  ['AM', 'PM'],
  ['', ''],
  ['ص', 'م'],
];

function parseSlot([from, to]: [string, string]): TimeSlot {
  const [start, end] = [from, to].map((time) => Number(time.slice(0, 2)) * 60 + Number(time.slice(3)));
  return [start, end > start ? end : end + minutesPerDay];
}

const formatMinutes = (minutes: number) =>
  [Math.floor(minutes / 60) % 24, minutes % 60].map((part) => String(part).padStart(2, '0')).join(':');

/**
 * The time slots in which the vendor delivers. If the vendor has no fixed slots, its opening hours are divided into
 * slots of one hour.
 */
function deliverySlots({ hours, slots }: Vendor): TimeSlot[] {
  if (slots) return slots.map(parseSlot);
  return hours.map(parseSlot).flatMap(([opensAt, closesAt]) => {
    const count = Math.floor((closesAt + 1 - opensAt) / minutesPerSlot); // one minute more, as "23:59" means midnight
    return Array.from({ length: count }, (_, index): TimeSlot => {
      const from = opensAt + index * minutesPerSlot;
      return [from, from + minutesPerSlot];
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

interface OfferedSlot {
  /** The day on which the order comes. After midnight, this is the day after the one on which the vendor has opened. */
  day: CalendarDay;
  from: string;
  to: string;
  /** False if the slot is full, or too early for this order. */
  isFree: boolean;
}

interface OfferedDay {
  openingDay: CalendarDay;
  daysFromToday: number;
  /** Slots that have passed are left out. */
  slots: OfferedSlot[];
}

/**
 * The next days with the time slots in which the vendor delivers. For customers, a slot after midnight belongs to the
 * evening before, so it is one of the last slots of that day. At night, the first day is therefore yesterday.
 */
function offeredDays(vendor: Vendor, address: Coordinates, now: number): OfferedDay[] {
  const today = CalendarDay.fromDate(new Date(now));
  const earliestArrival = now + minutesToDelivery(vendor, address) * msPerMinute;

  const offeredDay = (daysFromToday: number): OfferedDay => {
    const openingDay = today.plus(daysFromToday);
    const { day, month, weekday, year } = openingDay;
    const isClosed = vendor.closedDays?.includes(weekdays[weekday]);
    const slots = deliverySlots(vendor).flatMap(([from, to], index): OfferedSlot[] => {
      const endsAt = new Date(year, month - 1, day, 0, to).getTime();
      if (isClosed || endsAt < now) return [];
      const isFull = vendor.fullSlots?.[daysFromToday]?.includes(index);
      return [
        {
          day: openingDay.plus(Math.floor(from / minutesPerDay)),
          from: formatMinutes(from),
          to: formatMinutes(to),
          isFree: !isFull && endsAt >= earliestArrival,
        },
      ];
    });
    return { openingDay, daysFromToday, slots };
  };

  const isOpenSinceYesterday = offeredDay(-1).slots.some(({ isFree }) => isFree);
  const firstDay = (vendor.preparation ?? 0) >= longPreparationMinutes ? 1 : isOpenSinceYesterday ? -1 : 0;
  return Array.from({ length: offeredDayCount }, (_, index) => offeredDay(firstDay + index));
}

/** The days as the application shows them. The text of a slot after midnight names its weekday. */
export const deliveryDays = (
  vendor: Vendor,
  address: Coordinates,
  now: number,
  language: LanguageId,
): DayOfWeekSlot[] =>
  offeredDays(vendor, address, now).map(({ daysFromToday, openingDay, slots }) => ({
    Date: dayAsDateTime(openingDay),
    DayString: daysFromToday ? weekdayName(openingDay.weekday, language, 'short') : translate(todayText, language),
    DeliveryTimeSlots: slots.map(({ day, from, isFree, to }) => {
      const weekday = +day === +openingDay ? '' : ` (${weekdayName(day.weekday, language, 'short')})`;
      const text = formatTimeSlot(from, to, language) + weekday;
      return { FromTime: from, ToTime: to, TimeSlot: text, DisableSlot: !isFree };
    }),
  }));

/** Finds a slot by the day under which customers see it, and by its times, such as "18:00-19:00". */
export const findFreeSlot = (
  vendor: Vendor,
  address: Coordinates,
  now: number,
  [openingDay, times]: [string, string],
): OfferedSlot | undefined =>
  offeredDays(vendor, address, now)
    .find((offered) => `${offered.openingDay}` === openingDay)
    ?.slots.find(({ from, isFree, to }) => isFree && `${from}-${to}` === times);
