import { msPerMinute } from '../../../src/common/durations.ts';
import { CalendarDay } from '../../../src/common/calendar-day.ts';
import type { DayOfWeekSlot, DeliveryTimeSlot } from '../../../src/records/food-order.ts';
import { weekdays, type Vendor } from '../../data/vendors.ts';
import { translate, weekdayName, type LanguageId } from '../../texts.ts';
import { dayAsDateTime } from '../clock.ts';
import { distance } from '../location/distance.ts';
import type { SavedAddress } from '../location/places.ts';

type Window = [from: string, to: string];

const daysAhead = 6;
const windowMinutes = 60;
/** Whoever cooks for that long needs the order the day before. */
const longPreparation = 60;
const minutesPerKilometre = 4;

const today = ['Today', 'Hoy', 'اليوم'] as const;
const halves = [
  ['AM', 'PM'],
  ['', ''],
  ['ص', 'م'],
];

const minutesOf = (time: string) => Number(time.slice(0, 2)) * 60 + Number(time.slice(3));
const timeOf = (minutes: number) =>
  [Math.floor(minutes / 60), minutes % 60].map((part) => String(part).padStart(2, '0')).join(':');

/** The vendor's own windows, else its opening hours, hour by hour. What lies after midnight is left out. */
function windowsOf({ hours, slots }: Vendor): Window[] {
  if (slots) return slots;
  return hours.flatMap(([open, close]) => {
    const first = minutesOf(open);
    const last = minutesOf(close) > first ? minutesOf(close) : 24 * 60 - 1;
    const count = Math.floor((last - first) / windowMinutes);
    return Array.from({ length: count }, (_, index): Window => {
      const from = first + index * windowMinutes;
      return [timeOf(from), timeOf(from + windowMinutes)];
    });
  });
}

/** "6:30 - 7:00 PM" */
export function windowText(from: string, to: string, language: LanguageId): string {
  const names = halves[language - 1];
  if (!names[0]) return `${from} - ${to}`;
  const onClock = (time: string) => `${Number(time.slice(0, 2)) % 12 || 12}${time.slice(2)}`;
  const half = (time: string) => names[Number(time.slice(0, 2)) < 12 ? 0 : 1];
  const first = half(from) === half(to) ? onClock(from) : `${onClock(from)} ${half(from)}`;
  return `${first} - ${onClock(to)} ${half(to)}`;
}

type Place = Pick<SavedAddress, 'Latitude' | 'Longitude'>;

/** How long an order takes to cook and to bring, in steps of five. */
export function minutesToDoor({ position, preparation }: Vendor, { Latitude, Longitude }: Place): number {
  const way = distance(position, [Latitude, Longitude]) * minutesPerKilometre;
  return Math.ceil(((preparation ?? 0) + way) / 5) * 5;
}

/**
 * The days and times at which a vendor can bring an order. Closed are those that are full, and those that end before
 * the order can be there.
 */
export function deliveryDays(vendor: Vendor, place: Place, now: number, language: LanguageId): DayOfWeekSlot[] {
  const start = CalendarDay.of(new Date(now));
  const earliest = now + minutesToDoor(vendor, place) * msPerMinute;
  const first = (vendor.preparation ?? 0) >= longPreparation ? 1 : 0;
  return Array.from({ length: daysAhead }, (_, index) => {
    const ahead = first + index;
    const day = start.plus(ahead);
    const isOpen = !vendor.closedDays?.includes(weekdays[day.weekday]);
    const full = vendor.fullSlots?.[ahead] ?? [];
    const slots = windowsOf(vendor).flatMap(([from, to], index): DeliveryTimeSlot[] => {
      const ends = Date.parse(`${day}T${to}`);
      const isTaken = full.includes(index) || ends < earliest;
      const slot = { FromTime: from, ToTime: to, TimeSlot: windowText(from, to, language), DisableSlot: isTaken };
      return ends < now ? [] : [slot];
    });
    return {
      Date: dayAsDateTime(day),
      DayString: ahead ? weekdayName(day.weekday, language, 'short') : translate(today, language),
      DeliveryTimeSlots: isOpen ? slots : [],
    };
  });
}
